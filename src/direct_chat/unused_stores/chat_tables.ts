/**
 * No page uses these: the direct chat keeps everything in `../store.ts`.
 *
 * Chats of all who use the phone, in five tables. A page creates those that it needs. Ids that aren't above 0 ask for
 * nothing, and change nothing.
 */
import type { SqlResult, SqlValue } from '../../platform/host'
import { db, inTavo, nothing } from './db'
import {
  add,
  CHATS,
  change,
  create,
  equal,
  FRIEND_MESSAGES,
  FRIENDS,
  GROUP_MESSAGES,
  GROUPS,
  nameOf,
  type SqlRecord,
  type Table,
} from './tables'

type Id = number | string | undefined

/** How many messages a page has. */
const PAGE = 30

const isId = (...ids: Id[]) => ids.every((id) => Number(id) > 0)
const numbers = (...ids: Id[]) => ids.map((id) => Number(id) || 0)

const creates = (table: Table) => async () => void (await inTavo(create(table)))
const adds = (table: Table) => async (record: SqlRecord) => void (await inTavo(add(table, record, table.one)))
const edits = (table: Table) => async (id: Id, record: SqlRecord) =>
  isId(id) ? changed(await inTavo(change(table, record, equal({ id: Number(id) }, ['id'])))) : 0
const deletes = (table: Table, column: string) => async (id: Id) =>
  void (isId(id) && (await db.delete(table.name, equal({ [column]: Number(id) }, [column]))))
const changed = ([{ rowsAffected }]: SqlResult[]) => rowsAffected

/** Rows of a table that meet a condition, in the order in which they were stored. */
async function rowsOf({ name }: Table, where: string, ...values: SqlValue[]): Promise<SqlResult> {
  const [result] = await inTavo({ sql: `SELECT * FROM ${nameOf(name)} WHERE ${where}`, values })
  return result
}
const lists =
  (table: Table, more = '') =>
  async (user: Id) =>
    isId(user) ? rowsOf(table, `client_id=?${more}`, Number(user)) : nothing
const finds = (table: Table, column: string) => async (user: Id, other: Id) =>
  (await rowsOf(table, `client_id=? AND ${column}=?`, ...numbers(user, other))).rows

const VISIBLE = ' AND is_able=1 AND is_del=0 AND is_black=0'

/** Newest first. */
async function pageOf(table: Table, where: string, values: SqlValue[], page: Id) {
  const skipped = (Math.max(1, Math.floor(Number(page)) || 1) - 1) * PAGE
  return rowsOf(table, `${where} ORDER BY id DESC LIMIT ?, ?`, ...values, skipped, PAGE)
}
const count = async (table: Table, where: string, values: SqlValue[]) =>
  Number((await db.count(table.name, { where, values })) ?? 0)

/** Whoever of the two wrote it. */
const BETWEEN = '((client_id=? AND friends_client_id=?) OR (client_id=? AND friends_client_id=?))'
const IN_GROUP = 'client_id=? AND group_id=?'

/** A conversation is with a friend or with a group. */
const partner = (isGroup: unknown) => (Number(isGroup) > 0 ? 'group_id' : 'friends_client_id')

export const chat = {
  friendsTable: creates(FRIENDS),
  friendsMsgTable: creates(FRIEND_MESSAGES),
  groupTable: creates(GROUPS),
  groupMsgTable: creates(GROUP_MESSAGES),
  chatTable: creates(CHATS),
  dropTable: async (name: string) => void (name && (await inTavo({ sql: `DROP TABLE ${nameOf(name)}` }))),

  friendsIndex: lists(FRIENDS, VISIBLE),
  blackFriendsIndex: lists(FRIENDS, ' AND is_black=1'),
  groupIndex: lists(GROUPS),
  chatIndex: lists(CHATS, VISIBLE),
  friendsMsgIndex: async (user: Id, friend: Id, page?: Id) =>
    isId(user, friend) ? pageOf(FRIEND_MESSAGES, BETWEEN, numbers(user, friend, friend, user), page) : nothing,
  groupMsgIndex: async (user: Id, group: Id, page?: Id) =>
    isId(user, group) ? pageOf(GROUP_MESSAGES, IN_GROUP, numbers(user, group), page) : nothing,

  friendsMsgCount: (user: Id, friend: Id) => count(FRIEND_MESSAGES, BETWEEN, numbers(user, friend, friend, user)),
  groupMsgCount: (user: Id, group: Id) => count(GROUP_MESSAGES, IN_GROUP, numbers(user, group)),

  friendsAdd: adds(FRIENDS),
  groupAdd: adds(GROUPS),
  friendsMsgAdd: adds(FRIEND_MESSAGES),
  groupMsgAdd: adds(GROUP_MESSAGES),
  /** Adds a conversation, or gives the one that is there every field of the record. */
  async chatAdd({ self: _self, ...record }: SqlRecord) {
    if (Number(record.is_group ?? 0) < 0) return
    const one = ['client_id', partner(record.is_group)]
    await inTavo(change(CHATS, record, equal(record, one)), add(CHATS, record, one))
  },

  friendsEdit: edits(FRIENDS),
  friendsMsgEdit: edits(FRIEND_MESSAGES),
  groupEdit: edits(GROUPS),
  groupMsgEdit: edits(GROUP_MESSAGES),
  async chatEdit(user: Id, other: Id, isGroup: unknown, record: SqlRecord) {
    if (!isId(user, other)) return 0
    const column = partner(isGroup)
    const same = equal({ client_id: Number(user), [column]: Number(other) }, ['client_id', column])
    return changed(await inTavo(change(CHATS, record, same)))
  },

  /** Out of every user's list. */
  friendsDel: deletes(FRIENDS, 'friends_client_id'),
  friendsMsgDel: deletes(FRIEND_MESSAGES, 'id'),
  groupDel: deletes(GROUPS, 'group_id'),
  groupMsgDel: deletes(GROUP_MESSAGES, 'id'),
  chatDel: deletes(CHATS, 'id'),

  /** Nothing when there is none. */
  chatList: async (user: Id, other: Id, isGroup?: unknown) => (await finds(CHATS, partner(isGroup))(user, other)).at(0),
  chatFriendsList: finds(FRIENDS, 'friends_client_id'),
  /** Only what the first one wrote. */
  chatFriendsMsg: finds(FRIEND_MESSAGES, 'friends_client_id'),
  chatGroupList: finds(GROUPS, 'group_id'),
  chatGroupMsg: finds(GROUP_MESSAGES, 'group_id'),
}
