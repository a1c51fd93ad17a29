/** A gateway before the local server, as operators run one: https with HTTP/2. Its lines can break. */
import { execFileSync } from 'node:child_process'
import { once } from 'node:events'
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { request as ask, type IncomingMessage } from 'node:http'
import { createSecureServer, type Http2ServerRequest, type Http2ServerResponse } from 'node:http2'
import type { AddressInfo, Socket } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

/** Made for this run; nobody else ever trusts it. */
function certificate() {
  const folder = mkdtempSync(join(tmpdir(), 'gate-'))
  // The files don't exist yet: openssl writes them, and both are read into memory before the
  // folder is removed.
  const [key, cert] = ['key', 'cert'].map((name) => join(folder, name))
  const made = ['-newkey', 'ec', '-pkeyopt', 'ec_paramgen_curve:prime256v1', '-nodes', '-keyout', key, '-out', cert]
  execFileSync('openssl', ['req', '-x509', '-days', '2', '-subj', '/CN=127.0.0.1', ...made], { stdio: 'ignore' })
  const files = { key: readFileSync(key), cert: readFileSync(cert) }
  rmSync(folder, { recursive: true })
  return files
}

export async function openGate(server: string) {
  const { hostname, port } = new URL(server)
  /** How often each call has got through to the server. */
  const arrived = new Map<string, number>()
  /** The next call that ends so is carried out, but its line breaks before the answer. */
  let breaksAt = ''

  // HTTP/2 puts the path and the host into pseudo-headers such as `:authority`, which node:http
  // refuses as names. They are dropped, and the host is set last so that it wins. The caller has
  // to end the request, by a pipe or by `end()`.
  const onward = ({ url = '', method, headers }: IncomingMessage | Http2ServerRequest) =>
    ask({
      hostname,
      port,
      path: url,
      method,
      headers: Object.fromEntries([
        ...Object.entries(headers).filter(([name]) => !name.startsWith(':')),
        ['host', headers[':authority'] ?? headers.host],
      ]),
    })

  function pass(call: Http2ServerRequest, answer: Http2ServerResponse) {
    const path = call.url.split('?')[0]
    arrived.set(path, (arrived.get(path) ?? 0) + 1)
    const asked = onward(call).on('error', () => answer.stream?.destroy())
    asked.on('response', (reply) => {
      // Any path ends with an empty string, so `breaksAt` must be tested first. It is cleared at
      // once, and the next such call gets its answer.
      if (breaksAt && path.endsWith(breaksAt)) {
        breaksAt = ''
        // The reply is read to its end, as the server has then done its work. Destroying the
        // session also cuts the other calls on that connection.
        reply.resume().on('end', () => call.stream.session?.destroy())
        return
      }
      // HTTP/2 forbids headers that are about one connection, and `writeHead` would throw on them.
      const { connection, 'keep-alive': _, 'transfer-encoding': __, ...headers } = reply.headers
      answer.writeHead(reply.statusCode ?? 502, headers)
      reply.pipe(answer)
    })
    call.pipe(asked)
  }

  const gate = createSecureServer({ ...certificate(), allowHTTP1: true }, pass)
  gate.on('sessionError', () => {})
  // Sockets come over lines of their own.
  gate.on('upgrade', (call: IncomingMessage, phone: Socket) => {
    const asked = onward(call).on('error', () => phone.destroy())
    asked.on('upgrade', (reply, line) => {
      const headers = Object.entries(reply.headers).map(([name, value]) => `${name}: ${value}`)
      // An upgrade hands over a bare socket, so the head is written by hand; the two empty strings
      // make the blank line that ends it.
      phone.write(['HTTP/1.1 101 Switching Protocols', ...headers, '', ''].join('\r\n'))
      // `pipe` returns its target, so this one chain carries the bytes both ways.
      phone.pipe(line).pipe(phone)
      for (const end of [phone, line]) end.on('error', () => phone.destroy(line.destroy() && undefined))
    })
    asked.end()
  })
  // Port 0 takes a free port, which is known once the gate listens.
  gate.listen(0, hostname)
  await once(gate, 'listening')

  return {
    address: `https://${hostname}:${(gate.address() as AddressInfo).port}/`,
    breakAt(call: string) {
      breaksAt = call
    },
    // Adds up the paths that end with `call`, and gives 0 if none has come.
    arrivals: (call: string) =>
      [...arrived].filter(([path]) => path.endsWith(call)).reduce((sum, [, count]) => sum + count, 0),
    close: () => gate.close(),
  }
}
