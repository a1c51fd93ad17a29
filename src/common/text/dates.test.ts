/*
 * Pins the clock to check day arithmetic at the ends of months and years. The first table counts
 * months from the server's day, the last test reads the parts of a local time.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { dateTime, getMonthBeforeFormatAndDay } from './dates'

afterEach(() => void vi.useRealTimers())

// December plus 2 is month index 13 of 2026, so February 2027, whose 28 days cap the 30. A day
// given as '5' gets no zero in front.
test.each([
  ['2026-03-15', 2, 31, '2026-05-31'],
  ['2026-12-15', 2, 30, '2027-02-28'],
  ['2027-12-31', 2, 30, '2028-02-29'],
  ['2026-01-31', 1, 31, '2026-02-28'],
  ['2026-01-31', -2, 31, '2025-11-30'],
  ['2026-08-31', 0, '5', '2026-08-5'],
])('on %s, %i months on, day %s is %s', (today, months, day, expected) => {
  vi.useFakeTimers({ now: new Date(`${today}T12:00+08:00`) })
  expect(getMonthBeforeFormatAndDay(months, '-', day)).toBe(expected)
})

test('gives the parts of now, or of a given time', () => {
  vi.useFakeTimers({ now: new Date('2026-12-31T23:59:58') })
  expect(dateTime()).toEqual({ Y: 2026, m: 11, d: 31, H: 23, i: 59, s: 58 })
  // Months count from 0: 30 February 2024 rolls over to 1 March, which is m 2.
  expect(dateTime(2024, 1, 30, 8)).toEqual({ Y: 2024, m: 2, d: 1, H: 8, i: 0, s: 0 })
})
