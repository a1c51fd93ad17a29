/** Recharges and withdrawals through WeChat. */
import { inYuan } from '../../src/common/text/amounts'
import { newId } from '../basics/draws'
import { daysAgo } from '../basics/times'
import { type Calls, type Changes, each, pageOf, refuse } from '../server/calls'
import { newOrder } from '../server/services'
import { accountOf, book, centsOf } from '../world/cash'
import { type Member, wang } from '../world/members'
import { review } from '../world/reviews'

/**
 * One shape serves recharges and withdrawals. The ledger keeps withdrawals as negative sums, while
 * `cents` here is without a sign; the minus is put on where a call books the money.
 */
interface Order {
  id: number
  cents: number
  state: keyof typeof STATES
  create_time: string
  /** When it was paid, or paid out; empty until then. */
  done_time: string
  /** By bank transfer. */
  isOffline?: boolean
}

/** What the app calls them: `pay_status` of a recharge, and `draw_status` of a withdrawal. */
const STATES = { open: 0, done: 1, refunding: 2, refunded: 3, refused: 4, cancelled: 11 }
/**
 * The app numbers the two kinds differently: a refused withdrawal is 2, whereas 2 on a recharge
 * means that its refund is pending and a refused refund is 4.
 */
const DRAW_STATES: Partial<Record<Order['state'], number>> = { open: 0, done: 1, refused: 2 }

/** It has moved no money. */
const order = (id: number, cents: number, state: Order['state'] = 'open', days = 0): Order => ({
  id,
  cents,
  state,
  create_time: days ? daysAgo(days, 14) : daysAgo(0),
  done_time: '',
})

/** What was paid before the start, as the account's ledger has it. A refund of the same sum belongs to it. */
function pastOrders(member: Member, kind: 'recharge' | 'withdrawal'): Order[] {
  // Both kinds are read from the recharge account, as that is also the account `pay_order` and
  // `draw_order` book to.
  const { entries } = accountOf(member, 'recharge')
  // A refund has the opposite sign of what it returns: a recharge of 50_000 cents is matched by a
  // refund of -50_000. The sum alone decides, not an id.
  const isRefunded = (cents: number) => entries.some((entry) => entry.kind === 'refund' && entry.cents === -cents)
  // The order takes over the id and time of its ledger entry. A remark without 微信 marks it as paid
  // by bank transfer.
  return entries
    .filter((entry) => entry.kind === kind)
    .map(({ id, cents, remark, create_time }) => ({
      id,
      cents: Math.abs(cents),
      state: isRefunded(cents) ? 'refunded' : 'done',
      create_time,
      done_time: create_time,
      isOffline: !remark.includes('微信'),
    }))
}

/**
 * Sorts the given array in place, so hand it a fresh one. It compares the times as text, which
 * needs a format whose alphabetical order is the order in time.
 */
const latestFirst = (orders: Order[]) => orders.sort((one, other) => other.create_time.localeCompare(one.create_time))

/**
 * The calls below change these lists and orders in place, so they rely on getting the same object
 * for a member every time. The nine sample recharges have ids 1 to 9 and sums of 30_000 to 110_000
 * cents, 1 to 33 days old; `i % 4` leaves ids 1, 5 and 9 open and the others cancelled.
 */
const ordersOf = each((member) => ({
  recharges: latestFirst([
    ...pastOrders(member, 'recharge'),
    ...(member === wang
      ? Array.from({ length: 9 }, (_, i) => order(i + 1, (i + 3) * 10_000, i % 4 ? 'cancelled' : 'open', i * 4 + 1))
      : []),
  ]),
  withdrawals: latestFirst([
    ...pastOrders(member, 'withdrawal'),
    ...(member === wang ? [order(1, 30_000, 'open', 5), order(3, 20_000, 'refused', 30)] : []),
  ]),
  /** The WeChat account that receives withdrawals. One that was released can't be bound again. */
  weChat: (member === wang ? 'bound' : 'none') as 'none' | 'bound' | 'released',
}))

/**
 * Ids may arrive as text, hence `Number`. An unknown or unreadable id ends the call in `refuse`,
 * so callers can use the result without a check.
 */
const find = (orders: Order[], id: unknown) => orders.find((order) => order.id === Number(id)) ?? refuse('没有这个订单')

/**
 * A recharge goes from open to done or cancelled, and from done through refunding to refunded or
 * refused. Each step tests the state it starts from, so a repeated call is refused instead of
 * moving money twice.
 */
export const calls: Calls = {
  'new_lanqi/pay/Index/create_order': ({ fields, member }) => {
    // Making the order books nothing; the account changes only once the payment has come through.
    const made = order(newId(), centsOf(fields.pay_amount))
    // The list is sorted just once, when it is built, so a new order has to go in at the front to
    // keep the latest first.
    ordersOf(member).recharges.unshift(made)
    return { msg: '订单已生成', r_id: made.id }
  },
  'new_lanqi/pay/Index/pay_order': ({ fields, member }) => {
    // This is the order in the member's list, not a copy, so the state set below shows in the next
    // `order_lst`.
    const paid = find(ordersOf(member).recharges, fields.r_id)
    if (paid.state !== 'open') refuse('该订单不能支付')
    // `newOrder` takes the sum in yuan, hence the division: 30_000 cents become 300. The money is
    // booked in the callback, not while this call runs.
    const data = newOrder(paid.cents / 100, () => {
      // The order may have been cancelled, or paid through another `pay_order`, since the test
      // above. Without this second test the same recharge could be booked twice.
      if (paid.state !== 'open') return
      Object.assign(paid, { state: 'done', done_time: daysAgo(0) })
      book(accountOf(member, 'recharge'), paid.cents, 'recharge', { remark: '微信充值' })
    })
    // `newOrder` returns JSON as text; it is parsed so that the answer holds an object and not a
    // string.
    return { data: JSON.parse(data) }
  },
  'new_lanqi/pay/Index/order_lst': ({ fields, member }) => ({
    data: pageOf(ordersOf(member).recharges, fields.p).map(
      ({ id, cents, state, create_time, done_time, isOffline }) => ({
        id,
        type_id: isOffline ? 2 : 1,
        pay_amount: inYuan(cents),
        create_time,
        pay_time: done_time,
        pay_status: STATES[state],
        pay_type: isOffline ? 0 : 1,
      }),
    ),
  }),
  'new_lanqi/pay/Index/cancel_order': ({ fields, member }) => {
    const cancelled = find(ordersOf(member).recharges, fields.r_id)
    // Only an open order can be cancelled, and no money has been booked for it, so there is
    // nothing to give back.
    if (cancelled.state !== 'open') refuse('该订单不能撤销')
    cancelled.state = 'cancelled'
    return { msg: '订单已撤销' }
  },
  'new_lanqi/pay/Index/refund_order': ({ fields, member }) => {
    const returned = find(ordersOf(member).recharges, fields.r_id)
    if (returned.state !== 'done') refuse('该订单不能退款')
    // The sum leaves the account when the refund is asked for, not when it is granted, so it can't
    // be spent while the decision is pending. Should `book` throw, the order stays done.
    book(accountOf(member, 'recharge'), -returned.cents, 'refund', { remark: '充值退款' })
    returned.state = 'refunding'
    review(
      member,
      '充值退款',
      { 金额: `${inYuan(returned.cents)} 元` },
      {
        // No booking here, as the money was already taken with the request.
        pass() {
          returned.state = 'refunded'
        },
        // Undoes the request: a refund of -50_000 cents is followed by one of 50_000, with the
        // decision's remark. The order ends as refused and not as done, so it can't be sent in for
        // a refund again.
        sendBack(remark) {
          returned.state = 'refused'
          book(accountOf(member, 'recharge'), returned.cents, 'refund', { remark })
        },
      },
    )
    return { msg: '退款申请已提交，手续费5%' }
  },

  'new_lanqi/pay/Index/create_draw_order': ({ fields, member }) => {
    // Holds back no money; the sum is booked by `draw_order`.
    const made = order(newId(), centsOf(fields.draw_amount))
    ordersOf(member).withdrawals.unshift(made)
    return { msg: '提现订单已生成', id: made.id }
  },
  'new_lanqi/pay/Index/draw_order': ({ fields, member }) => {
    const { withdrawals, weChat } = ordersOf(member)
    const drawn = find(withdrawals, fields.r_id)
    // All three tests come before the booking, so a refused withdrawal leaves both the account and
    // the order as they were.
    if (weChat !== 'bound') refuse('尚未绑定微信')
    if (drawn.state !== 'open') refuse('该订单已处理')
    book(accountOf(member, 'recharge'), -drawn.cents, 'withdrawal', { remark: '提现到微信' })
    Object.assign(drawn, { state: 'done', done_time: daysAgo(0) })
    return { msg: '提现成功' }
  },
  'new_lanqi/pay/Index/draw_order_lst': ({ fields, member }) => ({
    data: pageOf(ordersOf(member).withdrawals, fields.p).map(
      ({ id, cents, state, create_time, done_time, isOffline }) => ({
        id,
        draw_amount: inYuan(cents),
        create_time,
        draw_time: done_time,
        draw_status: DRAW_STATES[state],
        draw_type: isOffline ? 0 : 1,
      }),
    ),
  }),

  'new_lanqi/pay/Index/wx_app_id': ({ member }) => ({
    data: { is_subscribe: ordersOf(member).weChat === 'bound' ? 1 : 0, app_id: 'wx-sandbox' },
  }),
  'new_lanqi/pay/Index/wx_subscribe': ({ fields, member }) => {
    const orders = ordersOf(member)
    if (!fields.code) refuse('授权失败，请重试')
    // The binding moves from none to bound to released and never back. Binding again while bound
    // changes nothing.
    if (orders.weChat === 'released') refuse('该微信已解绑，不可再次绑定')
    orders.weChat = 'bound'
    return { msg: '绑定成功' }
  },
  'new_lanqi/pay/Index/wx_desubscribe': ({ member }) => {
    const orders = ordersOf(member)
    if (orders.weChat !== 'bound') refuse('尚未绑定微信')
    // Not set back to none, as `wx_subscribe` would then accept a new binding.
    orders.weChat = 'released'
    return { msg: '解绑成功' }
  },
}

/**
 * The calls that change something, each with its field names in one string parted by spaces. The
 * keys repeat those of `calls` and have to be kept in step; the two lists and `wx_app_id` only
 * read and are left out.
 */
export const changes: Changes = {
  'new_lanqi/pay/Index/create_order': 'shop_id pay_amount',
  'new_lanqi/pay/Index/pay_order': 'shop_id r_id pay_type',
  'new_lanqi/pay/Index/cancel_order': 'r_id',
  'new_lanqi/pay/Index/refund_order': 'r_id',
  'new_lanqi/pay/Index/create_draw_order': 'type_id draw_amount',
  'new_lanqi/pay/Index/draw_order': 'shop_id r_id draw_type',
  'new_lanqi/pay/Index/wx_subscribe': 'code',
  'new_lanqi/pay/Index/wx_desubscribe': '',
}
