/** What the cash accounts hold, and what moved there. */
import { inYuan } from '../../src/common/text/amounts'
import { type Call, type Calls, pageOf, refuse } from '../server/calls'
import { ACCOUNTS, type Account, accountOf, type Entry, type EntryKind } from '../world/cash'

/** The types of the ledgers, and the entries that each stands for; money that moves between accounts has two. */
const TYPES: [name: string, ...kinds: EntryKind[]][] = [
  ['服务费(佣金)', 'commission', 'allowance', 'promotion'],
  ['服务费(发行费)', 'issue fee'],
  ['股息', 'stock interest', 'income interest'],
  ['分红', 'stock dividend', 'income dividend', 'department dividend'],
  ['卡验证', 'card check'],
  ['缴费', 'payment'],
  ['转入', 'transfer', 'recharge', 'refund', 'tax refund', 'coin sale'],
  ['转出', 'transfer', 'refund'],
  ['支付', 'purchase'],
  ['提现', 'withdrawal'],
  ['手续费', 'charge'],
]
const OUT = 7

function typeOf({ kind, cents }: Entry) {
  const first = TYPES.findIndex(([, ...kinds]) => kinds.includes(kind))
  return cents < 0 && TYPES[OUT].includes(kind) ? OUT : first
}

/** An entry as the app's ledgers know it. */
export const row = (entry: Entry) => ({
  id: entry.id,
  type_id: typeOf(entry) + 1,
  type_name: TYPES[typeOf(entry)][0],
  inout_type: entry.cents < 0 ? 0 : 1,
  inout_money: inYuan(entry.cents),
  available_overage: inYuan(Math.max(entry.cents, 0)),
  unavailable_overage: '0.00',
  create_time: entry.create_time,
  update_time: entry.create_time,
  remark: entry.remark,
  b_bank_name: entry.card?.b_bank_name ?? '',
  card_no: entry.card?.card_no ?? '',
  pay_sn: entry.pay_sn,
})

/** One page of a ledger, filtered by type and day, with the totals of what fits. */
function ledger({ entries }: Account, { type_id, time = '', p }: Call['fields']) {
  const fitting = entries.filter(
    (entry) => (!Number(type_id) || typeOf(entry) + 1 === Number(type_id)) && entry.create_time.startsWith(time),
  )
  const sum = (sign: 1 | -1) => inYuan(fitting.reduce((all, { cents }) => all + Math.max(cents * sign, 0), 0))
  return {
    page_count: fitting.length,
    data: pageOf(fitting, p).map(row),
    pay: sum(-1),
    income: sum(1),
    msg: fitting.length ? '' : '没有数据',
  }
}

type Source = [name: string, ...kinds: EntryKind[]]

/** Where the money of an account comes from, in the order of its page's types. */
export const SOURCES: Record<'deal' | 'bonus' | 'recharge', Source[]> = {
  deal: [
    ['发行费', 'issue fee', 'commission'],
    ['会务津贴', 'allowance'],
    ['晋升奖励', 'promotion'],
  ],
  bonus: [
    ['客服部分红', 'department dividend'],
    ['优先股分红', 'stock dividend'],
    ['收益权分红', 'income dividend'],
    ['优先股股息', 'stock interest'],
    ['收益权股息', 'income interest'],
  ],
  recharge: [
    ['充值', 'recharge'],
    ['返税', 'tax refund'],
    ['售币', 'coin sale'],
  ],
}

/** One page of a bill, filtered by source and month. What went out has no source. */
export function bill(member: Call['member'], kind: keyof typeof SOURCES, { type_id, time, t, p }: Call['fields']) {
  const sources = SOURCES[kind]
  const fitting = accountOf(member, kind)
    .entries.map((entry) => {
      const type = sources.findIndex(([, ...kinds]) => kinds.includes(entry.kind)) + 1
      return { ...row(entry), type, ...(type && { type_name: sources[type - 1][0] }) }
    })
    .filter(
      (entry) => (!Number(type_id) || entry.type === Number(type_id)) && entry.create_time.startsWith(time ?? t ?? ''),
    )
  return pageOf(fitting, p, 5)
}

/** Balance pair of an account, as the replies hold it. */
export const balanceOf = ({ usable, frozen }: Account) => ({
  usable_assets: inYuan(usable),
  unusable_assets: inYuan(frozen),
})

/** What is left of each source, by the name of its fields: every withdrawal takes from all in proportion. */
function leftOf({ usable, frozen, entries }: Account, sources: Record<string, EntryKind>) {
  const earned = Object.values(sources).map((kind) =>
    entries.reduce((all, entry) => all + (entry.kind === kind ? Math.max(entry.cents, 0) : 0), 0),
  )
  const total = earned.reduce((all, cents) => all + cents, 0) || 1
  const shares = earned.map((cents) => [Math.floor((usable * cents) / total), Math.floor((frozen * cents) / total)])
  // The first also has what the division leaves.
  shares[0][0] += usable - shares.reduce((all, [cents]) => all + cents, 0)
  shares[0][1] += frozen - shares.reduce((all, [, cents]) => all + cents, 0)
  return Object.fromEntries(
    Object.keys(sources).flatMap((name, i) => [
      [`${name}_available_overage`, inYuan(shares[i][0])],
      [`${name}_unavailable_overage`, inYuan(shares[i][1])],
    ]),
  )
}

export const calls: Calls = {
  'sappUrl3/tavoapp/UserAssets/index': ({ member }) => {
    const balance = (kind: (typeof ACCOUNTS)[number]) => balanceOf(accountOf(member, kind))
    return {
      assets: balance('main'),
      adapay_assets: balance('service'),
      qnpay_assets: balance('deal'),
      qnpay_rep_assets: balance('report'),
      qnpay_kfb_assets: balance('bonus'),
      qnpay_rec_assets: balance('recharge'),
    }
  },
  'sappUrl3/tavoapp/UserAssets/assets_index': ({ fields, member }) => ledger(accountOf(member), fields),
  'sappUrl3/tavoapp/UserAssets/adapay_assets_index': ({ fields, member }) =>
    ledger(accountOf(member, 'service'), fields),
  'sappUrl/tavoapp/MyFunds/details': ({ fields, member }) => {
    const entries = ACCOUNTS.flatMap((kind) => accountOf(member, kind).entries)
    return { data: row(entries.find(({ id }) => id === Number(fields.id)) ?? refuse('没有这条账单')) }
  },

  'sappUrl3/tavoapp/QNPayDeal/qnpay_bill': ({ member }) =>
    leftOf(accountOf(member, 'deal'), { yxg: 'issue fee', yxsyq: 'commission', hwjt: 'allowance', js: 'promotion' }),
  'sappUrl3/tavoapp/QNPayBonusDeal/qnpay_bonus_bill': ({ member }) =>
    leftOf(accountOf(member, 'bonus'), {
      yxg_gx: 'stock interest',
      yxsyq_gx: 'income interest',
      yxg_bonus: 'stock dividend',
      yxsyq_bonus: 'income dividend',
      kfb_bonus: 'department dividend',
    }),
  'sappUrl3/tavoapp/QNPayDeal/qnpay_index': ({ fields, member }) => ({ data: bill(member, 'deal', fields) }),
  'sappUrl3/tavoapp/QNPayBonusDeal/qnpay_index': ({ fields, member }) => ({ data: bill(member, 'bonus', fields) }),

  // the coin market's fund account is the recharge account
  'new_lanqi/mcb/McbTrade/assets_detail_info_new': ({ fields, member }) => {
    const assert_data = bill(member, 'recharge', fields)
    return { assert_data, msg: assert_data.length ? '' : '暂无账单' }
  },
}
