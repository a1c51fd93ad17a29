/** The short videos of the tab, by category: each keeps what it has loaded for as long as the same member watches. */
import { computed, reactive, ref } from 'vue'
import { once } from '../../common/flow'
import type { Page } from '../../common/page'
import { pictureUrl } from '../../common/pictures/picture_address'
import { entriesOf, type Reply } from '../../common/server/reply'
import { member } from '../../common/server/session'
import { throughRenewal } from '../../common/server/unsent'
import { onOtherMember } from '../../common/shared/other_member'
import { settings } from '../../common/shared/settings'
import { likes } from './likes'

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
/** How long covers may take, in ms, before the videos show without them. */
const PATIENCE = 1500

interface Feed {
  videos: Video[]
  /** The last page asked for. */
  page: number
  mayHaveMore: boolean
  /** Of its first page. */
  state: 'not asked' | 'under way' | 'lost' | 'here'
}

const empty = (): Feed => ({ videos: [], page: 1, mayHaveMore: true, state: 'not asked' })

export function useVideos(page: Page) {
  const { after, ask, quietly, toast } = page
  const feeds = reactive(categories.map(empty))
  const shown = ref(HOT)
  /** The chat key of who watches, as the first list tells it. */
  let viewer = ''

  const listOf = (place: number, fields: object = {}) =>
    ask(`${settings.new_lanqi}${categories[place].path}`, { ...fields }, { wait: true })

  /** Ends when the covers have come: their sizes are those of the cards, which would move under the finger. */
  const coversOf = (videos: Video[]) =>
    Promise.race([
      new Promise((go) => after(PATIENCE, () => go(undefined))),
      Promise.allSettled(
        videos.map(({ video_img }) => {
          const cover = new Image()
          cover.src = pictureUrl(video_img)
          return cover.decode()
        }),
      ),
    ])

  async function take(feed: Feed, { data }: Reply) {
    const videos = entriesOf<Video>(data)
    await coversOf(videos)
    feed.videos.push(...videos)
    if (videos.length < FULL_PAGE) feed.mayHaveMore = false
  }

  /** Asks for the first page of a category. Meanwhile a skeleton tells that something comes. */
  async function begin(place = shown.value) {
    const feed = feeds[place]
    if (feed.state === 'under way' || feed.videos.length) return
    Object.assign(feed, { state: 'under way', mayHaveMore: true })
    const reply = await throughRenewal(() => quietly(() => listOf(place)))
    if (place === HOT && reply?.ok && feed === feeds[HOT]) viewer = reply.uftk ?? ''
    if (reply?.ok && reply.data) await take(feed, reply)
    feed.state = reply ? 'here' : 'lost'
    if (!reply || reply.ok) return
    feed.mayHaveMore = false
    if (place !== HOT) toast('暂无视频')
  }

  /** Whom somebody follows, and what they like, is shown to nobody else. */
  onOtherMember(page, () => {
    const hadBegun = feeds[shown.value].state !== 'not asked'
    viewer = ''
    feeds.splice(0, feeds.length, ...categories.map(empty))
    if (hadBegun) void begin()
  })
  likes.hear(page, ({ id, ...now }) => {
    for (const { videos } of feeds) for (const video of videos) if (`${video.id}` === `${id}`) Object.assign(video, now)
  })

  function choose(place: number) {
    if (place === shown.value) return
    shown.value = place
    return begin()
  }

  /** Also asks when nothing more was said to come: there may be new ones. */
  const [more, isAdding] = once(async () => {
    const place = shown.value
    const feed = feeds[place]
    if (place !== HOT && !feed.videos.length) return
    const p = ++feed.page
    const reply = await listOf(place, place === HOT ? { p } : { p, id: feed.videos.at(-1)?.id })
    if (reply?.data) await take(feed, reply)
    else feed.page-- // the next tap asks for the same page
  })

  return {
    shown,
    feed: computed(() => feeds[shown.value]),
    begin: () => begin(),
    choose,
    more,
    isAdding,
    /** What the player is opened with. It pages on through the same list. */
    playing(index: number) {
      const { videos, page } = feeds[shown.value]
      const uftk = viewer || (member()?.friends_tk ?? '')
      return { d: videos[index], show_msg: videos, _url: categories[shown.value].path, uftk, index, now_p: page }
    },
  }
}
