/*
 * Ties the paths of older company, news, customer and planning pages to functions that load their
 * screens. An import runs when its function is called, so a screen's code isn't needed at the
 * start. Several paths share one module and pick a different export from it; the module is still
 * evaluated once.
 */
import type { PageTable } from '../../common/screen'

/**
 * Keys are whole paths without a leading slash or a file ending, and a caller has to give them in
 * just this form.
 */
export const pages: PageTable = {
  'html/vbqw/common/home': () => import('./NewsHome.vue'),
  'html/vbqw/common/business': () => import('./Services.vue'),
  'html/vbqw/common/enterprise': () => import('./menus').then((all) => all.companyMenu),
  'html/vbqw/common/meeting': () => import('./menus').then((all) => all.roadshowMenu),
  'html/vbqw/business/one': () => import('./menus').then((all) => all.services),
  'html/vbqw/index11': () => import('./SampleHome.vue'),
  'html/vbqw/newsInfo/index': () => import('./news').then((all) => all.newsList),
  'html/vbqw/newsInfo/news_detail': () => import('./news').then((all) => all.newsDetails),
  'html/mczj/customer_info/index': () => import('./customers').then((all) => all.customers),
  'html/mczj/customer_info/message/index': () => import('./customers').then((all) => all.messages),
  'html/mczj/customer_info/message/pro_reply': () => import('./customers').then((all) => all.reply),
  'html/mczj/customer_info/record/index': () => import('./customers').then((all) => all.records),
  'html/mczj/customer_info/record/create_journal': () => import('./customers').then((all) => all.newRecord),
  'html/mczj/customer_info/record/see_details': () => import('./customers').then((all) => all.record),
  'html/mczj/customer_info/add_friend/index': () => import('./customers').then((all) => all.newCustomer),
  'html/mczj/plan/index': () => import('./plan').then((all) => all.plan),
}
