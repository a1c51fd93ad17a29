/** Orders through WeChat: money into the recharge account, and out of it. */
import { settings } from '../../common/shared/settings'
import { toned } from '../../platform/tone'
import { family } from '../../ui/family'
import { line, type Shown } from '../../ui/look/rows'
import { inWallet } from '../in_wallet'
import { moveMoney } from '../move_money'
import OrderForm from './OrderForm.vue'
import OrderList from './OrderList.vue'

/**
 * Nothing is put between the setting and `pay/Index/`, so settings.new_lanqi has to end with its
 * own slash.
 */
export const orderCall = (action: string) => `${settings.new_lanqi}pay/Index/${action}`

/** A page beside the payment password's, by its id. */
const paid = (path: string) => ({ to: inWallet(path), id: `html-common-money-password-${path}`, wait: true })

/**
 * The ids in here are also where `pay_suc` is sent, from this file and from the payment and payout
 * pages, so that an open list learns of a change.
 */
export const lists = { recharges: paid('page_order_list'), withdrawals: paid('page_draw_order_list') }
const payment = paid('page_pay')
const payout = paid('page_draw_pay')

const orderForm = family(OrderForm)

/**
 * Submitting creates the order first and opens the payment page with its number afterwards; no
 * money moves on this form.
 */
export const recharge = orderForm(({ change, fire, notice, openPage, toast }) => ({
  title: '充值',
  records: { text: '充值记录', ...lists.recharges },
  heading: '充值金额',
  placeholder: '请输入需充值金额',
  button: '确定充值',
  async submit(pay_amount) {
    // Written as a negated >= so that NaN is refused too: text that is no number fails the
    // comparison. An empty field counts as 0 and fails as well. 250 leaves a remainder of 50 and
    // is refused, 20000 leaves none.
    if (!(Number(pay_amount) >= 100) || Number(pay_amount) % 100 !== 0) return toast('充值金额需为100的整数倍')
    const changed = () => fire(lists.recharges.id, 'pay_suc')
    const how = { changed, tell: notice, seenIn: '充值记录' }
    const order = await change(orderCall('create_order'), { shop_id: 1, pay_amount }, how)
    // pay_num is handed on as it was entered, and the next page writes it on its button. Without
    // an order there is no r_id to pay for, so the form stays.
    if (order) openPage(payment.to, { pay_num: pay_amount, r_id: order.r_id }, payment)
  },
}))

/**
 * Works like `recharge`, with its own rule for the sum and its own list. The entry for binding
 * passes post_type 3, which makes that page offer both channels.
 */
export const withdrawal = orderForm(({ change, fire, notice, openPage, toast }) => ({
  title: '提现',
  records: { text: '提现记录', ...lists.withdrawals },
  heading: '提现金额',
  explanation: { text: '扣税说明', to: 'html/common/explain/draw_ex', wait: true },
  placeholder: '请输入需提现金额',
  button: '确定提现',
  entries: [
    { text: '绑定', to: inWallet('bind_draw'), extras: { post_type: 3 } },
    { text: '解除绑定', to: inWallet('un_bind') },
  ],
  async submit(draw_amount) {
    // Looking for a dot refuses 2.0 along with 2.5, so the sum must be typed as a whole number. 37
    // passes; 0, an empty field and words fail the first test.
    if (!(Number(draw_amount) >= 1) || `${draw_amount}`.includes('.')) return toast('提现金额必须大于0且为整数')
    const changed = () => fire(lists.withdrawals.id, 'pay_suc')
    const how = { changed, tell: notice, seenIn: '提现记录' }
    const order = await change(orderCall('create_draw_order'), { type_id: 1, draw_amount }, how)
    // This call answers with `id` where `create_order` answers with `r_id`; the payout page
    // expects r_id for either.
    if (order) openPage(payout.to, { pay_num: draw_amount, r_id: order.id }, payout)
  },
}))

const orderList = family(OrderList)

interface Recharge {
  id: number
  /** 1: can be refunded once it is paid. */
  type_id: number | string
  pay_amount: string
  create_time: string
  pay_time: string
  pay_status: number | string
  pay_type: number
}

/**
 * Looked up by the status as a string, so 1 and '1' find the same entry. A status that is not
 * listed gives undefined, and the row shows its label alone.
 */
const RECHARGE_STATES: Record<string, Shown> = {
  0: toned('未支付', 'gold'),
  1: toned('已支付', 'green'),
  2: toned('退款中', 'gold'),
  3: '退款成功',
  4: toned('退款失败', 'red'),
  11: '已取消',
}

export const recharges = orderList((page) => {
  const { fire, openPage, showConfirm, view } = page
  // Sent to this very list by its own id, which makes it read its orders anew.
  const changed = () => fire(view.id, 'pay_suc')
  // Cancelling and refunding both run through here. Only the refund passes a question, and a no to
  // it ends the method before anything is sent. moveMoney then makes the call, and is given
  // `changed` so the list can follow.
  async function change(action: string, r_id: number, what: string, question?: string) {
    if (question && !(await showConfirm(question, { title: '提示', yes: '确认' }))) return
    await moveMoney(page, orderCall(action), { r_id }, changed, { rereads: true, what })
  }
  return {
    title: '充值记录',
    caption: '充值金额',
    url: orderCall('order_lst'),
    // Turns a row from the server into what the list draws. Conditions that do not hold leave
    // `false` in the arrays in place of a line or button. An open order can be cancelled or paid;
    // a paid one gains its time and channel, and a refund button if type_id is 1.
    read({ id, type_id, pay_amount, create_time, pay_time, pay_status, pay_type }: Recharge) {
      const isOpen = `${pay_status}` === '0'
      const isPaid = `${pay_status}` === '1'
      return {
        amount: pay_amount,
        lines: [
          line('下单时间', create_time),
          isPaid && line('支付时间', pay_time),
          isPaid && line('充值渠道', ['线下支付', '微信支付', '支付宝支付'][pay_type]),
          line('充值状态', RECHARGE_STATES[`${pay_status}`], { tag: true }),
        ],
        buttons: [
          isOpen && { text: '撤销订单', tone: 'grey', tap: () => change('cancel_order', id, '撤销订单') },
          isOpen && { text: '去支付', tap: () => openPage(payment.to, { pay_num: pay_amount, r_id: id }, payment) },
          isPaid &&
            +type_id === 1 && {
              text: '退款',
              tone: 'grey',
              // The fee is spelled out in the question, so the member has agreed to it before the
              // request goes out.
              tap: () => change('refund_order', id, '退款', '申请退款会产生5%的手续费，且不可退还，请谨慎操作'),
            },
        ],
      }
    },
  }
})

interface Withdrawal {
  id: number
  draw_amount: string
  create_time: string
  draw_time: string
  draw_status: number | string
  draw_type: number
}

/**
 * The codes differ in meaning from those of a recharge: 2 is a failed withdrawal here, but a
 * refund under way there.
 */
const WITHDRAWAL_STATES: Record<string, Shown> = {
  0: toned('待提现', 'gold'),
  1: toned('提现成功', 'green'),
  2: toned('提现失败', 'red'),
}

export const withdrawals = orderList(({ openPage }) => ({
  title: '提现记录',
  caption: '提现金额',
  url: orderCall('draw_order_lst'),
  // Only status 0 offers the button to go on, and only status 1 shows time and channel. draw_type
  // is a position in the channel names: 1 gives 微信.
  read({ id, draw_amount, create_time, draw_time, draw_status, draw_type }: Withdrawal) {
    const isDone = `${draw_status}` === '1'
    return {
      amount: draw_amount,
      lines: [
        line('下单时间', create_time),
        isDone && line('提现时间', draw_time),
        isDone && line('提现渠道', ['线下', '微信', '支付宝'][draw_type]),
        line('提现状态', WITHDRAWAL_STATES[`${draw_status}`], { tag: true }),
      ],
      buttons: [
        `${draw_status}` === '0' && {
          text: '去提现',
          tap: () => openPage(payout.to, { pay_num: draw_amount, r_id: id }, payout),
        },
      ],
    }
  },
}))
