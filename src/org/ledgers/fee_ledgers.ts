/** What moved the fee accounts of a role or an office. */
import type { Page } from '../../common/page'
import { entriesOf, type Reply } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { toned } from '../../platform/tone'
import { type ListPage, listPage } from '../../ui/list_pages/list_page'
import { refusals } from '../../ui/lists/list'
import { DEPARTMENT, INVESTOR, nodeCall, ROLES } from '../tree/roles'
import { ALLOWANCES, COUNCIL_FEES, ROLE_FEES } from './fee_kinds'

/**
 * One movement of an account, as it comes in a page of the ledger.
 */
interface Entry {
  type_name: string
  create_time: string
  remark: string
  /** As it is shown. What went out begins with "-". */
  inout_money: string
}

/** An empty page is a refusal: the server says why nothing more comes. */
const some = ({ data }: Reply) => (entriesOf(data).length ? entriesOf<Entry>(data) : undefined)

/**
 * Builds a ledger page out of shared defaults and what `write` returns. The latter is spread last,
 * so it may replace a default, as `councilFees` does with `rows`.
 */
const feeLedger = (write: (page: Page) => Pick<ListPage<Entry>, 'title' | 'ask'> & Partial<ListPage<Entry>>) =>
  listPage<Entry>((page) => ({
    rows: some,
    says: refusals,
    // The sum is made a text before its sign is looked at, since a number has no `startsWith`.
    // `-7.50` turns red and `30` green.
    row: ({ create_time, inout_money, remark, type_name }) => ({
      icon: toned('balance-list-o', 'gold'),
      title: type_name,
      lines: [create_time, `备注：${remark ?? ''}`],
      side: toned(inout_money, `${inout_money}`.startsWith('-') ? 'red' : 'green'),
    }),
    ...write(page),
  }))

/** By `need_type`; all others are fees for exams. */
const ACTIONS: Record<number, string> = {
  [ROLE_FEES.deals]: 'one_user_pub_assets',
  [ROLE_FEES.dividends]: 'one_user_fh_assets',
}
/**
 * Type 7 is no role of its own and borrows the department's name. Investors and unknown types have
 * no name.
 */
const holderOf = (type: number) =>
  type === INVESTOR ? undefined : ROLES[type === ALLOWANCES ? DEPARTMENT : type]?.name

/**
 * Without a holder the title stays empty, even if a `type_name` was given.
 */
export const roleFees = feeLedger(({ ask, extras, openPage }) => {
  const { need_type, type, type_name } = extras<{ need_type: number; type: number; type_name: string }>()
  const holder = holderOf(+type)
  return {
    title: holder ? `${holder}${type_name ?? ''}` : '',
    // The `type` is sent as it came, so allowances go out as 7 although their title names the
    // department.
    ask: (p) => ask(nodeCall(ACTIONS[need_type] ?? 'one_user_ada_assets'), { type_id: type, p }, { wait: true }),
    tap: (entry) => openPage('html/common/money/service_assets_one_detail', { datas: entry }),
  }
})

/**
 * Type 4 asks for the fees for deals, and other types, such as 3, for those for exams.
 */
export const councilFees = feeLedger(({ ask, extras }) => {
  const { client_type, type, type_name } = extras<{ client_type: number; type: number; type_name: string }>()
  const action = +type === COUNCIL_FEES.deals ? 'get_jy_detailed' : 'get_kz_detailed'
  return {
    title: type_name,
    ask: (p) =>
      ask(`${settings.new_lanqi}user/UserOffice/${action}`, { type_id: type, client_type, p }, { wait: true }),
    // Stricter than the default: a refused reply gives no rows even if it carries entries.
    rows: (reply) => (reply.ok ? some(reply) : undefined),
  }
})
