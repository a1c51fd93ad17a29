/** Shares that members hold, by where they came from; what they cost, and what they brought. */
import { daysSince } from '../basics/times'
import { purses } from '../world/coins'
import { companies, isInMall } from '../world/companies/companies'
import { investments } from '../world/investments'
import { members } from '../world/members'
import { type Grant, grants } from '../world/shares'
import { allotments, BOUGHT, type Lot, sharesIn } from './allotments'
import { figures, inWan } from './officers'
import { weekDays } from './user_figures'

/**
 * Compares only how the source begins, so words that follow the given ones don't matter. Without
 * `kind`, grants of every kind pass.
 */
const from = (source: string, kind?: Grant['kind']) =>
  grants.filter((grant) => grant.source.startsWith(source) && (!kind || grant.kind === kind))
const count = (some: Grant[]) => some.reduce((sum, { all_stock_number }) => sum + all_stock_number, 0)
/**
 * A text with two decimals: 12,345 shares become "1.23", and an empty list gives "0.00".
 */
const wanOf = (some: Grant[]) => inWan(count(some))

/** A share costs one yuan, and brings five cents a year. */
const interest = ({ all_stock_number, give_time }: Grant) =>
  Math.round(all_stock_number * 0.05 * (daysSince(give_time) / 365))
/**
 * Each grant is rounded to whole yuan before it is added, so small ones can vanish: 100 shares
 * held for 30 days bring 100 × 0.05 × 30 / 365, about 0.41, which counts as 0.
 */
const yuan = (some: Grant[]) => some.reduce((sum, grant) => sum + interest(grant), 0)
/** What the platform sells. */
type Sold = 'stock' | 'income right'
/** What was paid for. Preferred stock that the platform sells arrives as warrants of class I. */
const bought = (kind: Sold) =>
  kind === 'stock' ? [...from(BOUGHT, 'stock'), ...from(BOUGHT, 'warrant 1')] : from(BOUGHT, kind)
/**
 * For 'stock' this takes refunded products of every kind but income rights, so each refund falls
 * under exactly one of the two. The `yuan` in the sum is the investment's own field and hides the
 * function above.
 */
const refunded = (kind: Sold) =>
  investments
    .filter(({ refund, product }) => refund === 'refunded' && (product.kind === 'income right') === (kind !== 'stock'))
    .reduce((sum, { yuan }) => sum + yuan, 0)
const ofKind = (kind: Grant['kind']) => grants.filter((grant) => grant.kind === kind)

/** Companies that have any, the highest first. */
const table = (field: string, sumOf: (some: Grant[]) => number, some: Grant[]) => ({
  data: companies
    .map(({ company_name, id }) => ({ company_name, sum: sumOf(some.filter(({ company_id }) => company_id === id)) }))
    .filter(({ sum }) => sum > 0)
    .sort((a, b) => b.sum - a.sum)
    .map(({ company_name, sum }) => ({ company_name, [field]: field === 'sum_stock' ? inWan(sum) : sum })),
})

type Range = { start_time?: string; end_time?: string }
/**
 * Days are compared as texts, which needs dates written year first. Both ends belong to the range,
 * and the default end '9' sorts after any year that begins with a lower digit.
 */
const isWithin = (time: string, { start_time = '', end_time = '9' }: Range) =>
  time.slice(0, 10) >= start_time && time.slice(0, 10) <= end_time

function boughtIn(range: Range) {
  const [stock, rights] = (['stock', 'income right'] as const).map((kind) =>
    wanOf(bought(kind).filter(({ give_time }) => isWithin(give_time, range))),
  )
  // Money and shares are the same figure because a share costs one yuan. A different price would
  // need sums of their own here.
  return { yxg_tz_money: stock, yxg_tz_stock: stock, yxsyq_tz_money: rights, yxsyq_tz_stock: rights }
}

/**
 * Gives the bare number of shares. `peigu` puts it into tens of thousands for its totals, while
 * the fields ending in `_s` carry it as it is.
 */
const allotted = (kind: Lot['kind'], range: Range = {}) =>
  sharesIn([...allotments().values()].flat().filter((lot) => lot.kind === kind && isWithin(lot.c_time, range)))
const allottedIn = (range: Range) => ({
  peigu_yxg_sum_s: allotted('stock', range),
  peigu_yxsyq_sum_s: allotted('income right', range),
})

/** What was paid on each day of last week. */
const lastWeek = (kind: Sold) =>
  weekDays(1).map((day) => Number(wanOf(bought(kind).filter(({ give_time }) => give_time.startsWith(day)))))

/**
 * `figures` puts each key behind the `MoveOffice` path and refuses members without offices before
 * an answer runs, so renaming a key changes the address of its call.
 */
export const calls = figures({
  index() {
    const [stock, rights] = [bought('stock'), bought('income right')]
    // Purses without an owner are left out; frozen coins count like usable ones.
    const coins = [...purses.values()].reduce(
      (sum, { owner, usable, frozen }) => sum + (owner ? usable + frozen : 0),
      0,
    )
    return {
      user_count: inWan(members.filter(({ isVerified }) => isVerified).length),
      coin_sum: inWan(coins),
      yxg_sum: wanOf(stock),
      yxg_stock_sum: wanOf(ofKind('stock')),
      yxsyq_sum: wanOf(rights),
      yxsyq_stock_sum: wanOf(rights),
      yxsyq_sum_zh: wanOf(from('优先股转', 'income right')),
      yxsyq_sum_one_lei: wanOf(from('认证赠送', 'income right')),
      zzg_stock_sum: wanOf(from('债转股')),
      company: companies.map(({ company_name, image_logo }) => ({ company_name, logo_img: image_logo })),
    }
  },

  // `ex_stock_number` counts the grants, not their shares: 300 exchanges read "0.03", however
  // large each was.
  gq_all_sta: () => ({
    data: {
      ex_stock_sum: wanOf(from('兑换')),
      ex_stock_number: inWan(from('兑换').length),
      ex_road_stock_sum: wanOf(from('路演抽奖')),
      ex_share_stock_sum: wanOf(from('分享')),
      ex_follow_stock_sum: wanOf(from('关注')),
      stock_dividend_sum: inWan(yuan([...ofKind('stock'), ...ofKind('income right')])),
    },
  }),
  company_road_stock: () => table('sum_stock', count, from('路演抽奖')),
  // Dividends stay in whole yuan, since `table` converts only `sum_stock`. A company whose grants
  // all round to 0 drops out.
  yxg_dividend_record: () => table('sum_dividend', yuan, ofKind('stock')),
  yxsyq_dividend_record: () => table('sum_dividend', yuan, ofKind('income right')),
  // Unlike the tables, this keeps companies that have sold nothing, with 0 buyers, and leaves them
  // in their usual order.
  yxg_obj_sta: () => ({
    data: companies.filter(isInMall).map(({ company_name, id }) => {
      // Takes purchases of any kind. The set below counts a member who bought three times once.
      const sold = from(BOUGHT).filter(({ company_id }) => company_id === id)
      return {
        company_name,
        all_money: wanOf(sold),
        user_sum: new Set(sold.map(({ client_id }) => client_id)).size,
        stock_sum: wanOf(sold),
      }
    }),
  }),

  hpn_data_info() {
    const [stock, rights] = [wanOf(bought('stock')), wanOf(bought('income right'))]
    // Reaches back less than seven days from now, whereas `run_chart` takes the calendar week
    // before this one, so their sums may differ.
    const recent = (kind: Sold) => wanOf(bought(kind).filter(({ give_time }) => daysSince(give_time) < 7))
    return {
      money_dict: { money_yxg: stock, money_yxsyq: rights },
      stock_dict: { stock_yxg: stock, stock_yxsyq: rights },
      money_7day_dict: { money_7day_yxg: recent('stock'), money_7day_yxsyq: recent('income right') },
      money_refund_dict: {
        refund_money_yxg: inWan(refunded('stock')),
        refund_money_yxsyq: inWan(refunded('income right')),
      },
      ...boughtIn({}),
    }
  },
  // Seven numbers each, Monday first. A day without purchases gives 0 and keeps its place.
  run_chart: () => ({ week_yxg_sum: lastWeek('stock'), week_yxsyq_sum: lastWeek('income right') }),
  serach_time: boughtIn,
  peigu: () => ({
    peigu_yxg_sum: inWan(allotted('stock')),
    peigu_yxsyq_sum: inWan(allotted('income right')),
    ...allottedIn({}),
  }),
  serach_peigu: allottedIn,
})
