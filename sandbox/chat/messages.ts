/** Messages that a phone sends, and all that it missed. */
import { refuse } from '../basics/refusal'
import { daysAgo } from '../basics/times'
import type { Call as ServerCall } from '../server/calls'
import { newChallenge } from '../server/proof'
import { checkPayment } from '../wallet/password'
import { type Group, groupBy, groups, waitingFor } from '../world/friends'
import { type Member, memberById, memberByTk } from '../world/members'
import type { Acts, Call } from './acts'
import { give, take } from './coins'
import { asEntry, seenBy } from './faces'
import { noticesFor } from './notices'
import { mayWrite } from './people'
import { collect, type Letter, letters, writeTo, writeToGroup } from './post'
import { sendable } from './sendable'

/** What stays a message's own, whoever gets it. */
const PLAIN = ['content_type', 'content', 'b_card', 'grant_id', 'is_frozen', 'score_id', 'score']

/** Lines, requests, hints and times: only the server writes them. */
const SERVERS = [9, 10, 11, 99, 100]
/** Nobody has paid for the copy of one. */
const PAID = [12, 14]

/** What sends to the friend or group that is meant. Refused before anything is paid for the message. */
function sender({ member, fields }: Call): (message: Partial<Letter>) => Letter {
  // What the message brings replaces these defaults, so a bare message is an empty text of type 1.
  const whole = (message: Partial<Letter>) => ({ content_type: 1, content: '', ...message })
  if (fields.gtk) {
    const group = groupBy(fields.gtk)
    if (!(member.friends_tk in group.names)) refuse('您已不在该群，不能发送消息', 2)
    // The right to write is checked once, and the function given back can then send many copies,
    // as trans_msg does.
    return (message) => writeToGroup(member, group, whole(message))
  }
  const to = memberByTk(fields.ftk)
  if (!mayWrite(member, to)) refuse('对方还不是您的好友，不能发送消息', 2)
  return (message) => writeTo(member, to, whole(message))
}

/** What some kinds of messages do besides. */
const KINDS: Record<number, (call: Call) => Partial<Letter>> = {
  // The card shows somebody as the sender knows them, with the sender's own name for them, and
  // replaces whatever content the phone sent.
  8: ({ member, fields }) => {
    const card = memberByTk(fields.b_card)
    return { content: { ...seenBy(member, card), b_card: card.friends_tk } }
  },
  12: (call) => {
    const { coin_num, is_frozen, redbag_num = 1, gtk } = call.fields
    // The payment is checked before give makes the grant, so a refusal leaves no grant behind.
    checkPayment(call as unknown as ServerCall)
    const kind = Number(is_frozen) ? 'silver' : 'gold'
    // A packet for a group is meant for nobody in particular, so it has no receiver; taken relies
    // on this to tell the two apart.
    const to = gtk ? undefined : memberByTk(call.fields.ftk)
    return { grant_id: give(call.member, Number(coin_num), { kind, count: Number(redbag_num), to }).grant_id }
  },
  14: (call) => {
    checkPayment(call as unknown as ServerCall)
    const to = memberByTk(call.fields.ftk)
    return { grant_id: give(call.member, Number(call.fields.coin_num), { what: '转账', to }).grant_id }
  },
  // Each member has a thousand numbers of their own: with id 7 and 123 ms past the second it is
  // 7123.
  16: ({ member }) => ({ score_id: member.id * 1000 + (Date.now() % 1000) }),
}

/** Who sent a packet to a friend hears that it was taken. */
function taken({ member, fields }: Call, kind: number) {
  const { coin_num, grant } = take(member, fields.grant_id)
  const { grant_id } = grant
  const content = `${member.nick_name}领取了您的红包`
  // The message goes back to the giver, for kind 13 with a named receiver. Packets in groups and
  // kind 15 are taken without a word.
  if (kind === 13 && grant.to) writeTo(member, memberById(grant.from), { content_type: 13, content, grant_id })
  return { msg: `成功领取${coin_num}枚沐辰币`, create_time: daysAgo(0) }
}

export const messageActs: Acts = {
  send_msg(call) {
    const { fields } = call
    const kind = sendable(fields.content_type, SERVERS)
    // These kinds answer something received earlier, so they return before a receiver is looked up
    // and send no message of their own.
    if (kind === 13 || kind === 15) return taken(call, kind)
    if (kind === 17) return { msg: '感谢您的评价', create_time: daysAgo(0) }
    // Has to come before KINDS runs below: that is where coins are given, and a member who may not
    // write must be refused first.
    const send = sender(call)
    // Fields outside PLAIN, such as id or create_time, are dropped, so a phone can't set them. In
    // the message the results of KINDS come last and win over what the phone sent, as with
    // grant_id for a packet.
    const own = Object.fromEntries(PLAIN.filter((name) => name in fields).map((name) => [name, fields[name]]))
    const { id, create_time, content, grant_id } = send({ ...own, content_type: kind, ...KINDS[kind]?.(call) })
    return { id, create_time, content, data: grant_id, msg: kind === 16 ? '评分请求已发送' : '' }
  },
  trans_msg(call) {
    const { member, fields } = call
    // Numbers that letters doesn't know fall out silently; if none is left, the answer says that
    // the messages have expired.
    const found = `${fields.ids}`.split(',').flatMap((id) => letters.get(Number(id)) ?? [])
    // Checks the whole list before the first copy is sent, so one forbidden message stops them all
    // and nothing goes out by halves.
    for (const { content_type } of found) sendable(content_type, [...SERVERS, ...PAID])
    const send = sender(call)
    const copies = found.map(({ content, content_type, b_card }) => send({ content, content_type, b_card }))
    const target = fields.gtk ? asEntry(groupBy(fields.gtk)) : seenBy(member, memberByTk(fields.ftk))
    // Both lists have the same order, so the phone can match each old number with its copy. If
    // "10,11" is asked for and 10 is unknown, ids is "11" and ids2 holds one number.
    const [ids, ids2] = [found, copies].map((list) => list.map(({ id }) => id).join(','))
    return {
      ...target,
      ids,
      ids2,
      create_time: copies.at(-1)?.create_time,
      msg: copies.length ? '转发成功' : '消息已失效',
    }
  },
  get_code: () => ({ data: newChallenge() }),

  all_msg({ member, line }) {
    const missed = collect(member, line)
    // Type 10 tells a phone that is connected of a new request and has no content. Here the
    // request is counted in fcount or gcount instead.
    const isSilent = ({ content_type }: Letter) => content_type === 10
    // These are requests, not letters: with a gtk somebody wants to join a group, without one to
    // be a friend.
    const waiting = waitingFor(member)
    const notices = noticesFor(member)
    return {
      sdata: notices,
      scount: notices.length,
      fcount: waiting.filter(({ gtk }) => !gtk).length,
      gcount: waiting.filter(({ gtk }) => gtk).length,
      fdata: batches(
        missed.filter((letter) => !letter.gtk && !isSilent(letter)),
        'stk',
      ).map(({ key, data }) => ({
        ...friendIn(member, key),
        data,
      })),
      gdata: batches(
        missed.filter((letter) => letter.gtk),
        'gtk',
      ).map(({ data }) => ({
        ...groupIn(data),
        data,
      })),
    }
  },
}

const friendIn = (member: Member, ftk: string) => {
  const { avatar_img, mark_name, mobile } = seenBy(member, memberByTk(ftk))
  return { ftk, avatar_img, mark_name, mobile }
}

/** Of a group that has been dissolved its messages still know what it was called. */
const groupIn = (data: Letter[]) =>
  asEntry(groups.find(({ gtk }) => gtk === data[0].gtk) ?? (data.at(-1) as unknown as Group))

/** The messages of each conversation, oldest first. */
function batches(missed: Letter[], name: 'stk' | 'gtk') {
  // A Set keeps the order of first appearance: letters from a, b, a give the keys a and b, with
  // two letters and one.
  const keys = [...new Set(missed.map((letter) => `${letter[name]}`))]
  return keys.map((key) => ({ key, data: missed.filter((letter) => letter[name] === key) }))
}
