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

async function start() {
  const sqlite3 = await sqlite3InitModule()
  for (let left = TRIES; ; left--) {
    try {
      return { sqlite3, disk: await sqlite3.installOpfsSAHPoolVfs(KEEPING) }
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
    const { sqlite3, disk } = await started
    const open = databases.get(database) ?? new disk.OpfsSAHPoolDb(`/${database}`)
    databases.set(database, open)
    postMessage({ id, results: runSql(sqlite3, open, statements) } satisfies SqlAnswer)
  } catch (error) {
    const { message = `${error}`, resultCode = -1 } = error as { message?: string; resultCode?: number }
    postMessage({ id, failure: message, code: resultCode } satisfies SqlAnswer)
  }
})
