/** IndexedDB, as far as the phone needs it: a database with one table. */
import { ServiceFailure } from '../host'
import { transact } from './transaction'

/**
 * Runs requests in one transaction: all of them or none. Ends when they are on the disk; "relaxed" ends earlier, when
 * every window of the browser sees them.
 */
export type Table = <T>(
  mode: 'readonly' | 'readwrite',
  act: (table: IDBObjectStore) => T | Promise<T>,
  durability?: 'strict' | 'relaxed',
) => Promise<T>

/** The database is opened at the first use, and anew after a failure. */
export function openTable(name: string): Table {
  let database: Promise<IDBDatabase> | undefined
  /** What is under way there: a browser that deletes the database ends it without a word. */
  const underWay = new Set<(why: unknown) => void>()
  const forget = () => {
    database = undefined
  }
  function close() {
    forget()
    for (const fail of underWay) fail(new DOMException('The browser has closed the database.'))
  }

  async function open() {
    const request = indexedDB.open(name, 1)
    request.onupgradeneeded = () => request.result.createObjectStore(name)
    const opened = await answer(request)
    opened.onclose = close
    return opened
  }

  return async (mode, act, durability = 'strict') => {
    try {
      database ??= open()
      const opened = await database
      return await new Promise((done, fail) => {
        underWay.add(fail)
        transact(
          () => opened.transaction(name, mode, { durability }),
          (run) => act(run.objectStore(name)),
        )
          .then(done, fail)
          .finally(() => underWay.delete(fail))
      })
    } catch (error) {
      forget()
      throw explained(error)
    }
  }
}

/** What a member reads of a disk without room. */
export const FULL = '存储空间已满'

/** What a request brings. */
export const answer = <T>(request: IDBRequest<T>) =>
  new Promise<T>((done, fail) => {
    request.onsuccess = () => done(request.result)
    request.onerror = () => fail(request.error)
  })

function explained(error: unknown) {
  if (error instanceof ServiceFailure) return error
  console.warn('The disk refused.', error)
  return new ServiceFailure(
    error instanceof DOMException && error.name === 'QuotaExceededError' ? FULL : '存储暂时不可用',
  )
}
