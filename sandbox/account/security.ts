/** Safety questions, and the change of the bound number that they or the old number allow. */
import { type Calls, type Changes, each, refuse } from '../server/calls'
import { checkSms, sendCode } from '../server/codes'
import { stopSessions } from '../server/sessions'
import { findByMobile } from '../world/members'

/**
 * Ids follow the place in the list, from 1 to 6. They are numbers here, while the answers are
 * looked up under strings.
 */
const questions = [
  '您的第一位老师叫什么名字？',
  '您小学就读于哪所学校？',
  '您出生在哪座城市？',
  '您最喜欢的一本书是什么？',
  '您的第一只宠物叫什么名字？',
  '您童年最好的朋友叫什么名字？',
].map((title, place) => ({ id: place + 1, title }))

/** The member's answers by question, and whether one of them, or the old number, has proven who wants the change. */
const safetyOf = each(() => ({ answers: new Map<string, string>(), isProven: false }))

/**
 * A change of number takes two stages. First `changePhone` with an answer, or `getCurrentSms` and
 * `oldPhoneVerify` with the old number, sets `isProven`. Then `getSms` sends a code to the new
 * number and `resetPhone` takes it over. Both of these refuse without the proof.
 */
export const calls: Calls = {
  'sappUrl/tavoapp/SafeQuestion/index': () => ({ data: questions }),

  'sappUrl/tavoapp/SafeQuestion/safeSet': ({ member, fields: { data } }) => {
    // Takes an array or an object of entries. The new map replaces the old one whole, so questions
    // left out lose their answers; if an id comes twice, the later answer counts.
    const given = Object.values(data ?? {}) as { id: string; answer: string }[]
    safetyOf(member).answers = new Map(given.map(({ id, answer }) => [id, answer]))
    return { msg: '设置成功' }
  },

  'sappUrl/tavoapp/SafeQuestion/getSetQuestion': ({ member }) => {
    // A Map keeps the order of insertion, so this is the question that was answered first. Without
    // answers `id` is undefined, matches no question and ends in the refusal.
    const [id] = safetyOf(member).answers.keys()
    return { data: questions.find((question) => `${question.id}` === id) ?? refuse('请先设置安全问题') }
  },

  'sappUrl/tavoapp/SafeQuestion/changePhone': ({ member, fields: { id, answer } }) => {
    const safety = safetyOf(member)
    if (safety.answers.get(id) !== answer) refuse('答案不正确')
    safety.isProven = true
    return { msg: '验证成功' }
  },

  'common_url/tavoapp/SafeQuestion/getCurrentSms': ({ member, fields: { mobile } }) => {
    if (mobile !== member.mobile) refuse('与当前绑定的手机号不一致')
    return { msg: sendCode(mobile).msg }
  },

  'sappUrl/tavoapp/SafeQuestion/oldPhoneVerify': ({ member, fields }) => {
    if (fields.mobile !== member.mobile) refuse('与当前绑定的手机号不一致')
    checkSms(fields.mobile, fields)
    safetyOf(member).isProven = true
    return { msg: '验证成功' }
  },

  'common_url/tavoapp/SafeQuestion/getSms': ({ member, fields: { mobile } }) => {
    if (!safetyOf(member).isProven) refuse('请先验证身份')
    // This also turns down the member's own present number.
    if (findByMobile(mobile)) refuse('该手机号已被使用')
    return { msg: sendCode(mobile).msg }
  },

  'sappUrl/tavoapp/SafeQuestion/resetPhone': ({ member, fields }) => {
    const safety = safetyOf(member)
    if (!safety.isProven) refuse('请先验证身份')
    checkSms(fields.mobile, fields)
    // One proof pays for one change. It is spent only after `checkSms` has passed, so a mistyped
    // code doesn't send the member back to the first stage.
    safety.isProven = false
    member.mobile = fields.mobile
    stopSessions(member, 'expired') // each phone signs in anew, if it knows the new number
    return { msg: '修改成功，请用新号码登录' }
  },
}

export const changes: Changes = {
  'sappUrl/tavoapp/SafeQuestion/safeSet': 'data',
  'sappUrl/tavoapp/SafeQuestion/changePhone': 'id answer',
  'common_url/tavoapp/SafeQuestion/getCurrentSms': 'mobile',
  'sappUrl/tavoapp/SafeQuestion/oldPhoneVerify': 'mobile sms',
  'common_url/tavoapp/SafeQuestion/getSms': 'mobile type answer id sms',
  'sappUrl/tavoapp/SafeQuestion/resetPhone': 'mobile sms',
}
