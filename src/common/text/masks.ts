/** Numbers of which a screen shows only a part. */

/** Stars in place of the characters from one position up to, not including, the other. Nothing for nothing. */
export const cover = (text: unknown, from: number, to: number, stars = '****') =>
  text ? `${text}`.slice(0, from) + stars + `${text}`.slice(to) : ''

/**
 * 138****5678. Some screens show less: `cover(mobile, 3, 8)` is 138****678, `cover(mobile, 3, 8, '*****')` 138*****678.
 */
export const maskMobile = (mobile: unknown) => cover(mobile, 3, 7)

/** 6222**** **** ****0123 */
export const maskCard = (card: unknown) => (card ? `${`${card}`.slice(0, 4)}**** **** ****${`${card}`.slice(-4)}` : '')

/** Stars for all but the last four, in groups of four: **** **** **** 0123 */
export function starCard(card: unknown) {
  const number = `${card ?? ''}`
  const starred = '*'.repeat(Math.max(0, number.length - 4)) + number.slice(-4)
  return starred.replace(/\s/g, '').replace(/.{4}(?=.)/g, '$& ')
}
