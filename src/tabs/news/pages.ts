/*
 * Maps the paths of news, notices and explanations to loaders. Where two paths share a module, as
 * the list and details of tavo_news do, each picks its own export; renaming an export therefore
 * means changing it here too.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/news/index': () => import('./NewsReader.vue'),
  'html/common/news/detail': () => import('./web_article').then((all) => all.webArticle),
  'html/common/notice/list': () => import('./notices').then((all) => all.notices),
  'html/common/notice/details': () => import('./notice_details').then((all) => all.noticeDetails),
  'html/common/tavo_news/list': () => import('./platform_news').then((all) => all.newsList),
  'html/common/tavo_news/details': () => import('./platform_news').then((all) => all.newsDetails),
  'html/common/explain/index': () => import('./explanations').then((all) => all.assetExplanation),
  'html/common/explain/draw_ex': () => import('./explanations').then((all) => all.taxExplanation),
}
