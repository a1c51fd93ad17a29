/** New accounts, by mobile number or through WeChat. */
import { type Call, type Calls, type Changes, refuse } from '../server/calls'
import { checkSms, sendSms } from '../server/codes'
import { newChallenge, provenPassword } from '../server/proof'
import { findByMobile, signUp } from '../world/members'

/** The app proves no password that is too short or too long, and then sends nothing else either. */
const needProof = ({ old_code }: Call['fields']) => old_code ?? refuse('请先获取短信验证码，密码应为 6 到 12 位')

export const calls: Calls = {
  'common_url/tavoapp/NewLogin/newGetSms': ({ fields }) => {
    // A taken number is turned away before an SMS goes out.
    if (findByMobile(fields.mobile)) refuse('该手机号已注册，请直接登录')
    const { msg, isRepeated } = sendSms(fields)
    // A repeated request gets a new stoken too: the refusal carries it beside code 2, so the page
    // has one to prove the password with in either case.
    const stoken = newChallenge()
    return isRepeated ? refuse(msg, 2, { stoken }) : { msg, stoken }
  },

  'common_url/tavoapp/NewLogin/newRegister': ({ fields }) => {
    // The proof's presence is checked before the SMS code, so a page that sent none doesn't use up
    // its code. Each step throws when it fails, and the account comes last.
    needProof(fields)
    checkSms(fields.mobile, fields)
    signUp(fields.mobile, provenPassword(fields))
    return { msg: '注册成功，请登录' }
  },

  'sappUrl/tavoapp/NewLogin/isRegister': ({ fields }) =>
    findByMobile(fields.mobile) ? { msg: '该手机号已注册，验证后即可绑定' } : refuse('该手机号尚未注册，请设置密码'),

  'common_url/tavoapp/NewLogin/getSmsByWx': ({ fields }) => ({ msg: sendSms(fields).msg, stoken: newChallenge() }),

  'common_url/tavoapp/NewLogin/wxBind': ({ fields }) => {
    needProof(fields)
    checkSms(fields.mobile, fields)
    // `provenPassword` runs only for a number without an account. A member who exists keeps the
    // password they have, and whatever was typed here is not compared with it.
    const member = findByMobile(fields.mobile) ?? signUp(fields.mobile, provenPassword(fields))
    // `wxLodin` finds the member by this openid later on.
    member.openid = fields.openid
    return { msg: '绑定成功，请使用微信登录' }
  },
}

/** What WeChat tells of its member goes to the server whole. */
const OF_WECHAT = 'openid nickname headimgurl sex province city country'

export const changes: Changes = {
  'common_url/tavoapp/NewLogin/newGetSms': 'mobile captcha stoken',
  'common_url/tavoapp/NewLogin/newRegister': 'mobile sms captcha old_code need_code old_code2',
  'common_url/tavoapp/NewLogin/getSmsByWx': 'mobile captcha stoken',
  'common_url/tavoapp/NewLogin/wxBind': `${OF_WECHAT} captcha sms mobile old_code need_code old_code2`,
}
