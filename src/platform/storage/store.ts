/** The key-value store: texts in memory, written through to a disk. */
import type { Store } from '../host'
import { type Disk, noDisk } from './disk'
import { cut, joined, longList, withoutDamage } from './long_list'
import { writeThrough } from './write_through'

/** An array that is longer than this is kept in pieces from the start, any other from its first use as a list. */
const LONG = 20_000

/** `tell` says to the member, once, that the disk refuses what is written. */
export function createStore(
  start: Record<string, string> = {},
  disk: Disk = noDisk,
  tell: (text: string) => void = () => {},
): Store {
  /**
   * As on the disk: a text lies at ":key", the pieces of a list at "0:key", "1:key"... What the disk gave is read at
   * its first use.
   */
  const texts = new Map<string, string | (() => unknown)>()
  /** How many pieces each list has. */
  const lists = new Map<string, number>()
  /** Lists as the disk gave them: a piece may be damaged. */
  const unchecked = new Set<string>()
  const { change, saved } = writeThrough(disk, textAt, tell)

  for (const [place, read] of disk.found) {
    const [, number, key] = /^(\d*):(.*)$/s.exec(place) ?? []
    if (key === undefined) continue
    texts.set(place, read)
    if (!number) continue
    lists.set(key, Math.max(lists.get(key) ?? 0, Number(number) + 1))
    unchecked.add(key)
  }
  for (const place of disk.unsaved ?? []) change(place)

  function textAt(place: string): string | undefined {
    const text = texts.get(place)
    if (typeof text !== 'function') return text
    const read = text()
    if (typeof read === 'string') texts.set(place, read)
    else texts.delete(place)
    return textAt(place)
  }

  function write(place: string, text: string | undefined) {
    if (text === undefined ? !texts.has(place) : textAt(place) === text) return
    if (text === undefined) texts.delete(place)
    else texts.set(place, text)
    change(place)
  }

  const piecesOf = (key: string) =>
    Array.from({ length: lists.get(key) ?? 0 }, (_, number) => textAt(`${number}:${key}`) ?? '')

  /** Puts a text, or the pieces of a list, in place of all that lies there. */
  function replace(key: string, text: string | undefined, pieces: string[] = []) {
    const count = Math.max(lists.get(key) ?? 0, pieces.length)
    write(`:${key}`, text)
    for (let number = 0; number < count; number++) write(`${number}:${key}`, pieces[number])
    if (pieces.length) lists.set(key, pieces.length)
    else lists.delete(key)
  }

  function get(key: string) {
    if (!lists.has(key)) return textAt(`:${key}`) ?? null
    if (unchecked.delete(key)) replace(key, undefined, withoutDamage(piecesOf(key)))
    return joined(piecesOf(key))
  }

  function set(key: string, text: string) {
    const pieces = lists.has(key) || text.length > LONG ? cut(text) : undefined
    // What was written otherwise than JSON.stringify would is given back as it came.
    if (pieces && joined(pieces) === text) replace(key, undefined, pieces)
    else replace(key, text)
  }

  const keys = () =>
    [...texts.keys()].filter((place) => /^0?:/.test(place)).map((place) => place.slice(place.indexOf(':') + 1))

  for (const [key, text] of Object.entries(start)) set(key, text)

  return {
    get,
    set,
    delete: (key) => replace(key, undefined),
    clear: () => {
      for (const key of keys()) replace(key, undefined)
    },
    keys,
    saved,
    list: (key) =>
      longList(key, {
        count() {
          const pieces = cut(textAt(`:${key}`) ?? '')
          if (pieces) replace(key, undefined, pieces)
          return lists.get(key) ?? 0
        },
        read: (number) => textAt(`${number}:${key}`),
        write(number, piece) {
          if (textAt(`:${key}`) !== undefined) throw new Error(`What is stored as ${key} is no list.`)
          write(`${number}:${key}`, piece)
          lists.set(key, Math.max(lists.get(key) ?? 0, number + 1))
        },
      }),
  }
}
