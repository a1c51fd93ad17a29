/*
 * Checks with examples how stakes are cut while typed, filled up for the server, and added.
 */
import { expect, test } from 'vitest'
import { asTyped, freeStake, isWhole, toSend, totalOf } from './stakes'

// Above 100 the end is cut: 101 loses one digit, 100.5 its decimal together with the point.
test.each([
  ['100.5', '100'],
  ['101', '10'],
  ['45.67891', '45.6789'],
  ['.5', '.5'],
  ['１２。５', '12.5'],
])('a stake typed as %s stands there as %s', (typed, shown) => expect(asTyped(typed)).toBe(shown))

test.each([
  ['7', '7.0000'],
  ['7.5', '7.5000'],
  ['.5', '0.5000'],
  ['12.3456', '12.3456'],
])('%s is sent as %s', (typed, sent) => expect(toSend(typed)).toBe(sent))

test('sums are exact', () => {
  expect([isWhole(['33.33', '33.33', '33.34']), totalOf(['33.33', 33.33, '33.33'])]).toEqual([true, '99.99'])
  expect(isWhole(Array(10).fill('10.0000'))).toBe(true)
  expect([freeStake(['33.3333', '33.3333']), freeStake([])]).toEqual(['33.3334', '100'])
})
