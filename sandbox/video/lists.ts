/** The lists of short videos: ten at a time, the first ones without a page number. */
import { type Call, type Calls, type Changes, pageOf, refuse } from '../server/calls'
import { purseOf } from '../world/coins'
import type { Member } from '../world/members'
import { like, reward, total, type Video, videoBy, videos } from '../world/videos'
import { followedBy } from './follows'
import { itemOf } from './items'

/**
 * The new array from `filter` may be sorted freely, while `videos` keeps its order.
 */
const shown = () => videos.filter(({ state }) => state === 'passed')
const newest = () => shown().sort((a, b) => b.create_time.localeCompare(a.create_time))
/**
 * Returns a function, because `listed` runs it at each call. A ready array would miss videos
 * approved later.
 */
const ofType = (name: Video['type_name']) => () => newest().filter(({ type_name }) => type_name === name)
const followed = (member?: Member) => {
  // A guest follows nobody: the empty set lets no video through.
  const keys = new Set(member ? followedBy(member).map(({ friends_tk }) => friends_tk) : [])
  return newest().filter(({ ftk }) => keys.has(ftk))
}

/**
 * The page is cut out before the items are built, so that authors, likes and comments are looked
 * up only for the videos that are sent.
 */
const listed = (list: (member?: Member) => Video[]) => (call: Call) => ({
  uftk: call.visitor?.friends_tk ?? '',
  data: pageOf(list(call.visitor), call.fields.p).map((video) => itemOf(video, call)),
})

const REPORTS = ['内容不实', '诱导投资', '低俗内容', '侵犯权益', '其他']

/**
 * In `jlsp`, a video needs more than 50 coins: 51 gets it in, 50 does not.
 */
export const calls: Calls = {
  'new_lanqi/video/Index/rmsp': listed(() => shown().sort((a, b) => b.likes.length - a.likes.length)),
  'new_lanqi/video/Index/zxsp': listed(newest),
  'new_lanqi/video/Index/jlsp': listed(() => newest().filter(({ gifts }) => total(gifts) > 50)),
  'new_lanqi/video/Index/gzsp': listed(followed),
  'new_lanqi/video/Index/mv': listed(ofType('音乐')),
  'new_lanqi/video/Index/wdy': listed(ofType('微电影')),
  'new_lanqi/video/Index/dz'({ fields, member }) {
    const video = videoBy(fields.video_id)
    // Checked before `like` runs, so that an author's own video never gets a like through this
    // call.
    if (video.ftk === member.friends_tk) refuse('不可给自己点赞')
    like(video, member)
  },

  'new_lanqi/video/LiveStudio/spjb_type': () => ({
    data: REPORTS.map((type_name, i) => ({ id: i + 1, type_name })),
  }),
  'new_lanqi/video/LiveStudio/spjb'({ fields, member }) {
    const { title } = videoBy(fields.id)
    // Types count from 1, as `spjb_type` hands them out: 1 finds the first, 5 the last, while 0
    // and 6 find nothing and are refused. The reason needs six characters or more.
    if (!REPORTS[fields.type_id - 1] || `${fields.content}`.length < 6) refuse('请填写举报类型和原因')
    console.log(`${member.nick_name} 举报了《${title}》：${fields.content}`)
    return { msg: '举报成功，我们会尽快核实' }
  },

  /** At most a hundred at once, and no more than there are. */
  'new_lanqi/mcb/Mcb/get_all_coin': ({ member }) => {
    const coin = purseOf(member).usable
    // From a purse of 250 the call offers 100, from one of 30 all 30.
    return { coin, sur_coin: Math.min(coin, 100) }
  },
  'new_lanqi/mcb/Mcb/reward_create'({ fields, member }) {
    reward(videoBy(fields.video_id), member, Number(fields.reward_coin))
    return { msg: '赠送成功' }
  },
}

export const changes: Changes = {
  'new_lanqi/video/Index/dz': 'aside: video_id',
  'new_lanqi/video/LiveStudio/spjb': 'id type_id content',
  'new_lanqi/mcb/Mcb/reward_create': 'video_id reward_coin',
}
