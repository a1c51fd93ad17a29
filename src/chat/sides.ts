/** Whom a conversation is with. Friends and groups differ in nothing but what stands here. */

export interface Side {
  /** The field that holds the key of a conversation. */
  key: 'ftk' | 'gtk'
  /** What their stored lists are called: the rows, and the messages of one. */
  rows: string
  messages: string
  /** Other fields of a row and of a time between messages. */
  row: string
  time: string
  /** What a row says of the last message. */
  last: string
  /** Fields of an own message. */
  own: string
  room: { path: string; id: string }
}

const LAST = 'content content_type create_time is_self'

export const FRIEND: Side = {
  key: 'ftk',
  rows: 'friendList_',
  messages: '_fchat_',
  row: 'platform_id avatar_img mark_name mobile area true_name nick_name score_id',
  time: 'platform_id avatar_img mark_name mobile',
  last: LAST,
  own: 'platform_id avatar_img mark_name mobile',
  room: { path: 'html/common/chat/new_chat', id: 'html-common-chat-new_chat' },
}

export const GROUP: Side = {
  key: 'gtk',
  rows: 'groupList_',
  messages: '_gchat_',
  row: 'platform_id group_img group_name group_notice mark_name true_name nick_name mobile area',
  time: 'group_img gtk',
  last: `${LAST} mark_name true_name nick_name mobile`,
  own: 'avatar_img group_name is_frozen',
  room: { path: 'html/common/chat/new_gchat', id: 'html-common-chat-new_gchat' },
}

export const SIDES = [FRIEND, GROUP]

/** A record with the key of a group belongs to that group, whatever else it has. */
export const sideOf = ({ gtk }: { ftk?: unknown; gtk?: unknown }) => (gtk ? GROUP : FRIEND)
export const keyOf = (record: { ftk?: string; gtk?: string }) => record[sideOf(record).key] ?? ''
