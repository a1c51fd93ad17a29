/** The payment password. */
import { randomInt } from 'node:crypto'
import { fromGbkBase64 } from '../../src/common/text/gbk'
import { type Call, type Calls, type Changes, each, refuse } from '../server/calls'
import { newChallenge, provenPassword } from '../server/proof'

/**
 * Goes to `refuse` with the wrong-password text alone, so that this case can be told from other
 * refusals, such as a password that was never set.
 */
const WRONG_PASSWORD = 2

/** Ends the call unless the six digits in its proof are the member's. */
export function checkPayment({ fields, member }: Call) {
  // Comes first, as without a stored password there is nothing to compare the proof with.
  if (!member.payPassword) refuse('您还没有设置支付密码，请先设置')
  if (provenPassword(fields) !== member.payPassword) refuse('支付密码错误', WRONG_PASSWORD)
}

/** The six digits of an entry that carries the session token behind them. */
function joinedPassword(code: unknown, public_tk: unknown) {
  // An entry decodes to six digits, `&&&` and the token. A missing entry becomes empty text, which
  // fails the test for digits.
  const [digits, token] = fromGbkBase64(`${code ?? ''}`).split('&&&')
  if (token !== public_tk || !/^\d{6}$/.test(digits)) refuse('密码格式不正确')
  return digits
}

function takePassword({ fields, member }: Call) {
  // Each entry is checked on its own before the two are compared, so a malformed one is refused
  // for its format and not as a mismatch.
  const [first, again] = [fields.password, fields.again_password].map((code) => joinedPassword(code, fields.public_tk))
  if (first !== again) refuse('两次密码不一样！')
  member.payPassword = first
}

/**
 * The last code sent to each member. Time 0 stands for never sent: the seconds since then far
 * exceed 60, so `getMobile` reports no running wait.
 */
const smsOf = each(() => ({ code: '', at: 0 }))
const secondsSince = (time: number) => Math.floor((Date.now() - time) / 1000)

/**
 * The password arrives in two forms: the `NewMyFunds` calls read it from a proof with
 * `provenPassword`, the `MyFunds` calls from an entry with `joinedPassword`. Both end in the same
 * `payPassword`.
 */
export const calls: Calls = {
  'sappUrl/tavoapp/MyFunds/passwordStart': ({ member }) => (member.payPassword ? {} : refuse('您还没有设置支付密码')),
  'sappUrl/tavoapp/NewMyFunds/initialData': () => ({ a: newChallenge() }),
  'sappUrl/tavoapp/NewMyFunds/createPayPassword': ({ fields, member }) => {
    member.payPassword = provenPassword(fields)
    return { msg: '支付密码设置成功' }
  },
  'sappUrl/tavoapp/NewMyFunds/verifyPassword': checkPayment,
  'sappUrl/tavoapp/MyFunds/getMobile': ({ member: { mobile }, member }) => {
    const passed = secondsSince(smsOf(member).at)
    // `time` counts the seconds that have passed, not those left: 15 seconds after sending it is
    // 15, and from 60 on it is 0.
    return { data: mobile, mobile: `${mobile.slice(0, 3)}****${mobile.slice(-4)}`, time: passed < 60 ? passed : 0 }
  },
  'common_url/tavoapp/NewMyFunds/sendSms': ({ member }) => {
    const sms = smsOf(member)
    // The upper bound is exclusive, so the code runs from 100000 to 999999 and has six digits. A
    // new code replaces the one before.
    Object.assign(sms, { code: `${randomInt(100_000, 1_000_000)}`, at: Date.now() })
    console.log(`短信（模拟）发给 ${member.mobile}：验证码 ${sms.code}`)
    return { msg: `验证码已发送（模拟短信：${sms.code}）`, stoken: newChallenge() }
  },
  'sappUrl/tavoapp/NewMyFunds/resetPwd': ({ fields, member }) => {
    const sms = smsOf(member)
    // Refuses as well when no code is outstanding, before any comparison.
    if (!sms.code || sms.code !== fields.sms) refuse('短信验证码不正确')
    member.payPassword = provenPassword(fields)
    // A code works once. It is cleared after the proof has been read, so if `provenPassword`
    // throws, the same code can be tried again.
    sms.code = ''
    return { msg: '支付密码已重置' }
  },
  'sappUrl/tavoapp/MyFunds/createPassword': (call) => {
    takePassword(call)
    return { msg: '支付密码设置成功' }
  },
  'sappUrl/tavoapp/MyFunds/verificationPassword': ({ fields, member }) => {
    // Success returns nothing; only a mismatch or a malformed entry ends in a refusal.
    if (joinedPassword(fields.password, fields.public_tk) !== member.payPassword) refuse('原支付密码错误')
  },
  'sappUrl/tavoapp/MyFunds/passwordChange': (call) => {
    takePassword(call)
    return { msg: '支付密码修改成功' }
  },
}

/**
 * The calls that change the member's password or text code, with their field names. `sendSms`
 * needs no fields but still stores a new code, so it is listed.
 */
export const changes: Changes = {
  'sappUrl/tavoapp/NewMyFunds/createPayPassword': 'old_code need_code old_code2',
  'common_url/tavoapp/NewMyFunds/sendSms': '',
  'sappUrl/tavoapp/NewMyFunds/resetPwd': 'old_code need_code old_code2 sms',
  'sappUrl/tavoapp/MyFunds/createPassword': 'password again_password',
  'sappUrl/tavoapp/MyFunds/passwordChange': 'password again_password',
}
