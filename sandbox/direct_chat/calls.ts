/** What the pages of the direct chat ask for outside its lines: friends and groups. */
import { refuse } from '../basics/refusal'
import { byLetter, letterOf, seenBy } from '../chat/faces'
import type { Calls, Changes } from '../server/calls'
import { friendshipOf, friendsOf, groupsOf, leaveGroup, membersOf, rename, unfriend } from '../world/friends'
import { memberById } from '../world/members'
import { asRow } from './post'
import { groupById } from './socket'

/**
 * Answers the requests for the friend list, for groups and for their settings, each under its
 * path. A handler finds the friend or group by the id in the fields, refuses where the member has
 * no right to it, and then reads or changes the shared world that the chat lines use too. Refusals
 * have to end the call, as the lines after them rely on the check. The table of changes at the end
 * lists the calls that alter something.
 */
export const calls: Calls = {
  'sappUrl/chat/Friends/index': ({ member }) => {
    const rows = friendsOf(member).map(({ friend }) => {
      // The name and picture are those this member sees, so the letter and the sorting follow the
      // member's own name for the friend.
      const { mark_name, avatar_img } = seenBy(member, friend)
      const letter = letterOf(mark_name)
      return { friends_client_id: friend.id, mark_name, avatar_img, upper: mark_name, lower: letter.toLowerCase() }
    })
    return { data: byLetter(rows, ({ mark_name }) => mark_name) }
  },
  'sappUrl/chat/Friends/show': ({ fields, member }) => {
    const friend = memberById(fields.friends_client_id)
    if (!friendshipOf(member, friend)) refuse('对方不是您的好友')
    return { data: { nick_name: friend.nick_name } }
  },
  'sappUrl/chat/Friends/editFriends': ({ fields, member }) => {
    const friend = memberById(fields.friends_client_id)
    // Only 2 ends the friendship; any other value, or none, renames. Number lets the field come as
    // text.
    if (Number(fields.edit) === 2) {
      unfriend(member, friend)
      return { msg: '删除成功' }
    }
    rename(member, friend, `${fields.mark_name}`)
    return { msg: '修改成功' }
  },
  'sappUrl/chat/Group/index': ({ member }) => ({ data: groupsOf(member).map(asRow) }),
  'sappUrl/chat/Group/show': ({ fields, member }) => {
    const group = groupById(fields.id)
    // The names of a group are keyed by friends_tk, so this asks whether the member belongs to it.
    if (!(member.friends_tk in group.names)) refuse('您已不在该群')
    // Relies on membersOf putting the owner first; in another order the page would be told of a
    // wrong owner.
    const [owner] = membersOf(group)
    return {
      data: { ...asRow(group), group_notice: group.group_notice, client_id: member.id, owner_client_id: owner.id },
      members_data: membersOf(group).map(({ id: client_id, avatar_img }) => ({ client_id, avatar_img })),
    }
  },
  'sappUrl/chat/Group/editGroup': ({ fields, member }) => {
    const group = groupById(fields.id)
    if (group.owner !== member.friends_tk) refuse('只有群主可以操作')
    // The defaults stand in only for a field that wasn't sent: a new name alone keeps the notice,
    // but an empty notice that is sent replaces the old one.
    const { group_name = group.group_name, group_notice = group.group_notice } = fields
    // Changes the group in place, so whoever holds it sees the new name at once.
    Object.assign(group, { group_name, group_notice })
    return { msg: '修改成功' }
  },
  'sappUrl/chat/Group/isVerify': ({ fields, member }) => {
    const group = groupById(fields.group_id)
    if (group.owner !== member.friends_tk) refuse('只有群主可以操作')
    // Only 1 turns it on. asRow gives the flag back to the pages as 1 or 0.
    group.isGuarded = Number(fields.is_need_verify) === 1
    return { msg: '设置成功' }
  },
  'sappUrl/chat/Group/leaveGroup': ({ fields, member }) => {
    leaveGroup(groupById(fields.group_id), member)
    return { msg: '您已退出群聊' }
  },
  'sappUrl/chat/Group/showMember': ({ fields }) => {
    const { avatar_img, nick_name, mobile } = memberById(fields.id)
    return { data: { avatar_img, nick_name, mobile } }
  },
}

/**
 * The fields of each call that changes something, parted by spaces. Calls that only read aren't
 * listed.
 */
export const changes: Changes = {
  'sappUrl/chat/Friends/editFriends': 'friends_client_id edit mark_name',
  'sappUrl/chat/Group/editGroup': 'id group_name group_notice',
  'sappUrl/chat/Group/isVerify': 'group_id is_need_verify',
  'sappUrl/chat/Group/leaveGroup': 'group_id type',
}
