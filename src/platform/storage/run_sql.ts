/*
 * Runs a list of statements on one open database and gives a result for each, in their order.
 */
import type { Database, Sqlite3Static } from '@sqlite.org/sqlite-wasm'
import type { SqlResult, SqlStatement } from '../host'

/** Runs statements in one transaction: when one fails, nothing has changed. */
export const runSql = ({ capi }: Sqlite3Static, database: Database, statements: SqlStatement[]): SqlResult[] =>
  database.transaction(() =>
    statements.map(({ sql, values = [] }) => {
      // With `true` this is the total since the database was opened: 7 before and 10 after make 3
      // rows affected.
      const before = database.changes(true)
      const rows = database.exec({ sql, bind: [...values], rowMode: 'object', returnValue: 'resultRows' })
      return {
        rows: rows as SqlResult['rows'],
        insertId: Number(capi.sqlite3_last_insert_rowid(database)),
        rowsAffected: Number(database.changes(true)) - Number(before),
      }
    }),
  )
