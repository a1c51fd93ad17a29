/*
 * Maps the path of each order page to a function that loads its module and picks out one page.
 * Since the imports sit inside these functions, a module is fetched when one of its pages is first
 * asked for, not when the table is read.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/money/page_create_order': () => import('./orders').then((all) => all.recharge),
  'html/common/money/page_pay': () => import('./channels').then((all) => all.payment),
  'html/common/money/page_order_list': () => import('./orders').then((all) => all.recharges),
  'html/common/money/page_draw_create_order': () => import('./orders').then((all) => all.withdrawal),
  'html/common/money/page_draw_pay': () => import('./channels').then((all) => all.payout),
  'html/common/money/page_draw_order_list': () => import('./orders').then((all) => all.withdrawals),
  'html/common/money/bind_draw': () => import('./channels').then((all) => all.binding),
  'html/common/money/un_bind': () => import('./channels').then((all) => all.unbinding),
}
