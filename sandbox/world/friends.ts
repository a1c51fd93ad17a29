/**
 * Who knows whom in chat.
 * - Friendship: `fid`, the chat keys of the two, and what each calls the other.
 * - Group: `gtk`, `group_id`, `group_name`, picture, notice, owner, and its members with their names there.
 * - Request: somebody asks to become a friend, or to join a group, and waits for the answer.
 */
import { newId, someOf } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo, sometimeSince } from '../basics/times'
import { li, type Member, memberByTk, settled, wang } from './members'

interface Friendship {
  fid: number
  /** By chat key, what this one calls the other. Empty for no name of their own. */
  names: Record<string, string>
  create_time: string
}

export interface Group {
  gtk: string
  group_id: number
  group_name: string
  /** One of the app's own group pictures: "5.png". */
  group_img: string
  group_notice: string
  /** The owner's chat key. */
  owner: string
  /** By chat key, the name of each member in this group. Empty for their own. */
  names: Record<string, string>
  /** Who may not come back. */
  banned: string[]
  /** Whether only the owner may invite. */
  isGuarded: boolean
  create_time: string
}

export interface Request {
  id: number
  /** The chat keys of who asks and who answers. */
  from: string
  to: string
  /** The group that `from` wants to join; none for a friendship. */
  gtk?: string
  leave_msg: string
  state: 'waiting' | 'accepted' | 'refused'
  create_time: string
}

export const friendships: Friendship[] = []
export const groups: Group[] = []
export const requests: Request[] = []

export const friendshipOf = (one: Member, other: Member) =>
  friendships.find(({ names }) => one.friends_tk in names && other.friends_tk in names)

/** The friends of a member, each with `fid` and the `mark_name` that the member gave them. */
export const friendsOf = ({ friends_tk }: Member) =>
  friendships
    .filter(({ names }) => friends_tk in names)
    .map(({ fid, names }) => {
      const ftk = Object.keys(names).find((key) => key !== friends_tk)
      return { fid, friend: memberByTk(ftk), mark_name: names[friends_tk] }
    })

export function befriend(one: Member, other: Member): Friendship {
  if (one === other) refuse('不能添加自己为好友')
  if (friendshipOf(one, other)) refuse('对方已是您的好友')
  const names = { [one.friends_tk]: '', [other.friends_tk]: '' }
  const friendship = { fid: newId(), names, create_time: daysAgo(0) }
  friendships.push(friendship)
  return friendship
}

export function unfriend(one: Member, other: Member) {
  const friendship = friendshipOf(one, other) ?? refuse('对方不是您的好友')
  friendships.splice(friendships.indexOf(friendship), 1)
}

/** What a member calls a friend from now on. */
export function rename(member: Member, friend: Member, mark_name: string) {
  const friendship = friendshipOf(member, friend) ?? refuse('对方不是您的好友')
  friendship.names[member.friends_tk] = mark_name
}

export const groupBy = (gtk: unknown) => groups.find((group) => group.gtk === gtk) ?? refuse('群组不存在或已解散')
export const groupsOf = ({ friends_tk }: Member) => groups.filter(({ names }) => friends_tk in names)
/** The owner comes first. */
export const membersOf = ({ owner, names }: Group) =>
  [owner, ...Object.keys(names).filter((ftk) => ftk !== owner)].map(memberByTk)

export function openGroup(owner: Member, group_name: string, others: Member[], group_img = '1.png'): Group {
  const group_id = newId()
  const group: Group = {
    gtk: `G${group_id}`,
    group_id,
    group_name,
    group_img,
    group_notice: '',
    owner: owner.friends_tk,
    names: Object.fromEntries([owner, ...others].map(({ friends_tk }) => [friends_tk, ''])),
    banned: [],
    isGuarded: false,
    create_time: daysAgo(0),
  }
  groups.push(group)
  return group
}

export function joinGroup(group: Group, { friends_tk }: Member) {
  if (group.banned.includes(friends_tk)) refuse('您已被该群拉黑')
  group.names[friends_tk] ??= ''
}

export function leaveGroup(group: Group, { friends_tk }: Member) {
  if (group.owner === friends_tk) refuse('群主不能退出群组')
  delete group.names[friends_tk]
}

/** Nobody can join it any more. */
export function closeGroup(group: Group) {
  groups.splice(groups.indexOf(group), 1)
  for (const asked of requests) if (asked.gtk === group.gtk && asked.state === 'waiting') decline(asked)
}

/** Asks for a friendship, or to join a group. Who asked before and waits asks only once. */
export function request(from: Member, to: Member, leave_msg: string, gtk?: string): Request {
  if (!gtk && friendshipOf(from, to)) refuse('对方已是您的好友')
  const known = waitingFor(to).find((other) => other.from === from.friends_tk && other.gtk === gtk)
  if (known) return Object.assign(known, { leave_msg, create_time: daysAgo(0) })
  const made: Request = {
    id: newId(),
    from: from.friends_tk,
    to: to.friends_tk,
    gtk,
    leave_msg,
    state: 'waiting',
    create_time: daysAgo(0),
  }
  requests.unshift(made)
  for (const act of hearers) act(made)
  return made
}

const hearers: ((request: Request) => void)[] = []
/** Whoever rings for new requests says so here. */
export const onRequest = (act: (request: Request) => void) => void hearers.push(act)

/** The requests that a member has yet to answer, newest first. */
export const waitingFor = ({ friends_tk }: Member) =>
  requests.filter(({ to, state }) => to === friends_tk && state === 'waiting')

/** Accepts a request: the two are friends now, or the group has a member more. */
export function accept(request: Request) {
  if (request.state !== 'waiting') refuse('该申请已处理')
  const from = memberByTk(request.from)
  if (request.gtk) joinGroup(groupBy(request.gtk), from)
  else if (!friendshipOf(from, memberByTk(request.to))) befriend(from, memberByTk(request.to))
  request.state = 'accepted'
}

export function decline(request: Request) {
  if (request.state !== 'waiting') refuse('该申请已处理')
  request.state = 'refused'
}

// 王芳 has 40 friends, 李强 before all. Three others wait for her answer.
const circle = [li, ...someOf(settled, 39, wang.id, 'friends')]
const strangers = settled.filter((member) => !circle.includes(member))

circle.forEach((friend, i) => {
  const mark_name = i % 6 === 5 ? `${friend.true_name.slice(0, 1)}总` : ''
  const names = { [wang.friends_tk]: mark_name, [friend.friends_tk]: '' }
  friendships.push({ fid: 101 + i, names, create_time: sometimeSince(friend.create_time, friend.id, 'friend') })
})

Object.assign(openGroup(wang, '理财交流群', circle.slice(0, 23), '5.png'), {
  gtk: 'G1',
  group_id: 1,
  group_notice: '周五晚八点线上交流',
  create_time: daysAgo(200, 10),
})
Object.assign(openGroup(li, '徐汇会员之家', [wang, ...circle.slice(1, 8)], '2.png'), {
  gtk: 'G2',
  group_id: 2,
  group_notice: '欢迎新朋友，请先修改群昵称',
  create_time: daysAgo(90, 10),
})

const asked = (id: number, from: Member, leave_msg: string, gtk?: string) =>
  Object.assign(request(from, wang, leave_msg, gtk), { id, create_time: daysAgo(id, 9 + id) })
asked(3, strangers[40], `我是${strangers[40].true_name}，上周交流会上见过`)
asked(2, strangers[41], '您好，想请教理财师考试的事')
asked(1, strangers[42], '朋友推荐我来学习', 'G1')
