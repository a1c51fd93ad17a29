/*
 * Lists the notices, six to a page; a tap opens the details with the notice's id as `index`.
 */
import { settings } from '../../common/shared/settings'
import { listPage } from '../../ui/list_pages/list_page'
import { noMore } from '../../ui/lists/list'

interface Notice {
  id: number | string
  news_title: string
  update_time: string
}

/** The platform's notices. */
export const notices = listPage<Notice>(({ ask, openPage }) => ({
  title: '公告',
  fullPage: 6,
  ask: (page) => ask(`${settings.sappUrl}/home/NewsInfo/NoticeIndex`, { page }),
  says: ({ last }) => last && noMore,
  // `place` counts through the whole list, so later pages bring no second badge.
  row: (it, place) => ({ title: it.news_title, badge: place === 0 && '新', lines: [it.update_time] }),
  tap: (it) => openPage('html/common/notice/details', { index: it.id }),
}))
