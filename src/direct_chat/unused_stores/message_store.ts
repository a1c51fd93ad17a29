/**
 * No page uses this: the direct chat keeps everything in `../store.ts`.
 *
 * Messages, chats and files of pairs of users, in the database "qwapp". Whatever fails is told in a box, and the caller
 * hears of it, too.
 */
import { phone } from '../../platform/current'
import type { SqlStatement } from '../../platform/host'
import { add, CHAT, change, create, equal, FILE, MESSAGE, nameOf, type SqlRecord, type Table } from './tables'

type Id = number | string

const DATABASE = 'qwapp'
const CLOSED = 'error:数据库未打开'

const pairOf = ({ friends_client_id, client_id }: SqlRecord) => equal({ friends_client_id, client_id }, MESSAGE.one)
/** The fields that a table has; one that the record lacks is stored as nothing. */
const recordFor = ({ columns }: Table, record: SqlRecord): SqlRecord =>
  Object.fromEntries(Object.keys(columns).map((column) => [column, record[column] ?? null]))

const select = ({ name }: Table, { where, values }: ReturnType<typeof equal>, order = ''): SqlStatement => ({
  sql: `SELECT * FROM ${nameOf(name)} WHERE ${where}${order}`,
  values,
})
const remove = ({ name }: Table, { where, values }: ReturnType<typeof equal>): SqlStatement => ({
  sql: `DELETE FROM ${nameOf(name)} WHERE ${where}`,
  values,
})
/** The record that was stored last, and the first of a pair. */
const LAST = `SELECT "rowid" FROM "chat" ORDER BY _rowid_ DESC LIMIT 1`
const firstOf = ({ where, values }: ReturnType<typeof equal>) => ({
  where: `_rowid_ = (SELECT _rowid_ FROM "chat" WHERE ${where} ORDER BY _rowid_ LIMIT 1)`,
  values,
})

export function messageStore() {
  let isOpen = false

  function fail(text: string, error = new Error(text)): never {
    if (text) void phone.dialogs.alert({ text })
    throw error
  }
  /** `told` stands before the storage's own words; without it a failure is told to nobody but the caller. */
  async function run(told: string | ((words: string) => string), ...statements: SqlStatement[]) {
    if (!isOpen) return fail(CLOSED)
    const textOf = (words: string) => (typeof told === 'function' ? told(words) : told && told + words)
    return phone.sql(DATABASE, ...statements).catch((error: Error) => fail(textOf(error.message), error))
  }
  const rowsOf = async (told: string, statement: SqlStatement) => (await run(told, statement))[0].rows
  const creates = (table: Table) => async () => void (await run(`创建表失败:${table.name}\n`, create(table)))

  const store = {
    /** Gives nothing when it was open already. */
    async websqlOpenDB(reopens = false) {
      if (isOpen && !reopens) return
      await phone.sql(DATABASE, { sql: 'SELECT 1' }).catch((error: Error) => fail('error:数据库创建/打开失败！', error))
      isOpen = true
      await store.websql_CreateMessage()
      await store.websql_CreateChat()
      await store.websql_CreateFile()
      return DATABASE
    },
    websql_CreateMessage: creates(MESSAGE),
    websql_CreateChat: creates(CHAT),
    websql_CreateFile: creates(FILE),

    websql_InsertToMessage: async (record: SqlRecord) => void (await run('', add(MESSAGE, recordFor(MESSAGE, record)))),
    /** The record gets its number. */
    async websql_InsertToChat(record: SqlRecord = {}) {
      const [, { rows }] = await run('插入失败: ', add(CHAT, recordFor(CHAT, record)), { sql: LAST })
      record.rowid = rows[0].rowid
    },
    websql_InsertToFile: async (record: SqlRecord) =>
      void (await run('插入失败: ', add(FILE, recordFor(FILE, record)))),

    websql_GetMessageById: (friends_client_id: Id) =>
      rowsOf('查询失败: ', select(MESSAGE, equal({ friends_client_id }, ['friends_client_id']))),
    /** The oldest first; nothing when the two have none. */
    async websql_GetChatById(friends_client_id: Id, client_id: Id) {
      const pair = pairOf({ friends_client_id, client_id })
      const rows = await rowsOf('查询失败: ', select(CHAT, pair, ' ORDER BY create_time'))
      return rows.length ? rows : undefined
    },
    /** The two newest. */
    async websql_GetChatPagination(friends_client_id: Id, client_id: Id) {
      const pair = pairOf({ friends_client_id, client_id })
      const rows = await rowsOf('查询失败: ', select(CHAT, pair, ' ORDER BY create_time DESC LIMIT 0, 2'))
      return rows.length ? rows : undefined
    },

    websql_DeleteMessageByid: async (friends_client_id: Id, client_id: Id) =>
      void (await run('删除失败:', remove(MESSAGE, pairOf({ friends_client_id, client_id })))),
    async websql_DeleteChatByid(rowid: Id) {
      await run('删除失败:', remove(CHAT, equal({ rowid }, ['rowid'])))
      return '删除成功'
    },

    async websql_Message_GetItem(friends_client_id: Id, client_id: Id) {
      await store.websqlOpenDB()
      const told = 'error: websql_Message_getItem: 查询失败:\n'
      return (await rowsOf(told, select(MESSAGE, pairOf({ friends_client_id, client_id })))).at(0)
    },
    /** Changes the row of the pair, which gives 1, or adds one. */
    async websql_Message_SetItem(record: SqlRecord) {
      await store.websqlOpenDB()
      const whole = recordFor(MESSAGE, record)
      const [{ rowsAffected }] = await run(
        () => 'error:更新出错了',
        change(MESSAGE, whole, pairOf(record)),
        add(MESSAGE, whole, MESSAGE.one),
      )
      return rowsAffected ? 1 : undefined
    },
    async websql_Chat_GetItem(friends_client_id: Id, client_id: Id) {
      await store.websqlOpenDB()
      return (await rowsOf('error: 查询失败:\n', select(CHAT, pairOf({ friends_client_id, client_id })))).at(0)
    },
    /** The same for the first record of the pair, of which only text and time change. */
    async websql_Chat_SetItem(record: SqlRecord) {
      await store.websqlOpenDB()
      const { content = null, create_time = null } = record
      const [{ rowsAffected }, { rowsAffected: added }, { rows }] = await run(
        'error:更新出错了',
        change(CHAT, { content, create_time }, firstOf(pairOf(record))),
        add(CHAT, recordFor(CHAT, record), CHAT.one),
        { sql: LAST },
      )
      if (added) record.rowid = rows[0].rowid
      return rowsAffected ? 1 : undefined
    },
  }
  return store
}

const two = (number: number) => `${number}`.padStart(2, '0')

/**
 * A time as text: "2021-03-05 09:07:03.045"; with "year" in `form` "2021年3月5日 09:07:03", with "onlyNum" its digits
 * alone, and with "week" the day of the week behind it.
 */
export function ntNow(form = '', time = new Date()) {
  const [year, month, day] = [time.getFullYear(), time.getMonth() + 1, time.getDate()]
  const clock = [time.getHours(), time.getMinutes(), time.getSeconds()].map(two)
  const ms = `${time.getMilliseconds()}`.padStart(3, '0')
  const week = form.includes('week') ? ` 周${'日一二三四五六'[time.getDay()]}` : ''
  if (form.includes('year')) return `${year}年${month}月${day}日 ${clock.join(':')}${week}`
  if (form.includes('onlyNum')) return [year, two(month), two(day), ...clock, ms].join('') + week
  return `${year}-${two(month)}-${two(day)} ${clock.join(':')}.${ms}${week}`
}
