/** Where the store is kept when the app is closed. */
import { ServiceFailure } from '../host'
import { answer, openTable, type Table } from './database'
import { hasUnsaved, keepUnsaved, unsavedBy } from './unsaved'

/** A place without a text is emptied. */
export type Change = [place: string, text: string | undefined]

export interface Disk {
  /** What lay there at the start, each to be read when it is needed. Anything but a text is damaged. */
  readonly found: [place: string, read: () => unknown][]
  /** Places that it has yet to write: there was no room for what the last closing left. */
  readonly unsaved?: string[]
  /** All changes or none. Fails with a reason that the member can read. */
  write(changes: Change[]): Promise<void>
  /** For when the app ends before they are written: the next start finds them. Each time all that are left. */
  keep?(unsaved: Change[]): void
}

/** Keeps nothing. */
export const noDisk: Disk = { found: [], write: async () => {} }

interface Found {
  key: IDBValidKey
  request: IDBRequest<unknown>
}

/** Names the window that may write. */
const WRITER = 'writer'
/** Stands there when the browser has deleted everything while the app was open, until the next start. */
const EMPTIED = 'emptied'

/**
 * Reads everything once `turn` has come. It is new when nobody has ever written to it, or all that was there is gone.
 * Fails when the browser gives no database, as some do in a private window.
 */
export async function openDisk(turn: Promise<void>): Promise<Disk & { isNew: boolean }> {
  const table = openTable('store')
  table('readonly', () => {}).catch(() => {}) // opens the database meanwhile
  await turn
  const me = crypto.getRandomValues(new Uint32Array(4)).join()
  let isWriter = false
  let isNew = false
  /** Who wrote last, and what they had no time to write. */
  let writer: unknown
  let left: Change[] = []

  /**
   * Takes the place over, and reads it in the same step if `reads`. What was left unsaved goes along: a start that is
   * interrupted loses none of it.
   */
  async function claim(reads: boolean): Promise<Found[]> {
    const found = await table(
      'readwrite',
      async (store) => {
        const asked = [answer(store.getAllKeys()), answer(store.get(WRITER)), answer(store.get(EMPTIED))] as const
        const [keys, last, emptied] = await Promise.all(asked)
        writer = last
        left = unsavedBy(last)
        isNew = !last || !!emptied
        store.delete(EMPTIED)
        store.put(me, WRITER)
        put(store, left)
        return reads ? keys.map((key) => ask(store, key)) : []
      },
      hasUnsaved() ? 'strict' : 'relaxed',
    )
    isWriter = true
    keepUnsaved(me, [])
    return found
  }

  async function claimAndRead() {
    try {
      return await claim(true)
    } catch {
      // A damaged value ends whatever reads it. A full disk refuses this one, too: there the next write tries again.
      await claim(false).catch(() => {})
      return readAll(table)
    }
  }

  /** Once the place is taken over, no write of another window that is still open gets through. */
  async function write(changes: Change[]) {
    let isTaken = false
    /** A full disk takes only what writes nothing at all. */
    const isOnlyDeleting = changes.every(([, text]) => text === undefined)
    const all = (store: IDBObjectStore) => {
      const writer = store.get(WRITER)
      writer.onsuccess = () => {
        isTaken = isWriter && !!writer.result && writer.result !== me
        if (isTaken) store.transaction.abort()
        else if (writer.result !== me && !isOnlyDeleting) {
          if (isWriter) store.put(true, EMPTIED)
          store.put(me, WRITER)
        }
      }
      put(store, changes)
    }
    try {
      await table('readwrite', all)
      isWriter ||= !isOnlyDeleting
    } catch (error) {
      throw isTaken ? new ServiceFailure('应用已在另一个窗口打开') : error
    }
  }

  const found = await claimAndRead()
  // The browser makes a text of what it has read only when it is asked for the result: most of the work at a start.
  const texts = new Map<string, () => unknown>()
  for (const { key, request } of found) if (typeof key === 'string') texts.set(key, () => request.result)
  for (const place of [WRITER, EMPTIED]) texts.delete(place)
  for (const [place, text] of left) text === undefined ? texts.delete(place) : texts.set(place, () => text)
  return {
    found: [...texts],
    unsaved: isWriter ? [] : left.map(([place]) => place),
    isNew,
    write,
    keep: (changes) => keepUnsaved(isWriter ? me : writer, changes),
  }
}

const ask = (store: IDBObjectStore, key: IDBValidKey): Found => ({ key, request: store.get(key) })

function put(store: IDBObjectStore, changes: Change[]) {
  for (const [place, text] of changes) text === undefined ? store.delete(place) : store.put(text, place)
}

/** All keys and values. A single `getAll` of 20 MB would take several times as long. */
async function readAll(table: Table): Promise<Found[]> {
  let keys: IDBValidKey[] | undefined
  try {
    return await table('readonly', async (store) => {
      keys = await answer(store.getAllKeys())
      return keys.map((key) => ask(store, key))
    })
  } catch (error) {
    if (!keys) throw error
    // A damaged value ends the transaction that reads it: here each has its own.
    const each = await Promise.allSettled(keys.map((key) => table('readonly', (store) => [ask(store, key)])))
    return each.flatMap((one) => (one.status === 'fulfilled' ? one.value : []))
  }
}
