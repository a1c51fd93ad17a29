/** How the accounts of a dashboard lead to what moved them. */
import type { Ref } from 'vue'
import type { Page } from '../../common/page'
import { ROLE_FEES } from '../ledgers/fee_kinds'
import { openOrg } from '../tree/roles'
import { type Figure, type NodeReply, UNKNOWN, unlessNone } from './node'

/** Its name, its sum with the unit, and where a tap leads, if anywhere. */
export type Account = readonly [label: string, sum: string, tap?: () => unknown]

/** The accounts of the node `d` in a role. Their sums are unknown until the server has told of the `node`. */
export function accountsOf(page: Page, type: number, d: object, node: Ref<NodeReply | undefined>) {
  const soon = () => page.toast('敬请期待')
  const sumOf = (figure: Figure | undefined, unit: string) => (node.value ? `${figure || 0}${unit}` : UNKNOWN)
  const lead = (figure: Figure | undefined, open: () => unknown) => () =>
    unlessNone(page, node.value ? figure : UNKNOWN, open)
  return {
    /** `need_type` tells the kind of fee, `type_name` the title of its ledger. */
    fees: (label: string, sum: Figure | undefined, type_name: string, need_type: number, holder = type): Account => [
      label,
      sumOf(sum, '元'),
      lead(sum, () => openOrg(page, 'one_user_assets', { type: holder, d, type_name, need_type })),
    ],
    /** `ledger` is the page with the lots, and `total` the name by which it knows their sum. */
    shares: (label: string, sum: Figure | undefined, ledger: string, total = 'all_stock'): Account => [
      label,
      sumOf(sum, '股'),
      lead(sum, () => openOrg(page, ledger, { [total]: sum, type_id: type })),
    ],
    /** Nothing comes in there yet. */
    later: (label: string): Account => [label, '0元', soon],
  }
}

type Accounts = ReturnType<typeof accountsOf>

/** Every role earns these. */
export const feeRows = ({ fees, later }: Accounts, assets: NodeReply['assets']) => [
  fees('考证服务费账户:', assets?.ada_assets, '考试服务费账户', ROLE_FEES.exams),
  fees('交易服务费账户:', assets?.pub_assets, '交易服务费账户', ROLE_FEES.deals),
  later('报告服务费账户:'),
]

/** Shares that were allotted to the node. */
export const shareRows = ({ shares }: Accounts, stock: NodeReply['kfb_stock']) => [
  shares('优先股:', stock?.all_stock, 'lcs_stock_detail2'),
  shares('收益权:', stock?.all_income_right, 'lcs_income_right_detail2', 'all_income_right'),
]
