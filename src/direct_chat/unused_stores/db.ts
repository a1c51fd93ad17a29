/**
 * No page uses this: the direct chat keeps everything in `../store.ts`.
 *
 * The database "tavoapp", one statement at a time. A call that lacks an argument writes so to the log and does nothing.
 */
import { log } from '../../common/server/log'
import { phone } from '../../platform/current'
import type { SqlResult, SqlStatement, SqlValue } from '../../platform/host'
import { nameOf, namesOf } from './tables'

/** A text over a table's columns in which "?" stands for each value. */
interface Condition {
  where: string
  values?: readonly SqlValue[]
}

export const inTavo = (...statements: SqlStatement[]) => phone.sql('tavoapp', ...statements)
export const nothing: SqlResult = { rows: [], insertId: 0, rowsAffected: 0 }

const one = async (sql: string, values: readonly SqlValue[] = []) => (await inTavo({ sql, values }))[0]
/** The line goes to the log, and nothing comes of the call. */
const lacks = (line: string) => void log(line)
const when = (condition?: Condition) => (condition ? ` WHERE ${condition.where}` : '')
const marks = (values: readonly unknown[]) => values.map(() => '?').join(', ')

export const db = {
  _exec: one,
  async query(sql?: string, values?: readonly SqlValue[]) {
    if (!sql) return lacks('请传入查询语句')
    if (!values) return lacks('请传入查询内容数组')
    return one(sql, values)
  },
  async count(table?: string, condition?: Condition) {
    if (!table) return
    const { rows } = await one(`SELECT COUNT("id") AS count FROM ${nameOf(table)}${when(condition)}`, condition?.values)
    return Number(rows[0]?.count ?? 0)
  },
  /** `limit` is a count, or an offset and a count with a comma between them. */
  async select(table?: string, condition?: Condition, limit?: string | number, group?: readonly string[]) {
    if (!table) return lacks('请传入查询单表表名')
    const numbers = `${limit ?? ''}`.split(',').filter(Boolean).map(Number)
    const grouped = group?.length ? ` GROUP BY ${namesOf(group)}` : ''
    const limited = numbers.length ? ` LIMIT ${marks(numbers)}` : ''
    const sql = `SELECT * FROM ${nameOf(table)}${when(condition)}${grouped}${limited}`
    return one(sql, [...(condition?.values ?? []), ...numbers])
  },
  /** 0 when the table is empty. */
  async lastId(table?: string) {
    if (!table) return lacks('请传入查询ID表名')
    const { rows } = await one(`SELECT "id" FROM ${nameOf(table)} ORDER BY "id" DESC LIMIT 1`)
    return Number(rows[0]?.id ?? 0)
  },
  /** Gives the storage's own number of the row. */
  async insert(table?: string, columns?: readonly string[], values?: readonly SqlValue[]) {
    if (!table) return lacks('请传入新增语句')
    if (!columns || !values) return lacks('请传入新增内容数组')
    return (await one(`INSERT INTO ${nameOf(table)} (${namesOf(columns)}) VALUES (${marks(values)})`, values)).insertId
  },
  /** The same with the next id, which comes first in the caller's list of values afterwards. */
  async insertLastId(table?: string, columns?: readonly string[], values?: SqlValue[]) {
    if (!table) return lacks('请传入新增语句')
    if (!columns || !values) return lacks('请传入新增内容数组')
    const own = nameOf(table)
    const next = `(SELECT COALESCE(MAX("id"), 0) + 1 FROM ${own})`
    const [{ insertId }, { rows }] = await inTavo(
      {
        sql: `INSERT INTO ${own} (${namesOf(['id', ...columns])}) VALUES (${[next, marks(values)].filter(Boolean)})`,
        values,
      },
      { sql: `SELECT "id" FROM ${own} WHERE rowid = last_insert_rowid()` },
    )
    values.unshift(rows[0].id)
    return insertId
  },
  async update(table?: string, columns?: readonly string[], values?: readonly SqlValue[], condition?: Condition) {
    if (!table) return lacks('请传入修改单表表名')
    if (!condition?.where || !columns || !values) return lacks('请传入修改条件或设置数组、内容数组')
    const set = columns.map((column) => `${nameOf(column)}=?`).join(', ')
    const sql = `UPDATE ${nameOf(table)} SET ${set}${when(condition)}`
    return (await one(sql, [...values, ...(condition.values ?? [])])).rowsAffected
  },
  async delete(table?: string, condition?: Condition) {
    if (!table) return lacks('请传入删除表名')
    if (!condition?.where) return lacks('请传入删除条件')
    return (await one(`DELETE FROM ${nameOf(table)}${when(condition)}`, condition.values)).rowsAffected
  },
}
