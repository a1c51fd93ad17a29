/*
 * Checks how a page's calls of the server behave, against a simulated phone. Each test has
 * `asking` build a phone with stored values and prepared replies, calls something on a blank page,
 * lets time go by with `phone.pass`, and then looks at requests, toasts and dialogs. A reply may
 * be an object, a text sent as it stands, a number for the status, a word such as "lost", or a
 * function. Since replies come only as time passes, a test that wants to see a call under way must
 * look before the next `pass`.
 */
import { expect, test, vi } from 'vitest'
import { type Replies, testPhone } from '../testing'
import { nowhere } from './change'

async function asking(start: Parameters<typeof testPhone>[0]) {
  const phone = testPhone(start)
  return { phone, page: await phone.blankPage() }
}

const url = 'http://sappurl.test/any/Call/do'
const later = (reply: object) => () => new Promise<object>((done) => setTimeout(done, 100, reply))

// The whole record is compared, so a field too many fails as well. `public_tk` and `uuid` aren't
// among the fields given: the session adds them.
test('fields go out in brackets, with the session, and nothing is ever "undefined"', async () => {
  const { phone, page } = await asking({ store: { public_tk: 'T' }, replies: { 'Call/do': {} } })
  await page.ask(url, { a: { b: 1 }, list: [{ x: 1 }, { x: 2 }], plain: ['p', 'q'], none: undefined, nothing: null })
  expect(phone.requests[0].fields).toEqual({
    'a[b]': '1',
    'list[0][x]': '1',
    'list[1][x]': '2',
    'plain[0]': 'p',
    'plain[1]': 'q',
    none: '',
    nothing: '',
    public_tk: 'T',
    uuid: 'test-device',
  })
})

// The first call sets `isWaiting` in `pageCalls`, and its reply after 100 ms clears it. A dropped
// `ask` gives `null`, whereas one that has failed gives `undefined`, so callers can tell the two
// apart.
test('while a call waits, the page drops its others; any reply opens the gate again', async () => {
  const { phone, page } = await asking({ replies: { 'Call/do': later({}), 'Call/quick': {} } })
  const got: string[] = []
  page.requestJSON(url, {}, () => got.push('waited'), true)
  expect(page.requestJSON(url, {}, () => got.push('dropped'))).toBe(false)
  expect(await page.ask(url)).toBeNull()
  expect(phone.dialogs.has('')).toBe(true)
  await phone.pass(100)
  page.requestJSON('http://sappurl.test/any/Call/quick', false, ({ ok }) => got.push(`quick ${ok}`))
  await phone.pass()
  expect(got).toEqual(['waited', 'quick true'])
})

test('a call that a skeleton stands for shows no waiting dialog, and others can be made meanwhile', async () => {
  const { phone, page } = await asking({ replies: { 'Call/do': later({}), 'Call/quick': {} } })
  // `quietly` puts its `wait: false` over the options of the call, so the `wait: true` given here
  // loses. That holds only for calls begun inside it: the same call further down, made after
  // `quietly` has returned, does show the dialog.
  const first = page.quietly(() => page.ask(url, {}, { wait: true }))
  expect(phone.dialogs.has('请稍候')).toBe(false)
  expect(await page.ask('http://sappurl.test/any/Call/quick')).toMatchObject({ err_code: 0 })
  await phone.pass(100)
  void page.ask(url, {}, { wait: true })
  expect([(await first)?.ok, phone.dialogs.has('请稍候')]).toEqual([true, true])
})

// The last three rows arrive with status 200 and still count as unreadable: a text that isn't
// JSON, JSON that is no object, and an object without the marks of a reply.
test.each([
  ['timeout' as const, 'timeout', '服务器繁忙，请稍后重试'],
  ['lost' as const, 'error', 'error'],
  [502, 'error', 'error'],
  ['<html>张三 6222020200112233445', 'parsererror', '请求错误，功能优化中，请稍后再试'],
  ['null', 'parsererror', '请求错误，功能优化中，请稍后再试'],
  ['{"message":"upstream timeout"}', 'parsererror', '请求错误，功能优化中，请稍后再试'],
])(
  'a call answered with %s is told, logged without secrets and ends in the error callback',
  async (answer, kind, told) => {
    const log = vi.spyOn(console, 'info').mockImplementation(() => {})
    const { phone, page } = await asking({ store: { public_tk: 'TOKEN' }, replies: { 'Call/do': answer } })
    const failed = vi.fn()
    const secrets = {
      password: 'pw-1',
      old_code: 'proof',
      sms: '4711',
      contact_id_card: '330106199003071226',
      openid: 'o-wx',
    }
    page.requestJSON(url, { amount: 5, ...secrets }, undefined, false, failed)
    await phone.pass()
    expect(failed.mock.calls[0][1]).toBe(kind)
    expect(phone.toasts).toEqual([told])
    const written = log.mock.calls.flat().join('\n')
    // Shows that something was logged at all. With an empty log the check for secrets below would
    // pass without proving anything. That one covers the session, the fields and the text of the
    // reply.
    expect(written).toContain('"amount":5')
    expect(written).not.toMatch(/TOKEN|pw-1|proof|4711|3301|o-wx|6222|张三/)
    log.mockRestore()
  },
)

// `ask` hands over such a reply although `ok` is false, so a caller that needs a yes has to look
// at `ok` and not only at whether there is a reply.
test('figures alone are an answer to what only reads, but no yes', async () => {
  const { page } = await asking({ replies: { 'Call/do': '{"num":5}' } })
  expect(await page.ask(url)).toMatchObject({ num: 5, ok: false })
})

test('an answer that comes after 20 seconds is a time-out', async () => {
  const { phone, page } = await asking({ replies: { 'Call/do': () => new Promise(() => {}) } })
  const reply = page.ask(url)
  await phone.pass(20_000)
  expect(await reply).toBeUndefined()
  expect(phone.toasts).toEqual(['服务器繁忙，请稍后重试'])
})

test.each([
  [{ msg: 'ok' }, 'ok', []],
  ['half a rep', undefined, ['请求错误，功能优化中，请稍后再试']],
  [500, undefined, ['上传失败：500']],
])('an upload answered with %s', async (answer, msg, toasts) => {
  const { phone, page } = await asking({ store: { public_tk: 'T' }, replies: { 'Call/do': answer } })
  await phone.phone.files.write('_doc/a.jpg', new Blob(['picture']))
  const [done, failed] = [vi.fn(), vi.fn()]
  page.startWaiting()
  page.upLoad(url, ['_doc/a.jpg'], { type: 1 }, done, failed)
  await phone.pass(10)
  // The order counts here: the session first, then the caller's fields, then the files, each under
  // its name.
  expect(Object.keys(phone.requests[0].fields)).toEqual(['uuid', 'public_tk', 'type', '_doc/a.jpg'])
  expect([done.mock.calls[0]?.[0].msg, failed.mock.calls.length, phone.toasts]).toEqual([msg, msg ? 0 : 1, toasts])
  expect(phone.dialogs.has('progressbar')).toBe(false)
})

// The last row waits 61 seconds because `transfer` allows 60_000 ms plus the size divided by 20.
// For the 7 bytes of "picture" that makes 60_000.35 ms. In the first row nothing is sent, as the
// file can't be read.
test.each<[string, object, Replies[string], string, number]>([
  ['is gone', {}, {}, '上传失败：文件已不存在，请重新选择', 0],
  ['finds no server', { '_doc/a.jpg': 'picture' }, 'lost', '上传失败：0', 0],
  ['is never answered', { '_doc/a.jpg': 'picture' }, () => new Promise(() => {}), '上传失败：0', 61_000],
])('an upload whose file %s fails, and nobody waits any longer', async (_what, files, answer, told, ms) => {
  const { phone, page } = await asking({ replies: { 'Call/do': answer } })
  for (const [path, text] of Object.entries(files)) phone.device.contents.set(path, new Blob([text]))
  const failed = vi.fn()
  page.startWaiting()
  page.upLoad(url, '_doc/a.jpg', {}, undefined, failed)
  await phone.pass(ms)
  expect([failed.mock.calls.length, phone.toasts, phone.dialogs.has('progressbar')]).toEqual([1, [told], false])
})

test('a form with files heeds that the session has ended', async () => {
  const { phone, page } = await asking({
    store: { public_tk: 'T', client_id: '7' },
    replies: { 'Call/do': { err_code: 100, msg: '请重新登录' } },
  })
  // An empty list of files is enough to take the way of a form with files, which reads its replies
  // apart from `ask`. The token sent is still the stored one, so the answer counts for this
  // session and ends it.
  await page.change(url, {}, { files: [], changed: nowhere })
  expect(phone.stored('public_tk')).toBeNull()
})

test('another service is asked in its own way, without the session', async () => {
  const { phone, page } = await asking({ store: { public_tk: 'T' }, replies: { '/do': { err_code: 100 } } })
  const call = vi.spyOn(phone.device, 'call')
  const ended = await page.ask(`${url}?v=1`, { a: [1] }, { bare: true, method: 'GET' })
  await page.ask(url, { data: [1] }, { bare: true, json: true, headers: { 'X-Auth-Token': 'key' }, timeout: 10_000 })
  expect(ended?.err_code).toBe(100)
  // The signal is left out because each call has one of its own. Without a `timeout` a call gets
  // 20 seconds. A GET carries its fields in the address, joined with "&" as there is a query
  // already. Neither call holds `public_tk`, though one is stored.
  expect(call.mock.calls.map(([{ signal: _, ...sent }]) => sent)).toEqual([
    { url: `${url}?v=1&a%5B0%5D=1`, method: 'GET', timeout: 20_000 },
    {
      url,
      method: 'POST',
      body: '{"data":[1]}',
      headers: { 'content-type': 'application/json', 'X-Auth-Token': 'key' },
      timeout: 10_000,
    },
  ])
})

test('a call has texts of its own for the failures that it tells', async () => {
  const { phone, page } = await asking({ replies: { 'Call/do': 'lost', 'Call/slow': 'timeout' } })
  // These replace the usual texts as a whole instead of adding to them. The lost call has no text
  // here, so only the slow one leaves a toast.
  const texts = { timeout: '请求超时' }
  await page.ask(url, {}, { texts })
  await page.ask('http://sappurl.test/any/Call/slow', {}, { texts })
  expect(phone.toasts).toEqual(['请求超时'])
})

test('what is asked for often runs once in 30 ms, and never after the page', async () => {
  const { phone, page } = await asking({})
  const draw = vi.fn()
  const drawSoon = page.soon(draw)
  for (let k = 0; k < 6; k++) {
    drawSoon()
    await phone.pass(10)
  }
  // The calls come at 0, 10, 20, 30, 40 and 50 ms. The first one brings a run at 30 ms, the one at
  // 30 ms another at 60 ms. If each call put the run off again, there would be none by now.
  expect(draw).toHaveBeenCalledTimes(2)
  drawSoon()
  page.closePage()
  await phone.pass(100)
  expect(draw).toHaveBeenCalledTimes(2)
})

test('sockets close with the network', async () => {
  const { phone, page } = await asking({})
  const closed = vi.fn()
  page.socket('ws://chat.test').onClose = closed
  phone.device.network = 'none'
  await phone.pass()
  // This socket is opened when there is no network already. Its handler is set only after `socket`
  // has returned, so the close must be told later than that, or it would go unheard.
  page.socket('ws://chat.test').onClose = closed
  await phone.pass()
  expect([closed.mock.calls.length, phone.device.sockets]).toEqual([2, []])
})
