/** Signing in and everything about passwords. */
import { randomUUID } from 'node:crypto'
import { fromGbkBase64 } from '../../src/common/text/gbk'
import { type Calls, type Changes, each, refuse } from '../server/calls'
import { checkCaptcha, checkSms, newCaptcha, sendSms } from '../server/codes'
import { newChallenge, provenPassword } from '../server/proof'
import { startSession, stopSessions } from '../server/sessions'
import { findByMobile, type Member, members } from '../world/members'
import { userRecord } from './user_record'

/** After so many wrong passwords a sign-in needs a captcha and an SMS code as well. */
const MOST_TRIES = 3
/**
 * One count per member, shared by the calls below. `signedIn`, `smsLogin` and `resetPassword` set
 * it to 0; `editPassword` leaves it alone.
 */
const triesOf = each(() => ({ wrong: 0 }))

/** Tokens that let whoever recovered an account set its new password. */
const recovered = new Map<string, Member>()

/**
 * `refuse` throws, so callers get a member and need no check of their own.
 */
const memberBy = (mobile: unknown) => findByMobile(mobile) ?? refuse('该手机号尚未注册')

/**
 * Password, SMS and WeChat sign-ins all end here. So a WeChat sign-in also lifts the demand for
 * captcha and SMS code after wrong passwords.
 */
function signedIn(member: Member) {
  triesOf(member).wrong = 0
  return { public_tk: startSession(member), data: userRecord(member) }
}

/**
 * Takes plain text in the order old, wanted, repeated; both callers must keep to it. The password
 * is written after the last check, so a refusal changes nothing.
 */
function changePassword(member: Member, [old, wanted, repeated]: string[]) {
  if (old !== member.password) refuse('旧密码错误')
  if (wanted !== repeated) refuse('两次输入的密码不一致')
  // Printable ASCII without the space, 6 to 12 signs: "fresh_1" passes, "abc 123" doesn't.
  if (!/^[!-~]{6,12}$/.test(wanted)) refuse('密码应为 6 到 12 位字母、数字或符号')
  member.password = wanted
}

/**
 * A password arrives as a proof made with a challenge that an earlier reply handed out, as `a` or
 * `stoken`, and `provenPassword` turns it back into text. Recovery runs `findPasswordSms`,
 * `getTkBySms`, `resetPassword`; the `tk` from the second call links it to the third.
 */
export const calls: Calls = {
  'sappUrl/tavoapp/NewLogin/initialData': () => ({ a: newChallenge() }),

  'sappUrl/tavoapp/NewLogin/doLogin': ({ fields }) => {
    const password = provenPassword(fields)
    const member = memberBy(fields.user_name)
    const tries = triesOf(member)
    // Counting comes before the limit is checked, so the third wrong password itself gets code 10.
    // The first two leave the count at 1 and 2 and report 2 and 1 tries left. From 3 on even the
    // right password is refused here, which is why it is compared again below the limit.
    if (password !== member.password) tries.wrong++
    if (tries.wrong >= MOST_TRIES) refuse(`密码已输错 ${MOST_TRIES} 次，请完成图形验证和短信验证`, 10)
    if (password !== member.password) refuse(`密码错误，还可以输入 ${MOST_TRIES - tries.wrong} 次`)
    return signedIn(member)
  },

  'sappUrl/tavoapp/NewLogin/getCaptcha': ({ fields }) => newCaptcha(fields.stoken),

  'common_url/tavoapp/NewLogin/getLoginSms': ({ fields }) => {
    // Called for its refusal: a number without an account gets no SMS.
    memberBy(fields.mobile)
    const { msg, isRepeated } = sendSms(fields)
    const stoken = newChallenge()
    return isRepeated ? refuse(msg, 2, { stoken }) : { msg, stoken }
  },

  'sappUrl/tavoapp/NewLogin/smsLogin': ({ fields }) => {
    const member = memberBy(fields.user_name)
    // Must precede the reset of the count below, or a wrong code would give the member new
    // password tries.
    checkSms(fields.user_name, fields)
    // The code is used up and the mobile proven: whatever goes wrong from here on, the page starts again.
    triesOf(member).wrong = 0
    if (provenPassword(fields, 101) !== member.password) refuse('密码错误，请重新登录', 101)
    return signedIn(member)
  },

  'sappUrl/tavoapp/NewLogin/wxLodin': ({ fields }) =>
    signedIn(members.find(({ openid }) => openid && openid === fields.openid) ?? refuse('请先完成手机号验证', 2)),

  'sappUrl/tavoapp/NewLogin/editPassword': ({ fields, member }) =>
    changePassword(
      member,
      [fields.old_password, fields.user_password, fields.repassword].map((code) => fromGbkBase64(`${code}`)),
    ),

  // The older page sends them as they were typed.
  'sappUrl/tavoapp/Login/editPassword': ({ fields, member }) =>
    changePassword(member, [fields.old_password, fields.user_password, fields.repassword]),

  'common_url/tavoapp/NewLogin/findPasswordSms': ({ fields }) => {
    memberBy(fields.mobile)
    return { msg: sendSms(fields).msg }
  },

  'sappUrl/tavoapp/NewLogin/getTkBySms': ({ fields }) => {
    const member = memberBy(fields.mobile)
    // The captcha is checked first, so a wrong one ends the call before the SMS code is looked at.
    checkCaptcha(fields)
    checkSms(fields.mobile, fields)
    const tk = randomUUID()
    // The token keeps the member itself, so `resetPassword` needs no mobile number and takes none
    // from the phone.
    recovered.set(tk, member)
    return { msg: '验证成功', tk, stoken: newChallenge() }
  },

  'sappUrl/tavoapp/NewLogin/resetPassword': ({ fields }) => {
    const member = recovered.get(fields.tk) ?? refuse('验证已失效，请重新找回密码')
    member.password = provenPassword(fields)
    triesOf(member).wrong = 0
    // Deleted last: if `provenPassword` refuses, the token still works for another try, and after
    // a success it is gone.
    recovered.delete(fields.tk)
  },

  // Ways to try what a real server does by itself: the next call of this member renews the session, or ends it.
  'sandbox/expire': ({ fields }) => ({ sessions: stopSessions(memberBy(fields.mobile), 'expired') }),
  'sandbox/end': ({ fields }) => ({ sessions: stopSessions(memberBy(fields.mobile), 'ended') }),
}

export const changes: Changes = {
  'sappUrl/tavoapp/NewLogin/doLogin': 'user_name old_code need_code',
  'common_url/tavoapp/NewLogin/getLoginSms': 'mobile captcha stoken',
  'sappUrl/tavoapp/NewLogin/smsLogin': 'user_name old_code need_code sms captcha',
  'sappUrl/tavoapp/NewLogin/wxLodin': 'openid',
  'sappUrl/tavoapp/NewLogin/editPassword': 'old_password user_password repassword',
  'sappUrl/tavoapp/Login/editPassword': 'old_password user_password repassword',
  'common_url/tavoapp/NewLogin/findPasswordSms': 'mobile captcha stoken',
  'sappUrl/tavoapp/NewLogin/getTkBySms': 'mobile sms captcha stoken',
  'sappUrl/tavoapp/NewLogin/resetPassword': 'tk old_code need_code old_code2',
}
