/** The local server stands in for the real one: see the README. */
import type { Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { appServer } from './app_server'
import { members } from './members'
import { pageServer } from './page_server'

const HOST = '127.0.0.1'

/** Listens on the port, or on the next free one from there. */
function listen(server: Server, port: number, mayMove: boolean): Promise<number> {
  return new Promise((done, failed) => {
    server.once('error', (error: NodeJS.ErrnoException) => {
      if (error.code === 'EADDRINUSE' && mayMove && port < 65_535) done(listen(server, port + 1, true))
      else failed(error)
    })
    server.listen(port, HOST, () => done((server.address() as AddressInfo).port))
  })
}

for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.on(signal, () => process.exit())

const wanted = process.env.PORT
const app = appServer()
try {
  const port = await listen(app.server, Number(wanted || 8080), !wanted)
  app.pagesPort = await listen(pageServer(port), port + 1, true)
  const [first, second] = members.map(({ data, password }) => `${data.mobile} / ${password}   ${data.true_name}`)
  console.log(`
The app runs with sample data in memory. Open it and sign in as one of two friends:

  http://${HOST}:${port}/   ${first}
  http://localhost:${port}/   ${second}

A browser takes the two addresses for two phones, so the friends can chat. Ctrl+C ends the server.`)
} catch (error) {
  const { code, message } = error as NodeJS.ErrnoException
  console.error(code === 'EADDRINUSE' ? `Port ${wanted} is taken. Choose another: PORT=8090 npm start` : `The server could not start: ${message}`)
  process.exit(1)
}
