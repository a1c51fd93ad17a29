/*
 * Sends multipart uploads over real connections to a small server that runs `readRequest` and
 * `answer`, and reads back what arrived. One upload is cut off midway and one announces too much;
 * the server has to outlast the first and answer the second.
 */
import { once } from 'node:events'
import { type OutgoingHttpHeaders, request } from 'node:http'
import { text } from 'node:stream/consumers'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { answer } from './answer'
import { listen, serverFor } from './listening'
import { readRequest } from './reading'

const calls = {
  'sappUrl/demo/Upload/index': ({ fields, files }: Parameters<Parameters<typeof answer>[0][string]>[0]) => ({
    data: [fields.list, files.map(({ name, content }) => `${name} ${content}`)],
  }),
}
const server = serverFor(async (url, incoming, response) =>
  response.end(JSON.stringify(await answer(calls, 'sappUrl/demo/Upload/index', readRequest(incoming, url)))),
)
let port = 0
beforeAll(async () => {
  port = await listen(server, [0])
  // The torn upload makes `serverFor` log an error, which is expected here.
  vi.spyOn(console, 'error').mockReturnValue()
})
afterAll(() => void server.close())

/**
 * Destroying a request can emit an error, which would be thrown if nobody listened.
 */
const post = (headers: OutgoingHttpHeaders) => request({ port, method: 'POST', headers }).on('error', () => {})

const TYPE = { 'content-type': 'multipart/form-data; boundary=cut' }
const BODY = [
  '--cut\r\ncontent-disposition: form-data; name="list[0][a]"\r\n\r\n好\r\n',
  '--cut\r\ncontent-disposition: form-data; name="photo"; filename="图.png"\r\n\r\n12345\r\n--cut--\r\n',
]
const upload = () =>
  new Promise<string>((done) => {
    post(TYPE)
      .on('response', (response) => done(text(response)))
      .end(BODY.join(''))
  })

// The cut takes off the last 12 characters, so the file ends after `1234`. Waiting for the
// request, then for its close, makes sure the server has met the break before the whole upload
// follows.
test('an upload that breaks off harms nobody else', async () => {
  const torn = post(TYPE)
  torn.write(BODY[0] + BODY[1].slice(0, -12))
  const [incoming] = await once(server, 'request')
  torn.destroy()
  await new Promise((done) => incoming.once('close', done))
  expect(JSON.parse(await upload())).toMatchObject({ err_code: 0, data: [[{ a: '好' }], ['图.png 12345']] })
})

// The announced length is one byte over the limit. The refusal comes from that header alone,
// before the body is complete.
test('one that is too large is refused with a word', async () => {
  const large = post({ ...TYPE, 'content-length': 100_000_001 })
  const reply = new Promise<string>((done) => large.on('response', (response) => done(text(response))))
  large.write(BODY[0])
  expect(JSON.parse(await reply)).toMatchObject({ err_code: 1, msg: '文件太大，最多 100 MB' })
  large.destroy()
})
