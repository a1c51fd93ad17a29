/** Numbers of which a screen shows only a part. */

/** Stars in place of the characters from one position up to, not including, the other. Nothing for nothing. */
export const cover = (text: unknown, from: number, to: number, stars = '****') =>
  text ? `${text}`.slice(0, from) + stars + `${text}`.slice(to) : ''

/**
 * 138****5678. Some screens show less: `cover(mobile, 3, 8)` is 138****678, `cover(mobile, 3, 8, '*****')` 138*****678.
 */
export const maskMobile = (mobile: unknown) => cover(mobile, 3, 7)

/** Some numbers are stored in groups of four. */
const digitsOf = (card: unknown) => `${card ?? ''}`.replace(/\s/g, '')

/** By these members tell their cards apart. */
export const lastFour = (card: unknown) => digitsOf(card).slice(-4)

/** 6222**** **** ****0123 */
export const maskCard = (card: unknown) => (card ? `${digitsOf(card).slice(0, 4)}**** **** ****${lastFour(card)}` : '')

/** Stars for all but the last four, in groups of four: **** **** **** 0123 */
export function starCard(card: unknown) {
  const hidden = Math.max(0, digitsOf(card).length - 4)
  return `${'*'.repeat(hidden)}${lastFour(card)}`.replace(/.{4}(?=.)/g, '$& ')
}
