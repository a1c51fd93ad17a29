/**
 * No page uses these: the direct chat keeps everything in `../store.ts`.
 *
 * The tables of both databases that keep chats, each with its columns as they are declared, and the statements that
 * follow from that. Only declared columns get into a statement.
 */
import type { SqlStatement, SqlValue } from '../../platform/host'

export interface Table {
  name: string
  columns: Record<string, string>
  /** There is one row for each of these. */
  one: readonly string[]
  /** The column that the store numbers: the next number, in place of what a record says. */
  numbered?: string
  /** Counts on from the row that was stored last. Default: from the largest number. */
  countsOn?: boolean
}

export type SqlRecord = Record<string, SqlValue | undefined>

const ID = { id: 'int(10) NOT NULL' }
const number = 'int(10) NOT NULL DEFAULT 0'
const flag = 'tinyint(3) NOT NULL DEFAULT 0'
const words = "varchar(64) NOT NULL DEFAULT ''"
const path = "varchar(255) NOT NULL DEFAULT ''"
const TIMES = { create_time: 'datetime DEFAULT NULL', update_time: 'datetime DEFAULT NULL' }
const FLAGS = { is_not_disturb: flag, is_del: flag, is_black: flag }
const isAble = 'tinyint(3) NOT NULL DEFAULT 1'
const content = 'text DEFAULT NULL'

export const FRIENDS: Table = {
  name: 'chat_friends_list',
  one: ['client_id', 'friends_client_id'],
  numbered: 'id',
  columns: {
    ...ID,
    client_id: number,
    friends_client_id: number,
    mark_name: words,
    nick_name: words,
    leave_msg: words,
    apply_client_id: number,
    is_verify: flag,
    verify_time: 'datetime DEFAULT NULL',
    ...FLAGS,
    remark: content,
    is_able: isAble,
    ...TIMES,
    province: words,
    city: words,
    upper: words,
    mobile: words,
    avatar_img: words,
    lower: words,
  },
}
export const FRIEND_MESSAGES: Table = {
  name: 'chat_friends_msg',
  one: ['id'],
  columns: {
    ...ID,
    client_id: number,
    friends_client_id: number,
    mark_name: words,
    avatar_img: path,
    content_type: flag,
    content,
    is_self: number,
    ...TIMES,
  },
}
export const GROUPS: Table = {
  name: 'chat_group_list',
  one: ['client_id', 'group_id'],
  numbered: 'id',
  columns: {
    ...ID,
    client_id: number,
    group_id: number,
    owner_client_id: number,
    public_tk: path,
    group_name: words,
    group_img: path,
    group_notice: path,
    ...TIMES,
  },
}
export const GROUP_MESSAGES: Table = {
  name: 'chat_group_msg',
  one: ['id'],
  columns: {
    ...ID,
    client_id: number,
    group_id: number,
    send_client_id: number,
    is_self: number,
    mark_name: words,
    avatar_img: path,
    content_type: flag,
    content,
    ...TIMES,
  },
}
const shortWords = "varchar(10) NOT NULL DEFAULT ''"
/** `one` is that of a friend: see `chatAdd`. */
export const CHATS: Table = {
  name: 'chat_list',
  one: ['client_id', 'friends_client_id'],
  numbered: 'id',
  columns: {
    ...ID,
    is_group: number,
    client_id: number,
    friends_client_id: number,
    group_id: number,
    group_name: shortWords,
    group_img: shortWords,
    owner_client_id: number,
    mark_name: words,
    nick_name: words,
    mobile: words,
    send_mark_name: words,
    count: 'int(64) NOT NULL DEFAULT 0',
    avatar_img: path,
    send_avatar_img: path,
    content_type: flag,
    is_self: number,
    content,
    send_client_id: 'int DEFAULT 0',
    ...FLAGS,
    is_able: isAble,
    ...TIMES,
  },
}

const PAIR = ['friends_client_id', 'client_id']
const pair = { friends_client_id: 'INTEGER', client_id: 'INTEGER' }

export const MESSAGE: Table = {
  name: 'message',
  one: PAIR,
  columns: {
    ...pair,
    mark_name: 'text',
    avatar_img: 'text',
    content_type: 'INTEGER',
    content: 'text',
    create_time: 'datetime',
    count: 'INTEGER',
  },
}
export const CHAT: Table = {
  name: 'chat',
  one: PAIR,
  numbered: 'rowid',
  countsOn: true,
  columns: {
    rowid: 'INTEGER',
    ...pair,
    content_type: 'INTEGER',
    self: 'INTEGER',
    content: 'text',
    create_time: 'datetime',
  },
}
export const FILE: Table = {
  name: 'file',
  one: PAIR,
  columns: { ...pair, content_type: 'INTEGER', self: 'INTEGER', path: 'text', create_time: 'datetime' },
}

// ---------------------------------------------------------------- statements

/** A name as it stands in a statement. Whoever has another kind of name makes a mistake. */
export function nameOf(name: string) {
  if (!/^\w+$/.test(name)) throw new Error(`"${name}" is no name of a table or column.`)
  return `"${name}"`
}
export const namesOf = (names: readonly string[]) => names.map(nameOf).join(', ')

export const create = ({ name, columns }: Table): SqlStatement => ({
  sql: `CREATE TABLE IF NOT EXISTS ${nameOf(name)} (${Object.entries(columns)
    .map(([column, type]) => `${nameOf(column)} ${type}`)
    .join(', ')})`,
})

/** What a record has for a table. A field that is no column of it stores nothing at all. */
function fieldsOf({ name, columns, numbered }: Table, record: SqlRecord) {
  const unknown = Object.keys(record).find((field) => !Object.hasOwn(columns, field))
  if (unknown) throw new Error(`table ${name} has no column named ${unknown}`)
  const fields = Object.entries(record).filter(([field, value]) => field !== numbered && value !== undefined)
  return { names: fields.map(([field]) => field), values: fields.map(([, value]) => value ?? null) }
}

/** The condition that some columns have these values; an absent one counts as 0. */
export const equal = (record: SqlRecord, columns: readonly string[]) => ({
  where: columns.map((column) => `${nameOf(column)}=?`).join(' AND '),
  values: columns.map((column) => record[column] ?? 0),
})

/** The number that a new row gets: after the largest one, or after that of the row stored last. */
function nextNumber({ name, numbered, countsOn }: Table) {
  const column = nameOf(`${numbered}`)
  const last = countsOn
    ? `${column} FROM ${nameOf(name)} ORDER BY _rowid_ DESC LIMIT 1`
    : `MAX(${column}) FROM ${nameOf(name)}`
  return `COALESCE((SELECT ${last}), 0) + 1`
}

/** Adds a record, with the next number if the table has any. With `one` only where no row has the same in these columns. */
export function add(table: Table, record: SqlRecord, one?: readonly string[]): SqlStatement {
  const { names, values } = fieldsOf(table, record)
  const own = nameOf(table.name)
  const same = one && equal(record, one)
  const columns = table.numbered ? [table.numbered, ...names] : names
  const given = [...(table.numbered ? [nextNumber(table)] : []), ...names.map(() => '?')]
  const unless = same ? ` WHERE NOT EXISTS (SELECT 1 FROM ${own} WHERE ${same.where})` : ''
  return {
    sql: `INSERT INTO ${own} (${namesOf(columns)}) SELECT ${given.join(', ')}${unless}`,
    values: [...values, ...(same?.values ?? [])],
  }
}

/** Changes the rows that meet a condition. */
export function change(
  table: Table,
  record: SqlRecord,
  { where, values: met }: ReturnType<typeof equal>,
): SqlStatement {
  const { names, values } = fieldsOf(table, record)
  return {
    sql: `UPDATE ${nameOf(table.name)} SET ${names.map((name) => `${nameOf(name)}=?`).join(', ')} WHERE ${where}`,
    values: [...values, ...met],
  }
}
