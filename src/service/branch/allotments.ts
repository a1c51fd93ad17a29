/** Shares that were allotted to the branch, by company. */
import { orDash } from '../../common/text/amounts'
import { listPage } from '../../ui/list_pages/list_page'
import { refusals } from '../../ui/lists/list'
import { branchCall, branchPage } from './branch_call'

export interface Dividend {
  distribution_month?: string
  dividend_money?: number | string
  /** After tax. */
  available_overage?: number | string
  create_time?: string
}

export interface Allotment {
  company_name?: string
  all_stock?: number | string
  enterprise_id?: number | string
  init_comp_id?: number | string
  guxi?: Dividend[]
}

/** The pages count the kinds from 0, the server from 1. */
const TITLES = ['优先股配股', '优先收益配股']

export const allotmentList = listPage<Allotment>(({ ask, extras, openPage }) => {
  // The opener may hand the kind over as text. Without the conversion "1" + 1 would be sent as
  // "11" instead of 2.
  const kind = Number(extras<{ type: number | string }>().type)
  return {
    title: TITLES[kind] ?? '',
    // Kind 0 has the first title and is sent as type 1, kind 1 has the second and is sent as 2.
    ask: () => ask(branchCall('list'), { type: kind + 1 }),
    fullPage: Number.POSITIVE_INFINITY,
    says: refusals,
    row: (it) => ({ title: it.company_name, side: `${orDash(it.all_stock)} (股)` }),
    // The whole record goes along, its dividends in `guxi` included, so the next page needs no
    // call for them. The type it gets already counts from 1, so it must not be raised again there.
    tap: (tab) => openPage(branchPage('rationed_shares_detailes'), { tab, type: kind + 1 }),
    foot: { end: '', empty: '暂无配股' },
  }
})
