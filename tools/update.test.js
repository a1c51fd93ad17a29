import { execFileSync } from 'node:child_process'
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, statSync, utimesSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { afterAll, expect, test } from 'vitest'

const work = mkdtempSync(join(tmpdir(), 'member-phone-update-'))
afterAll(() => rmSync(work, { recursive: true }))
const served = join(work, 'served')
const assets = join(served, 'dist/assets')

function build(...codes) {
  rmSync(join(work, 'dist'), { recursive: true, force: true })
  mkdirSync(join(work, 'dist/assets'), { recursive: true })
  for (const code of codes) writeFileSync(join(work, 'dist/assets', code), '')
  writeFileSync(join(work, 'dist/settings.json'), '{\n  "sappUrl": "sapp",\n  "ws0": "ws"\n}\n')
}

const update = () => `${execFileSync('sh', [resolve('tools/update.sh'), served], { cwd: work })}`

function fortyDaysPass() {
  for (const name of readdirSync(served, { recursive: true })) {
    const file = join(served, name)
    const then = statSync(file).mtimeMs / 1000 - 40 * 24 * 3600
    utimesSync(file, then, then)
  }
}

test('an update keeps the code that members have open, however long ago it was laid', () => {
  mkdirSync(assets, { recursive: true })
  writeFileSync(join(assets, 'by hand.js'), '')
  const kept = [['one.js', 'shared.js'], ['two.js', 'shared.js'], ['three.js']].map((codes) => {
    fortyDaysPass()
    build(...codes)
    update()
    return readdirSync(assets).sort()
  })
  expect(kept).toEqual([
    ['by hand.js', 'one.js', 'shared.js'],
    ['one.js', 'shared.js', 'two.js'],
    ['shared.js', 'three.js', 'two.js'],
  ])
})

test('an update names the settings that are missing in the own file, which it leaves as it is', () => {
  build()
  const own = '{ "sappUrl": "https://api.test" }'
  writeFileSync(join(served, 'settings.json'), own)
  expect(update()).toMatch(/^\S+ lacks "ws0"[^\n]*\n$/)
  expect(readFileSync(join(served, 'settings.json'), 'utf8')).toBe(own)
})
