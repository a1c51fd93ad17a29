/** Orders through WeChat: money into the recharge account, and out of it. */
import { accepted, once } from '../common/flow'
import type { Page } from '../common/page'
import { settings } from '../common/settings'
import { family } from '../ui/family'
import { listPage } from '../ui/list_page'
import { line, type Row, type Shown } from '../ui/rows'
import OrderForm from './OrderForm.vue'
import { settle } from './settle'

/**
 * The base address has to end with a slash, as the path is put right behind it.
 */
export const orderCall = (action: string) => `${settings.new_lanqi}pay/Index/${action}`

const money = (path: string) => `html/common/money/${path}`
/** A page beside the payment password's, by its id. */
const paid = (path: string) => ({ to: money(path), id: `html-common-money-password-${path}`, wait: true })

/**
 * Whoever fires an event at one of these lists needs the id given here: it has `password-` in it,
 * which the path alone would not suggest.
 */
export const lists = { recharges: paid('page_order_list'), withdrawals: paid('page_draw_order_list') }
const payment = paid('page_pay')
const payout = paid('page_draw_pay')

const orderForm = family(OrderForm)

export const recharge = orderForm(({ ask, notice, openPage, toast }) => ({
  title: '充值',
  records: { text: '充值记录', ...lists.recharges },
  heading: '充值金额',
  placeholder: '请输入需充值金额',
  button: '确定充值',
  async submit(pay_amount) {
    // Written as a negated comparison so that an empty or unreadable amount is refused, too: NaN
    // is not at least 100. 250 leaves a remainder of 50 and is refused, 300 passes.
    if (!(Number(pay_amount) >= 100) || Number(pay_amount) % 100) return toast('充值金额需为100的整数倍')
    // Payment starts only with an order that the server has accepted; otherwise there is no `r_id`
    // to pay for and the member stays on the form.
    const order = await accepted(ask(orderCall('create_order'), { shop_id: 1, pay_amount }, { wait: true }), notice)
    if (order) openPage(payment.to, { pay_num: pay_amount, r_id: order.r_id }, payment)
  },
}))

export const withdrawal = orderForm(({ ask, notice, openPage, toast }) => ({
  title: '提现',
  records: { text: '提现记录', ...lists.withdrawals },
  heading: '提现金额',
  explanation: { text: '扣税说明', to: 'html/common/explain/draw_ex', wait: true },
  placeholder: '请输入需提现金额',
  button: '确定提现',
  entries: [
    { text: '绑定', to: money('bind_draw'), extras: { post_type: 3 } },
    { text: '解除绑定', to: money('un_bind') },
  ],
  async submit(draw_amount) {
    // The point is looked for in the text, because as a number '5.0' would pass for whole. 0.5
    // already fails the first condition.
    if (!(Number(draw_amount) >= 1) || `${draw_amount}`.includes('.')) return toast('提现金额必须大于0且为整数')
    const order = await accepted(ask(orderCall('create_draw_order'), { type_id: 1, draw_amount }, { wait: true }), notice)
    // This call names the new order `id`, where `create_order` says `r_id`. The next page expects
    // `r_id` in both cases.
    if (order) openPage(payout.to, { pay_num: draw_amount, r_id: order.id }, payout)
  },
}))

/**
 * What both kinds of orders are turned into, so that one list can show them. Status codes are not
 * part of it; buttons read those from the record as sent.
 */
interface Order {
  id: number
  amount: string
  created: string
  /** Only what has been paid says when and through what. */
  paid?: { label: string; at: string; through?: string }
  state?: Shown
}

/** A list of orders, newest first. `word` tells what they do with the money. */
const orderList = <R>(word: string, action: string, read: (order: R) => Order, buttons: (page: Page) => (order: Order, sent: R) => Row['buttons']) =>
  listPage<R>((page) => {
    // A payment page fires this once an order is paid or may have been; the order's state and
    // buttons are out of date then.
    page.on('pay_suc', page.reload)
    const buttonsOf = buttons(page)
    return {
      title: `${word}记录`,
      ask: (p) => page.ask(orderCall(action), { p }, { wait: true }),
      endsWhenLost: true,
      // The row is built from the order as read, but the buttons get the raw record as well, since
      // what can be done depends on its status. Without `paid` the lines on time and channel drop
      // out.
      row(sent) {
        const order = read(sent)
        const { amount, created, paid, state } = order
        return {
          title: `${word}金额`,
          side: `${amount}元`,
          lines: [line('下单时间', created), paid && line(paid.label, paid.at), paid && line(`${word}渠道`, paid.through), line(`${word}状态`, state)],
          buttons: buttonsOf(order, sent),
        }
      },
    }
  })

interface Recharge {
  id: number
  /** 1: can be refunded once it is paid. */
  type_id: number
  pay_amount: string
  create_time: string
  pay_time: string
  pay_status: number
  pay_type: number
}

const UNPAID = 0
const PAID = 1
/**
 * Looked up by `pay_status`. A code without an entry gives no state.
 */
const RECHARGE_STATES: Record<number, Shown> = {
  [UNPAID]: { text: '未支付', tone: 'gold' },
  [PAID]: { text: '已支付', tone: 'green' },
  2: { text: '退款中', tone: 'gold' },
  3: '退款成功',
  4: { text: '退款失败', tone: 'red' },
  11: '已取消',
}

/**
 * Time and channel are shown for status 1 only, so an order being refunded lists neither.
 * `pay_type` is a place in the list of channels: 1 gives 微信支付. The plus signs let codes that come
 * as text compare as numbers.
 */
export const recharges = orderList<Recharge>(
  '充值',
  'order_lst',
  (it) => ({
    id: it.id,
    amount: it.pay_amount,
    created: it.create_time,
    paid: +it.pay_status === PAID ? { label: '支付时间', at: it.pay_time, through: ['线下支付', '微信支付', '支付宝支付'][it.pay_type] } : undefined,
    state: RECHARGE_STATES[it.pay_status],
  }),
  (page) => {
    // Cancelling and refunding go through the same `once`, shared by the rows of the page.
    const [send] = once(async (action: string, { id }: Order, question?: string) => {
      // Only a refund brings a question. If the member declines it, nothing is sent.
      if (question && !(await page.showConfirm(question, { title: '提示', yes: '确认' }))) return
      if (await settle(page, orderCall(action), { r_id: id }, page.reload)) page.reload()
    })
    // An unpaid order can be cancelled or paid, a paid one of type 1 refunded. In any other state
    // the three entries are false and no button remains.
    return (order, { pay_status, type_id }) => [
      +pay_status === UNPAID && { text: '撤销订单', tone: 'grey', tap: () => send('cancel_order', order) },
      +pay_status === UNPAID && { text: '去支付', tap: () => page.openPage(payment.to, { pay_num: order.amount, r_id: order.id }, payment) },
      +pay_status === PAID && +type_id === 1 && { text: '退款', tone: 'grey', tap: () => send('refund_order', order, '申请退款会产生5%的手续费，且不可退还，请谨慎操作') },
    ]
  },
)

interface Withdrawal {
  id: number
  draw_amount: string
  create_time: string
  draw_time: string
  draw_status: number
  draw_type: number
}

/**
 * The place in the list is the `draw_status`: 0 waits, 1 succeeded, 2 failed.
 */
const WITHDRAWAL_STATES: Shown[] = [
  { text: '待提现', tone: 'gold' },
  { text: '提现成功', tone: 'green' },
  { text: '提现失败', tone: 'red' },
]

/**
 * Only a waiting order, status 0, can be taken on to the payout page; a failed one offers no
 * button. When and through what it was paid out is shown for status 1.
 */
export const withdrawals = orderList<Withdrawal>(
  '提现',
  'draw_order_lst',
  (it) => ({
    id: it.id,
    amount: it.draw_amount,
    created: it.create_time,
    paid: +it.draw_status === 1 ? { label: '提现时间', at: it.draw_time, through: ['线下', '微信', '支付宝'][it.draw_type] } : undefined,
    state: WITHDRAWAL_STATES[it.draw_status],
  }),
  ({ openPage }) =>
    ({ id, amount }, { draw_status }) =>
      +draw_status === 0 ? [{ text: '去提现', tap: () => openPage(payout.to, { pay_num: amount, r_id: id }, payout) }] : [],
)
