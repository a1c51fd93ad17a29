/** `npm test`: every check there is, side by side where they don't need each other. Shows the output only of what failed. */
import { spawn } from 'node:child_process'
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { installPackages, root } from './packages.js'

installPackages()

/** Nothing is written into the project, so that two runs, or a run and the started app, never meet. */
const work = mkdtempSync(join(tmpdir(), 'member-phone-'))
const results = join(work, 'unit.json')
const count = { passed: 0, failed: 0 }

/** Runs the command of an installed package. */
function run(command, args) {
  const { FORCE_COLOR: _, ...env } = process.env
  const child = spawn(process.execPath, [fileURLToPath(new URL(`node_modules/${command}`, root)), ...args], {
    cwd: root,
    env: { ...env, NO_COLOR: '1' },
    stdio: ['ignore', 'pipe', 'pipe'],
  })
  const output = []
  child.stdout.on('data', (piece) => output.push(piece))
  child.stderr.on('data', (piece) => output.push(piece))
  return new Promise((done) => child.on('close', (code) => done({ isOk: code === 0, output: `${Buffer.concat(output)}` })))
}

/** Runs a check and tells how it went. One that fails without naming a failed test counts as one itself. */
async function check(name, command, args, countTests = () => ({ passed: 0, failed: 0 })) {
  const start = performance.now()
  const { isOk, output } = await run(command, args)
  const { passed, failed } = countTests()
  count.passed += passed
  count.failed += isOk ? failed : Math.max(failed, 1)
  const tests = passed + failed ? `, ${passed} passed, ${failed} failed` : ''
  console.log(`${isOk ? 'ok    ' : 'FAILED'}  ${name}${tests} (${((performance.now() - start) / 1000).toFixed(1)} s)`)
  if (!isOk) console.log(`\n${output.trim()}\n`)
  return isOk
}

/** A test file that can't even be loaded is one failed test. */
function unitTests() {
  if (!existsSync(results)) return { passed: 0, failed: 0 }
  const { numPassedTests, numFailedTests, testResults } = JSON.parse(readFileSync(results, 'utf8'))
  const broken = testResults.filter((file) => file.status === 'failed' && !file.assertionResults.some((test) => test.status === 'failed'))
  return { passed: numPassedTests, failed: numFailedTests + broken.length }
}

await Promise.all([
  check('types', 'vue-tsc/bin/vue-tsc.js', ['--noEmit']),
  check('lint and format', '@biomejs/biome/bin/biome', ['ci', '--colors=off']),
  check('unit tests', 'vitest/vitest.mjs', ['run', '--reporter=default', '--reporter=json', `--outputFile.json=${results}`], unitTests),
  check('build', 'vite/bin/vite.js', ['build', '--outDir', join(work, 'dist'), '--emptyOutDir', '--logLevel=warn']),
])

rmSync(work, { recursive: true, force: true })
console.log(`${count.passed} passed, ${count.failed} failed`)
process.exitCode = count.failed ? 1 : 0
