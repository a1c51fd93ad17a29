/** The direct chat: each page of the app that talks has a line of its own, for one conversation or for the list of all. */
import type { WebSocket } from 'ws'
import { refuse } from '../basics/refusal'
import { daysAgo } from '../basics/times'
import { give, take } from '../chat/coins'
import { seenBy } from '../chat/faces'
import { invite } from '../chat/groups'
import { type Frame, serveFrames } from '../chat/json_lines'
import { ask, mayWrite, settle } from '../chat/people'
import { talkKind } from '../chat/sendable'
import type { Call } from '../server/calls'
import { newChallenge } from '../server/proof'
import { checkPayment } from '../wallet/password'
import { friendshipOf, type Group, groups, onRequest, openGroup, waitingFor } from '../world/friends'
import { type Member, memberById, memberByTk } from '../world/members'
import {
  asRow,
  catchUp,
  LIST,
  type Line,
  lines,
  missedRows,
  say,
  sayToFriend,
  sayToGroup,
  senderIn,
  written,
} from './post'

/**
 * Runs the direct chat over web sockets. A connect frame turns a socket into a line with a kind
 * and an id and puts it into the shared set of lines; each later frame is looked up by its act,
 * and what the act returns is the reply. Acts that speak go through hearers, which refuses before
 * anything is paid or sent, and then to the delivery functions of the post module. Friendships,
 * groups and open requests live in the world modules, so changes made by other requests count here
 * at once.
 */
export const groupById = (id: unknown) =>
  groups.find(({ group_id }) => group_id === Number(id)) ?? refuse('群组不存在或已解散')
/**
 * False without a group, so a lookup that found nothing can be passed straight in.
 */
const isIn = ({ friends_tk }: Member, group?: Group) => !!group && friends_tk in group.names

/** With whom a line talks: a friend or a group. */
const groupOf = ({ kind, id }: Line) => (kind === 2 ? groupById(id) : undefined)

/** The group or the friend that hears what is said there, unless they wouldn't. */
function hearers(line: Line) {
  // A group that has been dissolved is refused in groupById already; the next line refuses a
  // member who has left one that still exists.
  const group = groupOf(line)
  if (group) return isIn(line.member, group) ? { group } : refuse('您已离开该群，暂不能进行聊天')
  const friend = memberById(line.id)
  if (!friendshipOf(line.member, friend) || !mayWrite(line.member, friend)) refuse('对方拒绝接收您的消息')
  return { friend }
}

/** Says it to the other side, and gives it back to the one who said it. */
function tell(line: Line, act: string, message: object) {
  // Checked anew for each message, as a friendship or membership can end while the line is open.
  const { group, friend } = hearers(line)
  if (group) sayToGroup(line.member, group, act, message)
  else sayToFriend(line.member, friend, act, message)
  // The sender is not among those that sayToGroup delivers to, so this reply is how the sender's
  // own page gets the number and time of the message.
  return message
}

/** Nobody pays for what can't be sent. */
function pay(line: Line, frame: Frame, what: string) {
  // tell checks the hearers as well, but only after the coins have been given, so the check has to
  // come here first. In a group there is no friend, and the grant is made without a receiver.
  const { friend: to } = hearers(line)
  // Only the fields and the member are filled in, hence the cast: checkPayment must not come to
  // need more of a call.
  checkPayment({ fields: frame, member: line.member } as unknown as Call)
  // The grant's number goes into the message as source_id. Without num the coins are one share.
  return { source_id: give(line.member, Number(frame.coin), { what, to, count: Number(frame.num ?? 1) }).grant_id }
}

/**
 * The kinds of the news that coins were taken; the packets and transfers themselves are sent as 11
 * and 13.
 */
const TAKEN = { rob_redbag: { kind: 12, what: '红包' }, rob_account: { kind: 14, what: '转账' } }
const rob = (act: keyof typeof TAKEN) => (line: Line, frame: Frame) => {
  // The coins are taken before anything is said, so a take that fails makes no news.
  const { grant, coin_num } = take(line.member, frame.grant_id)
  const { kind, what } = TAKEN[act]
  const from = memberById(grant.from)
  const group = groupOf(line)
  const is_self = from === line.member ? 1 : 0
  // When A takes a packet of B, a group reads that A took B's, while B alone reads that A took
  // "yours". Taking one's own says so in both places.
  const news = written(
    kind,
    `${line.member.nick_name}领取了${is_self ? '自己' : group ? from.nick_name : '您'}的${what}`,
  )
  // This doesn't go through tell: the news is for the giver of the grant, and hearers isn't asked.
  // Acts that begin with recv_rob are not counted as unread messages in the list.
  if (group) sayToGroup(line.member, group, `recv_${act}`, news)
  else sayToFriend(line.member, from, `recv_${act}`, news)
  // The taker alone is told how many coins there were.
  const own = written(kind, `您领取了${is_self ? '自己' : from.nick_name}的${what}`, { coin: coin_num, is_self })
  return group ? { ...own, ...senderIn(group, line.member) } : own
}

/** The request of somebody, for a friendship or to join a group, that the member answers. */
function requestOf(member: Member, { friends_client_id, group_id }: Frame) {
  const from = memberById(friends_client_id)
  // A request for a friendship has no gtk, so undefined has to match undefined. With a group_id
  // only the request for that very group fits, even if the same person also asks for a friendship.
  const gtk = group_id ? groupById(group_id).gtk : undefined
  return (
    waitingFor(member).find((asked) => asked.from === from.friends_tk && asked.gtk === gtk) ?? refuse('该申请已处理')
  )
}
const answer = ({ member }: Line, frame: Frame) => {
  const from = memberById(frame.friends_client_id)
  // Anything but 1 declines. requestOf runs first and refuses if the request is no longer waiting,
  // so one request can't be settled twice.
  const reply = settle(member, requestOf(member, frame), Number(frame.is_verify) === 1)
  return { ...reply, nick_name: from.nick_name, create_time: daysAgo(0) }
}

/**
 * A friend is named either by ftk or by number; ftk goes first if both are there.
 */
const memberIn = ({ ftk, friends_client_id }: Frame) => (ftk ? memberByTk(ftk) : memberById(friends_client_id))

/**
 * What an act returns is the reply to its frame. Names are looked up as they come from the phone,
 * so a new act needs nothing more than an entry here.
 */
const acts: Record<string, (line: Line, frame: Frame) => object | undefined> = {
  // The count takes in requests to join groups as well as those for friendships.
  all_msg: ({ member }) => ({ ...missedRows(member), count_new_friends: waitingFor(member).length }),
  // catchUp sends its own get_msg frame and marks the line as up to date, so nothing is returned
  // here.
  get_msg: (line) => void catchUp(line),
  send_msg: (line, { content_type, content }) => tell(line, 'recv_msg', written(talkKind(content_type), `${content}`)),
  get_code: () => ({ code: newChallenge() }),
  // The arguments are worked out before tell is called: pay checks and gives first, and only then
  // is the packet announced.
  send_redbag: (line, frame) =>
    tell(line, 'recv_send_redbag', written(11, `${frame.content}`, pay(line, frame, '红包'))),
  send_account: (line, frame) =>
    tell(
      line,
      'recv_send_account',
      written(13, `${frame.content}`, { ...pay(line, frame, '转账'), coin: Number(frame.coin) }),
    ),
  rob_redbag: rob('rob_redbag'),
  rob_account: rob('rob_account'),
  msg_forward(line, { friends_client_id, group_id, content, content_type }) {
    // A friends_client_id of 0, or none, means that the message goes to a group.
    const group = Number(friends_client_id) ? undefined : groupById(group_id)
    const to = group ? { kind: 2, id: group.group_id } : { kind: 1, id: Number(friends_client_id) }
    // A copy of the line with another kind and id makes hearers check the new conversation, while
    // the open line stays where it is.
    const message = tell({ ...line, ...to }, 'recv_msg', written(talkKind(content_type), `${content}`))
    const whom = group ? { ...asRow(group), ...senderIn(group, line.member) } : seenBy(line.member, memberById(to.id))
    return { friends_client_id: group ? 0 : to.id, ...whom, ...message, msg: '转发成功' }
  },
  add_many_group_member(line, { group_id, members_ids }) {
    const guests = `${members_ids}`.split(',').map(memberById)
    invite(line.member, groupById(group_id), guests)
    return { msg: '邀请成功' }
  },

  add_friends({ member }, frame) {
    ask(member, memberIn(frame), frame.leave_msg)
    return { msg: '申请已发送' }
  },
  add_group_member({ member }, frame) {
    const group = frame.gtk ? groups.find(({ gtk }) => gtk === frame.gtk) : groupById(frame.group_id)
    if (!group || isIn(member, group)) return refuse('您已是群成员')
    // The owner is the one asked. The gtk marks the request as one to join this group; without it,
    // it would be one for a friendship.
    ask(member, memberByTk(group.owner), frame.leave_msg, group.gtk)
    return { msg: '申请已发送' }
  },
  create_group({ member }, { group_name, group_img, group_notice = '' }) {
    // The group starts without guests; others come in by invitation or by asking. The notice isn't
    // among the arguments and is set afterwards.
    const group = openGroup(member, `${group_name}`, [], `${group_img ?? '1.png'}`)
    group.group_notice = `${group_notice}`
    return { msg: '创建成功', id: group.group_id, gtk: group.gtk }
  },

  new_friends_list({ member }) {
    const asked = waitingFor(member).map(({ from, leave_msg, gtk }) => {
      const { id: client_id, nick_name, avatar_img } = memberByTk(from)
      return { client_id, nick_name, avatar_img, leave_msg, mark_name: nick_name, gtk }
    })
    // The gtk parts the two lists. A request for a group that no longer exists is dropped, as
    // there is no name to show for it.
    return {
      audit_friends: asked.filter(({ gtk }) => !gtk),
      audit_groups: asked.flatMap(({ gtk, ...one }) => {
        const group = groups.find((group) => group.gtk === gtk)
        return group ? { ...one, group_id: group.group_id, group_name: group.group_name } : []
      }),
    }
  },
  agree_friends: answer,
  agree_group_member: answer,
}

function serve(socket: WebSocket) {
  let line: Line | undefined
  // Without this, deliver would go on writing to a socket that has closed.
  socket.on('close', () => line && lines.delete(line))
  serveFrames(
    socket,
    (frame) => say({ socket }, frame),
    (frame, member) => {
      if (frame.act === 'close') return void socket.close()
      if (frame.act === 'connect') {
        // The ids are compared strictly later on, so both are made numbers here.
        line = { socket, member, kind: Number(frame.socket_type), id: Number(frame.socket_id) }
        // Kind 0, the list, is never over. findGroup is used rather than groupById so that a
        // dissolved group is answered with is_del and not with a refusal.
        const isOver =
          line.kind === 1
            ? !friendshipOf(member, memberById(line.id))
            : line.kind === 2 && !isIn(member, findGroup(line))
        // The line isn't up to date yet: a room hears new messages only after its get_msg, which
        // brings what waited before.
        if (!isOver) lines.add(line)
        return isOver ? { is_del: 1 } : {}
      }
      // A line whose conversation was over is set but not among the lines, so has is needed too.
      // The own-key test turns away inherited names such as toString.
      if (!line || !lines.has(line) || !Object.hasOwn(acts, frame.act)) return refuse('请重新进入聊天')
      return acts[frame.act](line, frame)
    },
  )
}
const findGroup = ({ id }: Line) => groups.find(({ group_id }) => group_id === id)

export const sockets = { ws0: serve }

// A request made anywhere rings in the open lists.
onRequest(({ to, gtk }) => {
  // The ring says only which sort of request came; the requests themselves are given by
  // new_friends_list.
  for (const line of lines)
    if (line.kind === LIST && line.member.friends_tk === to)
      say(line, { act: gtk ? 'recv_add_group_member' : 'recv_add_friends' })
})
