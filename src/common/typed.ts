/** What members type into fields. */
import { settings } from './shared/settings'

/** Numbers are often typed in groups. */
export const withoutBlanks = (text: string) => text.replace(/\s/g, '')

/** A number as it is meant: a Chinese keyboard has wider digits and a round point. */
export const plainNumber = (typed: string) => withoutBlanks(typed.normalize('NFKC')).replace('。', '.')

/** The digits of it: the `formatter` of a field for a count or a code. */
export const plainDigits = (typed: string) => plainNumber(typed).replace(/\D/g, '')

/** What of a typed text can belong to an amount: the `formatter` of a field for one. */
export const plainAmount = (typed: string) => plainNumber(typed).replace(/[^\d.-]/g, '')

/** For `firstFailure`. */
export const mobileChecks = (mobile: string): [boolean, string][] => [
  [!mobile, '请输入手机号'],
  [!settings.mobileReg.test(mobile), '请输入正确格式手机号！'],
]
