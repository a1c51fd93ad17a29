/** The platform's own news. */
import { pictureUrl } from '../../common/pictures/picture_address'
import { settings } from '../../common/shared/settings'
import { article } from '../../ui/details/article'
import { listPage } from '../../ui/list_pages/list_page'
import { noMore } from '../../ui/lists/list'
import { firstPicture, summary, withUploads } from './shared_text'

/**
 * One type for both replies: rows of the list and the full article, which is why picture and
 * content are optional.
 */
interface News {
  id: number | string
  news_title: string
  update_time: string
  /** In lists: its picture. */
  img_url?: string
  /** HTML; not in lists. */
  news_content?: string
}

export const newsList = listPage<News>(({ ask, openPage }) => ({
  title: '新闻',
  fullPage: 6,
  ask: (page) => ask(`${settings.sappUrl}/home/NewsInfo/NewsIndex`, { page }),
  // False until the last page is reached, so nothing is said before.
  says: ({ last }) => last && noMore,
  row: (it) => ({ picture: pictureUrl(it.img_url), title: it.news_title, lines: [it.update_time], cutsLines: 'all' }),
  tap: (it) => openPage('html/common/tavo_news/details', { index: it.id }),
}))

/**
 * The id comes from the page's parameters and serves both the request and the forwarded message.
 */
export const newsDetails = article<News>(({ ask, extras }) => {
  const { index: id } = extras<{ index: number | string }>()
  return {
    title: '新闻详情',
    load: () => ask(`${settings.sappUrl}/home/NewsInfo/NewsShow`, { id }, { wait: true }),
    // `withUploads` turns missing content into an empty string, so an article without any still
    // shows its title and date.
    read: (it) => ({ title: it.news_title, html: withUploads(it.news_content), date: it.update_time }),
    // `type_id` tells the kinds of shared articles apart: 0 here, 1 for notices, 2 for articles of
    // other sites.
    share(it) {
      const content = withUploads(it.news_content)
      // Read from the completed HTML, so an uploaded picture already has its server in front;
      // without a picture the address passed on is empty.
      const need_img = pictureUrl(firstPicture(content))
      return {
        content_type: 20,
        content: { type_id: 0, id, title: it.news_title, test: summary(content), need_img },
      }
    },
  }
})
