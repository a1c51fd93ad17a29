import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'

/** Only this machine reaches the sample data. */
export const HOST = '127.0.0.1'

/** Throws for an address or host name that makes no sense. */
export const addressOf = ({ url, headers }: IncomingMessage) => new URL(url ?? '/', `http://${headers.host}`)

type Serve = (url: URL, request: IncomingMessage, response: ServerResponse) => unknown

/** A server that goes on whatever a single request does to it. */
export const serverFor = (serve: Serve) =>
  createServer(async (request, response) => {
    try {
      await serve(addressOf(request), request, response)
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
