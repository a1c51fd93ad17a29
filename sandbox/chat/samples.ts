/** What has been said before the start, and waits for the members: messages of every kind. */
import { daysAgo } from '../basics/times'
import { photo } from '../pictures/drawings'
import { keepUpload } from '../server/uploads'
import { friendsOf, groupBy } from '../world/friends'
import { meetingBy } from '../world/meetings'
import { li, type Member, wang } from '../world/members'
import { holderOf, nodesOf, superiorOf } from '../world/tree'
import { give } from './coins'
import { seenBy } from './faces'
import clip from './hello.amr?url&inline'
import { noticeAbout } from './notices'
import { type Letter, writeTo, writeToGroup } from './post'

/** So many minutes ago. */
const ago = (minutes: number) => daysAgo(minutes / 1440)
/**
 * Entries of other kinds spread this and name their own content_type afterwards, since the later
 * key wins.
 */
const text = (content: string, minutes: number) => ({ content_type: 1, content, create_time: ago(minutes) })
/**
 * The import gives the clip as a data URL, so what follows the first comma is its base64 payload.
 * The store gets the decoded bytes, and the message carries only the path.
 */
const spoken = keepUpload('content', 'hello.amr', Buffer.from(clip.slice(clip.indexOf(',') + 1), 'base64')).path
const article = {
  type_id: 1,
  id: 14,
  title: '关于国庆假期服务时间的通知',
  test: '节日期间服务时间有所调整，请提前安排...',
}

const { id, title, meet_addr, start_time } = meetingBy(17)
const meeting = { type_id: 0, id, title, test: ['砚汀仪器', meet_addr, start_time].join('<br/>') }
const notice = noticeAbout('元旦期间客服值班安排')

/**
 * Looks for whoever stands above one of wang's places in the tree. A place with nobody above it
 * gives an empty list and drops out; if none is left, li speaks as the planner.
 */
const [planner = li] = nodesOf(wang)
  .flatMap((node) => superiorOf(node) ?? [])
  .map(holderOf)
/**
 * The leading comma passes over the first friend. Five friends are needed here, or the last names
 * would be undefined and still go out as senders.
 */
const [, second, third, fourth, fifth] = friendsOf(wang).map(({ friend }) => friend)
/**
 * Gifts come before the messages, which carry their grant_id. The ids are fixed, as those of the
 * messages are.
 */
const packet = give(li, 20, { to: wang, grant_id: 900 })
const transfer = give(li, 50, { what: '转账', to: wang, grant_id: 901 })
const silver = give(li, 12, { kind: 'silver', count: 3, grant_id: 902 })

/**
 * Stands from oldest to newest, so that the ids given below, 1 to 13, rise with the time.
 */
const TO_WANG: [from: Member, message: Partial<Letter>][] = [
  [fifth, text('上次说的资料已经整理好了，什么时候方便给您送过去？', 60 * 30)],
  [fifth, { content_type: 21, content: notice, create_time: ago(60 * 29) }],
  [fourth, { content_type: 20, content: article, create_time: ago(60 * 26) }],
  [fourth, { content_type: 22, content: meeting, create_time: ago(60 * 25) }],
  [third, { content_type: 3, content: spoken, create_time: ago(60 * 5) }],
  [planner, text('您好，本月的服务已经完成，请您评价', 60 * 4)],
  [planner, { ...text('评分请求：您的肯定是我们最大的动力，点击评价', 60 * 4), content_type: 16, score_id: 1 }],
  [second, text('周五的交流会您参加吗？', 190)],
  [second, { ...text('', 189), content_type: 8, content: { ...seenBy(wang, third), b_card: third.friends_tk } }],
  [li, text('早上好！<br/>样机装好车了，路上看到雪山', 52)],
  [li, { content_type: 2, content: photo('雪山'), create_time: ago(51) }],
  [li, { ...text('恭喜发财', 50), content_type: 12, grant_id: packet.grant_id }],
  [li, { ...text('上次的午餐', 12), content_type: 14, grant_id: transfer.grant_id }],
]
// Their ids are the same at each start: a phone that has them already takes them once.
for (const [i, [from, message]] of TO_WANG.entries())
  writeTo(from, wang, { id: 1 + i, content_type: 1, content: '', ...message })

const circle = groupBy('G1')
writeToGroup(second, circle, { id: 21, ...text('各位早，周五晚八点的线上交流照常', 300) })
writeToGroup(third, circle, { id: 22, ...text('收到，我带两位新朋友一起', 290) })
/**
 * Spread after the text, this replaces its content_type 1 with 12.
 */
const silverPacket = { content_type: 12, grant_id: silver.grant_id, is_frozen: 1 }
writeToGroup(li, circle, { id: 23, ...text('大家好，请多关照', 40), ...silverPacket })

// Ids from 31 on keep clear of 1 to 13 and of 21 to 23 above.
writeTo(wang, li, { id: 31, ...text('明天下午三点见，路上注意安全', 95) })
writeToGroup(wang, groupBy('G2'), { id: 32, ...text('大家好，我是芳芳，很高兴加入', 70) })
