/** One list of videos, watched one after another: it goes on by itself when the member nears its end. */
import type { Page } from '../../common/page'
import { entriesOf } from '../../common/reply'
import { settings } from '../../common/settings'
import type { Video } from '../videos'

export interface Feed {
  /** After `new_lanqi`. */
  path: string
  videos: Video[]
  /** Of the video that is shown. */
  place: number
  /** The last page that has come. */
  page: number
  isAsking?: boolean
  isOver?: boolean
}

/** So many before the end the next ones are asked for. */
const LAST = 2

/**
 * Asks for the next page when the member is near the end. One that was lost, or held back by another call, is asked for
 * again at the next chance.
 */
export async function goOn({ ask }: Page, feed: Feed, { withId = true } = {}) {
  if (feed.isAsking || feed.isOver || feed.place < feed.videos.length - LAST) return
  const p = feed.page + 1
  feed.isAsking = true
  const reply = await ask(`${settings.new_lanqi}${feed.path}`, withId ? { p, id: feed.videos.at(-1)?.id } : { p })
  feed.isAsking = false
  if (!reply) return
  const videos = entriesOf<Video>(reply.data)
  feed.page = p
  feed.isOver = !videos.length
  feed.videos.push(...videos)
}
