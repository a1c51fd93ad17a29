/** What the chat keeps on the phone and sends. The server writes numbers as numbers or as text. */

/** Kinds of messages in the main chat, as `content_type` names them. The other chats have `TALK_KIND`. */
export const KIND = {
  text: 1,
  picture: 2,
  clip: 3,
  card: 8,
  /** A line of the server. Arriving live it says that somebody refused the member's request. */
  line: 9,
  /** Somebody asks to become a friend or to join a group. */
  request: 10,
  /** A group was made face to face. */
  met: 11,
  packet: 12,
  takePacket: 13,
  transfer: 14,
  takeTransfer: 15,
  /** A service contact asks to be rated, and the answer. */
  ratingRequest: 16,
  rating: 17,
  article: 20,
  notice: 21,
  meeting: 22,
  hint: 99,
  /** A time between two messages. */
  time: 100,
} as const

type Kind = (typeof KIND)[keyof typeof KIND]

export const kindOf = ({ content_type }: { content_type?: unknown }) => Number(content_type)
export const isKind = (message: { content_type?: unknown }, ...kinds: Kind[]) => kinds.includes(kindOf(message) as Kind)

/** One message of a conversation. Each kind has its own content; the fields beside it are the sender's or the friend's. */
export interface ChatRecord {
  content_type: number | string
  /** Text, in which "<br/>" starts a new line; the name of a file; or a record. */
  // biome-ignore lint/suspicious/noExplicitAny: whoever draws a kind knows its content
  content: any
  /** "2026-12-31 09:30:00" */
  create_time: string
  /** 1: the member's own, 0: received. What nobody wrote has none. */
  is_self?: number
  /** The server's number of the message. */
  msg_id?: number | string
  /** Deleted on this phone: it stays in the list and never shows. */
  is_ddel?: number
  /** Packets and transfers: their number, whether somebody took them, and 1 for silver coins. */
  grant_id?: number | string
  is_get?: number
  is_frozen?: number | string
  /** A request for a rating, and whether it was answered. */
  score_id?: number | string
  is_use?: number
  /** Whose card it is. */
  b_card?: string
  /** Who sent it to a group. */
  stk?: string
  gtk?: string
  ftk?: string
  avatar_img?: string
  mark_name?: string
  true_name?: string
  nick_name?: string
  mobile?: string
}

/** Whom or what a conversation is with, as lists hand it over: a row, an entry of a directory, a member, a contact. */
export interface Friend {
  /** The friend's chat key. */
  ftk: string
  /** The member's own name for the friend: what every list shows. */
  mark_name: string
  nick_name?: string
  true_name?: string
  avatar_img?: string
  area?: string
  mobile?: string
  platform_id?: number | string
}

export interface Group {
  gtk: string
  group_name: string
  /** One of the app's own pictures: "5.png". */
  group_img?: string
  group_notice?: string
}

/** What a message carries of whom it is for. */
export const FRIEND_FIELDS = 'ftk avatar_img mark_name true_name nick_name area mobile platform_id'
export const GROUP_FIELDS = 'gtk group_name group_notice group_img'

/** One row of the list of conversations: the last message, and whom it is with. */
export interface Conversation extends Partial<Friend>, Partial<Group> {
  content?: ChatRecord['content']
  content_type?: number | string
  create_time?: string
  /** Messages that the member hasn't seen. */
  un_read?: number
  is_self?: number
  /** The member has hidden the row. */
  is_del?: number
}

/** What a room hands to the hub to be sent: a message, and the fields of its conversation's row. */
export interface Outgoing extends Omit<ChatRecord, 'create_time'>, Omit<Partial<Friend>, 'ftk'>, Partial<Group> {
  create_time?: string
  act?: string
  app_msg_id?: number
  // Coins: the sum, the proof of the payment password and, in a group, the number of shares.
  coin_num?: number | string
  old_code?: string
  need_code?: string
  redbag_num?: number | string
  score?: number
  /** Where texts and coins stand until their answer is there. It stays on the phone. */
  unanswered?: string
}

/** What lists call a person. */
export const nameOf = ({ mark_name, nick_name, true_name }: Partial<Friend>) =>
  mark_name || nick_name || true_name || ''

/** What questions call a group. */
export const groupNameOf = ({ group_name }: Partial<Group>) => `${group_name ?? ''}【群聊】`

/** Some fields of a record, without those that it doesn't have. */
export function pick<T extends object>(record: T, names: string): Partial<T> {
  const fields = names.split(' ').map((name) => [name, record[name as keyof T]])
  return Object.fromEntries(fields.filter(([, value]) => value !== undefined))
}
