/**
 * What the phone keeps of the direct chat for each member: rows of the list of conversations, the messages of each, and
 * the friends of late. Every page reads and writes them here.
 */
import { getStorage } from '../common/shared/storage'
import { phone } from '../platform/current'
import type { LongList } from '../platform/host'
import type { Message } from '../service/chat/manner'

export interface DirectRecord extends Message {
  /** With a friend: 1 the member's own, 0 received, 2 what nobody wrote. A time has it in groups, too. */
  is_self?: number
  /** The same in a group, beside who wrote it. */
  self?: number
  avatar_img?: string
  mark_name?: string
  send_client_id?: number | string
}

/** A row of the list: the last message of a conversation. */
export interface DirectRow {
  id?: number | string
  content?: string
  content_type?: number | string
  create_time?: string
  un_read?: number | string
  // A friend
  friends_client_id?: number | string
  mark_name?: string
  avatar_img?: string
  // A group. `gtk` is its key on its card and in invitations.
  group_id?: number | string
  gtk?: string
  group_name?: string
  group_img?: string
  is_need_verify?: number
}

/** Whom a page is about, as lists hand it over. */
export type Whom = DirectRow

/** Friends and groups differ in nothing but what stands here. */
export interface Side {
  /** The field that holds the id of a conversation. */
  key: 'friends_client_id' | 'group_id'
  /** What their lists are called. The store writes "firend". */
  rows: string
  messages: string
  room: string
  /** How a line says what it is for. */
  socket_type: 1 | 2
}

export const FRIEND: Side = {
  key: 'friends_client_id',
  rows: 'msg_firend_list',
  messages: 'msg_firend',
  room: 'html/common/chat/chat',
  socket_type: 1,
}
export const GROUP: Side = {
  key: 'group_id',
  rows: 'msg_group_list',
  messages: 'msg_group',
  room: 'html/common/chat/chat_group',
  socket_type: 2,
}

/** The list of conversations, which other pages tell of what they changed. */
export const LIST_PAGE = 'html-common-message'

/** The member's id, which their lists are kept under. */
export const me = () => getStorage('client_id') ?? ''
const rowsOf = (side: Side) => phone.store.list<DirectRow>(side.rows + me())
const messagesKey = (side: Side, id: unknown) => `${me()}${side.messages}${id}`

/** A friend's row may have the number of a group as well: 0. */
export const sideOf = (row: DirectRow) => (Number(row.group_id ?? 0) === 0 ? FRIEND : GROUP)
export const messagesWith = (side: Side, id: unknown): LongList<DirectRecord> =>
  phone.store.list<DirectRecord>(messagesKey(side, id))
export const forgetMessages = (side: Side, id: unknown) => phone.store.delete(messagesKey(side, id))

const isAt = (side: Side, id: unknown) => (row?: DirectRow) => !!row && `${row[side.key]}` === `${id}`

export const readRows = (side: Side) =>
  rowsOf(side)
    .slice(0)
    .filter((row) => !!row)

/** Puts a row in place of the one of the same conversation. A friend's picture stays as it was. */
export function writeRow(side: Side, row: DirectRow) {
  const rows = rowsOf(side)
  const place = rows.findLastIndex(isAt(side, row[side.key]))
  const old = place < 0 ? undefined : rows.at(place)
  if (!old) rows.push(row)
  else rows.replace(place, side === FRIEND ? { ...row, avatar_img: old.avatar_img } : row)
}
/** Changes a row, if there is one. */
export function changeRow(side: Side, id: unknown, change: (row: DirectRow) => DirectRow) {
  const rows = rowsOf(side)
  const place = rows.findLastIndex(isAt(side, id))
  const row = place < 0 ? undefined : rows.at(place)
  if (row) rows.replace(place, change(row))
}
/** Takes a conversation off the phone: its row, as the list stands now, and its messages. */
export function forget(side: Side, id: unknown) {
  const others = readRows(side).filter((row) => !isAt(side, id)(row))
  phone.store.set(side.rows + me(), JSON.stringify(others))
  forgetMessages(side, id)
}

// ---------------------------------------------------------------- friends of late

const recent = () => phone.store.list<DirectRow>(`old_friends_list${me()}`)

/** Newest first. */
export const recentFriends = (most: number) => recent().slice(-most).reverse()
export function addRecentFriend(row: DirectRow) {
  if (recent().findLastIndex(isAt(FRIEND, row.friends_client_id)) < 0) recent().push(row)
}
