/** One list of videos, watched one after another: it goes on by itself when the member nears its end. */
import type { Page } from '../../common/page'
import { entriesOf } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { likes } from '../../tabs/experience/likes'
import type { Video } from '../videos'

export interface Feed {
  /** After `new_lanqi`. */
  path: string
  videos: Video[]
  /** Of the video that is shown. */
  place: number
  /** The last page that has come. */
  page: number
  /** It changes all the time: its pages go by number alone. */
  byNumber?: boolean
  isAsking?: boolean
  /** The connection failed when it was last asked. */
  isMissed?: boolean
  isOver?: boolean
  /** The likes that it shows may be another member's, or wrong since an answer was lost. */
  isInDoubt?: boolean
}

/** So many before the end the next ones are asked for. */
const LAST = 2

/**
 * Asks for the next page when the member is near the end. One that was lost, or held back by another call, is asked for
 * again at the next chance.
 */
export async function goOn({ ask }: Page, feed: Feed, { withId = !feed.byNumber } = {}) {
  if (feed.isAsking || feed.isOver || feed.place < feed.videos.length - LAST) return
  const last = feed.videos.at(-1)
  // An empty feed still has to begin.
  const p = last ? feed.page + 1 : 1
  feed.isAsking = true
  const reply = await ask(`${settings.new_lanqi}${feed.path}`, withId && last ? { p, id: last.id } : { p })
  feed.isAsking = false
  feed.isMissed = !reply
  if (!reply) return
  const videos = entriesOf<Video>(reply.data)
  feed.page = p
  feed.isOver = !videos.length
  feed.videos.push(...videos)
}

/**
 * Asks for the pages of a feed again, for another member's likes. The videos stay where they are, also those that the
 * list has no more. False when that failed.
 */
export async function askForLikes({ ask }: Page, feed: Feed) {
  const byId = new Map(feed.videos.map((video) => [`${video.id}`, video]))
  let id: Video['id'] | undefined
  for (let p = 1; p <= feed.page; p++) {
    const fields = p === 1 ? {} : feed.byNumber ? { p } : { p, id }
    const reply = await ask(`${settings.new_lanqi}${feed.path}`, fields)
    const videos = entriesOf<Video>(reply?.data)
    if (!reply?.ok && !videos.length) return false
    for (const { id, is_like, like_count } of videos) {
      const now = { is_like: Number(is_like), like_count: Number(like_count) }
      Object.assign(byId.get(`${id}`) ?? {}, now)
      likes.tell({ id, ...now })
    }
    id = videos.at(-1)?.id
    if (!id) break
  }
  feed.isInDoubt = false
  return true
}
