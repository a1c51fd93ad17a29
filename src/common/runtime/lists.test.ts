/*
 * Checks the binary search in both sort directions, and membership by loose equality.
 */
import { expect, test, vi } from 'vitest'
import { BinarySearch, in_array } from './lists'

const withIds = (...ids: (number | string)[]) => ids.map((id) => ({ id }))

// Searching 8 in the descending list looks at 5, then 13, then finds position 1. Ids that are
// texts are compared as numbers.
test.each([
  [[1, 3, 5, 8, 13], 8, 3],
  [[13, 8, 5, 3, 1], 8, 1],
  [[13, 8, 5, 3], 1, -1],
  [['100', '20', '3'], 20, 1],
  [[7], 7, 0],
  [[], 7, -1],
])('in %j, %i stands at %i', (ids, target, position) => {
  const told = vi.spyOn(console, 'info').mockImplementation(() => {})
  expect(BinarySearch(withIds(...ids), target)).toBe(position)
  expect(told).toHaveBeenCalledExactlyOnceWith(position < 0 ? '没找到' : `找到了,位置${position}`)
  told.mockRestore()
})

test.each([
  ['1', [1], true],
  [2, ['1', '3'], false],
])('%j in %j: %s', (value, list, isIn) => {
  expect(in_array(value, list)).toBe(isIn)
})
