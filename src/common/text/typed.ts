/** What members type and paste into fields, as it is meant. */
import { settings } from '../shared/settings'

/** Phones put marks that nobody sees around a number that is copied from the contacts. */
const UNSEEN = /[\s\p{Cf}]/gu

/** Names and numbers are often typed in groups. */
export const withoutBlanks = (text: string) => text.replace(UNSEEN, '')

/** A number as it is meant: a Chinese keyboard has wider digits and a round point. */
export const plainNumber = (typed: string) => withoutBlanks(typed.normalize('NFKC')).replace('。', '.')

/** Also without the hyphens between groups: the code of an SMS. */
export const plainCode = (typed: string) => plainNumber(typed).replace(/\p{Pd}/gu, '')

/** A mobile number, perhaps not yet complete. Without "+" the country's 86 is told from other numbers by the length. */
const MOBILE = /^(?:(?:\+|00)86|86(?=\d{11}$))?(1[3-9]\d*)$/

/**
 * A phone number, however it was typed or copied: "+86 138-0000-0001" is 13800000001. The hyphens of a landline stay.
 */
export const plainPhone = (typed: string) =>
  plainCode(typed).replace(/[()]/g, '').match(MOBILE)?.[1] ?? plainNumber(typed)

/** What is searched for: a whole mobile number is found however it was copied, all else is sought as it stands there. */
export const plainSearch = (typed: string) => (/^\d{11}$/.test(plainPhone(typed)) ? plainPhone(typed) : typed)

const ZEROS: Record<string, number> = { 百: 2, 千: 3, 万: 4, 亿: 8 }

/**
 * What of a typed text can belong to an amount: "1,280.50元" is 1280.50, and "5万" is 50000. What has more parts, such as
 * "1万2千", leaves nothing, for any of them alone would be another amount.
 */
export function plainAmount(typed: string) {
  const [count, ...sizes] = plainNumber(typed).split(/(?=[百千万亿])/)
  const digits = count.replace(/[^\d.-]/g, '')
  if (!sizes.length) return digits
  const zeros = sizes.reduce((sum, [size]) => sum + ZEROS[size], 0)
  return /\d/.test(sizes.join('')) ? '' : `${Number(`${digits}e${zeros}`) || ''}`
}

/** The whole part of an amount: how many there are of something. */
export const plainCount = (typed: string) => plainAmount(typed).replace(/-|\..*/g, '')

/** For `firstFailure`. */
export const mobileChecks = (mobile: string): [boolean, string][] => [
  [!mobile, '请输入手机号'],
  [!settings.mobileReg.test(mobile), '请输入正确格式手机号！'],
]
