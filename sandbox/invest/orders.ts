/** Buying shares from the platform: the products, orders, and what becomes of them. */
import { inYuan } from '../../src/common/text/amounts'
import { daysSince } from '../basics/times'
import { type Calls, type Changes, pageOf, refuse } from '../server/calls'
import {
  canReturn,
  change,
  type Investment,
  invest,
  investments,
  issue,
  LEAST,
  MOST,
  products,
  settle,
} from '../world/investments'
import type { Member } from '../world/members'
import { review } from '../world/reviews'
import { nodesOf } from '../world/tree'

/**
 * Unpaid and cancelled share the 0, so the number alone can't tell them apart; pay_status and the
 * separate lists do.
 */
const PAYMENTS = { unpaid: 0, 'under way': 1, paid: 2, failed: 3, cancelled: 0 }
const REFUNDS = { none: 0, 'under way': 1, refunded: 2, failed: 3 }

const cents = ({ yuan }: Investment) => yuan * 100
/**
 * Order 7 made on 2024-05-03 is H202405030007. Just the last four digits of the id are kept, so
 * 12345 ends in 2345.
 */
const numberOf = ({ id, create_time }: Investment) =>
  `H${create_time.slice(0, 10).replaceAll('-', '')}${`${id}`.padStart(4, '0').slice(-4)}`

/**
 * A refund outranks the payment, since a refunded order was paid as well. A failed refund stops
 * showing once the shares are issued, and the order reads 已支付 again.
 */
function inWords({ payment, refund, isIssued }: Investment) {
  if (refund === 'refunded') return '已退款'
  if (refund === 'under way') return '退款中'
  if (refund === 'failed' && !isIssued) return '退款失败'
  return { unpaid: '未支付', 'under way': '支付中', paid: '已支付', failed: '支付失败', cancelled: '已取消' }[payment]
}

/**
 * The number of shares bought equals the yuan paid because a share costs 1.00, as sub_type tells
 * the app. A different price would need a calculation here.
 */
const record = (it: Investment) => ({
  id: it.id,
  order_number: numberOf(it),
  project_name: it.product.project_name,
  sub_type_id: it.product.id,
  pay_amount: inYuan(cents(it)),
  pay_status: inWords(it),
  pay_status_type: PAYMENTS[it.payment],
  refund_status_type: REFUNDS[it.refund],
  is_distribution: Number(it.isIssued),
  pay_stock_number: it.yuan,
  gift_stock_number: it.gift,
  create_time: it.create_time,
  pay_time: it.pay_time,
  update_time: it.update_time,
})

const ordersOf = ({ id }: Member) => investments.filter(({ client_id }) => client_id === id)
/**
 * The search covers the member's own orders alone, so somebody else's number is refused just like
 * one that doesn't exist. cards.ts relies on this as well.
 */
export const orderBy = (member: Member, id: unknown) =>
  ordersOf(member).find((it) => it.id === Number(id)) ?? refuse('没有这个订单')
const isCancelled = ({ payment }: Investment) => payment === 'cancelled'

function buy(member: Member, type_id: unknown, pay_amount: unknown) {
  const product = products.find(({ id }) => id === Number(type_id)) ?? refuse('没有这个产品')
  if (!nodesOf(member).some(({ platform_id }) => platform_id === 1)) refuse('您还不是投资人，请先申请身份', 101)
  // One unpaid order at a time. A failed one doesn't count, so a new order can be made beside it.
  if (ordersOf(member).some(({ payment }) => payment === 'unpaid')) refuse('您有未支付的订单，请先支付或取消', 99)
  const yuan = Number(pay_amount)
  // isInteger turns away fractions and, as NaN, text that is no number; both limits are allowed
  // amounts. With this last test passed, invest makes the order, so a refused purchase leaves none
  // behind.
  if (!(Number.isInteger(yuan) && yuan >= LEAST && yuan <= MOST)) refuse('投资金额不正确')
  invest(member, product, yuan)
}

/**
 * Covers failed orders and those under way too, so a failed payment can be tried again by code.
 */
const isDue = ({ payment }: Investment) => payment !== 'paid' && payment !== 'cancelled'

/** Orders whose payment by code the organisation has yet to confirm. */
const checked = new Set<Investment>()

function payByCode(member: Member, it: Investment) {
  if (!isDue(it)) refuse('该订单不能支付')
  // Asking for the code again while a review is open is no error: scan_pay still answers with the
  // address, but the organisation gets no second request.
  if (checked.has(it)) return
  checked.add(it)
  const facts = { 订单号: numberOf(it), 产品: it.product.project_name, 金额: `${inYuan(cents(it))}元` }
  review(member, '投资二维码付款', facts, {
    pass() {
      // The order leaves the set whichever way the review ends; otherwise it could neither be
      // cancelled nor put up for review again.
      checked.delete(it)
      if (isDue(it)) settle(it) // it may have been paid from a card meanwhile
    },
    sendBack() {
      checked.delete(it)
      // A card may have paid during the review, and such an order must not fall back to failed.
      if (it.payment === 'unpaid') change(it, { payment: 'failed' })
    },
  })
}

/** Members may cancel so many orders a day. */
const CANCELLED_A_DAY = 2

function cancel(member: Member, it: Investment) {
  if (it.payment !== 'unpaid') refuse('该订单不能取消')
  // Cancelling now would leave nothing to settle if the organisation then confirms the payment.
  if (checked.has(it)) refuse('该订单的付款正在核对，不能取消')
  // The day is taken from update_time, so two orders cancelled today block a third, while
  // yesterday's don't count.
  const today = ordersOf(member).filter((other) => isCancelled(other) && daysSince(other.update_time) === 0)
  if (today.length >= CANCELLED_A_DAY) refuse(`每天只能取消${CANCELLED_A_DAY}次订单`)
  change(it, { payment: 'cancelled' })
  return { msg: '订单已取消' }
}

function refund(member: Member, it: Investment) {
  if (!canReturn(it)) refuse('该订单不能退款')
  // Marked before the review is made, so a second request is refused while the first one waits.
  // After a refusal by the organisation the state is failed, and the member may ask again.
  change(it, { refund: 'under way' })
  // The fee is 1%, which is the number of yuan read as cents: an order for 10000 yuan is 1000000
  // cents, its fee is 10000 cents or 100 yuan, and 9900 yuan go back.
  const facts = {
    订单号: numberOf(it),
    金额: `${inYuan(cents(it))}元`,
    扣除手续费: `${inYuan(it.yuan)}元`,
    退还: `${inYuan(cents(it) - it.yuan)}元`,
  }
  review(member, '投资退款', facts, {
    pass: () => change(it, { refund: 'refunded' }),
    sendBack: () => change(it, { refund: 'failed' }),
  })
  return { msg: '退款申请已提交，请等待审核' }
}

const states = (it: Investment) => ({ pay_status_type: PAYMENTS[it.payment], refund_status_type: REFUNDS[it.refund] })

export const calls: Calls = {
  'sappUrl2/mczjapp/HpnProjectType/sub_type': () => ({
    data: products.map(({ id, project_name, interest, gift }) => ({
      id,
      project_name,
      annual_interest_rate: `${interest}`,
      duration: '12个月',
      min_invest_amount: inYuan(LEAST * 100),
      max_invest_amount: inYuan(MOST * 100),
      buy_proportion: LEAST,
      stock_price: '1.00',
      give_proportion: gift,
    })),
  }),
  'sappUrl2/mczjapp/HpnProjectBuy/project_buy': ({ fields, member }) => buy(member, fields.type_id, fields.pay_amount),
  'sappUrl2/mczjapp/HpnProjectBuy/get_order': ({ fields, member }) => ({
    data: pageOf(
      ordersOf(member).filter((it) => !isCancelled(it)),
      fields.page,
    ).map(record),
  }),
  'sappUrl2/mczjapp/HpnProjectBuy/get_other_order': ({ fields, member }) => ({
    data: pageOf(ordersOf(member).filter(isCancelled), fields.page).map(record),
  }),
  'sappUrl2/mczjapp/HpnProjectBuy/del_order': ({ fields, member }) => cancel(member, orderBy(member, fields.order_id)),
  'sappUrl3/mczjapp/HpnProjectBuy/refund': ({ fields, member }) => refund(member, orderBy(member, fields.order_id)),
  'sappUrl3/tavoapp/EndSevenHes/end_seven_day': ({ fields, member }) => {
    const it = orderBy(member, fields.id)
    // issue throws when the waiting period can't be ended, for example a second time, so the
    // message is sent just for shares that were issued.
    issue(it)
    return { msg: `犹豫期已结束，${it.product.id === 1 ? '数字权证' : '优先收益权'}已发放` }
  },

  'sappUrl3/mczjapp/HpnProjectBuy/scan_pay': ({ fields, member }) => {
    const it = orderBy(member, fields.order_id)
    payByCode(member, it)
    return { data: `https://pay.example/${numberOf(it)}` }
  },
  'sappUrl3/mczjapp/HpnProjectBuy/order_pay_query': ({ fields, member }) => {
    const it = orderBy(member, fields.order_id)
    // The query itself completes a payment under way. The reply reads the same object afterwards,
    // so settle has to change the order in place.
    if (it.payment === 'under way') settle(it) // by now the bank knows
    return { ...states(it), msg: it.payment === 'paid' ? '支付成功' : '支付失败，请重新支付' }
  },
  'sappUrl3/mczjapp/HpnProjectBuy/refund_pay_query': ({ fields, member }) => {
    const it = orderBy(member, fields.order_id)
    const msg = { none: '没有退款', 'under way': '退款审核中', refunded: '退款成功', failed: '退款失败' }[it.refund]
    // The order is paid, too: only what became of the refund is told.
    return { refund_status_type: REFUNDS[it.refund], msg }
  },
}

export const changes: Changes = {
  'sappUrl2/mczjapp/HpnProjectBuy/project_buy': 'type_id pay_amount',
  'sappUrl2/mczjapp/HpnProjectBuy/del_order': 'order_id',
  'sappUrl3/mczjapp/HpnProjectBuy/refund': 'order_id',
  'sappUrl3/tavoapp/EndSevenHes/end_seven_day': 'id',
  'sappUrl3/mczjapp/HpnProjectBuy/scan_pay': 'order_id',
}
