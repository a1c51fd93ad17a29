/** Live rooms to watch, and the broadcaster's own. */
import { daysAgo } from '../basics/times'
import { draw } from '../pictures/drawings'
import { type Call, type Calls, type Changes, pageOf, refuse } from '../server/calls'
import { send } from '../server/sending'
import type { Subsystem } from '../server/subsystem'
import { moveCoins, purseOf } from '../world/coins'
import type { Member } from '../world/members'
import { deed } from '../world/videos'
import {
  announce,
  type Broadcast,
  broadcastBy,
  broadcasterOf,
  broadcasts,
  broadcastsOf,
  isOnAir,
  isOver,
} from './broadcasts'
import { followedBy } from './follows'
import { audienceOf } from './rooms'

/**
 * Samples with a film count their `most` on top of whoever is really in the room: 88 and two
 * visitors make 90. Without a film, the address leads to the live stream, whose route reads the id
 * from the digits before `.webm`.
 */
export const roomOf = (broadcast: Broadcast, { origin }: Pick<Call, 'origin'>) => {
  const { nick_name, avatar_img } = broadcasterOf(broadcast)
  const { id, title: video_name, cover: video_img, start_time, film, most } = broadcast
  return {
    id,
    video_name,
    nick_name,
    avatar_img,
    video_img,
    start_time,
    is_start: isOnAir(broadcast) ? 1 : 0,
    live_count: audienceOf(id) + (film ? most : 0),
    video_pull_url: `${origin}/files/${film ?? `live/${id}.webm`}`,
  }
}

const listed = (fits: (broadcast: Broadcast, visitor?: Member) => boolean) => (call: Call) => {
  // Whether a broadcast is over depends on the present time, so this is asked at each call. The
  // filtered copy can be sorted without disturbing `broadcasts`, and within both groups its order
  // remains.
  const shown = broadcasts.filter((broadcast) => !isOver(broadcast) && fits(broadcast, call.visitor))
  // Those on air first.
  shown.sort((a, b) => Number(isOnAir(b)) - Number(isOnAir(a)))
  return { data: pageOf(shown, call.fields.p).map((broadcast) => roomOf(broadcast, call)) }
}

/**
 * In minutes.
 */
const LENGTHS = [30, 60, 90, 120]

/**
 * In `gzzb`, members are compared as objects, not by key, so both lookups must return the same
 * object for the same member. A guest gets an empty list.
 */
export const calls: Calls = {
  'new_lanqi/video/LiveVideo/zxzb': listed(({ kind }) => kind === 'planner'),
  'new_lanqi/video/LiveVideo/index': listed(({ kind }) => kind === 'official'),
  'new_lanqi/video/LiveVideo/kzkt': listed(({ kind }) => kind === 'classroom'),
  'new_lanqi/video/LiveVideo/gzzb': listed(
    (broadcast, visitor) => !!visitor && followedBy(visitor).includes(broadcasterOf(broadcast)),
  ),
  'new_lanqi/video/LiveStudio/click_num': ({ fields }) => void broadcastBy(fields.video_id),

  'new_lanqi/video/LiveStudio/wdzb': ({ member }) => {
    // Includes those that are over. For `is_end`, 2 means over and 1 on air. 0 is left for the
    // rest: not on air, but the end has not passed.
    const own = broadcastsOf(member)
    // Who never announced anything gets no `live_records` at all, not an empty list.
    if (!own.length) return {}
    return {
      live_records: own.map((broadcast) => ({
        id: broadcast.id,
        video_name: broadcast.title,
        start_time: broadcast.start_time,
        end_time: broadcast.end_time,
        live_length: `${broadcast.minutes}分钟`,
        is_end: isOver(broadcast) ? 2 : isOnAir(broadcast) ? 1 : 0,
      })),
    }
  },
  'new_lanqi/video/LiveStudio/now_time': () => ({ now_time: daysAgo(0) }),
  'new_lanqi/video/LiveStudio/sqzb'({ fields, member }) {
    // `includes` compares without converting, so the text `60` would not be found among the
    // numbers.
    const minutes = Number(fields.video_length)
    if (!fields.video_name || !LENGTHS.includes(minutes)) refuse('请填写直播名称和时长')
    // Written times sort as text, year first. The condition is turned round on purpose: a missing
    // time compares as false and is refused as well.
    if (!(fields.start_time > daysAgo(0))) refuse('开始时间已过，请重新选择')
    announce(member, { title: fields.video_name, start_time: fields.start_time, minutes })
    return { msg: '申请成功，请准时开播' }
  },
  'new_lanqi/video/LiveStudio/get_push_url'({ fields, member, origin }) {
    const broadcast = broadcastBy(fields.id)
    // Compares the member objects themselves. Only the broadcaster gets the address to send to.
    if (broadcasterOf(broadcast) !== member) refuse('这不是您的直播')
    if (isOver(broadcast)) refuse('直播已结束')
    // Replacing only `http` also turns `https` into `wss`. The socket reads `push` and then takes
    // the line as a film being sent, not as a viewer.
    return { push_url: `${origin.replace(/^http/, 'ws')}/ws?push=${broadcast.id}` }
  },

  /** Only asks whether the member may give that much. */
  'new_lanqi/mcb/Mcb/reward_veri'({ fields, member }) {
    const coins = Number(fields.coin_sum)
    // Whole numbers from 1 to 500 pass. Something that is no number fails `isInteger` and is
    // refused too.
    if (!(Number.isInteger(coins) && coins > 0 && coins <= 500)) refuse('打赏数量不正确')
    // A purse that holds exactly the amount is enough.
    if (purseOf(member).usable < coins) refuse('沐辰币不足')
  },
  'new_lanqi/mcb/Mcb/live_reward'({ fields, member }) {
    const broadcast = broadcastBy(fields.live_video_id)
    if (broadcasterOf(broadcast) === member) refuse('不可给自己打赏')
    // The coins move first. Should that throw, no gift is recorded.
    moveCoins(purseOf(member), purseOf(broadcasterOf(broadcast)), Number(fields.coin_sum), '直播打赏', {
      remark: broadcast.title,
    })
    // The gift stays with the broadcast, from where the boards of live coins count it by its time.
    broadcast.gifts.push(deed(member, Number(fields.coin_sum)))
  },
}

export const changes: Changes = {
  'new_lanqi/video/LiveStudio/click_num': 'aside: video_id',
  'new_lanqi/video/LiveStudio/sqzb': 'video_name start_time video_length type_id friends_tk nick_name avatar_img',
  'new_lanqi/mcb/Mcb/live_reward': 'coin_sum live_video_id',
}

export const routes: Subsystem['routes'] = {
  /** Covers lie under the base address of the calls. */
  'new_lanqi/upload/': (request, response, below) => send(request, response, below, draw(`upload/${below}`)),
}
