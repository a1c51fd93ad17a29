/*
 * Maps the addresses of the pages about holdings to loaders, so that a page's code is imported
 * only when its loader runs.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/stock/index': () => import('./KindsPage.vue'),
  'html/common/stock/see_stock': () => import('./holdings').then((all) => all.holdings),
  'html/common/stock/detail': () => import('./HoldingDetail.vue'),
  'html/common/stock/stock_list': () => import('./GrantsPage.vue'),
  'html/common/stock/dividend': () => import('./DividendsPage.vue'),
}
