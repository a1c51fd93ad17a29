/**
 * `npm test`: every check there is. First what keeps the processors busy, side by side; then the journeys, which mostly
 * wait, so that no page is slow because types are being checked. `npm test -- wallet` takes only that folder of `src/` and
 * `sandbox/`, or the file of that name, and leaves out the build and the journeys. Shows the output only of what failed.
 */
import { spawn } from 'node:child_process'
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { findChromium, installChromium } from './chromium.js'
import { installPackages, root } from './packages.js'
import { hasWebKit, installWebKit } from './webkit.js'

installPackages()

/** Nothing is written into the project, so that two runs, or a run and the started app, never meet. */
const work = mkdtempSync(join(tmpdir(), 'member-phone-'))
const unitFile = join(work, 'unit.json')
const count = { passed: 0, failed: 0 }
/** Why nothing was tried in WebKit. */
let untried = ''

const folder = process.argv[2]?.replace(/^(src|sandbox)\/|\/$/g, '')
const at = (place) =>
  ['', '.ts', '.test.ts', '.vue'].map((ending) => place + ending).filter((path) => existsSync(new URL(path, root)))
const places = folder ? [...at(`src/${folder}`), ...at(`sandbox/${folder}`)] : []
if (folder && !places.length) {
  console.error(`There is neither a folder nor a file ${folder} in src/ or sandbox/.`)
  process.exit(1)
}
/** What answers one folder here can be a part of a larger one there: `src/account/settings/`, `sandbox/account/`. */
for (let part = folder; part?.includes('/') && !places.some((path) => path.startsWith('sandbox/')); ) {
  part = dirname(part)
  places.push(...at(`sandbox/${part}`))
}

const unit = [
  'node_modules/vitest/vitest.mjs',
  'run',
  '--silent=passed-only',
  '--hideSkippedTests',
  '--reporter=default',
]
/** Unit tests that look at all folders, and the part of the odd replies that concerns this one. */
const overall = ['src/imports.test.ts', 'src/shell/all_pages.test.ts', 'src/shell/odd_replies.test.ts']
const [subsystem] = folder?.split('/') ?? []
const chromium = folder ? undefined : findBrowser()
const [isBuilt] = await Promise.all([
  !folder && check('build', ['tools/build.js', work]),
  check('types', ['tools/types.js', ...places]),
  check('lint and format', ['node_modules/@biomejs/biome/bin/biome', 'ci', '--colors=off', ...places]),
  check(
    'unit tests',
    [
      ...unit,
      '--reporter=json',
      `--outputFile.json=${unitFile}`,
      ...places
        .filter((path) => !/\.vue$|(?<!\.test)\.ts$/.test(path))
        .map((path) => (/\.ts$/.test(path) ? path : `${path}/`)),
      ...(folder ? [...overall, '-t', `^(?!every page of (?!${subsystem} ))`] : []),
    ],
    { tests: unitTests },
  ),
])
if (isBuilt) await walk()
if (!count.failed) rmSync(work, { recursive: true, force: true })
if (untried) console.log(`\nNot tried in WebKit, the browser of all iPhones. ${untried}\n`)
console.log(`${count.passed} passed, ${count.failed} failed`)
process.exitCode = count.failed ? 1 : 0

/** The journeys need the built app and a browser. WebKit is installed while those in Chromium have begun. */
async function walk() {
  const found = await chromium
  await Promise.all([
    found && journeys('journeys', '--grep-invert=in WebKit', { CHROMIUM: found }),
    findWebKit().then((isFound) => isFound && journeys('journey in WebKit', '--grep=in WebKit')),
  ])
}

async function findBrowser() {
  try {
    return findChromium() ?? (await installChromium())
  } catch (error) {
    count.failed++
    console.log(`FAILED  journeys\n\n${error.message}\n`)
  }
}

/** Not every machine has it, and the run doesn't fail for that. */
async function findWebKit() {
  try {
    if (!hasWebKit()) await installWebKit()
    return true
  } catch (error) {
    untried = error.message
  }
}

function journeys(name, which, env) {
  const file = join(work, `${name}.json`)
  return check(
    name,
    [
      'node_modules/@playwright/test/cli.js',
      'test',
      which,
      '--reporter=list,json',
      `--output=${join(work, `pictures of ${name}`)}`,
    ],
    {
      env: { ...env, BUILT: work, PLAYWRIGHT_JSON_OUTPUT_FILE: file, NODE_NO_WARNINGS: '1' },
      tests: () => journeyTests(file),
    },
  )
}

/** Runs a check and tells how it went. One that fails without naming a failed test counts as one itself. */
async function check(name, script, { env, tests = () => ({ passed: 0, failed: 0 }) } = {}) {
  const start = performance.now()
  const { isOk, output } = await run(script, env)
  const { passed, failed } = tests()
  count.passed += passed
  count.failed += isOk ? failed : Math.max(failed, 1)
  const counted = passed + failed ? `, ${passed} passed, ${failed} failed` : ''
  console.log(`${isOk ? 'ok    ' : 'FAILED'}  ${name}${counted} (${((performance.now() - start) / 1000).toFixed(1)} s)`)
  if (!isOk) console.log(`\n${output.trim()}\n`)
  return isOk
}

/** Runs a script with Node. */
function run(script, env) {
  const { FORCE_COLOR: _, ...inherited } = process.env
  const child = spawn(process.execPath, script, {
    cwd: fileURLToPath(root),
    env: { ...inherited, NO_COLOR: '1', ...env },
    stdio: ['ignore', 'pipe', 'pipe'],
  })
  const output = []
  child.stdout.on('data', (piece) => output.push(piece))
  child.stderr.on('data', (piece) => output.push(piece))
  return new Promise((done) =>
    child.on('close', (code) => done({ isOk: code === 0, output: `${Buffer.concat(output)}` })),
  )
}

/** A test file that can't even be loaded is one failed test. */
function unitTests() {
  const { numPassedTests = 0, numFailedTests = 0, testResults = [] } = read(unitFile)
  const broken = testResults.filter(
    (file) => file.status === 'failed' && !file.assertionResults.some((test) => test.status === 'failed'),
  )
  return { passed: numPassedTests, failed: numFailedTests + broken.length }
}

function journeyTests(file) {
  const { stats = { expected: 0, flaky: 0, unexpected: 0 } } = read(file)
  return { passed: stats.expected + stats.flaky, failed: stats.unexpected }
}

function read(file) {
  return existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : {}
}
