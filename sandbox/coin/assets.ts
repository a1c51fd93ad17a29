/** What members hold, and what they make of it: ledgers, gifts, shares for coins, and warrants. */
import { daysAgo } from '../basics/times'
import { type Call, type Calls, type Changes, pageOf, refuse } from '../server/calls'
import { checkPayment } from '../wallet/password'
import { coinsIn, FOR_SHARES, goldOf, grantCoins, type Movement, moveCoins, purseOf } from '../world/coins'
import { companies } from '../world/companies/companies'
import { findByMobile, type Member } from '../world/members'
import { convert, type Grant, grant, grantBy, grantsOf, incomeRightsFor, sharesOf } from '../world/shares'

/**
 * Pages of six. The fields in `more` come last in each row, the same for all rows.
 */
const ledgerOf = (movements: Movement[], page: unknown, more: object = {}) =>
  pageOf(movements, page, 6).map(({ coin_num, create_time, remark, source_name }) => ({
    coin_num,
    create_time,
    remark,
    source_name,
    ...more,
  }))
/**
 * Exchanges are known only by the source name that `exchange` writes into the ledger, so both must
 * use the same one.
 */
const exchangesOf = (member: Member) =>
  purseOf(member).movements.filter(({ source_name }) => source_name === FOR_SHARES)

/** Whose preferred stock members get for coins. */
const ISSUER = 208
const LOT = 1000

/**
 * Password, lot and purse are checked before anything moves, so a refusal leaves coins and shares
 * as they were.
 */
function exchange(call: Call) {
  checkPayment(call)
  const { fields, member } = call
  const count = Number(fields.num)
  // Put as a negation so that a missing or unreadable number, which is NaN, is refused too. 3000
  // passes, 2500 and 0 do not.
  if (!(count > 0 && count % LOT === 0)) refuse(`兑换股数必须是${LOT}的整数倍`)
  if (count > purseOf(member).usable) refuse('可兑换金币不足')
  // One coin makes one share: 3000 coins leave the purse, and a grant of 3000 follows.
  grantCoins(purseOf(member), -count, FOR_SHARES, { remark: `${count}股` })
  grant(member, ISSUER, 'stock', count, '沐辰币兑换')
  return { msg: `兑换成功，获得${count}股优先股` }
}

function give({ fields, member }: Call) {
  const friend = findByMobile(fields.mobile)
  // An unknown number, a friend without a true name and a wrong name get the same answer, which
  // doesn't tell them apart.
  if (!friend?.true_name || friend.true_name !== fields.true_name) return refuse('姓名与电话不匹配，请核对后重试')
  if (friend === member) refuse('不能赠送给自己')
  moveCoins(purseOf(member), purseOf(friend), Number(fields.coin), '好友赠送', { remark: `赠送给${friend.true_name}` })
}

/**
 * The id decides which rows lack something: those divisible by three have no certificate number,
 * even ones no remark. Id 7, given on 2026-01-05, shows QZ202601057 and its source; id 6 shows
 * neither.
 */
const warrant = (grant: Grant) => {
  const { id, kind, give_time, all_stock_number, company_id, source } = grant
  return {
    id,
    get_time: give_time,
    all_stock_number,
    certificate_no: id % 3 ? `QZ${give_time.slice(0, 10).replaceAll('-', '')}${id}` : '',
    stock_type: kind === 'warrant 1' ? 1 : 2,
    remark: id % 2 ? source : '',
    company_name: companies.find((company) => company.id === company_id)?.company_name,
    pay_amount: incomeRightsFor(grant),
  }
}

const mine = 'sappUrl/tavoapp/MyMcBi'

export const calls: Calls = {
  [`${mine}/NewIndex`]: ({ member }) => ({
    mc_y_coin: coinsIn(purseOf(member, 'silver')),
    mc_j_coin: goldOf(member),
    zs_coin: coinsIn(purseOf(member, 'diamond')),
  }),
  [`${mine}/NewDetailed`]({ fields, member }) {
    // Only '1' opens the silver ledger; anything else, or nothing, opens the gold one. The flag
    // goes back in each row as 0 or 1.
    const is_frozen = Number(fields.is_frozen === '1')
    return { data: ledgerOf(purseOf(member, is_frozen ? 'silver' : 'gold').movements, fields.page, { is_frozen }) }
  },
  'new_lanqi/mcb/Mcb/index': ({ fields, member }) => ({
    data: ledgerOf(purseOf(member, 'trading').movements, fields.p, { coin_type: 1 }),
  }),

  [`${mine}/initialization`]: ({ member }) => ({
    mc_coin: purseOf(member).usable,
    sum: exchangesOf(member).reduce((sum, { coin_num }) => sum + coin_num, 0),
  }),
  [`${mine}/exchangeYXG`]: exchange,
  [`${mine}/exchangeDetailed`]: ({ fields, member }) => ({ data: ledgerOf(exchangesOf(member), fields.page) }),
  [`${mine}/giveFriend`]: give,

  'sappUrl2/tavoapp/DigitalWarrants/all_list': ({ member }) => ({
    one_num: sharesOf(member, 'warrant 1'),
    two_num: sharesOf(member, 'warrant 2'),
  }),
  'sappUrl2/tavoapp/DigitalWarrants/list': ({ fields, member }) => ({
    data: pageOf(grantsOf(member, fields.type_id === '1' ? 'warrant 1' : 'warrant 2'), fields.page).map(warrant),
  }),
  'sappUrl3/tavoapp/StockRedeemChange/ajax_redeem': ({ fields, member }) => {
    const stock = grantBy(fields.id)
    // The grant is looked up by its id alone, so whose it is must be checked here.
    if (stock.client_id !== member.id) refuse('没有该股份记录')
    if (stock.kind !== 'warrant 1' && stock.kind !== 'stock') refuse('该股份不能转换为收益权')
    convert(stock, 'income right', '优先股转换')
    // A negative number of days lies ahead: this is the date in thirty days.
    return { msg: `转换成功，请于${daysAgo(-30).slice(0, 10)}前寄回签署的协议` }
  },
}

export const changes: Changes = {
  [`${mine}/exchangeYXG`]: 'old_code need_code num',
  [`${mine}/giveFriend`]: 'true_name mobile coin',
  'sappUrl3/tavoapp/StockRedeemChange/ajax_redeem': 'id',
}
