/** What chat pages ask for outside their socket. */
import { type Calls, type Changes, refuse } from '../server/calls'
import { keepUpload } from '../server/uploads'
import { purseOf } from '../world/coins'
import { friendshipOf, groupBy, groups, requests } from '../world/friends'
import { type Member, memberByTk, members } from '../world/members'
import { grantBy, recordOf } from './coins'
import { asEntry, seenBy } from './faces'

/** How far a member is with somebody, or with a group: asked, and not yet answered, or answered. */
function asked(member: Member, to: string, gtk?: string) {
  // A friend request has no `gtk`, so leaving it out here finds only those, and a group's key
  // finds only requests for that group.
  const last = requests.find(
    (request) => request.from === member.friends_tk && request.gtk === gtk && request.to === to,
  )
  // Gives 0 while waiting, 1 when accepted, 2 when refused, and undefined if nothing was asked. As
  // 0 is falsy too, callers must compare with it rather than test for truth.
  return last && { waiting: 0, accepted: 1, refused: 2 }[last.state]
}

const ENDINGS: Record<string, string> = { 'image/jpeg': 'jpg', 'image/png': 'png', 'audio/amr': 'amr' }

export const calls: Calls = {
  'sappUrl/chat/UploadFile/index': ({ fields }) => {
    // Parameters between type and `;base64` are skipped, so "data:audio/amr;rate=8000;base64,…"
    // still gives "audio/amr". The `s` flag lets the content contain line breaks.
    const [, type, content] = /^data:([^;,]*)[^,]*;base64,(.+)$/s.exec(`${fields.content}`) ?? refuse('文件无效')
    // The data URL's own type wins. Only for one that isn't listed does `content_type` decide: "3"
    // becomes amr, anything else jpg.
    const ending = ENDINGS[type] ?? (fields.content_type === '3' ? 'amr' : 'jpg')
    return { file_name: keepUpload('content', `chat.${ending}`, Buffer.from(content, 'base64')).path }
  },
  'sappUrl/chat/Index/friendsInfo': ({ fields, member }) => {
    const other = memberByTk(fields.friends_tk)
    const isFriend = !!friendshipOf(member, other)
    const { nick_name, avatar_img, id: friends_client_id } = other
    const data = { nick_name, avatar_img, friends_client_id, is_verify: isFriend ? 1 : 0, is_del: 0 }
    // Both ways carry the same `data`, so the page can show the person even when code 2 says that
    // they are friends already.
    return isFriend ? refuse('该用户已是好友', 2, { data }) : { data }
  },
  'sappUrl/chat/Index/groupInfo': ({ fields, member }) => {
    const group = groupBy(fields.group_tk)
    const is_verify = member.friends_tk in group.names ? 1 : 0
    return {
      data: { ...asEntry(group), is_verify, is_del: 0 },
      is_add: asked(member, group.owner, group.gtk) === 0 ? 1 : 0,
    }
  },
  'sappUrl/chat/Friends/search': ({ fields, member }) => {
    const word = `${fields.search}`
    const data = members
      .filter((one) => one !== member && [one.mobile, one.nick_name, one.true_name].includes(word))
      .slice(0, 50)
      .map((one) => {
        const is_friends = friendshipOf(member, one) ? 1 : 0
        // A friend gets 1 whatever the requests say. Otherwise the state of the request counts,
        // and if there was none the field drops out of the JSON.
        return { ...seenBy(member, one), is_friends, is_verify: is_friends || asked(member, one.friends_tk) }
      })
    return { data, msg: data.length ? `找到${data.length}位会员` : '没有找到，请核对后再试' }
  },
  'sappUrl/chat/Group/search': ({ fields, member }) => {
    const data = groups
      .filter(({ group_name }) => group_name.includes(`${fields.search}`))
      .map((group) => {
        const is_group = member.friends_tk in group.names ? 1 : 0
        // Membership comes before any request here too: a member gets 1 even if an earlier request
        // was refused.
        return { ...asEntry(group), is_group, is_verify: is_group || asked(member, group.owner, group.gtk) }
      })
    return { data, msg: data.length ? `找到${data.length}个群组` : '没有找到，请核对后再试' }
  },
  'sappUrl/chat/Index/mcb': ({ member }) => ({ mcb: purseOf(member).usable || refuse('当前沐辰币不足') }),
  'sappUrl/chat/Index/redBag': ({ fields, member }) => ({ data: recordOf(grantBy(fields.grant_id), member) }),
  'sappUrl/chat/Index/transAccount': ({ fields, member }) => ({ data: recordOf(grantBy(fields.grant_id), member) }),
}

export const changes: Changes = { 'sappUrl/chat/UploadFile/index': 'aside: content_type content' }
