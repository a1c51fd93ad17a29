import { type ShallowRef, shallowRef } from 'vue'
import type { Page } from '../../common/page'
import type { LongList } from '../../platform/host'

/** How many messages are drawn at once. */
const STEP = 60

/** A message on the screen, and its place in the stored list. */
export interface Shown<R> {
  place: number
  record: R
}

export interface Messages<R> {
  /** What is on the screen, oldest first, in parts that are drawn by themselves. */
  parts: ShallowRef<readonly (readonly Shown<R>[])[]>
  /** Shows the page of messages before those on the screen. False when there are none. */
  older(): boolean
  /** Shows everything that was stored since, each message once, and many in steps. */
  newer(): void
  /** Change what is on the screen. The store isn't touched. */
  change(fits: (record: R) => boolean, to: (record: R) => R): void
  remove(places: number[]): void
}

interface Options<R> {
  /** Of the page. */
  soon: Page['soon']
  /** How many messages a page has. */
  size: number
  /** Messages that never show, such as deleted ones. Default: none. */
  isHidden?: (record: R) => boolean
  /** Those that don't show as they come, but when the room is opened again. Default: none. */
  isLater?: (record: R) => boolean
}

/**
 * The run of a stored conversation that a room shows: `useMessages(phone.store.list(key), { soon, size: 21 })`. It begins
 * with the newest page. However long the conversation is, only what is shown is read.
 */
export function useMessages<R>(
  list: Pick<LongList<R>, 'length' | 'slice'>,
  { soon, size, isHidden = () => false, isLater = () => false }: Options<R>,
): Messages<R> {
  const parts = shallowRef<readonly (readonly Shown<R>[])[]>([])
  /** Where the shown run begins, and where what is stored next will stand. */
  let first = list.length
  let next = first

  function older() {
    const found: Shown<R>[] = []
    while (first > 0 && found.length < size) {
      const step = list.slice(Math.max(0, first - size), first)
      while (step.length && found.length < size) {
        const record = step.pop() as R
        first--
        if (!isHidden(record)) found.unshift({ place: first, record })
      }
    }
    if (found.length) parts.value = [found, ...parts.value]
    return found.length > 0
  }
  older()

  const newer = soon(() => {
    const stored = list.slice(next, next + STEP).map((record, i) => ({ place: next + i, record }))
    next += stored.length
    const news = stored.filter(({ record }) => !isHidden(record) && !isLater(record))
    const last = parts.value.at(-1) ?? []
    const joined = last.length < size ? [...last, ...news] : news
    const cut = Array.from({ length: Math.ceil(joined.length / size) }, (_, i) =>
      joined.slice(i * size, (i + 1) * size),
    )
    if (news.length) parts.value = [...(joined === news ? parts.value : parts.value.slice(0, -1)), ...cut]
    if (next < list.length) newer()
  })

  return {
    parts,
    older,
    newer,
    change(fits, to) {
      parts.value = parts.value.map((part) =>
        part.some(({ record }) => fits(record))
          ? part.map((shown) => (fits(shown.record) ? { ...shown, record: to(shown.record) } : shown))
          : part,
      )
    },
    remove(places) {
      const isOne = ({ place }: Shown<R>) => places.includes(place)
      parts.value = parts.value
        .map((part) => (part.some(isOne) ? part.filter((shown) => !isOne(shown)) : part))
        .filter(({ length }) => length)
    },
  }
}
