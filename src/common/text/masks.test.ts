/*
 * Compares masked numbers with what a screen shows; the masking runs while the table is built, so
 * the test itself only compares.
 */
import { expect, test } from 'vitest'
import { cover, lastFour, maskCard, maskMobile, starCard } from './masks'

// The stars of `cover` don't count what they hide: from 3 to 8 five digits become four stars.
// `starCard` keeps the length, so 19 digits end in a group of three.
test.each([
  [maskMobile('13812345678'), '138****5678'],
  [maskMobile(13812345678), '138****5678'],
  [maskMobile(undefined), ''],
  [cover('13812345678', 3, 8), '138****678'],
  [cover('330102199001011234', 3, 14, '******'), '330******1234'],
  [lastFour('6222 0212 3456 7890 123 '), '0123'],
  [lastFour(6222021234560123), '0123'],
  [lastFour(undefined), ''],
  [maskCard('6222021234560123'), '6222**** **** ****0123'],
  [starCard('6222021234560123'), '**** **** **** 0123'],
  [starCard('6222021234567890123'), '**** **** **** ***0 123'],
  [starCard('6222 0212 3456 0123'), '**** **** **** 0123'],
  [starCard(''), ''],
])('%s', (masked, expected) => {
  expect(masked).toBe(expected)
})
