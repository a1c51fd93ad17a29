/*
 * Plays a payment or a sign-in from the question to its end. `play` starts the service, reads what
 * the member is asked, taps an entry and gathers what was sent and how it ended. The server is a
 * function that notes each call and gives one set reply.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'
import { CallFailure, type Device } from '../host'
import { simulatedServices } from './simulated_services'

/** Lets a member answer the simulation, and the server give a reply. */
async function play(
  tap: string,
  reply: object | 'lost',
  act: (services: ReturnType<typeof simulatedServices>) => Promise<unknown>,
) {
  const phone = testPhone()
  const sent: unknown[] = []
  const call: Device['call'] = async ({ url, body }) => {
    sent.push([new URL(url).pathname, JSON.parse(`${body}`)])
    if (reply === 'lost') throw new CallFailure('error')
    return { status: 200, text: async () => JSON.stringify(reply), blob: async () => new Blob() }
  }
  // Not awaited yet, since it can't end before the tap below. A failure becomes its code, so that
  // results and failures are compared alike.
  const outcome = act(simulatedServices('http://phone.test/services/', call)).catch((failure) => failure.code)
  await phone.pass()
  const asked = phone.dialogs.text
  await phone.dialogs.tap(tap)
  return { asked, sent, outcome: await outcome }
}

const order = { order_no: 'A1', amount: 12.5 }

// Only `ok: false` from the server is a refusal. An unclear or lost reply gives -1, and without
// consent nothing is sent.
test.each([
  ['支付', { ok: true }, undefined, 1],
  ['支付', { ok: false }, -100, 1],
  ['支付', { status: 'fine' }, -1, 1],
  ['支付', 'lost', -1, 1],
  ['支付失败', { ok: true }, -100, 0],
  ['取消', { ok: true }, -2, 0],
] as const)('a tap on %s with the answer %j ends with %s', async (tap, reply, code, calls) => {
  const { asked, sent, outcome } = await play(tap, reply, (services) => services.pay('wxpay', JSON.stringify(order)))
  expect(asked).toMatch(/模拟微信支付.*A1.*12\.5/)
  expect(sent).toEqual(Array(calls).fill(['/services/pay', order]))
  expect(outcome).toBe(code)
})

test('a sign-in brings who the member is', async () => {
  const request = { appid: 'app', scope: 'snsapi_userinfo', state: 's1' }
  const { asked, sent, outcome } = await play('同意', { code: 'c1', userInfo: { openid: 'o1' } }, (services) =>
    services.authorize('weixin', request),
  )
  expect(asked).toContain('模拟微信登录')
  expect(sent).toEqual([['/services/authorize', request]])
  // The reply has no `state`, so `s1` comes from the request.
  expect(outcome).toEqual({ code: 'c1', state: 's1', userInfo: { openid: 'o1' } })
})
