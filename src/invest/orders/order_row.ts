import { orDash } from '../../common/text/amounts'
import { toned } from '../../platform/tone'
import { line, type Row, type Shown } from '../../ui/look/rows'
import type { Order } from './order'

/** In place of orders. Who only wasn't given theirs must not think that there are none, and order again. */
export const noOrders = (refusal?: string) => (refusal ? `暂无数据：${refusal}` : '暂无数据')

/** An order in a list: what, how much, how it stands. */
export const orderRow = (it: Order, state: Shown): Row => ({
  figures: [
    line('类型', it.project_name),
    line('投资金额', toned(`${orDash(it.pay_amount)}(元)`, 'red')),
    line('状态', state),
  ],
})
