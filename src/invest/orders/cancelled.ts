/*
 * Lists cancelled orders a page at a time, each as the shared order row plus its time of
 * cancelling.
 */
import { toned } from '../../platform/tone'
import { listPage } from '../../ui/list_pages/list_page'
import { line } from '../../ui/look/rows'
import { type Order, orderCall } from './order'
import { noOrders, orderRow } from './order_row'

export const cancelledOrders = listPage<Order>(({ ask, closePage, fire, onBack, stopWaiting }) => {
  // `closePage` comes last: waiting is ended and the opener gets `none` while this page is still
  // open.
  onBack(() => {
    stopWaiting()
    fire('opener', 'none')
    closePage()
    return true
  })
  return {
    title: '已取消的订单',
    ask: (page) => ask(orderCall('get_other_order'), { type_id: 0, page }, { wait: true }),
    reloadsOn: ['reload'],
    foot: { empty: noOrders, pullDown: true },
    row: (it) => ({
      ...orderRow(it, toned(it.pay_status, 'green')),
      lines: [line('撤销时间', it.update_time)],
    }),
  }
})
