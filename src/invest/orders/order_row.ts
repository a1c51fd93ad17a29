import { orDash } from '../../common/text/amounts'
import { line, type Row, type Shown } from '../../ui/look/rows'
import type { Order } from './order'

/** An order in a list: what, how much, how it stands. */
export const orderRow = (it: Order, state: Shown): Row => ({
  figures: [
    line('类型', it.project_name),
    line('投资金额', { text: `${orDash(it.pay_amount)}(元)`, tone: 'red' }),
    line('状态', state),
  ],
})
