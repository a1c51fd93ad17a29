/*
 * Maps the addresses of the notice pages to functions that import them, so the code of a page
 * loads when its function is called.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/chat/chat_notice/index': () => import('./NoticeList.vue'),
  'html/common/chat/chat_notice/chat_notice_img': () => import('./NoticeArticle.vue'),
  'html/common/chat/chat_notice/iframe': () => import('./web_notice').then((all) => all.webNotice),
  'html/common/chat/chat_notice/chat_notice_noimg': () => import('./sample_notice').then((all) => all.sampleNotice),
}
