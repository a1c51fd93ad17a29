/** What the member can do with a video of the feed. */
import { silent } from '../../common/change'
import { once } from '../../common/flow'
import { usePage } from '../../common/page'
import type { Reply } from '../../common/server/reply'
import { member } from '../../common/server/session'
import { settings } from '../../common/shared/settings'
import { likes } from '../../tabs/experience/likes'
import { raised, type Video } from '../videos'

/** In ms: by then another page lies over the video. */
const COVERED = 200

const isLiked = ({ is_like }: Video) => Number(is_like) === 1

interface Watched {
  /** The chat key of who watches, as the server gave it with the videos: '' is a guest. */
  viewer: () => string | undefined
  pause: (ms: number) => void
  /** True when the likes that show are the member's own; until then they are asked for. */
  hasOwnLikes: () => Promise<boolean> | boolean
  /** Nobody knows what became of a like. */
  unsure: () => unknown
}

export function useActs({ viewer, pause, hasOwnLikes, unsure }: Watched) {
  const { change, ended, openPage, toast, view } = usePage()
  const atFirst = member()?.friends_tk
  /** Who signs in meanwhile counts from then on. */
  function me() {
    const now = member()?.friends_tk
    return (now === atFirst ? viewer() : undefined) ?? now ?? ''
  }

  function signIn() {
    toast('尚未登录')
    openPage('html/common/login/login')
  }
  function leaveFor(path: string, extras: object = {}) {
    pause(COVERED)
    openPage(path, extras)
  }

  async function turnLike(video: Video) {
    if (!me()) return signIn()
    if (me() === video.ftk) return toast('不可给自己点赞')
    const wasLiked = isLiked(video)
    // The server only turns a like over. One that was there already is what the tap was for.
    if (!(await hasOwnLikes()) || isLiked(video) !== wasLiked) return
    function changed(reply?: Reply) {
      if (!reply) return unsure()
      const now = { is_like: wasLiked ? 0 : 1, like_count: raised(video.like_count, wasLiked ? -1 : 1) }
      Object.assign(video, now)
      // Once the page has closed, another one may have sent the next like already.
      if (!ended.aborted) likes.tell({ id: video.id, ...now })
    }
    // The member may leave, and come back before the answer does.
    likes.tell({ id: video.id, is_like: null })
    const how = { changed, done: silent, waiting: false, repeatable: true, lost: '网络中断，请查看是否已点赞' } as const
    await change(`${settings.new_lanqi}video/Index/dz`, { video_id: video.id }, how)
  }
  /** Each video has its own: whoever has swiped on likes the next one before the first like has its answer. */
  const likesOf = new Map<Video['id'], (video: Video) => unknown>()
  function like(video: Video) {
    if (!likesOf.has(video.id)) likesOf.set(video.id, once(turnLike)[0])
    return likesOf.get(video.id)?.(video)
  }

  return {
    like,
    share: () => leaveFor('html/share/index'),
    report: (d: Video) => leaveFor('html/common/lcs_star/report', { d }),
    openAuthor(d: Video) {
      if (!me()) {
        pause(COVERED)
        signIn()
      } else if (me() === d.ftk) leaveFor('html/common/lcs_star/studio', { prev_id: view.id })
      else leaveFor('html/common/lcs_star/other', { d })
    },
    giveCoins(d: Video) {
      if (me() !== d.ftk) return leaveFor('html/common/lcs_star/red_bag', { d })
      pause(COVERED)
      toast('不可给自己打赏')
    },
  }
}
