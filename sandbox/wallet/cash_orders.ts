/** Recharges and withdrawals through WeChat, and what the coin market keeps of the recharge account. */
import { inYuan, toCents } from '../../src/common/text/amounts'
import { type Calls, each, pageOf, refuse } from '../server/calls'
import { newOrder } from '../server/services'
import { daysAgo } from '../world/times'
import { book, cashOf, centsOf, newId } from './cash'

/**
 * The second recharge, for example, is 200 yuan, 5 days ago, with status 11. These orders are made
 * without booking anything, and none of the recharges is open. recharge and withdrawal are
 * constants declared further down, so this function must not run while the module is still
 * loading.
 */
const ordersOf = each(() => ({
  recharges: Array.from({ length: 12 }, (_, i) => recharge((i + 1) * 10_000, [1, 11, 3, 1, 4][i % 5], i * 4 + 1)),
  withdrawals: [withdrawal(30_000, 1, 5), withdrawal(10_000, 2, 11)],
  /** The WeChat account that receives withdrawals. One that was released can't be bound again. */
  weChat: 'none' as 'none' | 'bound' | 'released',
}))

/**
 * Status 0 is an open order, 1 a paid one, 2 a refunded one and 11 a cancelled one. Open and
 * cancelled orders have no pay_time.
 */
const recharge = (cents: number, pay_status = 0, days = 0) => ({
  id: newId(),
  type_id: 1,
  pay_amount: inYuan(cents),
  create_time: daysAgo(days),
  pay_time: pay_status && pay_status !== 11 ? daysAgo(days) : '',
  pay_status,
  pay_type: 1,
})

/**
 * Status 0 is open and 1 is paid out; only the latter has a draw_time.
 */
const withdrawal = (cents: number, draw_status = 0, days = 0) => ({
  id: newId(),
  draw_amount: inYuan(cents),
  create_time: daysAgo(days),
  draw_time: draw_status === 1 ? daysAgo(days) : '',
  draw_status,
  draw_type: 1,
})

/**
 * Ids arrive as text and are compared as numbers; a missing one becomes NaN and is refused.
 */
const find = <T extends { id: number }>(orders: T[], id: unknown) =>
  orders.find((order) => order.id === Number(id)) ?? refuse('没有这个订单')

export const calls: Calls = {
  'new_lanqi/mcb/McbTrade/index_new': ({ member }) => {
    const { usable, frozen } = cashOf(member).accounts.recharge
    return {
      assert_data: {
        usable_assets: inYuan(usable),
        unusable_assets: inYuan(frozen),
        bond: '100.00',
        mcb_sale: '30.00',
      },
    }
  },
  'new_lanqi/mcb/McbTrade/assets_detail_info_new': ({ fields, member }) => {
    const types = ['充值', '返税', '售币']
    // Works on copies, so the new type names don't reach the stored entries. A missing type_id or
    // t filters nothing; type_id 1 keeps the incomes, and t is compared with the beginning of
    // create_time.
    const fitting = cashOf(member)
      .accounts.recharge.entries.map((entry) => ({ ...entry, type_name: entry.inout_type ? types[0] : '提现' }))
      .filter(
        (entry) =>
          (!Number(fields.type_id) || entry.type_name === types[Number(fields.type_id) - 1]) &&
          entry.create_time.startsWith(fields.t ?? ''),
      )
    // The message depends on everything that fits, so an empty page past the end doesn't claim
    // that there are no bills.
    return { assert_data: pageOf(fitting, fields.p, 5), msg: fitting.length ? '' : '暂无账单' }
  },

  'new_lanqi/pay/Index/create_order': ({ fields, member }) => {
    // The amount is checked before the order exists. Nothing is booked until it is paid.
    const order = recharge(centsOf(fields.pay_amount))
    ordersOf(member).recharges.unshift(order)
    return { msg: '订单已生成', r_id: order.id }
  },
  'new_lanqi/pay/Index/pay_order': ({ fields, member }) => {
    const order = find(ordersOf(member).recharges, fields.r_id)
    if (order.pay_status) refuse('该订单不能支付')
    // Handed to newOrder as the step to take on payment, so it can run after this reply has gone
    // out.
    const paid = () => {
      // Asks again because the order may have been cancelled, or paid through a second pay_order,
      // in the meantime; otherwise the amount could be booked twice.
      if (order.pay_status) return
      Object.assign(order, { pay_status: 1, pay_time: daysAgo(0) })
      book(cashOf(member).accounts.recharge, toCents(order.pay_amount), 7, { remark: '微信充值' })
    }
    // newOrder takes yuan, not cents, and its result is JSON text, parsed here so that data is an
    // object.
    return { data: JSON.parse(newOrder(Number(order.pay_amount), paid)) }
  },
  'new_lanqi/pay/Index/order_lst': ({ fields, member }) => ({ data: pageOf(ordersOf(member).recharges, fields.p) }),
  'new_lanqi/pay/Index/cancel_order': ({ fields, member }) => {
    const order = find(ordersOf(member).recharges, fields.r_id)
    if (order.pay_status) refuse('该订单不能撤销')
    // Also stops a payment that was already begun: paid returns as soon as it finds this status.
    order.pay_status = 11
    return { msg: '订单已撤销' }
  },
  'new_lanqi/pay/Index/refund_order': ({ fields, member }) => {
    const order = find(ordersOf(member).recharges, fields.r_id)
    if (order.pay_status !== 1) refuse('该订单不能退款')
    // Comes before the new status: if the money is already spent, book refuses and the order stays
    // paid. Status 2 then keeps it from being refunded twice.
    book(cashOf(member).accounts.recharge, -toCents(order.pay_amount), 8, { remark: '充值退款' })
    order.pay_status = 2
    return { msg: '退款申请已提交，手续费5%' }
  },

  'new_lanqi/pay/Index/create_draw_order': ({ fields, member }) => {
    // The balance isn't looked at here but in draw_order, so an order for more than the account
    // holds can be created.
    const order = withdrawal(centsOf(fields.draw_amount))
    ordersOf(member).withdrawals.unshift(order)
    return { msg: '提现订单已生成', id: order.id }
  },
  'new_lanqi/pay/Index/draw_order': ({ fields, member }) => {
    const { withdrawals, weChat } = ordersOf(member)
    const order = find(withdrawals, fields.r_id)
    if (weChat !== 'bound') refuse('尚未绑定微信')
    if (order.draw_status) refuse('该订单已处理')
    // Refuses when the balance is too low, and the order then stays open for another try.
    book(cashOf(member).accounts.recharge, -toCents(order.draw_amount), 10, { remark: '提现到微信' })
    Object.assign(order, { draw_status: 1, draw_time: daysAgo(0) })
    return { msg: '提现成功' }
  },
  'new_lanqi/pay/Index/draw_order_lst': ({ fields, member }) => ({
    data: pageOf(ordersOf(member).withdrawals, fields.p),
  }),
  'new_lanqi/pay/Index/wx_app_id': ({ member }) => ({
    data: { is_subscribe: ordersOf(member).weChat === 'bound' ? 1 : 0, app_id: 'wx-sandbox' },
  }),
  'new_lanqi/pay/Index/wx_subscribe': ({ fields, member }) => {
    // Keeps the object whole, because the state is assigned to it below; a destructured weChat
    // would change only a local variable.
    const orders = ordersOf(member)
    if (!fields.code) refuse('授权失败，请重试')
    // The state goes from none to bound to released and never back. Binding again while bound
    // changes nothing.
    if (orders.weChat === 'released') refuse('该微信已解绑，不可再次绑定')
    orders.weChat = 'bound'
    return { msg: '绑定成功' }
  },
  'new_lanqi/pay/Index/wx_desubscribe': ({ member }) => {
    const orders = ordersOf(member)
    if (orders.weChat !== 'bound') refuse('尚未绑定微信')
    orders.weChat = 'released'
    return { msg: '解绑成功' }
  },
}
