/*
 * Checks `coolingOff` at fixed moments in two time zones: the day of payment is day 1, the seventh
 * is the last, the eighth is over.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { coolingOff } from './cooling_off'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

test.each([
  ['Asia/Shanghai', '2019-11-05 23:59:00', '2019-11-05T23:59', '2019-11-11', 1],
  ['Asia/Shanghai', '2019-11-05 23:59:00', '2019-11-06T00:00', '2019-11-11', 2],
  ['Asia/Shanghai', '2019-11-05 09:00:00', '2019-11-11T23:59', '2019-11-11', 7],
  ['Asia/Shanghai', '2019-11-05 09:00:00', '2019-11-12T00:00', '2019-11-11', 'over'],
  ['Asia/Shanghai', '2024-02-26 09:00:00', '2024-03-03T12:00', '2024-03-03', 7],
  // By the server's days, wherever the member is. Clocks went forward there on 10 March and back on 3 November.
  ['America/New_York', '2024-03-06 09:00:00', '2024-03-13T00:00', '2024-03-12', 'over'],
  ['America/New_York', '2024-10-31 09:00:00', '2024-11-06T23:59', '2024-11-06', 7],
])('in %s, an order paid at %s is at %s in its cooling-off until %s, day %s', (TZ, paid, now, end, day) => {
  vi.stubEnv('TZ', TZ)
  // Read as +08:00 in each row: midnight of 13 March there is still noon of the 12th in New York,
  // and the order must be over all the same.
  vi.useFakeTimers({ now: new Date(`${now}+08:00`) })
  const found = coolingOff(paid)
  expect([found?.end, found?.isOver ? 'over' : found?.begun]).toEqual([end, day])
})
