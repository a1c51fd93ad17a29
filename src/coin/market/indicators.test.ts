/*
 * Checks the chart indicators against fixed texts, since rounding at each step is part of their
 * result.
 */
import { expect, test } from 'vitest'
import { changeInPercent, ema, macd, movingAverage, splitCandles } from './indicators'

const candles = [10, 12, 11, 14, 13, 15, 17].map(
  (close, i) => [`d${i}`, 9, close, 8, 18, 100 + i] as [string, ...number[]],
)

test('a moving average begins after its days', () => {
  const split = splitCandles(candles)
  expect([split.times[6], split.vols[6]]).toEqual(['d6', 106])
  expect(movingAverage(5, split)).toEqual(['-', '-', '-', '-', '-', '13.00', '14.00'])
})

test('an exponential average goes on from what it wrote last', () => {
  expect(ema(3, [1, 2, 3])).toEqual([1, '1.500', '2.250'])
  // 1.5075 is written as 1.51, and the next step goes on from that.
  expect(ema(3, [{ close: 1 }, { close: 2.015 }, { close: 3 }], 'close')).toEqual([1, '1.51', '2.25'])
})

test('the lines of a MACD begin at the same point and part with the price', () => {
  const { dif, dea, macd: bars } = macd(2, 4, 3, splitCandles(candles).datas, 1)
  expect([dif[0], dea[0], bars[0]]).toEqual(['0.000', '0.000', '0.000'])
  // The quick average reaches 11.33 and the slow one 10.80, so `dif` is 0.530; `dea` goes half the
  // way, and the bar is twice the 0.265 between them.
  expect([dif[1], dea[1], bars[1]]).toEqual(['0.530', '0.265', '0.530'])
  expect(changeInPercent(0.44, 0.4)).toBe('10.000')
})
