/*
 * Checks that countSeconds reports elapsed time, not the number of its ticks.
 */
import { expect, test, vi } from 'vitest'
import { testPhone } from '../testing'

test('seconds are counted while the phone sleeps, and when its clock is set back', async () => {
  const phone = testPhone()
  const { countSeconds } = await phone.blankPage()
  const heard: number[] = []
  const stop = countSeconds((passed) => heard.push(passed))
  await phone.pass(2000)
  vi.setSystemTime(Date.now() + 60_000)
  await phone.pass(1000)
  vi.setSystemTime(Date.now() - 86_400_000)
  await phone.pass(1000)
  stop()
  await phone.pass(1000)
  // The 60 second jump makes the third tick 63; setting the clock back a day still adds one, and
  // nothing follows stop().
  expect(heard).toEqual([1, 2, 63, 64])
})
