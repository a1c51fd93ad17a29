/*
 * Ties the paths of the member's purchases to functions that load a page's code only when called.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/my_purchase/index': () => import('./purchases').then((all) => all.purchases),
  'html/common/my_purchase/preferred_stock': () => import('./purchases').then((all) => all.purchasedShares),
  'html/common/my_purchase/roadshow_ticket': () => import('./RoadshowTicket.vue'),
}
