/** The browser of the journeys and the bench: `$CHROMIUM`, else the one on the path, else Debian's own. */
import { spawn } from 'node:child_process'
import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

const PACKAGES = ['chromium', 'fonts-noto-cjk']

/** Its sandbox doesn't run for root. */
export const isRoot = process.getuid?.() === 0

export function findChromium() {
  return (
    process.env.CHROMIUM || findProgram('chromium') || findProgram('chromium-browser') || findProgram('google-chrome')
  )
}

/** Installs it where that is allowed; elsewhere it fails with the line to type. */
export async function installChromium() {
  if (!isRoot || !findProgram('apt-get'))
    throw new Error(
      `No Chromium here. Install it, or name one in $CHROMIUM:\n  sudo apt-get install ${PACKAGES.join(' ')}`,
    )
  console.log('Installing Chromium ...')
  await aptGet('update')
  await aptGet('install', '--yes', '--no-install-recommends', ...PACKAGES)
  return findChromium()
}

function findProgram(name) {
  return (process.env.PATH ?? '')
    .split(delimiter)
    .map((folder) => join(folder, name))
    .find(canRun)
}

function canRun(file) {
  try {
    accessSync(file, constants.X_OK)
    return true
  } catch {
    return false
  }
}

/** While another apt-get is at work, this one waits for it. */
async function aptGet(...args) {
  for (const end = Date.now() + 600_000; ; await new Promise((go) => setTimeout(go, 3000))) {
    const { code, said } = await runAptGet(args)
    if (code === 0) return
    if (!/could not get lock|unable to (acquire|lock)/i.test(said) || Date.now() > end)
      throw new Error(`apt-get ${args.join(' ')} failed.\n${said}`)
  }
}

function runAptGet(args) {
  const child = spawn('apt-get', ['--quiet=2', ...args], {
    env: { ...process.env, LC_ALL: 'C', DEBIAN_FRONTEND: 'noninteractive' },
    stdio: ['ignore', 'ignore', 'pipe'],
  })
  let said = ''
  child.stderr.on('data', (piece) => {
    said += piece
  })
  return new Promise((done, failed) => {
    child.on('error', failed)
    child.on('close', (code) => done({ code, said }))
  })
}
