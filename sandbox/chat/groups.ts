/** Groups: made, joined, changed and left. */
import { randomInt } from 'node:crypto'
import { refuse } from '../basics/refusal'
import { daysAgo } from '../basics/times'
import {
  closeGroup,
  friendshipOf,
  friendsOf,
  type Group,
  groupBy,
  groups,
  groupsOf,
  joinGroup,
  leaveGroup,
  membersOf,
  openGroup,
} from '../world/friends'
import { type Member, memberByTk } from '../world/members'
import type { Acts, Call } from './acts'
import { asEntry, byLetter, letterOf, nameIn, seenBy } from './faces'
import { writeToGroup } from './post'

/**
 * A refusal ends the call here, so whoever gets a group back from this owns it and can change it
 * without another check.
 */
function ownGroup({ member, fields }: Call) {
  const group = groupBy(fields.gtk)
  if (group.owner !== member.friends_tk) refuse('只有群主可以操作')
  return group
}
/**
 * Being in a group means having a key in names, whatever its value: with an empty name a member is
 * still in, and nameIn shows their nick_name.
 */
const isIn = (group: Group, { friends_tk }: Member) => friends_tk in group.names

/** Members who stand together type the same four digits. */
const met = new Map<string, Group>()
/**
 * The key is text, so "0042" must arrive with its zeros. A dissolved group is still found here,
 * which is why ftf_add_group looks into groups as well.
 */
const metBy = (number: unknown) => met.get(`${number}`) ?? refuse('没有这个群，请核对数字')

/**
 * Type 11 is among those that send_msg refuses from a phone. The member who acts doesn't get the
 * line, as writeToGroup skips the sender.
 */
const tellAll = (member: Member, group: Group, content: string) =>
  writeToGroup(member, group, { content_type: 11, content })

/** Members bring others into a group, where the owner lets them. */
export function invite(member: Member, group: Group, guests: Member[]) {
  if (!isIn(group, member)) refuse('您已不在该群')
  if (group.isGuarded && group.owner !== member.friends_tk) refuse('群主不允许成员邀请加群')
  // Guests join before the line is written, because writeToGroup reaches those who are in the
  // group at that moment.
  for (const guest of guests) joinGroup(group, guest)
  const names = guests.map((guest) => nameIn(group, guest)).join('、')
  tellAll(member, group, `${nameIn(group, member)}邀请${names}加入了群聊`)
}

export const groupActs: Acts = {
  groups: ({ member }) => ({ data: byLetter(groupsOf(member).map(asEntry), ({ group_name }) => group_name) }),
  create_group({ member, fields }) {
    const group = openGroup(member, `${fields.group_name}`, [], `${fields.group_img}`)
    group.group_notice = `${fields.group_notice ?? ''}`
    return { msg: '创建成功' }
  },
  members({ member, fields }) {
    const group = groupBy(fields.gtk)
    if (!isIn(group, member)) refuse('您已不在该群')
    // seenBy puts the viewer's own name for somebody into mark_name; the name used in the group
    // has to come after it to win.
    const data = membersOf(group).map((one) => ({
      ...seenBy(member, one),
      mark_name: nameIn(group, one),
      is_realname: one.isVerified ? 1 : 0,
    }))
    return { data, is_owner: group.owner === member.friends_tk ? 1 : 0 }
  },
  // is_owner is about the member who asks, not about the one asked for. mark_name2 stays empty for
  // who isn't a friend.
  member_info({ member, fields }) {
    const group = groupBy(fields.gtk)
    const other = memberByTk(fields.ftk)
    const friendship = friendshipOf(member, other)
    return {
      ftk: other.friends_tk,
      is_friends: friendship ? 1 : 0,
      mark_name2: friendship ? seenBy(member, other).mark_name : '',
      is_owner: group.owner === member.friends_tk ? 1 : 0,
    }
  },
  edit_ginfo(call) {
    const group = ownGroup(call)
    // A field that is missing keeps its old value, but an empty one counts: group_notice "" clears
    // the notice.
    const { group_name = group.group_name, group_notice = group.group_notice } = call.fields
    // Keeps what follows the last slash, so "a/b/c.png" becomes "c.png" and a bare name stays as
    // it is.
    const group_img = `${call.fields.group_img ?? group.group_img}`.split('/').at(-1)
    Object.assign(group, { group_name, group_notice, group_img })
    return { msg: '修改成功' }
  },
  edit_gnotice(call) {
    ownGroup(call).group_notice = `${call.fields.notice}`
    return { msg: '修改成功' }
  },
  edit_gmark({ member, fields }) {
    groupBy(fields.gtk).names[member.friends_tk] = `${fields.mark}`
    return { msg: '修改成功' }
  },
  exit_group({ member, fields }) {
    leaveGroup(groupBy(fields.gtk), member)
    return { msg: '您已退出群聊' }
  },
  dismiss_group(call) {
    closeGroup(ownGroup(call))
    return { msg: '群聊已解散' }
  },
  non_member({ member, fields }) {
    const group = groupBy(fields.gtk)
    // Faces carry their letter in both cases; "#" is the same in both.
    const others = friendsOf(member)
      .filter(({ friend }) => !isIn(group, friend))
      .map(({ friend }) => seenBy(member, friend))
      .map((face) => ({ ...face, upper: letterOf(face.mark_name), lower: letterOf(face.mark_name).toLowerCase() }))
    return { data: byLetter(others, ({ mark_name }) => mark_name) }
  },
  invite_member({ member, fields }) {
    const group = groupBy(fields.gtk)
    invite(member, group, `${fields.ftks}`.split(',').map(memberByTk))
    return { msg: '邀请成功' }
  },
  del_member(call) {
    const group = ownGroup(call)
    const other = memberByTk(call.fields.ftk)
    leaveGroup(group, other)
    // Number makes "0" into 0 and a missing field into NaN, and neither bans.
    if (Number(call.fields.is_black)) group.banned.push(other.friends_tk)
    return { msg: '已移出群聊' }
  },

  get_group_num() {
    let num = ''
    // The empty start makes the loop run at least once. A draw of 42 becomes "0042", and a number
    // in use is drawn again. Nothing is reserved here: the number is taken when ftf_bgroup puts it
    // into met.
    while (!num || met.has(num)) num = `${randomInt(10_000)}`.padStart(4, '0')
    return { num }
  },
  ftf_bgroup({ member, fields }) {
    const number = `${fields.group_num}`
    // Somebody else may have opened a group with this number since it was drawn, so it is checked
    // again.
    if (!/^\d{4}$/.test(number) || met.has(number)) refuse('数字无效，请重新进入')
    const group = openGroup(member, `面对面群聊${number}`, [])
    met.set(number, group)
    return { msg: '创建成功', data: { ...asEntry(group), content: '您创建了面对面群聊', create_time: daysAgo(0) } }
  },
  get_group_info({ member, fields }) {
    const group_info = membersOf(metBy(fields.group_num)).map((one) => seenBy(member, one))
    return { msg: '已找到群聊', group_info }
  },
  ftf_add_group({ member, fields }) {
    const group = metBy(fields.group_num)
    if (!groups.includes(group)) refuse('该群已解散')
    joinGroup(group, member)
    // Comes after joining, so that the others hear of somebody who is already a member.
    tellAll(member, group, `${nameIn(group, member)}加入了群聊`)
    return { msg: '您已加入群聊' }
  },
}
