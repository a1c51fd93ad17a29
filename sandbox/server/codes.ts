/** Captchas, and codes by SMS. Nothing is really sent: the code stands in the reply's text and on the terminal. */
import { randomInt, randomUUID } from 'node:crypto'
import { captcha } from '../pictures/drawings'
import { type Call, refuse } from './calls'

const captchas = new Map<string, string>()

/** A picture with a sum to solve, in place of the one that was on show. */
export function newCaptcha(old?: string) {
  if (old) captchas.delete(old)
  const [a, b] = [randomInt(1, 20), randomInt(1, 10)]
  const stoken = randomUUID()
  captchas.set(stoken, `${a + b}`)
  return { stoken, url: captcha(`${a} + ${b}`) }
}

export function checkCaptcha({ stoken, captcha }: Call['fields']) {
  if (!captcha || captchas.get(stoken) !== captcha) refuse('图形计算结果不正确')
}

const sent = new Map<string, { code: string; captcha?: string; at: number }>()

/** How long a code is not sent anew, in ms. */
const PAUSE = 120_000

/** Sends a code to `mobile` when the captcha in the fields is solved. */
export function sendSms(fields: Call['fields']) {
  checkCaptcha(fields)
  return sendCode(fields.mobile, fields.captcha)
}

/** Sends a code by SMS. The call that brings it back brings the captcha too, if there was one. */
export function sendCode(mobile: string, captcha?: string) {
  const last = sent.get(mobile)
  const isRepeated = !!last && Date.now() - last.at < PAUSE
  const code = isRepeated ? last.code : `${randomInt(100_000, 1_000_000)}`
  sent.set(mobile, { code, captcha, at: isRepeated ? last.at : Date.now() })
  console.log(`短信（模拟）发给 ${mobile}：验证码 ${code}`)
  return {
    isRepeated,
    msg: isRepeated ? `验证码已发送，请勿重复获取（模拟短信：${code}）` : `验证码已发送（模拟短信：${code}）`,
  }
}

/** Accepts a code once, together with the captcha that it was asked for with. */
export function checkSms(mobile: string, { sms, captcha }: Call['fields']) {
  const last = sent.get(mobile)
  if (!last || last.code !== sms) return refuse('短信验证码不正确')
  if (last.captcha !== captcha) return refuse('图形计算结果不正确')
  sent.delete(mobile)
}
