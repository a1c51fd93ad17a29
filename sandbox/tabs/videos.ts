/** The lists of short videos: ten at a time, the first ones without a page number. */
import { oneOf } from '../basics/draws'
import { type Call, type Calls, pageOf } from '../server/calls'
import { friendsOf } from '../world/friends'
import { type Member, memberByTk } from '../world/members'
import { type Video, videos } from '../world/videos'

const KINDS = ['talk', 'music', 'film'] as const
/**
 * The kind is drawn with the video's id as the key, apart from `type_name`. The calls `mv` and
 * `wdy` filter by this drawn kind.
 */
const kindOf = ({ id }: Video) => oneOf(KINDS, id, 'kind')

/**
 * `filter` makes a new array, so the sorting done on it below leaves the order of `videos` itself
 * alone.
 */
const shown = () => videos.filter(({ kind, state }) => kind === 'video' && state === 'passed')
const newest = () => shown().sort((a, b) => b.create_time.localeCompare(a.create_time))
const ofFriends = (member?: Member) => {
  // Without a visitor the set stays empty, and the call answers with no videos instead of
  // everybody's.
  const keys = new Set(member ? friendsOf(member).map(({ friend }) => friend.friends_tk) : [])
  return newest().filter(({ ftk }) => keys.has(ftk))
}

/**
 * Takes a function, not an array, so that the list is worked out anew at each call and shows likes
 * and approvals that came later. A missing visitor is allowed: `uftk` is then empty and `is_like`
 * 0.
 */
const listed =
  (list: (member?: Member) => Video[]) =>
  ({ fields, visitor, origin }: Call) => ({
    uftk: visitor?.friends_tk ?? '',
    data: pageOf(list(visitor), fields.p).map((video) => {
      const author = memberByTk(video.ftk)
      return {
        id: video.id,
        video_name: video.title,
        type_name: video.type_name,
        video_img: `${origin}/files/${video.cover}`,
        video_url: `${origin}/files/videos/${video.id}.mp4`,
        ftk: video.ftk,
        nick_name: author.nick_name,
        avatar_img: author.avatar_img,
        is_like: visitor && video.likes.includes(visitor.friends_tk) ? 1 : 0,
        like_count: video.likes.length,
      }
    }),
  })

export const calls: Calls = {
  'new_lanqi/video/Index/rmsp': listed(() => shown().sort((a, b) => b.likes.length - a.likes.length)),
  'new_lanqi/video/Index/zxsp': listed(newest),
  'new_lanqi/video/Index/gzsp': listed(ofFriends),
  'new_lanqi/video/Index/mv': listed(() => newest().filter((video) => kindOf(video) === 'music')),
  'new_lanqi/video/Index/wdy': listed(() => newest().filter((video) => kindOf(video) === 'film')),
}
