/*
 * Starts a real `appServer` on a free port and sends it raw requests, each with hand-picked
 * headers, to see which senders get through. Only the status is compared: 200 where the request is
 * let in, 403 where it is refused. The server must be listening before `ask` runs, as `port` is 0
 * until then.
 */
import { request } from 'node:http'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { appServer } from './app_server'
import { listen } from './listening'

const settings = { sappUrl: 'sapp', img_url: 'files/' }
const none = { changes: {}, pages: {}, sockets: {} }
const calls = { 'sandbox/end': () => ({}) }
const routes = {
  'sandbox/reviews': (_request: unknown, response: { end(): void }) => response.end(),
  'services/fee/': (_request: unknown, response: { end(): void }) => response.end(),
}
const server = appServer('public', settings, { ...none, calls, routes }, () => '')
let port = 0
beforeAll(async () => {
  port = await listen(server, [0])
})
afterAll(() => void server.close())

/**
 * Resolves on the status alone. `resume` throws the body away, as an unread one would hold its
 * connection.
 */
const ask = (method: string, path: string, headers: Record<string, string>) =>
  new Promise<number | undefined>((done) => {
    request({ port, method, path, headers }, (response) => done(response.resume().statusCode)).end()
  })

test.each([
  ['curl', 'POST', '/sandbox/end', {}, 200],
  ['a page of ours', 'POST', '/sandbox/end', { 'sec-fetch-site': 'same-origin' }, 200],
  ['one behind a gateway', 'POST', '/sandbox/end', { 'sec-fetch-site': 'same-origin', origin: 'https://a.test' }, 200],
  ['another website', 'POST', '/sandbox/end', { 'sec-fetch-site': 'cross-site' }, 403],
  ['one at another port', 'POST', '/sandbox/end', { 'sec-fetch-site': 'same-site' }, 403],
  ['one in an older browser', 'POST', '/sandbox/end', { origin: 'https://else.test' }, 403],
  ['a picture in it', 'GET', '/sandbox/end?mobile=13800000001', { 'sec-fetch-site': 'cross-site' }, 403],
  ['a payment in it', 'GET', '/services/fee/1', { 'sec-fetch-site': 'cross-site' }, 403],
  ['a link in it', 'GET', '/sandbox/reviews', { 'sec-fetch-site': 'cross-site' }, 200],
  ['one whose name leads here', 'POST', '/sandbox/end', { host: 'else.test', 'sec-fetch-site': 'same-origin' }, 403],
  ['its look at the settings', 'GET', '/settings.json', { host: 'else.test:8080' }, 403],
])('what %s may do: %s %s', async (_who, method, path, headers, status) => {
  // The row's headers come last, so that a row can replace the host.
  expect(await ask(method, path, { host: `127.0.0.1:${port}`, ...headers } as Record<string, string>)).toBe(status)
})
