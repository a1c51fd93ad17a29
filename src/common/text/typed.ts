/** What members type and paste into fields, as it is meant. */
import { settings } from '../shared/settings'

/** Phones put marks that nobody sees around a number that is copied from the contacts. */
const UNSEEN = /[\s\p{Cf}]/gu

/** Names and numbers are often typed in groups. */
export const withoutBlanks = (text: string) => text.replace(UNSEEN, '')

/** A number as it is meant: a Chinese keyboard has wider digits and a round point. */
export const plainNumber = (typed: string) => withoutBlanks(typed.normalize('NFKC')).replaceAll('。', '.')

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

/**
 * A field of numbers at each key. What would join the digits beside it must not go yet: "1万2" is no 12, and 2500.00 not
 * 250000.
 */
export const numberSoFar = (typed: string) => plainNumber(typed).replace(/,|^¥/g, '')

/** No more than a limit, if there is any. Once that stands there, digits behind it would only make it more. */
export const atMost = (most: string, typed: string) =>
  most && /^[\d.]+$/.test(typed) && (typed.startsWith(most) || Number(typed) > Number(most)) ? most : typed

const ZEROS: Record<string, number> = { 百: 2, 千: 3, 万: 4, 亿: 8 }
/** With more of these a text has two numbers, or another one than its digits say: "5-10", "1万2千", "5千五". */
const MORE = '\\d\\p{Pd}−〇零一二两三四五六七八九十半百千万亿'
/** A number, perhaps among words. "5毛", "5w" and "5萬" aren't 5, but "500元（伍佰元整）" is 500. */
const ONE_NUMBER = new RegExp(
  `^[^.${MORE}]*(-?\\d+(?:\\.\\d+)?|^\\.\\d+)([百千万亿]*)(?![角毛分kw拾佰仟萬億])[^${MORE}]*$`,
  'iu',
)

/** The amount that a typed text says: "1,280.50元" is 1280.50, and "5万" is 50000. '' where it isn't one number. */
export function plainAmount(typed: string) {
  const [, digits = '', sizes = ''] = numberSoFar(typed).match(ONE_NUMBER) ?? []
  const zeros = [...sizes].reduce((sum, size) => sum + ZEROS[size], 0)
  return zeros ? `${Number(`${digits}e${zeros}`)}` : digits
}

/** How many there are of something; '' also where that is no whole number. */
export const plainCount = (typed: string) => plainAmount(typed).match(/^(\d+)(?:\.0+)?$/)?.[1] ?? ''

/** For `firstFailure`. */
export const mobileChecks = (mobile: string): [boolean, string][] => [
  [!mobile, '请输入手机号'],
  [!settings.mobileReg.test(mobile), '请输入正确格式手机号！'],
]
