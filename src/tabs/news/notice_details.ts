/*
 * Shows one notice, fetched by the `index` the page was opened with. The reply is mapped once for
 * display and once for forwarding to a chat.
 */
import { settings } from '../../common/shared/settings'
import { article } from '../../ui/details/article'
import { summary, withUploads } from './shared_text'

interface Notice {
  news_title: string
  /** HTML */
  news_content: string
  company_name: string
  update_time: string
}

/** One notice of the platform. */
export const noticeDetails = article<Notice>(({ ask, extras }) => {
  const { index: id } = extras<{ index: number | string }>()
  return {
    title: '公告详情',
    load: () => ask(`${settings.sappUrl}/home/NewsInfo/NoticeShow`, { id }, { wait: true }),
    read: (it) => ({
      title: it.news_title,
      html: withUploads(it.news_content),
      from: it.company_name,
      date: it.update_time,
    }),
    // The id comes from the page's own parameters. Addresses are completed before the summary,
    // because a notice of pictures alone is shared as HTML.
    share: (it) => ({
      content_type: 20,
      content: { type_id: 1, id, title: it.news_title, test: summary(withUploads(it.news_content)) },
      gtk: 0,
      ftk: 0,
    }),
  }
})
