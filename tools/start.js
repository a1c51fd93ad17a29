#!/usr/bin/env node
/**
 * `npm start`: installs and builds what is missing, then starts the local server. Plain JavaScript, because it runs
 * before anything is installed.
 */
import { readdirSync, statSync, utimesSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath, pathToFileURL } from 'node:url'
import { installPackages } from './packages.js'
import { serverBuild } from './server_build.js'

process.chdir(fileURLToPath(new URL('..', import.meta.url)))

/** When a file or folder last changed, in ms; 0 when there is none. */
const changed = (path) => statSync(path, { throwIfNoEntry: false })?.mtimeMs ?? 0

/** The same for a folder with all that lies in it. */
function newest(path) {
  const within = statSync(path).isDirectory() ? readdirSync(path, { recursive: true }) : []
  return Math.max(changed(path), ...within.map((name) => changed(join(path, name))))
}

const SHARED = ['package-lock.json', 'src', 'tools']

installPackages()
await build('the app', 'dist/index.html', [...SHARED, 'public', 'index.html', 'vite.config.ts'], {})
await build('the local server', 'build/main.js', [...SHARED, 'sandbox'], serverBuild('build'))
await import(pathToFileURL('build/main.js').href)

async function build(what, result, sources, options) {
  if (changed(result) > Math.max(...sources.map(newest))) return
  console.log(`Building ${what} ...`)
  const began = new Date()
  const vite = await import('vite')
  try {
    await vite.build({ logLevel: 'error', ...options })
  } catch (error) {
    fail(`Building ${what} failed: ${error.message}`)
  }
  utimesSync(result, began, began) // what was edited meanwhile is newer, and built next time
}

function fail(text) {
  console.error(text)
  process.exit(1)
}
