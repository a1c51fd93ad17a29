/*
 * Maps the addresses of the buying, payment and order pages to functions around `import()`, so
 * none of them is loaded here before its function is called.
 */
import type { PageTable } from '../../common/screen'

/**
 * `cancelled` exports its page by name, hence the `then`; the other functions hand back whole
 * modules.
 */
export const pages: PageTable = {
  'html/common/hpn/index': () => import('./ProductsPage.vue'),
  'html/common/hpn/order': () => import('./BuyPage.vue'),
  'html/common/hpn/order_pay': () => import('./PaymentPage.vue'),
  'html/common/hpn/bank_list_no': () => import('./OtherCards.vue'),
  'html/common/hpn/order_success': () => import('./PaidPage.vue'),
  'html/common/hpn/order_detail': () => import('./OrderDetail.vue'),
  'html/common/hpn/order_list': () => import('./OrderList.vue'),
  'html/common/hpn/order_delete': () => import('./cancelled').then((all) => all.cancelledOrders),
  'html/common/hpn/problem': () => import('./QuestionsPage.vue'),
}
