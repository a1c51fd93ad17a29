import { log } from '../server/log'

/** The position of a record in a list sorted by `id`, in either direction; -1 when it isn't there. */
export function BinarySearch(list: { id: number | string }[], target: number | string) {
  const isDescending = Number(list.at(0)?.id) > Number(list.at(-1)?.id)
  let from = 0
  let to = list.length - 1
  while (from <= to) {
    const middle = Math.floor((from + to) / 2)
    const id = Number(list[middle].id)
    if (id === Number(target)) {
      log(`找到了,位置${middle}`)
      return middle
    }
    if (id < Number(target) === isDescending) to = middle - 1
    else from = middle + 1
  }
  log('没找到')
  return -1
}

/** By value: the text "1" equals the number 1. */
// biome-ignore lint/suspicious/noDoubleEquals: that is what it is for
export const in_array = (value: unknown, list: unknown[]) => list.some((one) => one == value)

export const getJsonObjLength = (record: object) => Object.keys(record).length

export const nodeEach = <T extends Node>(nodes: ArrayLike<T>): T[] => Array.from(nodes)
