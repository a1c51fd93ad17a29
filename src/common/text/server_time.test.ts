/*
 * Checks that times are read and written by the server's clock, whatever zone the phone is in. The
 * first table relies on the default of eight hours ahead, the second sets the zone through the
 * settings.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { fillSettings } from '../shared/settings'
import { serverTime, timeOf, weekday } from './server_time'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

test.each([
  ['2026-12-31', '2026-12-30T16:00Z'],
  ['2026-1-2 3:4', '2026-01-01T19:04Z'],
  ['2026-01-02 03:04:05', '2026-01-01T19:04:05Z'],
  ['2026-01-02 03:04:05.067', '2026-01-01T19:04:05.067Z'],
  ['2026/01/02', ''],
  [undefined, ''],
])('the server means the same by "%s" on every phone', (text, time) => {
  for (const zone of ['Asia/Shanghai', 'Asia/Tokyo', 'America/New_York']) {
    vi.stubEnv('TZ', zone)
    // For "2026/01/02" and undefined both sides are NaN, which `toBe` takes as equal.
    expect(timeOf(text)).toBe(Date.parse(time))
  }
})

test.each([
  [undefined, '2027-01-01 00:30:00', 5],
  ['-03:30', '2026-12-31 13:00:00', 4],
])('with the server in the zone %s it is %s there', (server_zone, text, day) => {
  fillSettings({ server_zone }, 'http://app.test/')
  vi.stubEnv('TZ', 'Asia/Tokyo')
  // 16:30 in Greenwich is 00:30 on Friday at +08:00, but 13:00 on Thursday at -03:30.
  vi.useFakeTimers({ now: new Date('2026-12-31T16:30Z') })
  expect([serverTime(), weekday(), timeOf(text)]).toEqual([text, day, Date.now()])
})
