/** News and notices of the companies' platform. Their calls name no company. */
import { askCompany } from '../../common/company'
import type { Page } from '../../common/page'
import { pictureUrl, rootedPicture } from '../../common/pictures/picture_address'
import { dayOf } from '../../common/text/dates'
import { article } from '../../ui/details/article'
import { listPage } from '../../ui/list_pages/list_page'
import type { Row } from '../../ui/look/rows'
import { ageOf } from './age'

/**
 * Only the id and the title are certain; the rows and the details have to do without the rest.
 */
export interface News {
  id: number | string
  news_title: string
  news_content?: string
  thumb_picture?: string
  click_count?: number | string
  create_time?: string
}

/** `type` of both pages: 0 a notice, 1 news. */
export const NOTICE = 0
/**
 * Compare through `Number`, since the type also arrives as text, such as '0'.
 */
export const NEWS = 1

export const newsPage = (name: string) => `html/vbqw/newsInfo/${name}`

/**
 * `how` is spread last, so a caller can add to the defaults or replace them, the base address and
 * the missing token included.
 */
export const askNews = (page: Page, action: string, fields = {}, how = {}) =>
  askCompany(page, `EnterpriseNewsInfo/${action}`, fields, { base: 'vbqwDomain', token: 'none', ...how })

/**
 * A row shows either its picture or the icon, never both. `side` stays empty for today's news.
 */
const newsRow = ({ create_time, news_title, thumb_picture }: News): Row => ({
  picture: thumb_picture ? pictureUrl(thumb_picture) : undefined,
  icon: thumb_picture ? undefined : 'bullhorn-o',
  title: news_title,
  lines: [dayOf(create_time)],
  side: ageOf(create_time),
})

/**
 * What `newsDetails` reads from its extras. Title and time travel along because the details take
 * them from here and not from their own reply.
 */
export const extrasFor = (type: number | string, { create_time, id, news_title, thumb_picture }: News) => ({
  _id: id,
  time: create_time,
  img: thumb_picture,
  title: news_title,
  type,
})

/**
 * One list for both types: the type picks the title, the call and the field that holds the rows.
 * Without a type it shows notices.
 */
export const newsList = listPage<News>((page) => {
  const { type = NOTICE } = page.extras<{ type?: number | string }>()
  const isNews = Number(type) === NEWS
  // Stays true once any page has come, even if later ones are refused.
  let hasCome = false
  return {
    title: isNews ? '新闻资讯' : '最新公告',
    // Giving `undefined` makes a refusal look like a lost answer, which leaves the rows in place.
    // That applies to page 1 after an earlier success. A refused page 2 passes through and ends
    // the list, and so does a page 1 refused at the very first.
    async ask(curPage) {
      const reply = await askNews(page, isNews ? 'indexNews' : 'notice', { typeId: 1, curPage }, { wait: true })
      hasCome ||= !!reply?.ok
      // Else a page 1 that the server refuses to send anew would take away what stands there.
      return curPage === 1 && hasCome && reply?.ok === false ? undefined : reply
    },
    // A refusal gives no rows at all, while an accepted reply without the field counts as an empty
    // list.
    rows: (reply) => (reply.ok ? ((isNews ? reply.data : reply.notice_data) ?? []) : undefined),
    foot: { pullDown: true },
    row: newsRow,
    tap: (it) => page.openPage(newsPage('news_detail'), extrasFor(type, it)),
  }
})

/**
 * Fetches just the body and the picture by `_id`; the heading and the date line are built from the
 * extras.
 */
export const newsDetails = article<Pick<News, 'news_content' | 'thumb_picture'>>((page) => {
  const { _id, time, title, type } = page.extras<{ _id: number; time?: string; title: string; type: number | string }>()
  // Only news gets its picture above the text. A quotation mark in the address would end the `src`
  // attribute early, so it is written as `%22`.
  const pictureOf = (path?: string) =>
    path && Number(type) !== NOTICE ? `<img src="${pictureUrl(path).replaceAll('"', '%22')}">` : ''
  return {
    title,
    load: () => askNews(page, 'show', { id: _id }),
    refused: page.showAlert,
    address: rootedPicture.byRoot,
    // Either part may be absent. The non-breaking spaces keep the gap in the date line, which HTML
    // would otherwise shrink to one space.
    read: ({ news_content, thumb_picture }) => ({
      title,
      html: pictureOf(thumb_picture) + (news_content ?? ''),
      date: `维邦栖梧${'\u00a0'.repeat(5)}发布于：${time ?? ''}`,
    }),
  }
})
