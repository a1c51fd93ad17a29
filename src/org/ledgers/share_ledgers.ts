/** The lots behind the shares of a role: what was allotted to it, and what it got as dividends. */
import { orDash } from '../../common/text/amounts'
import { listPage } from '../../ui/list_pages/list_page'
import { refusals } from '../../ui/lists/list'
import { line } from '../../ui/look/rows'
import { nodeCall } from '../tree/roles'

interface Lot {
  num: number | string
  c_time: string
  remark: string
}

interface Ledger {
  title: string
  action: string
  /** What a lot is. Default "配股". */
  kind?: string
  /** The names by which the opener hands over the total, and whose shares they are. Default `all_stock` and `type_id`. */
  total?: string
  key?: string
}

const ledger = ({ title, action, kind = '配股', total = 'all_stock', key = 'type_id' }: Ledger) =>
  listPage<Lot>(({ ask, extras }) => {
    const { [key]: holder, [total]: sum } = extras<Record<string, string | number>>()
    return {
      title,
      fullPage: 5,
      above: () => ['股权明细', line('股权总数', ` ${orDash(sum)}股`)],
      ask: (p) => ask(nodeCall(action), { p, [key]: holder }, { wait: true }),
      says: refusals,
      row: ({ num, c_time, remark }) => ({
        icon: 'bar-chart-o',
        title: `${kind} ${orDash(num)}股`,
        lines: [line('时间', c_time), line('来源', remark)],
      }),
    }
  })

const RIGHTS = 'all_income_right'

export const stock = ledger({ title: '优先股', action: 'lcs_stock_detail2' })
export const incomeRights = ledger({ title: '优先收益权', action: 'lcs_income_right_detail2', total: RIGHTS })
export const stockDividends = ledger({ title: '优先股分红', action: 'fh_stock_detail2', kind: '分红' })
export const rightDividends = ledger({ title: '收益权分红', action: 'fh_income_right_detail2', kind: '分红' })
export const nodeStock = ledger({ title: '优先股', action: 'lcs_stock_detail', key: 'oid' })
export const nodeRights = ledger({
  title: '优先收益权',
  action: 'lcs_income_right_detail',
  total: RIGHTS,
  key: 'oid',
})
