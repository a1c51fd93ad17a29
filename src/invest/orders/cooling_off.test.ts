import { afterEach, expect, test } from 'vitest'
import { coolingOff } from './cooling_off'

const zone = process.env.TZ
afterEach(() => {
  process.env.TZ = zone
})

test.each([
  ['Asia/Shanghai', '2019-11-05 23:59:00', '2019-11-05T23:59', '2019-11-11', 1],
  ['Asia/Shanghai', '2019-11-05 23:59:00', '2019-11-06T00:00', '2019-11-11', 2],
  ['Asia/Shanghai', '2019-11-05 09:00:00', '2019-11-11T23:59', '2019-11-11', 7],
  ['Asia/Shanghai', '2019-11-05 09:00:00', '2019-11-12T00:00', '2019-11-11', 'over'],
  ['Asia/Shanghai', '2024-02-26 09:00:00', '2024-03-03T12:00', '2024-03-03', 7],
  // Clocks went forward on 10 March and back on 3 November.
  ['America/New_York', '2024-03-06 09:00:00', '2024-03-13T00:00', '2024-03-12', 'over'],
  ['America/New_York', '2024-10-31 09:00:00', '2024-11-06T23:59', '2024-11-06', 7],
])('in %s, an order paid at %s is at %s in its cooling-off until %s, day %s', (TZ, paid, now, end, day) => {
  process.env.TZ = TZ
  const found = coolingOff(paid, new Date(now))
  expect([found.end, found.isOver ? 'over' : found.begun]).toEqual([end, day])
})
