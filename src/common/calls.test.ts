import { expect, test, vi } from 'vitest'
import { testPhone } from '../testing'

async function asking(start: Parameters<typeof testPhone>[0]) {
  const phone = testPhone(start)
  return { phone, page: await phone.blankPage() }
}

const url = 'http://sappurl.test/any/Call/do'
const later = (reply: object) => () => new Promise<object>((done) => setTimeout(done, 100, reply))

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

test.each([
  ['timeout' as const, 'timeout', '服务器繁忙，请稍后重试'],
  ['lost' as const, 'error', 'error'],
  [502, 'error', 'error'],
  ['<html>6222020200112233445', 'parsererror', '请求错误，功能优化中，请稍后再试'],
  ['null', 'parsererror', '请求错误，功能优化中，请稍后再试'],
])(
  'a call answered with %s is told, logged without secrets and ends in the error callback',
  async (answer, kind, told) => {
    const log = vi.spyOn(console, 'info').mockImplementation(() => {})
    const { phone, page } = await asking({ store: { public_tk: 'TOKEN' }, replies: { 'Call/do': answer } })
    const failed = vi.fn()
    page.requestJSON(url, { amount: 5, password: 'pw-1', old_code: 'proof', sms: '4711' }, undefined, false, failed)
    await phone.pass()
    expect(failed.mock.calls[0][1]).toBe(kind)
    expect(phone.toasts).toEqual([told])
    const written = log.mock.calls.flat().join('\n')
    expect(written).toContain('"amount":5')
    expect(written).not.toMatch(/TOKEN|pw-1|proof|4711|6222/)
    log.mockRestore()
  },
)

test('an answer that comes after 20 seconds is a time-out', async () => {
  const { phone, page } = await asking({ replies: { 'Call/do': () => new Promise(() => {}) } })
  const reply = page.ask(url, {}, { lost: '结果未知' })
  await phone.pass(20_000)
  expect(await reply).toBeUndefined()
  expect(phone.dialogs.text).toContain('结果未知')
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
  expect(Object.keys(phone.requests[0].fields)).toEqual(['uuid', 'public_tk', 'type', '_doc/a.jpg'])
  expect([done.mock.calls[0]?.[0].msg, failed.mock.calls.length, phone.toasts]).toEqual([msg, msg ? 0 : 1, toasts])
  expect(phone.dialogs.has('progressbar')).toBe(false)
})
