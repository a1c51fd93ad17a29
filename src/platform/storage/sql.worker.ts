/** The databases of the phone, on its disk. One worker holds them, from their first use on. */
import sqlite3InitModule, { type Database } from '@sqlite.org/sqlite-wasm'
import type { SqlResult, SqlStatement } from '../host'
import { runSql } from './run_sql'

export interface SqlQuestion {
  id: number
  database: string
  statements: SqlStatement[]
}
export type SqlAnswer = { id: number } & ({ results: SqlResult[] } | { failure: string; code: number })

/** After a reload the app that was there before holds the disk for another moment. */
const TRIES = 30
const PAUSE = 100
/** What can't be opened yet stays as it is. The types don't know the first. */
const KEEPING = { forceReinitIfPreviouslyFailed: true, preserveOnInitFailure: true }

async function hasDisk() {
  try {
    return !!(await navigator.storage.getDirectory())
  } catch {
    return false
  }
}

async function start() {
  const sqlite3 = await sqlite3InitModule()
  // Some private windows have none: there the databases last as long as the app, like all else.
  if (isSecureContext && !(await hasDisk())) return { sqlite3, create: () => new sqlite3.oo1.DB(':memory:') }
  for (let left = TRIES; ; left--) {
    try {
      const disk = await sqlite3.installOpfsSAHPoolVfs(KEEPING)
      return { sqlite3, create: (database: string) => new disk.OpfsSAHPoolDb(`/${database}`) }
    } catch (error) {
      if (!left) throw error
      await new Promise((done) => setTimeout(done, PAUSE))
    }
  }
}
const started = start()
const databases = new Map<string, Database>()

addEventListener('message', async ({ data: { id, database, statements } }: MessageEvent<SqlQuestion>) => {
  try {
    const { sqlite3, create } = await started
    const open = databases.get(database) ?? create(database)
    databases.set(database, open)
    postMessage({ id, results: runSql(sqlite3, open, statements) } satisfies SqlAnswer)
  } catch (error) {
    const { message = `${error}`, resultCode = -1 } = error as { message?: string; resultCode?: number }
    postMessage({ id, failure: message, code: resultCode } satisfies SqlAnswer)
  }
})
