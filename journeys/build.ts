import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { buildInto } from '../tools/build.js'

/** Builds what the journeys walk through, unless `$BUILT` names a folder that has it. */
export default async function build() {
  if (process.env.BUILT) return
  const folder = mkdtempSync(join(tmpdir(), 'member-phone-'))
  process.env.BUILT = folder
  await buildInto(folder)
  return () => rmSync(folder, { recursive: true, force: true })
}
