/** The app as built, and the answers to its calls. */
import { cpSync, mkdtempSync, rmSync } from 'node:fs'
import type { ServerResponse } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import sirv from 'sirv'
import { WebSocketServer } from 'ws'
import { draw } from '../pictures/drawings'
import { nameOf } from './addresses'
import { answer } from './answer'
import { serverFor } from './listening'
import { readRequest } from './reading'
import { send } from './sending'
import type { Subsystem } from './subsystem'
import { uploadAt } from './uploads'

export function appServer(
  files: string,
  // biome-ignore lint/suspicious/noExplicitAny: texts, and the record of the phone
  settings: Record<string, any>,
  { calls, routes, sockets }: Subsystem,
  pagesOn: (host: string) => string,
) {
  // The app is served from a copy, so that a build that runs meanwhile takes no file away from an open phone.
  const copy = mkdtempSync(join(tmpdir(), 'app-'))
  process.on('exit', () => rmSync(copy, { recursive: true, force: true }))
  cpSync(files, copy, { recursive: true })
  const setHeaders = (response: ServerResponse) => {
    response.setHeader('content-security-policy', "frame-ancestors 'none'")
  }
  const builtFiles = sirv(copy, { etag: true, maxAge: 0, setHeaders })

  /** The built settings, with this server as the phone's outside world. */
  const settingsFor = ({ hostname, origin }: URL) => ({
    ...settings,
    phone: {
      ...settings.phone,
      pages: settings.phone?.pages || pagesOn(hostname),
      services: settings.phone?.services || `${origin}/services`,
    },
  })

  /** Of two that fit, the more exact one answers. */
  const names = Object.keys(routes).sort((one, other) => other.length - one.length)

  const server = serverFor(async (url, request, response) => {
    if (url.pathname === '/settings.json') return sendJson(response, settingsFor(url))
    const name = nameOf(url, settings)
    const route = name && names.find((key) => (key.endsWith('/') ? name.startsWith(key) : name === key))
    if (route) return routes[route](request, response, name.slice(route.length))
    if (name?.startsWith('img_url/')) {
      const path = name.slice('img_url/'.length)
      return send(request, response, path, draw(path) ?? uploadAt(path))
    }
    if (name) return sendJson(response, await answer(calls, name, readRequest(request, url)))
    builtFiles(request, response)
  })

  const upgrades = new WebSocketServer({ noServer: true })
  server.on('upgrade', (request, connection, head) => {
    const path = request.url?.split('?')[0]
    const name = Object.keys(settings).find(
      (key) =>
        URL.canParse(settings[key], 'http://sandbox/') && new URL(settings[key], 'http://sandbox/').pathname === path,
    )
    if (!name) return connection.destroy()
    upgrades.handleUpgrade(request, connection, head, (socket) => {
      socket.on('error', () => {}) // a broken connection closes by itself
      sockets[name]?.(socket, request)
    })
  })

  return server
}

/** Nothing that the server sends may run under the app's own address. */
const sendJson = (response: ServerResponse, content: object) =>
  response
    .setHeader('content-security-policy', 'sandbox')
    .setHeader('x-content-type-options', 'nosniff')
    .setHeader('content-type', 'application/json; charset=utf-8')
    .setHeader('cache-control', 'no-store')
    .end(JSON.stringify(content))
