/*
 * Runs a copy of `tools/update.sh` on made-up builds in a temporary folder and looks at what it
 * lays in `served`. `build` writes a new `dist/`, `update` runs the script on it, and
 * `fortyDaysPass` ages what is laid. The tests share `served` and run from top to bottom, so a
 * test begins with what earlier ones laid.
 */
import { execFileSync, spawnSync } from 'node:child_process'
import {
  chmodSync,
  chownSync,
  copyFileSync,
  mkdirSync,
  mkdtempSync,
  openSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  symlinkSync,
  utimesSync,
  writeFileSync,
} from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test } from 'vitest'

const work = mkdtempSync(join(tmpdir(), 'member-phone-update-'))
afterAll(() => rmSync(work, { recursive: true }))
const served = join(work, 'served')
const assets = join(served, 'dist/assets')
const script = join(work, 'update.sh') // where other users can read it, too
copyFileSync('tools/update.sh', script)

/**
 * The text depends on all names, so `shared.js` differs from build to build: with `new.js` it is
 * 16 characters times 1000, far beyond what `ulimit -f 1` lets the script write.
 */
function build(...codes) {
  rmSync(join(work, 'dist'), { recursive: true, force: true })
  mkdirSync(join(work, 'dist/assets'), { recursive: true })
  for (const code of codes) writeFileSync(join(work, 'dist/assets', code), `${codes}`.repeat(1000))
  writeFileSync(join(work, 'dist/settings.json'), '{\n  "sappUrl": "sapp",\n  "ws0": "ws"\n}\n')
}

/**
 * `under` stands before the command in the same shell line, as a prefix or as statements of its
 * own. A failing exit code throws.
 */
const update = (under = '') =>
  `${execFileSync('sh', ['-c', `${under} sh "$0" "$1"`, script, served], { cwd: work, stdio: 'pipe' })}`

/**
 * Moves each time back from its own value, so calls add up: after two of them a file is 80 days
 * old.
 */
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
  // Each update keeps the codes of the build before it, too: `one.js` outlives the second update
  // and goes with the third.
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

test('an update that fails leaves the app whole, and the next one knows what members have open', () => {
  const files = () => readdirSync(served, { recursive: true }).sort()
  const shared = join(assets, 'shared.js')
  build('open.js', 'shared.js')
  update()
  fortyDaysPass()
  const [before, whole] = [files(), readFileSync(shared, 'utf8')]
  build('new.js', 'shared.js')
  expect(() => update('ulimit -f 1;')).toThrow() // as on a full disk
  expect(files()).toEqual(before)
  expect(readFileSync(shared, 'utf8')).toBe(whole)
  // KILL leaves the script no chance to tidy up, so the next update has to cope with what remains.
  expect(() => update('timeout -s KILL 0.9')).toThrow()

  fortyDaysPass()
  // Opened before the update, this must still give the old text afterwards, so the script has to
  // replace the file, not write into it.
  const loading = openSync(shared)
  update('umask 077;')
  expect(files()).toContain('dist/assets/open.js')
  expect(files()).not.toContain('dist/unfinished')
  expect(statSync(shared).mode & 0o777, 'the web server can read it').toBe(0o644)
  expect(readFileSync(loading, 'utf8'), 'what a member loads during the update').toBe(whole)
})

test('a dist/ that is a link to the build is laid like any other', () => {
  build('linked.js')
  renameSync(join(work, 'dist'), join(work, 'build 7'))
  symlinkSync('build 7', join(work, 'dist'))
  update()
  expect(readdirSync(assets)).toContain('linked.js')
})

const as = (user) => `setpriv --reuid=${user} --regid=4000 --clear-groups`

// Only root can try it.
test.runIf(spawnSync('sh', ['-c', `${as(4001)} true`]).status === 0)('a group can lay the updates by turns', () => {
  // Starts afresh, because what root laid before isn't the group's. The setgid bit in 2775 hands
  // group 4000 on to new entries, and `work`, made for its owner only, must let the other users
  // in.
  rmSync(served, { recursive: true })
  mkdirSync(served)
  chownSync(served, 0, 4000)
  chmodSync(served, 0o2775)
  chmodSync(work, 0o755)
  for (const user of [4001, 4002, 4001]) {
    build(`${user}.js`)
    update(`umask 002; ${as(user)}`)
  }
  expect(readdirSync(assets)).toEqual(['4001.js', '4002.js'])
})

test('two updates at once both succeed', () => {
  build('one.js')
  // One runs in the background and one in front; `wait $!` passes on the exit code of the first,
  // then `update` adds a third run.
  update('sh "$0" "$1" & sh "$0" "$1" && wait $! &&')
})

test('an update names the settings that are missing in the own file, which it leaves as it is', () => {
  build()
  const own = '{ "sappUrl": "https://api.test" }'
  writeFileSync(join(served, 'settings.json'), own)
  expect(update()).toMatch(/^\S+ lacks "ws0"[^\n]*\n$/)
  expect(readFileSync(join(served, 'settings.json'), 'utf8')).toBe(own)
})
