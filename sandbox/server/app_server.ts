/** The app as built, and the answers to its calls. */
import type { ServerResponse } from 'node:http'
import { WebSocketServer } from 'ws'
import { draw } from '../pictures/drawings'
import { nameOf } from './addresses'
import { answer } from './answer'
import { builtFiles } from './built_files'
import { FOREIGN, forbid, isForeign, isLook, isOurs, serverFor } from './listening'
import { readRequest } from './reading'
import { send } from './sending'
import type { Subsystem } from './subsystem'
import { uploadAt } from './uploads'

export function appServer(
  files: string,
  // biome-ignore lint/suspicious/noExplicitAny: texts, and the record of the phone
  settings: Record<string, any>,
  { calls, changes, routes, sockets }: Subsystem,
  pagesOn: (host: string) => string,
) {
  const appFiles = builtFiles(files)

  /** The built settings, with this server as the phone's outside world. */
  const settingsFor = ({ hostname, origin }: URL) => ({
    ...settings,
    phone: {
      ...settings.phone,
      pages: settings.phone?.pages || pagesOn(hostname),
      services: settings.phone?.services || `${origin}/services`,
      lists_pages: true,
    },
  })

  /** Of two that fit, the more exact one answers. */
  const names = Object.keys(routes).sort((one, other) => other.length - one.length)

  const server = serverFor(async (url, request, response) => {
    if (url.pathname === '/settings.json') return sendJson(response, settingsFor(url))
    const name = nameOf(url, settings)
    const route = name && names.find((key) => (key.endsWith('/') ? name.startsWith(key) : name === key))
    // Other websites may show its files and lead to its pages.
    const isShown = isLook(request) && (name?.startsWith('img_url/') || (route && !route.startsWith('services/')))
    if (name && !isShown && isForeign(request)) return forbid(response, FOREIGN)
    if (route) return routes[route](request, response, name.slice(route.length))
    if (name?.startsWith('img_url/')) {
      const path = name.slice('img_url/'.length)
      return send(request, response, path, draw(path) ?? uploadAt(path))
    }
    if (name) return sendJson(response, await answer(calls, name, readRequest(request, url), changes))
    appFiles(request, response)
  })

  const upgrades = new WebSocketServer({ noServer: true })
  server.on('upgrade', (request, connection, head) => {
    if (!isOurs(request)) return connection.destroy()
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
