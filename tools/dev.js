#!/usr/bin/env node
/**
 * `npm run dev`: the app and the local server for those who write them. A saved screen shows within a second, and its
 * page stays open; a change in `sandbox/` restarts the server alone.
 */
import { spawn } from 'node:child_process'
import { mkdtempSync, readFileSync, rmSync, utimesSync } from 'node:fs'
import { createServer } from 'node:net'
import { tmpdir } from 'node:os'
import { join, relative } from 'node:path'
import { fileURLToPath } from 'node:url'
import { installPackages } from './packages.js'
import { serverBuild } from './server_build.js'

process.chdir(fileURLToPath(new URL('..', import.meta.url)))
installPackages()
const vite = await import('vite')
const { keepsPages } = await import('./keeps_pages.js')

const work = mkdtempSync(join(tmpdir(), 'member-phone-dev-'))
process.on('exit', () => rmSync(work, { recursive: true, force: true }))
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => process.exit())

/** Any free port, with a free one after it for the server's own pages. */
const freePort = () =>
  new Promise((done) => {
    const probe = createServer().listen(0, '127.0.0.1', () => {
      const { port } = probe.address()
      probe.close(() => done(port))
    })
  })
const serverPort = await freePort()

/** Everything that the settings place under the app's own address is the server's. */
const settings = JSON.parse(readFileSync('public/settings.json', 'utf8'))
const isPath = (value) => typeof value === 'string' && /^[\w-]+(\/|\?|$)/.test(value)
const firstParts = Object.entries(settings)
  .filter(([key, value]) => /url|_lanqi$|Domain$|ws/i.test(key) && isPath(value))
  .map(([, value]) => value.match(/^[\w-]+/)[0])
const served = [...new Set([...firstParts, 'settings\\.json', 'sandbox', 'services'])]
  .filter((part) => part !== 'icon')
  .map((part) => [`^/${part}([/?]|$)`, { target: `http://127.0.0.1:${serverPort}`, ws: true }])

const app = await vite.createServer({
  server: { host: '127.0.0.1', port: Number(process.env.PORT) || 8080, proxy: Object.fromEntries(served) },
  plugins: [keepsPages],
  optimizeDeps: { exclude: ['vant', '@sqlite.org/sqlite-wasm'] },
})
await app.listen()

let server
function restart() {
  server?.kill()
  const env = { ...process.env, PORT: serverPort, APP_PORT: app.httpServer.address().port, APP_FILES: 'public' }
  server = spawn(process.execPath, [join(work, 'main.js')], { stdio: 'inherit', env })
}
process.on('exit', () => server?.kill())

const bundle = serverBuild(work)
const watcher = await vite.build({ logLevel: 'error', ...bundle, build: { ...bundle.build, watch: {} } })
watcher.on('event', ({ code, result, error }) => {
  if (code === 'BUNDLE_END') restart()
  if (code === 'ERROR') console.error(error.message)
  result?.close()
})

/** The bundler watches only the files that it has found. */
for (const change of ['add', 'unlink'])
  app.watcher.on(change, (file) => {
    const now = new Date()
    if (/^sandbox\/.*(?<!\.test)\.ts$/.test(relative('', file))) utimesSync('sandbox/subsystems.ts', now, now)
  })
