/** The key-value store in memory. A disk behind it keeps what is written. */
import type { LongList, Store } from './host'

export function createStore(start: Record<string, string> = {}): Store {
  const texts = new Map(Object.entries(start))
  const list = <T>(key: string): LongList<T> => {
    // The list is parsed anew on each read, so a record handed out is a copy: changing it alters
    // nothing stored until `push` or `replace` writes the list back. A key without a text reads as
    // an empty list.
    const read = (): T[] => JSON.parse(texts.get(key) ?? '[]')
    const write = (records: T[]) => texts.set(key, JSON.stringify(records))
    return {
      get length() {
        return read().length
      },
      at: (index) => read().at(index),
      slice: (from, to) => read().slice(from, to),
      push: (...records) => void write([...read(), ...records]),
      // `with` throws a RangeError for an index outside the list, before anything is written. A
      // negative index counts from the end.
      replace: (index, record) => void write(read().with(index, record)),
      findLastIndex: (fits) => read().findLastIndex(fits),
    }
  }
  return {
    get: (key) => texts.get(key) ?? null,
    set: (key, text) => void texts.set(key, text),
    delete: (key) => void texts.delete(key),
    clear: () => texts.clear(),
    keys: () => [...texts.keys()],
    saved: async () => {},
    list,
  }
}
