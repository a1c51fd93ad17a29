/**
 * What the chat hub, the rooms and the social pages say to each other. Only the hub speaks to the server: all others ask
 * it by these events, and it answers by events of its own.
 */
import type { Directory } from './directory'
import type { FriendEntry } from './friends'
import type { ChatRecord, Conversation, Friend, Group, Outgoing } from './records'

export const HUB = { path: 'html/common/new_msg', id: 'html-common-new_msg' }

/** Somebody who waits for an answer of the member: to become a friend or, with a `gtk`, to join a group. */
export interface PendingRequest {
  ftk?: string
  gtk?: string
  group_name?: string
  mark_name: string
  avatar_img: string
  leave_msg: string
  create_time: string
}

/** A member of a group. */
export interface GroupMember extends Friend {
  /** 0: without a verified name. */
  is_realname?: number | string
}

/** Packets and transfers before they are paid. `code` is the challenge for the payment password. */
export type PendingCoins = Outgoing & { code?: string }

/** The event, and what comes along. */
export interface ToHub {
  send_msg: { d: Outgoing }
  get_code: { datas: PendingCoins }
  trans_msg: {
    d: { ids: string; is_friends: number; gtk?: string; ftk?: string; platform_id?: number | string }
    all_data: ChatRecord[]
  }
  /** A room has opened. `old_read` is the count that its row had. */
  open_fchat: { datas: Conversation & { old_read?: number } }
  open_gchat: { datas: Conversation & { old_read?: number } }
  /** The same for a group without messages, which changes no row: it only asks what is on its way there. */
  coins_asked: { datas: Conversation }
  close_fchat: undefined
  close_gchat: undefined
  /** A page that is about to open the room of a friend says so. */
  member_send_msg: undefined
  /** A room gives back a message that isn't for it. */
  change_data: { change_data: Conversation }
  get_all: undefined
  /** The member has deleted a notice of the platform. */
  notice_deleted: undefined
  new_friend_close: undefined

  add_friend: { data: { ftk: string; mark_name: string; leave_msg: string } }
  add_group_member: { data: { gtk: string; mark_name: string; leave_msg: string } }
  agree_f: { d: PendingRequest }
  refuse_f: { d: PendingRequest }
  black_f: { d: PendingRequest }
  agree_g: { d: PendingRequest }
  refuse_g: { d: PendingRequest }
  black_g: { d: PendingRequest }

  del_f: { d: Friend }
  black_ff: { d: Friend }
  edit_fmark: { d: { mark: string; ftk: string; fid?: number } }
  is_friends: { d: { b_card: string } }
  /** Opens the room of a friend. */
  chat_f: { ftk: string }
  send_card: { datas: Friend | Group; d: FriendEntry }

  create_group: { datas: { group_name: string; group_img: string; group_notice: string } }
  groups: undefined
  get_member: { gtk: string }
  edit_ginfo: { gtk: string; title?: string; group_name?: string; group_notice?: string; group_img?: string }
  edit_gmark: { gtk: string; mark: string; title?: string }
  edit_gnotice: { gtk: string; value: string }
  exit_group: Group
  dismiss_group: Group
  non_member: { gtk: string }
  invite_member: { gtk: string; ftks: string }
  member_info: { d: GroupMember & { gtk: string; stk?: string } }
  del_g: { d: GroupMember & { gtk: string } }
  del_black_g: { d: GroupMember & { gtk: string } }

  face_to_face: { d: string }
  ftf_add_group: { num: string }
  get_group_num: undefined
  ftf_bgroup: { num: string }
}

/** What the hub says to the page that asked, or to an open room. */
export interface FromHub {
  /** The server has answered, whatever came of it. */
  send_over: undefined
  /** It was stored ("1"), it rated somebody ("15"), or a packet (12) or transfer (14) was taken. */
  send_msg: { content_type: string | number; d: ChatRecord }
  /** The connection is down: `d` is the message that was lost. */
  is_not_send: { msg: string; d?: Outgoing }
  /** The packet or transfer that is on its way when the room opens. Without `d` nobody knows whether it has arrived. */
  coins_sent: { d?: Outgoing }
  /** A message has arrived, for this room or another. */
  get_one_msg: { change_data: Conversation }
  get_code: { datas: PendingCoins }
  get_all: { gdata: Directory<Group>; fdata: Directory<FriendEntry> }
  get_members: { datas: GroupMember[]; is_owner: number }
  non_member: { datas: Directory<FriendEntry & { upper?: string; lower?: string }> }
  /** What a member of a group is to the one who looks. */
  member_info: { is_friends: number; mark_name2: string; is_owner: number; ftk: string }
}
