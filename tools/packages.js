/**
 * Installs the npm packages when they are missing or older than the lock file. Plain Node: nothing else is there yet.
 */
import { spawnSync } from 'node:child_process'
import { statSync } from 'node:fs'

export const root = new URL('..', import.meta.url)

const changed = (file) => statSync(new URL(file, root), { throwIfNoEntry: false })?.mtimeMs ?? 0

export function installPackages() {
  if (changed('node_modules/.package-lock.json') >= changed('package-lock.json')) return
  console.log('Installing packages ...')
  const { status } = spawnSync('npm', ['install', '--include=dev', '--no-audit', '--no-fund', '--loglevel=error'], {
    cwd: root,
    stdio: ['ignore', 'inherit', 'inherit'],
    shell: process.platform === 'win32',
  })
  if (status === 0) return
  console.error('The packages could not be installed: see above. The first time needs the network.')
  process.exit(1)
}
