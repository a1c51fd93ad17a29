/** Programs that the tests take beside Node, and how they come onto a Debian machine. */
import { spawn } from 'node:child_process'
import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

export const isRoot = process.getuid?.() === 0

export function findProgram(name) {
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

/** Installs Debian's packages where that is allowed; elsewhere it fails with the line to type. */
export async function installPrograms(title, packages) {
  if (!isRoot || !findProgram('apt-get'))
    throw new Error(`No ${title} here. To install it:\n  sudo apt-get install ${packages.join(' ')}`)
  console.log(`Installing ${title} ...`)
  await aptGet('update')
  await aptGet('install', '--yes', '--no-install-recommends', ...packages)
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
