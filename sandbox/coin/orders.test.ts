/*
 * Plays orders through against the ledgers of one member and checks along the way that the
 * accounts hold back just what open orders and loans need. The tests share the market's clock, the
 * purse and the accounts, and move the clock on one after another, the last by a month. An order
 * is tried when it is placed and again whenever `ordersOf` looks, but it is filled at most once in
 * the same ten minutes of market time.
 */
import { expect, test } from 'vitest'
import { accountOf, book } from '../world/cash'
import { coinsIn, purseOf } from '../world/coins'
import { wang } from '../world/members'
import { calls } from './clock'
import { cancel, DEPTH, filledOf, type Order, ordersOf, placeAndTrade, restOf, returnedOf, waits } from './orders'
import './past_orders'
import { priceNow, yesterdaysAverage } from './prices'

const setClock = (time: string) => calls['sandbox/market']({ fields: { time } } as never)
const [fund, margin, proceeds] = (['recharge', 'margin', 'proceeds'] as const).map((kind) => accountOf(wang, kind))
const trading = purseOf(wang, 'trading')

/** What is held back is what open orders and loans bind, and nothing else. */
function checkBound() {
  // Must come before the accounts are read, as it fills or cancels what waits.
  const own = ordersOf(wang)
  const sum = (kind: Order['kind'], count: (order: Order) => number) =>
    own.filter((order) => order.kind === kind && waits(order)).reduce((total, order) => total + count(order), 0)
  const loans = own.filter((order) => order.kind === 'short' && returnedOf(order) < order.coins)
  expect({ coins: trading.frozen, fund: fund.frozen, proceeds: proceeds.frozen }).toEqual({
    coins: sum('sell', restOf),
    fund: sum('buy', (order) => restOf(order) * order.cents),
    proceeds: sum('repayment', (order) => restOf(order) * order.cents),
  })
  expect(margin.usable).toBe(loans.reduce((total, order) => total + order.margin, 0))
  expect(proceeds.usable + proceeds.frozen).toBe(loans.reduce((total, order) => total + order.money, 0))
}

test('an order binds what it needs, is filled bit by bit at the going price, and gives the rest back', () => {
  setClock('14:05')
  book(fund, 1_000_000, 'recharge', { remark: '银行转账充值', create_time: '' })
  checkBound()
  const [coins, had] = [coinsIn(trading), fund.usable]
  // More than DEPTH, so that 1000 still wait. The limit lies two cents over the going price, so
  // the sums below show that the going price was paid. The clock was set to five past, which
  // leaves minutes before the next fill could come.
  const order = placeAndTrade(wang, { kind: 'buy', coins: DEPTH + 1000, cents: priceNow() + 2 })
  expect(filledOf(order)).toBe(DEPTH)
  checkBound()
  cancel(order)
  checkBound()
  expect([coinsIn(trading) - coins, had - fund.usable]).toEqual([DEPTH, DEPTH * priceNow()])
  expect(() => cancel(order)).toThrow('该订单已成交或已撤销')
})

test('a loan can be repaid to the end, in parts too; then nothing of it is held back', () => {
  setClock('15:05')
  const cents = yesterdaysAverage()
  const short = placeAndTrade(wang, { kind: 'short', coins: 2000, cents })
  checkBound()
  // 500 and 1500 make up the loan of 2000; the second fill settles it and gives back the margin.
  for (const coins of [500, 1500]) {
    placeAndTrade(wang, { kind: 'repayment', short, coins, cents: short.cents })
    checkBound()
  }
  expect([returnedOf(short), short.margin]).toEqual([2000, 0])
})

test('what nobody took is cancelled at the end of its day', () => {
  // Finds no taker as long as the going price is below 100 cents.
  const order = placeAndTrade(wang, { kind: 'sell', coins: 100, cents: 100 })
  expect(waits(order)).toBe(true)
  // Thirty days on by the real date, well past the day on which the order was placed.
  const tomorrow = new Date(Date.now() + 30 * 86_400_000).toISOString().slice(0, 10)
  setClock(`${tomorrow} 11:00`)
  checkBound()
  expect([order.isCancelled, trading.frozen]).toEqual([true, 0])
})
