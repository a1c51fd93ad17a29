/** The browser of the journeys and the bench: `$CHROMIUM`, else the one on the path, else Debian's own. */
import { findProgram, installPrograms, isRoot } from './programs.js'

/** Its sandbox doesn't run for root. */
export const chromiumSandbox = !isRoot

export function findChromium() {
  return (
    process.env.CHROMIUM || findProgram('chromium') || findProgram('chromium-browser') || findProgram('google-chrome')
  )
}

export async function installChromium() {
  await installPrograms('Chromium', ['chromium', 'fonts-noto-cjk'])
  return findChromium()
}
