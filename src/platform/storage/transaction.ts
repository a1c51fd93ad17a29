/**
 * Transactions that are never open while the app is being left. WebKit lays a page aside together with them, and every later
 * one on the same database waits for them, also those of the next start.
 */

/** Ends when the member has come back, if the app is being left. */
let isThere: Promise<void> | undefined
addEventListener('pagehide', () => {
  isThere = new Promise((go) => addEventListener('pageshow', () => go(), { once: true }))
})

/** Ends when all requests of `act` are on the disk. What the leaving has cut off begins anew when the member is back. */
export async function transact<T>(
  begin: () => IDBTransaction,
  act: (run: IDBTransaction) => T | Promise<T>,
): Promise<T> {
  await isThere
  const run = begin()
  let isCut = false
  function cut({ persisted }: PageTransitionEvent) {
    if (!persisted) return // it ends with the page
    try {
      run.abort()
      isCut = true
    } catch {} // it is ending already
  }
  addEventListener('pagehide', cut)
  try {
    const ended = new Promise<void>((done, fail) => {
      run.oncomplete = () => done()
      run.onabort = () => fail(run.error)
    })
    const [result] = await Promise.all([act(run), ended])
    return result
  } catch (error) {
    if (isCut) return transact(begin, act)
    throw error
  } finally {
    removeEventListener('pagehide', cut)
  }
}
