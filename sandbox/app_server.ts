/** The app as built, and the answers to its calls. */
import { cpSync, mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import { tmpdir } from 'node:os'
import { extname, join } from 'node:path'
import sirv from 'sirv'
import { WebSocketServer } from 'ws'
import { nameOf } from './addresses'
import { answer } from './answer'
import { draw } from './drawings'
import { readRequest } from './reading'
import { services } from './services'
import { calls, sockets } from './subsystems'
import { uploadAt } from './uploads'

/**
 * Needs a finished build in `dist` with its `settings.json`, as both are read right here. Returns
 * the server without listening, for the caller to start.
 */
export function appServer() {
  // The app is served from a copy, so that a build that runs meanwhile takes no file away from an open phone.
  const dist = mkdtempSync(join(tmpdir(), 'app-'))
  // Only synchronous work gets done in an exit handler, hence `rmSync`.
  process.on('exit', () => rmSync(dist, { recursive: true, force: true }))
  cpSync('dist', dist, { recursive: true })
  // sirv lists the files when it is set up, so the copy has to be complete by now. With `maxAge` 0
  // and etags browsers ask again each time and fetch only what changed.
  const staticFiles = sirv(dist, { etag: true, maxAge: 0 })
  const settings = JSON.parse(readFileSync(join(dist, 'settings.json'), 'utf8'))

  /** The built settings, with this server as the phone's outside world. */
  function settingsFor({ hostname, origin }: URL) {
    // A copy, because `settings` is shared by all requests and the addresses depend on the host
    // that this phone used. Values that the build has set stay; `||=` fills only the empty ones.
    const phone = { ...settings.phone }
    phone.pages ||= `http://${hostname}:${app.pagesPort}`
    phone.services ||= `${origin}/services`
    return { ...settings, phone }
  }

  // The order decides: the adjusted settings must come before the static files, which hold the
  // built `settings.json` too. Then come services, pictures and calls, and whatever has no name
  // among them is looked up as a file.
  async function serve(request: IncomingMessage, response: ServerResponse) {
    const url = addressOf(request)
    if (url.pathname === '/settings.json') return sendJson(response, settingsFor(url))
    // Without a match the empty array leaves `group` undefined, and the request goes on below.
    const [, group, action] = /^\/(services)\/(\w+)$/.exec(url.pathname) ?? []
    if (group) return sendJson(response, await answer(services(url.hostname), action, await readRequest(request, url)))

    const name = nameOf(url, settings)
    if (name?.startsWith('img_url/')) return sendPicture(response, name.slice('img_url/'.length))
    if (name) return sendJson(response, await answer(calls, name, await readRequest(request, url)))
    staticFiles(request, response)
  }

  const server = createServer((request, response) => {
    // `serve` is async, so a malformed request ends as a rejected promise. Uncaught, that would
    // stop the whole Node process; here it becomes a 400.
    serve(request, response).catch((error) => {
      console.error(`${request.method} ${request.url} failed:`, error)
      response.writeHead(400).end()
    })
  })

  // With `noServer` the upgrade event stays with the HTTP server, so the name can be checked
  // before the handshake.
  const upgrades = new WebSocketServer({ noServer: true })
  server.on('upgrade', (request, connection, head) => {
    const name = nameOf(addressOf(request), settings)
    if (name !== 'new_ws' && name !== 'ws0' && name !== 'ws1') return connection.destroy()
    upgrades.handleUpgrade(request, connection, head, (socket) => {
      // Without a listener an `error` event would be thrown and end the process.
      socket.on('error', () => {}) // a broken connection closes by itself
      sockets[name]?.(socket, request)
    })
  })

  // `settingsFor` reads `pagesPort` from this object at each request, so a port written to it
  // after the start still reaches the phones.
  const app = { server, pagesPort: 0 }
  return app
}

/**
 * A request's `url` holds just path and query; the host comes from the header, as the phone
 * addressed it.
 */
const addressOf = ({ url, headers }: IncomingMessage) => new URL(url ?? '/', `http://${headers.host}`)

const sendJson = (response: ServerResponse, content: object) =>
  response.setHeader('content-type', 'application/json; charset=utf-8').setHeader('cache-control', 'no-store').end(JSON.stringify(content))

const TYPES: Record<string, string> = {
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.jpeg': 'image/jpeg',
  '.gif': 'image/gif',
  '.webp': 'image/webp',
  '.mp4': 'video/mp4',
  '.mp3': 'audio/mpeg',
  '.pdf': 'application/pdf',
}

/** Pictures that the server draws, and what members uploaded. Nothing in them may run under the app's own address. */
function sendPicture(response: ServerResponse, path: string) {
  // Drawings come first, so an upload at the same path would be hidden by one.
  const content = draw(path) ?? uploadAt(path)
  if (!content) return response.writeHead(404).end()
  // Inline styles stay allowed because drawn SVG may carry them; other sources are shut off, and
  // `nosniff` holds browsers to the type set below.
  response.setHeader('content-security-policy', "default-src 'none'; style-src 'unsafe-inline'; sandbox").setHeader('x-content-type-options', 'nosniff')
  response.setHeader('content-type', TYPES[extname(path)] ?? 'application/octet-stream').end(content)
}
