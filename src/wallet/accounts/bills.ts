/** The bills of three cash sub-accounts, and that of gold coins, which looks alike. */
import { entriesOf, type Reply } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { orDash, toCents } from '../../common/text/amounts'
import { toned } from '../../platform/tone'
import { family } from '../../ui/family'
import type { Shown } from '../../ui/look/rows'
import BillPage, { type BillEntry } from './BillPage.vue'

/**
 * Takes a function or a plain object. The bills with a `url` use a function, which puts off
 * reading `settings` until it is called.
 */
const bill = family(BillPage)

/** Neither reads `err_code`: a reply without entries is a page without entries. */
const ofFees = {
  monthField: 'time' as const,
  rows: ({ data }: Reply) => entriesOf<BillEntry>(data),
  since: '2000-01',
  // Goes by the sign of the amount alone: "12.50" becomes a green "+12.50", while "-3.00" and "0"
  // stay as they are.
  amount: ({ inout_money }: BillEntry): Shown =>
    toCents(inout_money) > 0 ? toned(`+${inout_money}`, 'green') : inout_money,
}

export const transactionFeeBill = bill(() => ({
  ...ofFees,
  url: `${settings.sappUrl3}/tavoapp/QNPayDeal/qnpay_index`,
  types: ['发行费', '会务津贴', '晋升奖励'],
}))

/**
 * The order matters: a type is sent as its place in the list, counted from 1, as the tests show
 * with 会务津贴, second in its list and sent as "2".
 */
const DIVIDENDS = ['客服部分红', '优先股分红', '收益权分红', '优先股股息', '收益权股息']

export const dividendBill = bill(() => ({
  ...ofFees,
  url: `${settings.sappUrl3}/tavoapp/QNPayBonusDeal/qnpay_index`,
  types: DIVIDENDS,
}))

/** No call brings its entries yet. */
export const goldBill = bill({ ...ofFees, title: '金币账户明细', types: DIVIDENDS, since: '2020-07' })

export const rechargeBill = bill(() => ({
  url: `${settings.new_lanqi}mcb/McbTrade/assets_detail_info_new`,
  monthField: 't',
  // Undefined for a refusal makes the page keep the entries it has; an empty list would not say
  // that.
  rows: (reply) => (reply.ok ? entriesOf(reply.assert_data) : undefined),
  types: ['充值', '返税', '售币'],
  since: '2020-07',
  // Compared as text, since the type may be a number or a string. Any type but 0 and 1 shows no
  // amount.
  amount({ inout_type, inout_money }) {
    if (`${inout_type}` === '0') return orDash(inout_money)
    return `${inout_type}` === '1' ? toned(`+${orDash(inout_money)}`, 'green') : ''
  },
  saysWhenEmpty: true,
}))
