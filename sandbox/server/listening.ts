import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'

/** Only this machine reaches the sample data. */
export const HOST = '127.0.0.1'

/** A browser takes them for three phones. */
export const NAMES = [HOST, 'localhost', 'third.localhost']
/** Under any other name a strange website could be here, for it can have its own lead to this machine. */
export const isOurs = ({ headers }: IncomingMessage) => NAMES.includes(`${headers.host}`.replace(/:\d+$/, ''))

/** Throws for an address or host name that makes no sense. */
export const addressOf = ({ url, headers }: IncomingMessage) => new URL(url ?? '/', `http://${headers.host}`)

/** Whether the page of another website sends it. Browsers say so, `curl` and the like have no page. */
export function isForeign({ headers }: IncomingMessage) {
  const site = headers['sec-fetch-site']
  if (site) return site !== 'same-origin' && site !== 'none'
  return !!headers.origin && headers.origin.replace(/^https?:\/\//, '') !== headers.host
}

/** Whether it only asks for something to show. */
export const isLook = ({ method }: IncomingMessage) => method === 'GET' || method === 'HEAD'

export const FOREIGN = '沙盒只接受来自自己页面的操作'

/** A word to whoever tries it out. */
export const forbid = (response: ServerResponse, why: string) =>
  response.writeHead(403, { 'content-type': 'text/plain; charset=utf-8' }).end(why)

type Serve = (url: URL, request: IncomingMessage, response: ServerResponse) => unknown

/** A server that goes on whatever a single request does to it. */
export const serverFor = (serve: Serve) =>
  createServer(async (request, response) => {
    try {
      if (isOurs(request)) await serve(addressOf(request), request, response)
      else forbid(response, `沙盒只接受这些主机名：${NAMES.join('、')}`)
    } catch (error) {
      console.error(`${request.method} ${request.url} failed:`, error)
      if (!response.headersSent) response.writeHead(400)
      response.end()
    }
  })

/** Listens on the first of the ports that is free. 0 is any. */
export function listen(server: Server, [port, ...others]: number[]): Promise<number> {
  return new Promise((done, failed) => {
    server.once('error', (error: NodeJS.ErrnoException) => {
      if (error.code === 'EADDRINUSE' && others.length) done(listen(server, others))
      else failed(error)
    })
    server.listen(port, HOST, () => done((server.address() as AddressInfo).port))
  })
}
