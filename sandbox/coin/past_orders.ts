/** What 王芳 has ordered before the start: orders and loans in every state, and more than a page of them. */
import { daysAgo } from '../basics/times'
import { accountOf, book } from '../world/cash'
import { grantCoins, purseOf } from '../world/coins'
import { wang } from '../world/members'
import { marketTime } from './clock'
import { cancel, fill, type NewOrder, type Order, orders, place } from './orders'
import { priceNow } from './prices'

const fund = accountOf(wang, 'recharge')
const trading = purseOf(wang, 'trading')
const had = fund.usable

// So much is bound or spent below: she begins with what the accounts say.
book(fund, 400_000, 'recharge', { remark: '银行转账充值', create_time: daysAgo(40, 9) })
grantCoins(trading, 3100, '奖励', { remark: '新会员交易奖励', create_time: daysAgo(40, 9) })

/** Starting orders are numbered from 1 on, in this order. */
let id = 0

/** `taken` are the coins of each fill, some minutes apart; what is left waits, or is cancelled. */
function past(
  kind: NewOrder['kind'],
  coins: number,
  cents: number,
  time: (minutes: number) => string,
  taken: number[] = [],
  { isCancelled = false, short }: { isCancelled?: boolean; short?: Order } = {},
) {
  const order = place(wang, { kind, coins, cents, short }, time(0), ++id)
  for (const [i, part] of taken.entries()) fill(order, part, cents, time(4 + i * 7))
  if (isCancelled) cancel(order)
  return order
}

/** From a minute of a former day on, and from so many minutes ago today. */
const onDay = (days: number, hour: number) => (minutes: number) => daysAgo(days, hour + minutes / 60)
const today = (ago: number) => (minutes: number) => marketTime(ago - minutes)

for (let i = 0; i < 12; i++) {
  const time = onDay(25 - i * 2, 10.5 + i / 2)
  const taken = [[600 + i * 100], [300, 200], [600 + i * 100], []][i % 4]
  for (const kind of ['buy', 'sell'] as const)
    past(kind, 600 + i * 100, priceNow(time(0)), time, taken, { isCancelled: i % 2 === 1 })
}

/** Borrowed coins that have all sold. */
function sold(days: number, ...taken: number[]) {
  const time = onDay(days, 11)
  return past(
    'short',
    taken.reduce((sum, part) => sum + part),
    priceNow(time(0)),
    time,
    taken,
  )
}
const repay = (short: Order, coins: number, days: number, taken: number[], isCancelled = false) =>
  past('repayment', coins, short.cents - 1 - (days % 4), onDay(days, 15), taken, { short, isCancelled })

/** Eleven loans that are repaid; then one of which all is owed, one that is half repaid, and one wholly on order. */
for (let i = 0; i < 11; i++) {
  const short = sold(36 - i * 2, 1000 + i * 200)
  repay(short, short.coins, 35 - i * 2, [short.coins])
}
sold(6, 1800, 1200)
const half = sold(5, 3000, 3000)
repay(half, 2500, 4, [1500, 1000])
repay(half, 500, 3, [], true)

// Today's wait for another price.
for (const [kind, side] of [
  ['buy', -1],
  ['sell', 1],
] as const) {
  past(kind, 2600, priceNow(marketTime(55)), today(55), [2600])
  past(kind, 500, priceNow() + 4 * side, today(50), [], { isCancelled: true })
  past(kind, 4000, priceNow() + 6 * side, today(40), [800, 400])
  past(kind, 300, priceNow() + 9 * side, today(20))
}
past('short', 2000, priceNow() + 10, today(30), [600])
past('short', 1200, priceNow() + 12, today(15))
const onOrder = sold(2, 1000)
past('repayment', 1000, Math.min(onOrder.cents, priceNow()) - 10, today(10), [], { short: onOrder })

book(fund, had - fund.usable, 'withdrawal', { remark: '提现到微信', create_time: marketTime(5) })

/** They were written kind by kind. */
const latestFirst = (one: { create_time: string }, other: { create_time: string }) =>
  other.create_time.localeCompare(one.create_time)
for (const ledger of [orders, fund.entries, trading.movements]) (ledger as { create_time: string }[]).sort(latestFirst)
