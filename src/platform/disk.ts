/** Where the store is kept when the app is closed. */
import { answer, openTable } from './database'
import { ServiceFailure } from './host'

export interface Disk {
  /** What lay there at the start. */
  readonly found: [place: string, text: string][]
  /** All changes or none; a place without a text is emptied. Fails with a reason that the member can read. */
  write(changes: [place: string, text: string | undefined][]): Promise<void>
}

/** Keeps nothing. */
export const noDisk: Disk = { found: [], write: async () => {} }

/** Names the window that may write. */
const WRITER = 'writer'

/** Fails when the browser gives no database, as some do in a private window. */
export async function openDisk(): Promise<Disk> {
  const table = openTable('store')
  const me = crypto.getRandomValues(new Uint32Array(4)).join()
  let isWriter = false

  /** The first write takes the place over; from then on no write of another window that is still open gets through. */
  async function write(changes: [string, string | undefined][]) {
    let isTaken = false
    const all = (store: IDBObjectStore) => {
      const writer = store.get(WRITER)
      writer.onsuccess = () => {
        isTaken = isWriter && !!writer.result && writer.result !== me
        if (isTaken) store.transaction.abort()
      }
      store.put(me, WRITER)
      for (const [place, text] of changes) text === undefined ? store.delete(place) : store.put(text, place)
    }
    try {
      await table('readwrite', all)
      isWriter = true
    } catch (error) {
      throw isTaken ? new ServiceFailure('应用已在另一个窗口打开') : error
    }
  }

  const claim = write([]).catch(() => {}) // on a full disk the next write tries again
  const found = await table('readonly', readAll)
  await claim
  return { found: found.filter((entry): entry is [string, string] => entry[0] !== WRITER && entry.every((part) => typeof part === 'string')), write }
}

/**
 * Every key with its value. Many small reads at once: one `getAll` of 20 MB takes four times as long, and fails as a
 * whole when one value is damaged.
 */
async function readAll(store: IDBObjectStore): Promise<[IDBValidKey, unknown][]> {
  const keys = await answer(store.getAllKeys())
  const groups = Array.from({ length: Math.ceil(keys.length / 8) }, (_, group) => keys.slice(group * 8, group * 8 + 8))
  const read = await Promise.all(
    groups.map(async (group) => {
      const values = await answer(store.getAll(IDBKeyRange.bound(group[0], group.at(-1))))
      return group.map((key, place): [IDBValidKey, unknown] => [key, values[place]])
    }),
  )
  return read.flat()
}
