/** Friends, requests and service contacts. */
import { refuse } from '../basics/refusal'
import {
  accept,
  decline,
  friendshipOf,
  friendsOf,
  groupBy,
  type Request,
  rename,
  request,
  requests,
  unfriend,
  waitingFor,
} from '../world/friends'
import { type Member, memberByTk } from '../world/members'
import { below, holderOf, type Node, nodesOf, superiorOf } from '../world/tree'
import type { Acts, Call } from './acts'
import { asEntry, byLetter, seenBy } from './faces'
import { writeTo, writeToGroup } from './post'

/** Who may not ask whom any more, as "from to". */
const blocked = new Set<string>()
/**
 * The direction counts: "3 7" stops 3 from asking 7 and leaves 7 free to ask 3.
 */
const pair = (from: Member, to: Member) => `${from.id} ${to.id}`

/**
 * Empty parts go before Number would turn them into 0: "3,,5" gives 3 and 5, and a missing list
 * gives an empty set.
 */
const numbers = (list: unknown) => new Set(`${list || ''}`.split(',').filter(Boolean).map(Number))

/** For a friendship, or to join a group. */
export function ask(member: Member, to: Member, leave_msg = '', gtk?: string) {
  if (blocked.has(pair(member, to))) refuse('对方拒绝接收您的申请')
  const asked = request(member, to, leave_msg, gtk)
  // Wakes the phone of who is asked. The request itself is kept by request, and all_msg leaves
  // this empty letter out.
  writeTo(member, to, { content_type: 10, content: '' })
  return asked
}

/**
 * Serves both friendships and groups. The id has to belong to a request made to this very member,
 * so nobody answers for another.
 */
function answer({ member, fields }: Call) {
  const asked =
    requests.find(({ id, to }) => id === Number(fields.id) && to === member.friends_tk) ?? refuse('该申请不存在')
  // Blocks the asker towards the member, not the other way round. If the same call also agrees,
  // settle lifts the block again.
  if (Number(fields.is_black)) blocked.add(pair(memberByTk(asked.from), member))
  // Anything but 1 declines, a missing field too.
  return settle(member, asked, Number(fields.is_agree) === 1)
}

/** Who was asked answers, and who asked hears of it. */
export function settle(member: Member, asked: Request, agrees: boolean) {
  const from = memberByTk(asked.from)
  const group = asked.gtk ? groupBy(asked.gtk) : undefined
  if (!agrees) {
    decline(asked)
    writeTo(member, from, { content_type: 9, content: '对方拒绝了您的申请', ...(group && { gtk: group.gtk }) })
    return { msg: '已拒绝' }
  }
  accept(asked)
  // Agreeing ends blocks in both directions, as mayWrite would otherwise still stop one of the new
  // friends.
  for (const one of [pair(from, member), pair(member, from)]) blocked.delete(one)
  // Written after accept, so that the newcomer can be among those who get it. The member who
  // agreed is the sender and gets nothing.
  if (group) writeToGroup(member, group, { content_type: 11, content: `${from.nick_name}加入了群聊`, is_refresh: 1 })
  else
    writeTo(member, from, { content_type: 1, content: '我通过了你的好友验证请求，现在可以开始聊天了', is_refresh: 1 })
  return { msg: '添加成功' }
}

/** Whom a member serves and is served by, in the trees of planners (1) and brokers (2). */
function contactsOf(member: Member, platform: number) {
  // The same person can stand in both trees, so contacts are taken from the places in the one
  // asked for.
  const nodes = nodesOf(member).filter(({ platform_id }) => platform_id === platform)
  const asContact = (node: Node) => {
    const { ftk, ...face } = seenBy(member, holderOf(node))
    // Who isn't verified is listed with an empty ftk. The sid names the place in the tree, not the
    // person, so somebody with two places appears twice.
    return { ...face, ftk: holderOf(node).isVerified ? ftk : '', sid: node.oid, platform_id: platform }
  }
  // A place with nobody above it gives an empty list, which flatMap drops.
  const staff = nodes.flatMap((node) => superiorOf(node) ?? []).map(asContact)
  return {
    staff,
    customers: nodes
      .flatMap(below)
      .filter(({ client_id }) => client_id !== member.id)
      .map(asContact),
  }
}

/** Friends write to each other, and so do members and those who serve them, but nobody to who has blacklisted them. */
export function mayWrite(one: Member, other: Member) {
  // Comes first, so a block outweighs friendship and service. It looks at one direction: the other
  // may still be allowed to write.
  if (blocked.has(pair(one, other))) return false
  // Looks one step up, so who stands two levels above doesn't count as serving. It is asked both
  // ways below.
  const serves = (superior: Member, member: Member) =>
    nodesOf(member).some((node) => superiorOf(node)?.client_id === superior.id)
  return !!friendshipOf(one, other) || serves(one, other) || serves(other, one)
}

export const countContacts = (member: Member) => {
  // Counts both lists together: one superior and four customers make 5.
  const count = (platform: number) => Object.values(contactsOf(member, platform)).flat().length
  return { lcs: count(1), jjr: count(2) }
}

export const peopleActs: Acts = {
  chat_friends({ member, fields }) {
    const known = numbers(fields.fids)
    // With fids "3,5", u_type 1 gives friends 3 and 5, and other values give all except these.
    // Without fids everybody is listed, whatever u_type is.
    const isWanted = ({ fid }: { fid: number }) => known.has(fid) === (Number(fields.u_type) === 1)
    const entries = friendsOf(member)
      .filter((one) => isWanted(one) || !known.size)
      .map(({ fid, friend }) => ({ fid, ...seenBy(member, friend) }))
    return { data: byLetter(entries, ({ mark_name }) => mark_name), u_type: fields.u_type }
  },
  add_friends(call) {
    const to = memberByTk(call.fields.ftk)
    const { create_time } = ask(call.member, to, call.fields.leave_msg)
    return { msg: '申请已发送', mark_name: call.fields.mark_name, avatar_img: to.avatar_img, create_time }
  },
  add_member(call) {
    const group = groupBy(call.fields.gtk)
    if (call.member.friends_tk in group.names) refuse('您已是群成员')
    // The owner is the one asked, and the gtk marks the request as one for the group, by which
    // settle and new_friends tell it from a friendship.
    const { create_time } = ask(call.member, memberByTk(group.owner), call.fields.leave_msg, group.gtk)
    return { ...asEntry(group), msg: '申请已发送', create_time }
  },
  new_friends({ member }) {
    const rows = waitingFor(member).map(({ id, from, leave_msg, create_time, gtk }) => ({
      ...seenBy(member, memberByTk(from)),
      id,
      leave_msg,
      create_time,
      ...(gtk && { gtk, group_name: groupBy(gtk).group_name }),
    }))
    // Works because rows without a group lack the key gtk altogether, instead of holding it
    // undefined.
    return { f_lst: rows.filter((row) => !('gtk' in row)), m_lst: rows.filter((row) => 'gtk' in row) }
  },
  agree_friends: answer,
  agree_member: answer,
  del_friends({ member, fields }) {
    const friend = memberByTk(fields.ftk)
    unfriend(member, friend)
    // The former friend can no longer ask or write to the member.
    if (Number(fields.is_black)) blocked.add(pair(friend, member))
    return { msg: Number(fields.is_black) ? '已加入黑名单' : '删除成功' }
  },
  edit_fmark({ member, fields }) {
    rename(member, memberByTk(fields.ftk), `${fields.mark}`)
    return { msg: '修改成功' }
  },
  is_friends: ({ member, fields }) => ({ is_friends: friendshipOf(member, memberByTk(fields.b_card)) ? 1 : 0 }),
  service_friends({ member, fields }) {
    const known = numbers(fields.sids)
    const { staff, customers } = contactsOf(member, Number(fields.platform_id))
    // Superiors are sent in full each time, customers just when the phone hasn't named their sid.
    const news = customers.filter(({ sid }) => !known.has(sid))
    return { up_data: staff, down_data: byLetter(news, ({ true_name, nick_name }) => true_name || nick_name) }
  },
}
