/*
 * Plays a phone's sign-in and password calls against the handlers through `answer`, without a
 * network. The helpers fetch a challenge, encode the password with it, and read captcha and SMS
 * code out of the replies. State stays in the members between the steps, so the order within a
 * test matters. The two tests use different members, so the locked sign-in of one can't disturb
 * the other.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import { code2 } from '../../src/common/text/code2'
import { gbkBase64 } from '../../src/common/text/gbk'
import { answer } from '../server/answer'
import { li, wang } from '../world/members'
import { calls } from './signing_in'

// biome-ignore lint/suspicious/noExplicitAny: replies differ from call to call
const ask = (name: string, fields: object = {}): Promise<any> =>
  answer(calls, name, { fields, files: [], phone: 'test', origin: '' })
const login = 'sappUrl/tavoapp/NewLogin'
const data = { id: wang.id, mobile: wang.mobile, is_real_name: '1' }

const challenge = async () => (await ask(`${login}/initialData`)).a
/**
 * Fetches a new challenge for each try.
 */
const signIn = async (password: string, user_name = data.mobile) =>
  ask(`${login}/doLogin`, { user_name, ...code2(await challenge(), password) })

/** Solves a captcha and asks for a code by SMS, as somebody who reads both does. */
async function sms(call: string, mobile: string) {
  const { stoken, url } = await ask(`${login}/getCaptcha`)
  // The captcha's url holds its sum in readable form: "3 + 4" gives a and b, and the unary pluses
  // make it "7" rather than "34".
  const [, a, b] = /(\d+) \+ (\d+)/.exec(url) ?? []
  const captcha = `${+a + +b}`
  const reply = await ask(`common_url/tavoapp/NewLogin/${call}`, { mobile, captcha, stoken })
  // The sandbox puts the six digits of the code into the reply's message.
  return { reply, typed: { mobile, captcha, stoken, sms: /\d{6}/.exec(reply.msg)?.[0] } }
}

// `void` matters: the spy is itself a function, and Vitest would call a function returned from
// here as a cleanup.
beforeAll(() => void vi.spyOn(console, 'log').mockReturnValue())

test('after three wrong passwords a sign-in needs a captcha and a code by SMS', async () => {
  expect(await signIn('demo123')).toMatchObject({ err_code: 0, data, public_tk: expect.any(String) })
  const codes = []
  for (const password of ['wrong1', 'wrong2', 'wrong3', 'demo123']) codes.push((await signIn(password)).err_code)
  // The third wrong password already brings 10, and the right one after it is refused as well,
  // since the count stays at 3.
  expect(codes).toEqual([1, 1, 10, 10])

  const { reply, typed } = await sms('getLoginSms', data.mobile)
  const fields = { ...code2(reply.stoken, 'demo123'), user_name: data.mobile, captcha: typed.captcha }
  // `checkSms` refuses before the password proof is looked at, so the same proof can go along with
  // the right code next.
  expect(await ask(`${login}/smsLogin`, { ...fields, sms: '000000' })).toMatchObject({ err_code: 1 })
  expect(await ask(`${login}/smsLogin`, { ...fields, sms: typed.sms })).toMatchObject({ err_code: 0, data })
  // The SMS sign-in has set the count to 0, so the password alone is enough again.
  expect(await signIn('demo123')).toMatchObject({ err_code: 0 })
})

test('a forgotten password is set anew, a known one changed', async () => {
  const { typed } = await sms('findPasswordSms', li.mobile)
  const { tk, stoken } = await ask(`${login}/getTkBySms`, typed)
  const proof = code2(stoken, 'fresh_1', 'fresh_1')
  expect(await ask(`${login}/resetPassword`, { tk, ...proof })).toMatchObject({ err_code: 0 })
  // The first reset has deleted the token, so the same call fails now.
  expect(await ask(`${login}/resetPassword`, { tk, ...proof })).toMatchObject({ err_code: 1 })
  const { public_tk } = await signIn('fresh_1', li.mobile)

  const change = (old: string, wanted: string) =>
    ask(`${login}/editPassword`, {
      public_tk,
      old_password: gbkBase64(old),
      user_password: gbkBase64(wanted),
      repassword: gbkBase64(wanted),
    })
  // The session is valid, but the reset has replaced the password, so only `fresh_1` passes as the
  // old one.
  expect(await change('demo123', 'newer_2')).toMatchObject({ err_code: 1, msg: '旧密码错误' })
  expect(await change('fresh_1', 'newer_2')).toMatchObject({ err_code: 0 })
  expect(await signIn('newer_2', li.mobile)).toMatchObject({ err_code: 0 })
})
