import { afterEach, expect, test, vi } from 'vitest'
import { addDays } from './days'

afterEach(() => vi.unstubAllEnvs())

test.each([
  ['2026-12-20', 30, '2027-01-19'],
  ['2027-01-03', -5, '2026-12-29'],
  ['2028-02-25', 5, '2028-03-01'],
  // The night on which clocks are put back has 25 hours, the one in spring 23.
  ['2026-10-20', 10, '2026-10-30'],
  ['2026-03-30', -5, '2026-03-25'],
])('%s and %i days: %s', (day, count, result) => {
  vi.stubEnv('TZ', 'Europe/Berlin')
  expect(addDays(day, count)).toBe(result)
})
