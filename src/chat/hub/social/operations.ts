/** What other pages ask the hub for, about friends, requests and groups: each event is one message to the server. */
import type { ToHub } from '../../events'
import { pick } from '../../records'

/**
 * `E` ties `fields` to what one event carries, so a changed payload in `ToHub` shows up here as a
 * type error.
 */
interface Operation<E extends keyof ToHub> {
  /**
   * The answer is handled under this name, not under that of the event: `agree_f`, `refuse_f` and
   * `black_f` all end in the handler of `agree_friends`.
   */
  act: string
  /** What it changes, as the member calls it. What only reads has none. */
  title?: string
  /** The fields of the message, made of what came with the event. Default: none. */
  fields?: (given: ToHub[E]) => object
  /** The page that waits for the answer: it is told when the message is lost. */
  asker?: string
}

/**
 * The same ids stand under `to` in `memberActs`, so the page that hears of a lost message is also
 * the one that gets the answer.
 */
const [MET, MEETING] = ['html-common-chat-face_to_addg', 'html-common-chat-face_to_face']

/**
 * The handlers of the answers read the sent message again as their second argument: `del_friends`
 * needs its `ftk`, `edit_fmark` its `ftk` and `mark`, `exit_group` its `gtk`. A field dropped here
 * is missing there, too. Flags stand after the spread, so that they win over a field of the same
 * name in `d`.
 */
export const OPERATIONS: { [E in keyof ToHub]?: Operation<E> } = {
  add_friend: {
    act: 'add_friends',
    title: '添加好友',
    // `ftk` has to be among the fields: the member's own request is stored under the `ftk` of the
    // sent message, while name, picture and time come from the reply.
    fields: ({ data }) => ({ ...pick(data, 'ftk mark_name leave_msg'), is_add: 0 }),
  },
  add_group_member: {
    act: 'add_member',
    title: '申请加群',
    fields: ({ data }) => ({ ...pick(data, 'gtk mark_name leave_msg'), is_add: 0 }),
  },
  agree_f: { act: 'agree_friends', title: '通过好友申请', fields: ({ d }) => ({ ...d, is_agree: 1 }) },
  refuse_f: { act: 'agree_friends', title: '拒绝好友申请', fields: ({ d }) => ({ ...d, is_agree: 2 }) },
  black_f: { act: 'agree_friends', title: '拒绝好友申请', fields: ({ d }) => ({ ...d, is_agree: 2, is_black: 1 }) },
  agree_g: { act: 'agree_member', title: '通过加群申请', fields: ({ d }) => ({ ...d, is_agree: 1 }) },
  refuse_g: { act: 'agree_member', title: '拒绝加群申请', fields: ({ d }) => ({ ...d, is_agree: 2 }) },
  black_g: { act: 'agree_member', title: '拒绝加群申请', fields: ({ d }) => ({ ...d, is_agree: 2, is_black: 1 }) },

  del_f: { act: 'del_friends', title: '删除好友', fields: ({ d }) => ({ ...d, is_del: 1 }) },
  black_ff: { act: 'del_friends', title: '加入黑名单', fields: ({ d }) => ({ ...d, is_del: 1, is_black: 1 }) },
  edit_fmark: { act: 'edit_fmark', title: '修改备注', fields: ({ d }) => pick(d, 'mark ftk fid') },
  is_friends: { act: 'is_friends', fields: ({ d }) => pick(d, 'b_card'), asker: 'html-common-chat-card_detail' },

  create_group: {
    act: 'create_group',
    title: '创建群聊',
    // There is no `gtk` yet. The new group becomes known when the groups are fetched after the
    // answer.
    fields: ({ datas }) => pick(datas, 'group_name group_img group_notice'),
  },
  groups: { act: 'groups' },
  get_member: { act: 'members', fields: ({ gtk }) => ({ gtk }), asker: 'html-common-chat-new_gdetail' },
  edit_ginfo: {
    act: 'edit_ginfo',
    title: '修改群信息',
    // What is picked here, apart from `gtk`, is also written into the row of the conversation once
    // the server agrees. A field added here would end up in that row as well.
    fields: (given) => pick(given, 'gtk group_name group_notice group_img'),
  },
  edit_gmark: { act: 'edit_gmark', title: '修改群昵称', fields: (given) => pick(given, 'mark gtk') },
  edit_gnotice: { act: 'edit_gnotice', title: '修改群公告', fields: ({ value, gtk }) => ({ notice: value, gtk }) },
  exit_group: { act: 'exit_group', title: '退出群聊', fields: ({ gtk }) => ({ gtk }) },
  dismiss_group: { act: 'dismiss_group', title: '解散群聊', fields: ({ gtk }) => ({ gtk }) },
  non_member: { act: 'non_member', fields: ({ gtk }) => ({ gtk }), asker: 'html-common-chat-invitation_group' },
  invite_member: { act: 'invite_member', title: '邀请好友', fields: (given) => pick(given, 'gtk ftks') },
  member_info: {
    act: 'member_info',
    // The member stands under `stk` in the event but goes out as `ftk`: { gtk: 'G1', stk: 'F2' }
    // becomes { gtk: 'G1', ftk: 'F2' }.
    fields: ({ d }) => ({ gtk: d.gtk, ftk: d.stk }),
    asker: 'html-common-chat-new_gmember',
  },
  del_g: { act: 'del_member', title: '删除成员', fields: ({ d }) => ({ ...d, is_del: 1 }) },
  del_black_g: { act: 'del_member', title: '加入黑名单', fields: ({ d }) => ({ ...d, is_del: 1, is_black: 1 }) },

  face_to_face: { act: 'get_group_info', fields: ({ d }) => ({ group_num: d }), asker: MET },
  ftf_add_group: { act: 'ftf_add_group', title: '加入群聊', fields: ({ num }) => ({ group_num: num }), asker: MET },
  get_group_num: { act: 'get_group_num', asker: MEETING },
  ftf_bgroup: { act: 'ftf_bgroup', title: '创建群聊', fields: ({ num }) => ({ group_num: num }), asker: MEETING },
}
