/*
 * Runs SQL on SQLite databases in memory, one for each name, opened at its first use and kept in a
 * map so that later calls find the earlier tables.
 */
import sqlite3InitModule, { type Database } from '@sqlite.org/sqlite-wasm'
import { type Device, ServiceFailure } from '../host'
import { runSql } from './run_sql'

/** The same databases for tests: nothing of them stays. */
export async function memorySql(): Promise<Device['sql']> {
  const sqlite3 = await sqlite3InitModule()
  const databases = new Map<string, Database>()
  return async (name, ...statements) => {
    const database = databases.get(name) ?? new sqlite3.oo1.DB(':memory:')
    databases.set(name, database)
    try {
      return runSql(sqlite3, database, statements)
    } catch (error) {
      // An error without a `resultCode` passes on undefined as its code.
      const { message, resultCode } = error as Error & { resultCode?: number }
      throw new ServiceFailure(message, resultCode)
    }
  }
}
