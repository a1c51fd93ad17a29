/** `npm run bench`: builds the app and measures it in Chromium. `--json` prints the figures for a script. */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { chromiumSandbox, findChromium, installChromium } from './chromium.js'
import { installPackages, root } from './packages.js'

installPackages()
const executablePath = findChromium() ?? (await installChromium())
/**
 * `build.js` imports Vite as soon as it loads, so both imports wait until `installPackages` has
 * run; at the top of the file they would fail on a fresh checkout.
 */
const { buildInto } = await import('./build.js')
const { build, runnerImport } = await import('vite')

const work = mkdtempSync(join(tmpdir(), 'member-phone-'))
process.on('exit', () => rmSync(work, { recursive: true, force: true }))
await buildInto(work)
// `buildInto` has made the project's root the working directory, from where this relative input is
// found. `bare` lies beside `dist`, so neither build empties the other's folder.
await build({
  logLevel: 'error',
  publicDir: false,
  build: { outDir: join(work, 'bare'), rolldownOptions: { input: 'bench/bare/index.html' } },
})

const { module } = await runnerImport(fileURLToPath(new URL('bench/main.ts', root)), {
  configFile: false,
  logLevel: 'error',
})
const figures = await module.measure(join(work, 'dist'), join(work, 'bare'), {
  executablePath,
  chromiumSandbox,
})

if (process.argv.includes('--json')) console.log(JSON.stringify(figures, undefined, 2))
else {
  const lines = [
    ['', 'goal', 'measured', 'yardstick', 'met'],
    ...figures.map(({ what, goal, figure, yardstick, isMet }) => [what, goal, figure, yardstick, isMet ? 'yes' : 'NO']),
  ]
  // A column is as wide as its longest cell, heading included: `goal` above `120 ms` gives 6.
  // Cells must be strings: a number has no length, and the width would be NaN.
  const widths = lines[0].map((_, column) => Math.max(...lines.map((line) => line[column].length)))
  for (const line of lines)
    console.log(
      line
        .map((cell, column) => cell.padEnd(widths[column]))
        .join('  ')
        .trimEnd(),
    )
}
