/** The coin market: accounts, prices, orders, and what is borrowed there. */
import { inYuan } from '../../src/common/text/amounts'
import { daysAgo } from '../basics/times'
import { type Call, type Calls, type Changes, each, pageOf, refuse } from '../server/calls'
import { checkPayment } from '../wallet/password'
import { accountOf } from '../world/cash'
import { coinsIn, moveCoins, purseOf } from '../world/coins'
import { li, type Member } from '../world/members'
import { LEVELS, nodeOf, titleOf } from '../world/tree'
import { isOpen, marketTime } from './clock'
import {
  cancel,
  filledOf,
  type NewOrder,
  type Order,
  orderBy,
  ordersOf,
  owedOf,
  placeAndTrade,
  repaymentsOf,
  restOf,
  returnedOf,
  waits,
} from './orders'
import './past_orders'
import { averageOf, lastDays, pointsOf, yesterdaysAverage } from './prices'

const yuan = (cents: number) => inYuan(Math.round(cents))

/** Whether somebody has read the notice, and may borrow. 李强 has both before him. */
const stepsOf = each((member) => ({ hasRead: member !== li && member.isVerified, isActive: false }))

/** What a planner may borrow, by level. All others may only try the market. */
const CREDITS = { trainee: 200, junior: 10_000, intermediate: 50_000, senior: 100_000 }
const TRIAL = CREDITS.trainee
/**
 * Whoever has no planner's place counts as the lowest level, so there is a credit to look up for
 * everyone.
 */
const levelOf = (member: Member) => nodeOf(member, 'planner')?.level ?? LEVELS[0]
/**
 * Coins count against the credit from the moment a loan is ordered, sold or not, until they are
 * back: 2000 with 500 returned count as 1500.
 */
const borrowed = (member: Member) =>
  ordersOf(member)
    .filter(({ kind }) => kind === 'short')
    .reduce((sum, order) => sum + (order.isCancelled ? 0 : order.coins - returnedOf(order)), 0)

const balance = (member: Member, kind: 'recharge' | 'margin' | 'proceeds') => {
  const { usable, frozen } = accountOf(member, kind)
  return { usable: inYuan(usable), frozen: inYuan(frozen), all: inYuan(usable + frozen) }
}
const fundsOf = (member: Member) => {
  const { usable, frozen } = balance(member, 'recharge')
  const [bond, mcb_sale] = [balance(member, 'margin').all, balance(member, 'proceeds').all]
  return { usable_assets: usable, unusable_assets: frozen, bond, mcb_sale }
}

/** The order that a form sends, checked. */
function wanted({ fields, member }: Call, kind: NewOrder['kind']): NewOrder {
  const [coins, price] = [Number(fields.coin_num), Number(fields.unit_prise)]
  // Prices come in yuan and may miss whole cents by a rounding error: 0.29 * 100 is a little under
  // 29. That passes the check below, while 0.295, half a cent off, is refused.
  const cents = Math.round(price * 100)
  if (!isOpen()) refuse('休市中，交易时间为每天10:00-22:00')
  if (!(coins >= 100 && coins % 100 === 0)) refuse('数量必须是100的整数倍')
  if (!(cents >= 1 && cents <= 100 && Math.abs(price * 100 - cents) < 1e-6)) refuse('单价必须在0.01至1元之间')
  // A repayment is exempt, since it is bounded by what the loan still owes.
  if (kind !== 'repayment' && levelOf(member) === 'trainee' && coins > TRIAL) refuse(`体验交易每笔不超过${TRIAL}个`)
  return { kind, coins, cents }
}

function told(order: Order) {
  const filled = filledOf(order)
  if (!filled) return { msg: '委托成功，等待匹配' }
  return { msg: restOf(order) ? `委托成功，已成交${filled}个` : '委托成功，已全部成交' }
}

/**
 * Goes by the market's clock, which also stamps new orders; the real date can differ.
 */
const isToday = ({ create_time }: Order) => create_time.slice(0, 10) === marketTime().slice(0, 10)
/**
 * 0 is untouched, 1 partly filled, 2 filled. A cancelled order keeps its number and is told apart
 * by is_able.
 */
const statusOf = (order: Order) => (restOf(order) ? Number(filledOf(order) > 0) : 2)
const sumOf = ({ fills }: Order) => fills.reduce((sum, { coins, cents }) => sum + coins * cents, 0)

const row = (order: Order) => ({
  id: order.id,
  all_coin_num: order.coins,
  unit_prise: yuan(order.cents),
  // What waits untouched is told with what it would come to.
  cur_prise: yuan(filledOf(order) ? sumOf(order) : order.coins * order.cents),
  current_coin_num: filledOf(order),
  status: statusOf(order),
  is_able: order.isCancelled ? 0 : 1,
  buy_type: order.kind === 'buy' || order.kind === 'sell' ? 1 : 2,
  create_time: order.create_time,
  list: order.fills.map(({ coins, cents, create_time }) => ({
    coin_num: coins,
    unit_prise: yuan(cents),
    total_prise: yuan(coins * cents),
    create_time,
  })),
})

/**
 * Type '1' asks for today's orders, anything else for those of other days.
 */
const orderList =
  (kind: Order['kind']) =>
  ({ fields, member }: Call) => ({
    data: pageOf(
      ordersOf(member).filter((order) => order.kind === kind && isToday(order) === (fields.type === '1')),
      fields.p,
    ).map(row),
  })

/** The tab that a loan stands under, from 1 on; 0 for one that was cancelled before anything had sold. */
function stageOf(short: Order) {
  // The order of the tests matters: a loan that is fully repaid has repayments too, so 4 must come
  // before 3. Of 2000 sold coins, 500 returned give 3; none returned give 2, unless a repayment
  // already waits.
  if (short.isCancelled) return 0
  if (waits(short)) return 1
  if (returnedOf(short) === short.coins) return 4
  return repaymentsOf(short).some((order) => !order.isCancelled) ? 3 : 2
}
const STAGES = ['已撤销', '待卖出', '待还币', '还币中', '已还清']

/**
 * Until the end sell_money is what the sales brought; afterwards it is what is left for the
 * member. is_back is 2 when waiting orders cover all that is still owed, as with 500 of 2000
 * returned and 1500 ordered. The newest fill comes first in the list, so the ten days run from the
 * last sale.
 */
const loan = (short: Order) => {
  const owed = filledOf(short) - returnedOf(short)
  return {
    sell_id: short.id,
    all_coin_num: short.coins,
    unit_prise: yuan(short.cents),
    total_prise: yuan(short.coins * short.cents),
    current_coin_num: filledOf(short),
    sell_money: yuan(stageOf(short) === 4 ? short.money : sumOf(short)),
    back_coin_num: returnedOf(short),
    not_coin_num: owed,
    status: statusOf(short),
    is_back: owed && !owedOf(short) ? 2 : Number(returnedOf(short) > 0),
    create_time: short.create_time,
    start_time: short.fills[0]?.create_time ?? '',
    end_time: short.fills[0] ? afterTenDays(short.fills[0].create_time) : '',
    type: STAGES[stageOf(short)],
  }
}
/**
 * daysAgo counts backwards from now, so it gets the age of the sale less ten: for a sale three
 * days ago that is -7, a week ahead.
 */
const afterTenDays = (time: string) => daysAgo((Date.now() - Date.parse(time.replace(' ', 'T'))) / 86_400_000 - 10)

const repayment = (order: Order) => ({
  id: order.id,
  types: order.isCancelled ? '已取消' : ['待匹配买入', '部分还币', '全部还币'][statusOf(order)],
  all_coin_num: order.coins,
  unit_prise: yuan(order.cents),
  current_coin_num: filledOf(order),
  rest_coin_num: restOf(order),
  status: statusOf(order),
  is_able: order.isCancelled ? 0 : 1,
  time: order.create_time,
  detail_data: order.fills.map(({ coins, cents, create_time }) => ({
    coin_num: coins,
    total_prise: yuan(coins * cents),
    time: create_time,
  })),
})

/** The sale that a call is about: one of borrowed coins. */
const shortBy = (member: Member, id: unknown) => {
  const order = orderBy(member, id)
  return order.kind === 'short' ? order : refuse('没有这笔借币')
}

const cancelled =
  (id: string) =>
  ({ fields, member }: Call) => {
    // Looking an order up brings it up to date first, so it may just have been filled or have run
    // out; cancel then refuses.
    cancel(orderBy(member, fields[id]))
    return { msg: '撤销成功' }
  }

/** Between the original account, whose ledger names the movement, and the one that trades. */
const transfer = (from: 'gold' | 'trading', to: 'gold' | 'trading', name: string, remark: string) => (call: Call) => {
  checkPayment(call)
  const { fields, member } = call
  moveCoins(purseOf(member, from), purseOf(member, to), Number(fields.coin_num), name, { remark })
  return { msg: '转入成功' }
}

const market = 'new_lanqi/mcb/McbTrade'

export const calls: Calls = {
  [`${market}/mcb_trade_account`]: ({ member }) => ({
    mcb_data: { gold_coin: coinsIn(purseOf(member, 'trading')) },
    old_mcb_data: { coin_num: coinsIn(purseOf(member)) },
  }),
  [`${market}/password_verify`]: (call) => checkPayment(call),
  [`${market}/is_read`]: ({ member }) => (stepsOf(member).hasRead ? {} : refuse('请先阅读交易须知')),
  [`${market}/read_agreement`]: ({ member }) => {
    stepsOf(member).hasRead = true
  },
  [`${market}/mcb_change`]: transfer('gold', 'trading', '转出', '原账户转至交易账户'),
  [`${market}/mcb_change_out`]: transfer('trading', 'gold', '转入', '交易账户转至原账户'),

  [`${market}/index`]: ({ member }) => {
    // Called for its effect: it fills or cancels what waits, which changes the purse and the funds
    // read below.
    ordersOf(member)
    const purse = purseOf(member, 'trading')
    return {
      yesterday_data: lastDays(30).map((day) => ({ prise: yuan(averageOf(day)), prise_time: `${day} 00:00:00` })),
      mcb_data: { gold_coin: coinsIn(purse), frozen_gold_coin: purse.frozen },
      assert_data: fundsOf(member),
      now_time: marketTime(),
      now_data: pointsOf(marketTime().slice(0, 10)),
    }
  },
  [`${market}/index_new`]: ({ member }) => ({ assert_data: fundsOf(member) }),
  [`${market}/average_price`]: ({ fields }) => ({ data: pointsOf(`${fields.t}`) }),

  [`${market}/buy_mcb_by_have`]: (call) => told(placeAndTrade(call.member, wanted(call, 'buy'))),
  [`${market}/sell_mcb_by_have`]: (call) => told(placeAndTrade(call.member, wanted(call, 'sell'))),
  [`${market}/buy_list`]: orderList('buy'),
  [`${market}/sell_list`]: orderList('sell'),
  [`${market}/cancel_buy_order_redis`]: cancelled('buy_id'),
  [`${market}/cancel_sell_order_redis`]: cancelled('sell_id'),

  [`${market}/is_activate`]: ({ member }) =>
    stepsOf(member).isActive || levelOf(member) !== 'trainee' ? {} : refuse('借币账户未激活'),
  [`${market}/activate_account`]: ({ member }) => {
    if (!member.isVerified) refuse('请先完成实名认证')
    stepsOf(member).isActive = true
    return { msg: '激活成功' }
  },
  // Loans above the credit leave a rest of 0, not a negative one.
  [`${market}/borrow_info`]: ({ member }) => {
    const all_num = CREDITS[levelOf(member)]
    const node = nodeOf(member, 'planner')
    return {
      data: {
        planner_info: node ? titleOf(node) : '体验会员',
        all_num,
        rest_num: Math.max(0, all_num - borrowed(member)),
      },
    }
  },
  [`${market}/sell_mcb_by_borrow`](call) {
    const { member } = call
    const order = wanted(call, 'short')
    // In cents: with an average of 35 yesterday the least is 35, with 15 it is 20.
    const least = Math.max(20, yesterdaysAverage())
    if (order.cents < least) refuse(`借币卖出单价不得低于昨日均价，且不低于0.20元（当前最低${yuan(least)}元）`)
    // The new order counts on top of what is out: with a credit of 10,000 and 9,500 borrowed, 500
    // pass and 600 don't.
    if (order.coins + borrowed(member) > CREDITS[levelOf(member)]) refuse('超出可用借币额度')
    // The margin is checked only here, when `place` binds the order; too little in the account
    // refuses it before it is listed.
    return told(placeAndTrade(member, order))
  },
  [`${market}/borrow_list`]: ({ fields, member }) => {
    const type = Number(fields.type)
    // 5 lists all loans, cancelled ones too; 1 to 4 are the tabs of `stageOf`.
    const found = ordersOf(member).filter((order) => order.kind === 'short' && (type === 5 || stageOf(order) === type))
    return { data: pageOf(found, fields.p).map(loan) }
  },
  [`${market}/borrow_list_detail`]: ({ fields, member }) => ({
    data: repaymentsOf(shortBy(member, fields.sell_id)).map(repayment),
  }),
  [`${market}/buy_mcb_by_borrow`](call) {
    const short = shortBy(call.member, call.fields.sell_id)
    const order = wanted(call, 'repayment')
    // While a loan still sells, its size isn't final: cancelling the rest cuts it to what has
    // sold.
    if (waits(short)) refuse('尚未卖完无需还币')
    // What waits in other repayments is already taken off, so two orders can't return the same
    // coins.
    if (order.coins > owedOf(short)) refuse('买入数量超出需要还币的数量，请先撤销等待中的还币委托')
    // Sold at 35 cents, a coin may be bought back at 25 to 35; sold at 8, at 1 to 8. Since `trade`
    // sells at the limit or above, the proceeds cover the prices in this range.
    const [least, most] = [Math.max(1, short.cents - 10), short.cents]
    if (order.cents < least || order.cents > most) refuse(`还币单价应在${yuan(least)}至${yuan(most)}元之间`)
    // The link to the loan is what `repaymentsOf` searches for; without it a fill would not count
    // as returned.
    return told(placeAndTrade(call.member, { ...order, short }))
  },
}

export const changes: Changes = {
  [`${market}/read_agreement`]: '',
  [`${market}/mcb_change`]: 'old_code need_code coin_num',
  [`${market}/mcb_change_out`]: 'old_code need_code coin_num',
  [`${market}/buy_mcb_by_have`]: 'coin_num unit_prise',
  [`${market}/sell_mcb_by_have`]: 'coin_num unit_prise',
  [`${market}/cancel_buy_order_redis`]: 'buy_id',
  [`${market}/cancel_sell_order_redis`]: 'sell_id',
  [`${market}/activate_account`]: '',
  [`${market}/sell_mcb_by_borrow`]: 'coin_num unit_prise',
  [`${market}/buy_mcb_by_borrow`]: 'coin_num unit_prise sell_id',
}
