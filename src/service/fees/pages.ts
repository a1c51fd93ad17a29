/*
 * Maps the addresses of the fee pages to functions that import them, so a page's code is loaded
 * when its function is called.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/examination/pay/index': () => import('./FeePage.vue'),
  'html/common/examination/pay/order_list': () => import('./order_list').then((all) => all.orderList),
  'html/common/examination/pay/order_details': () => import('./OrderDetails.vue'),
  'html/common/examination/pay_passageway': () => import('./PaymentPage.vue'),
  'html/common/examination/pay_state': () => import('./PaymentState.vue'),
}
