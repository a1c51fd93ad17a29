/*
 * Switches the simulated phone through the network types and reads the general class beside the
 * tabs' own, which differ only for a wired connection.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../testing'
import { networkInfo, tabNetwork } from './network'

test('the class follows the network, and a wired one is none for the tabs', () => {
  const { phone } = testPhone()
  const page = new AbortController()
  const network = tabNetwork(page.signal)
  const seen = (['wifi', 'ethernet', '4g', '3g', '2g', 'none'] as const).map((type) => {
    phone.network = type
    return [networkInfo(), network.value]
  })
  expect(seen).toEqual([
    [10, 10],
    [10, 0],
    [4, 4],
    [3, 3],
    [2, 2],
    [0, 0],
  ])

  // The last type was 'none', so 0 stays after the abort, though wifi would give 10.
  page.abort()
  phone.network = 'wifi'
  expect(network.value).toBe(0)
})
