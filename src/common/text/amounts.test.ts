/*
 * Checks reading amounts into cents, adding them and writing them out, with unknown and malformed
 * input beside plain numbers.
 */
import { expect, test } from 'vitest'
import { inYuan, orDash, sumOf, toCents, whole, withUnit } from './amounts'

// Rounding looks at the third decimal as text: "1.005" is 100 cents and one more for the 5,
// whereas 1.005 * 100 falls just below 100.5.
test.each([
  ['1,280.50', 128050],
  [1.1, 110],
  [0.00000001, 0],
  ['19.99', 1999],
  ['.5', 50],
  ['-0.05', -5],
  ['+12,800.00', 1280000],
  ['1.005', 101],
  ['0.994', 99],
  ['90071992547409.91', 9007199254740991],
  ['', Number.NaN],
  [null, Number.NaN],
  ['.', Number.NaN],
  ['1.2.3', Number.NaN],
  ['12元', Number.NaN],
])('reads %j as %d cents', (amount, cents) => {
  // `toBe` takes NaN as equal to NaN.
  expect(toCents(amount)).toBe(cents)
})

test.each([
  [0, '0.00'],
  [5, '0.05'],
  [-5, '-0.05'],
  [128050, '1280.50'],
  [Number.NaN, '—'],
])('writes %d cents as %s', (cents, text) => {
  expect(inYuan(cents)).toBe(text)
})

test.each([
  [0.00000001, '0.00000001'],
  [-1.25e-7, '-0.000000125'],
  ['1.0E-8', '0.00000001'],
  [0.5, '0.5'],
  ['12,800.50', '12,800.50'],
  [0, '0'],
])('shows %j as %s', (amount, shown) => expect(`${orDash(amount)}`).toBe(shown))

test.each([undefined, null, ''])('an amount that the server sends as %j is unknown', (amount) => {
  expect([orDash(amount), withUnit(amount, '元')]).toEqual(['—', ''])
})

test('adds without an error of rounding', () => {
  // 10 + 20 + 100070 cents make 100100.
  expect(sumOf('0.10', 0.2, '1,000.70')).toBe('1001.00')
})

// Cut off, not rounded: "9.999" gives 9.
test.each([
  ['10,000.00', 10000],
  ['9.999', 9],
  [null, 0],
  ['—', 0],
])('%j has %i whole ones', (amount, count) => expect(whole(amount)).toBe(count))
