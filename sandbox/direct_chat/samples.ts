/** What waits from the start: something of each kind. The ids are always the same: a phone that has it takes it once. */
import { give } from '../chat/coins'
import clip from '../chat/hello.amr?url&inline'
import { photo } from '../pictures/drawings'
import { keepUpload } from '../server/uploads'
import { groupBy } from '../world/friends'
import { li, type Member, wang } from '../world/members'
import { sayToFriend, sayToGroup, written } from './post'

const spoken = keepUpload('content', 'direct.amr', Buffer.from(clip.slice(clip.indexOf(',') + 1), 'base64')).path

/** The numbers of the messages begin at `id`, those of the packets and transfers at `grant_id`. */
function greet(from: Member, to: Member, group: string, id: number, grant_id: number) {
  const say = (place: number, kind: number, content: string, more = {}) =>
    sayToFriend(from, to, 'recv_msg', written(kind, content, { id: id + place, ...more }))
  say(0, 1, '你好，我在这里也能收到消息')
  say(1, 2, photo('雪山'))
  say(2, 3, spoken)
  const packet = give(from, 5, { to, grant_id })
  const packetOf = (content: string, source_id: number) => ({ ...written(11, content), source_id })
  sayToFriend(from, to, 'recv_send_redbag', { ...packetOf('恭喜发财', packet.grant_id), id: id + 3 })
  const transfer = give(from, 10, { what: '转账', to, grant_id: grant_id + 1 })
  const account = written(13, '转账给你沐辰币10枚', { id: id + 4, source_id: transfer.grant_id, coin: 10 })
  sayToFriend(from, to, 'recv_send_account', account)
  sayToGroup(from, groupBy(group), 'recv_msg', written(1, '群里的朋友们好', { id: id + 5 }))
}
greet(li, wang, 'G1', 51, 910)
greet(wang, li, 'G2', 61, 912)
