/**
 * Orders of the coin market. Each binds what it needs as long as it waits. Generated people take it at the going price,
 * a few thousand coins every ten minutes.
 *
 * Coins that are borrowed never reach the member: they are sold for a margin, and what they bring waits until as many
 * have been bought back.
 */
import { newId } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { accountOf, book, freeze, pay, release } from '../world/cash'
import { freezeCoins, grantCoins, purseOf, releaseCoins } from '../world/coins'
import type { Member } from '../world/members'
import { isOpen, marketTime } from './clock'
import { priceNow, yesterdaysAverage } from './prices'

export interface Order {
  id: number
  client_id: number
  /** `short` sells borrowed coins, `repayment` buys them back. */
  kind: 'buy' | 'sell' | 'short' | 'repayment'
  /** The sale whose coins a repayment buys back. */
  short?: Order
  coins: number
  /** The limit for one coin. */
  cents: number
  create_time: string
  isCancelled: boolean
  fills: { coins: number; cents: number; create_time: string }[]
  /** The ten minutes in which somebody took of it last. */
  taken: string
  /** Of a short sale: the margin that is still held, and what is left of the proceeds. */
  margin: number
  money: number
}

export type NewOrder = Pick<Order, 'kind' | 'coins' | 'cents' | 'short'>

/** Newest first. */
export const orders: Order[] = []

const [FEE, MARGIN, SHARE] = [0.011, 0.1, 0.05]
/** So many are taken at once. */
export const DEPTH = 3000

export const filledOf = ({ fills }: Order) => fills.reduce((sum, { coins }) => sum + coins, 0)
export const restOf = (order: Order) => order.coins - filledOf(order)
export const waits = (order: Order) => !order.isCancelled && restOf(order) > 0

export const repaymentsOf = (short: Order) => orders.filter((order) => order.short === short)
export const returnedOf = (short: Order) => repaymentsOf(short).reduce((sum, order) => sum + filledOf(order), 0)
/** What can still be ordered back: not what waits already. */
export const owedOf = (short: Order) =>
  filledOf(short) - repaymentsOf(short).reduce((sum, order) => sum + (waits(order) ? order.coins : filledOf(order)), 0)

const purse = ({ client_id }: Order) => purseOf({ id: client_id }, 'trading')
const account = ({ client_id }: Order, kind: 'recharge' | 'margin' | 'proceeds' = 'recharge') =>
  accountOf({ id: client_id }, kind)

/** Binds what an order needs, and gives it free again. */
function bind(order: Order) {
  const total = order.coins * order.cents
  if (order.kind === 'sell') freezeCoins(purse(order), order.coins)
  else if (order.kind === 'buy') freeze(account(order), total)
  else if (order.kind === 'repayment') freeze(account(order, 'proceeds'), total)
  else {
    order.margin = Math.round(total * MARGIN)
    if (order.margin > account(order).usable) refuse('资金账户余额不足以缴纳保证金')
    pay(account(order), account(order, 'margin'), order.margin, 'transfer', {
      remark: '借币保证金',
      create_time: order.create_time,
    })
  }
}
function free(order: Order, coins: number) {
  const total = coins * order.cents
  if (order.kind === 'sell') releaseCoins(purse(order), coins)
  else if (order.kind === 'buy') release(account(order), total)
  else if (order.kind === 'repayment') release(account(order, 'proceeds'), total)
  else returnMargin(order, Math.round(total * MARGIN), marketTime())
}

function returnMargin(order: Order, cents: number, create_time: string) {
  const returned = Math.min(cents, order.margin)
  order.margin -= returned
  const more = { remark: '退回借币保证金', create_time }
  if (returned) pay(account(order, 'margin'), account(order), returned, 'transfer', more)
}

/** Somebody takes so many coins of an order at this price. */
export function fill(order: Order, coins: number, cents: number, create_time = marketTime()) {
  const total = coins * cents
  const about = (remark: string) => ({ remark, create_time })
  if (order.kind !== 'short') free(order, coins)
  order.fills.unshift({ coins, cents, create_time })
  if (order.kind === 'buy') {
    book(account(order), -total, 'purchase', about('买入金币'))
    grantCoins(purse(order), coins, '买入', about('委托成交'))
  } else if (order.kind === 'sell') {
    grantCoins(purse(order), -coins, '卖出', about('委托成交'))
    book(account(order), total, 'coin sale', about('卖出金币'))
    book(account(order), -Math.round(total * FEE), 'charge', about('交易手续费及税款'))
  } else if (order.kind === 'short') {
    const fee = Math.round(total * FEE)
    order.money += total
    order.margin -= fee
    book(account(order, 'proceeds'), total, 'coin sale', about('卖出借取的金币'))
    book(account(order, 'margin'), -fee, 'charge', about('交易手续费及税款'))
  } else if (order.short) {
    order.short.money -= total
    book(account(order, 'proceeds'), -total, 'purchase', about('买入金币归还'))
    if (returnedOf(order.short) === order.short.coins) settle(order.short, create_time)
  }
}

/** All coins are back: the member gets the margin, and what is left of the proceeds but for the lender's share. */
function settle(short: Order, create_time: string) {
  const about = (remark: string) => ({ remark, create_time })
  const share = Math.round(short.money * SHARE)
  if (share) book(account(short, 'proceeds'), -share, 'charge', about('收益分成'))
  short.money -= share
  if (short.money) pay(account(short, 'proceeds'), account(short), short.money, 'coin sale', about('借币利润'))
  returnMargin(short, short.margin, create_time)
}

/** What somebody pays or wants for a coin. A loan can always begin, and be repaid to the end. */
function offerFor({ kind, short, cents }: Order) {
  const going = priceNow()
  if (kind === 'short') return Math.max(going, yesterdaysAverage())
  // Whoever buys back pays the own price.
  if (kind === 'repayment') return Math.min(going, short?.cents ?? going) <= cents ? cents : going
  return going
}

function trade(order: Order) {
  const slot = marketTime().slice(0, 15)
  if (!isOpen() || order.taken === slot) return
  const cents = offerFor(order)
  const isBuying = order.kind === 'buy' || order.kind === 'repayment'
  if (isBuying ? order.cents < cents : order.cents > cents) return
  order.taken = slot
  fill(order, Math.min(restOf(order), DEPTH), cents)
}

/** Where the orders of a member stand now. What nobody took by the end of its day is cancelled. */
export function ordersOf({ id }: Member) {
  const own = orders.filter(({ client_id }) => client_id === id)
  for (const order of own.filter(waits)) {
    if (order.create_time.slice(0, 10) < marketTime().slice(0, 10)) cancel(order)
    else trade(order)
  }
  return own
}

/** An order that waits, with what it needs bound. */
export function place({ id: client_id }: Member, wanted: NewOrder, create_time = marketTime(), id = newId()) {
  const state = { isCancelled: false, fills: [], taken: '', margin: 0, money: 0 }
  const order: Order = { id, client_id, ...wanted, create_time, ...state }
  bind(order)
  orders.unshift(order)
  return order
}

/** A new order, and whoever takes it at once. */
export function placeAndTrade(member: Member, wanted: NewOrder) {
  const order = place(member, wanted)
  trade(order)
  return order
}

export function cancel(order: Order) {
  if (!waits(order)) refuse('该订单已成交或已撤销')
  free(order, restOf(order))
  // What was sold of borrowed coins is a smaller loan.
  if (order.kind === 'short' && order.fills.length) order.coins = filledOf(order)
  else order.isCancelled = true
}

export const orderBy = (member: Member, id: unknown) =>
  ordersOf(member).find((order) => order.id === Number(id)) ?? refuse('没有这个订单')
