/** The short videos of the tab, by category: each keeps what it has loaded for as long as the app runs. */
import { computed, reactive, ref } from 'vue'
import type { Page } from '../../common/page'
import { entriesOf, type Reply } from '../../common/reply'
import { settings } from '../../common/settings'
import { askAgain } from '../ask_again'

export interface Video {
  id: number | string
  video_name: string
  video_img: string
  video_url: string
  avatar_img: string
}

/** `path` is that of a list. One without opens a page of its own. */
export const categories = [
  { name: '热门视频', path: 'video/Index/rmsp' },
  { name: '最新视频', path: 'video/Index/zxsp' },
  { name: '奖励视频' },
  { name: '关注视频', path: 'video/Index/gzsp' },
  { name: '音乐', path: 'video/Index/mv' },
  { name: '微电影', path: 'video/Index/wdy' },
]

const FULL_PAGE = 10
const HOT = 0

interface Feed {
  videos: Video[]
  /** The last page asked for. */
  page: number
  mayHaveMore: boolean
  /** Of its first page. */
  state: 'not asked' | 'under way' | 'lost' | 'here'
}

export function useVideos({ ask, quietly, toast }: Page) {
  const feeds = reactive(categories.map((): Feed => ({ videos: [], page: 1, mayHaveMore: true, state: 'not asked' })))
  const shown = ref(HOT)

  const listOf = (place: number, fields: object = {}) =>
    ask(`${settings.new_lanqi}${categories[place].path}`, { ...fields }, { wait: true })

  function take(feed: Feed, { data }: Reply) {
    const videos = entriesOf<Video>(data)
    feed.videos.push(...videos)
    if (videos.length < FULL_PAGE) feed.mayHaveMore = false
  }

  /** Asks for the first page of a category. Meanwhile a skeleton tells that something comes. */
  async function begin(place = shown.value) {
    const feed = feeds[place]
    if (feed.state === 'under way' || feed.videos.length) return
    Object.assign(feed, { state: 'under way', mayHaveMore: true })
    const reply = await askAgain(() => quietly(() => listOf(place)))
    feed.state = reply ? 'here' : 'lost'
    if (reply?.ok) return reply.data && take(feed, reply)
    if (reply) feed.mayHaveMore = false
    if (reply && place !== HOT) toast('暂无视频')
  }

  function choose(place: number) {
    if (place === shown.value) return
    shown.value = place
    return begin()
  }

  /** Also asks when nothing more was said to come: there may be new ones. */
  async function more() {
    const place = shown.value
    const feed = feeds[place]
    if (place !== HOT && !feed.videos.length) return
    const p = ++feed.page
    const reply = await listOf(place, place === HOT ? { p } : { p, id: feed.videos.at(-1)?.id })
    if (!reply) feed.page--
    else if (reply.data) take(feed, reply)
  }

  return {
    shown,
    feed: computed(() => feeds[shown.value]),
    begin: () => begin(),
    choose,
    more,
    /** What the player is opened with. It pages on through the same list. */
    playing(index: number) {
      const { videos, page } = feeds[shown.value]
      return { d: videos[index], show_msg: videos, _url: categories[shown.value].path, index, now_p: page }
    },
  }
}
