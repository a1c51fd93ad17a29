/*
 * Builds a page with a tab for each payment state, where the tab's state number decides the
 * request, the icon, the time lines and the buttons of an order. The platform it was opened with
 * picks the calls and whether refunds are offered. Paying leads on to the details page, while a
 * refund is asked for right here.
 */
import { orDash } from '../../common/text/amounts'
import { toned } from '../../platform/tone'
import { tabsPage } from '../../ui/list_pages/tabs_page'
import { refusals } from '../../ui/lists/list'
import { line } from '../../ui/look/rows'
import { moveMoney } from '../../wallet/move_money'
import { BROKERS, openExams, type Track } from '../exams/tracks'
import { type FeeOrder, feeCall, readingCalls } from './fee_order'

/** The place is the state that the server knows. */
const STATES = ['未支付', '已支付', '已退款']
/**
 * The keys are 0, 1 and 2. They go to the server as `status`, so the labels above can't be
 * reordered.
 */
const [UNPAID, PAID, REFUNDED] = STATES.keys()

/** The fees of a track. Only brokers get theirs back. */
export const orderList = tabsPage<FeeOrder>((page) => {
  const { ask, extras, reload, showConfirm, startOver } = page
  const { platform } = extras<{ platform: Track }>()
  // The plus turns a platform that came as text into a number, or the strict comparison would
  // fail.
  const isForBrokers = +platform === BROKERS

  async function refund({ type_id, id }: FeeOrder) {
    const words = { title: '退款', yes: '确认', no: '取消' }
    if (!(await showConfirm('退款需要收取5%手续费哦，确定要申请退款吗', words))) return
    await moveMoney(page, feeCall('refund_deal'), { type_id, id }, startOver, { rereads: true, what: '退款' })
  }

  const buttons = (order: FeeOrder, state: number) => [
    isForBrokers &&
      Number(order.is_refund) === 1 && {
        text: state === UNPAID ? '部分退款' : '申请退款',
        tap: () => refund(order),
      },
    state === UNPAID && {
      text: '去支付',
      tap: () => openExams(page, 'pay/order_details', { datas: { ...order, platform } }),
    },
  ]

  // `slice(0, REFUNDED)` is `slice(0, 2)`: without refunds the third tab is left out and the
  // numbers of the others stay.
  return {
    title: '订单列表',
    link: { text: '刷新', tap: reload },
    tabs: isForBrokers ? STATES : STATES.slice(0, REFUNDED),
    reloadsOn: ['pay_suc'],
    list: (state) => ({
      fullPage: Number.POSITIVE_INFINITY,
      ask: () => ask(readingCalls(platform).list, { status: state, type_id: platform }, { wait: true }),
      says: refusals,
      foot: { end: '', empty: '暂无订单' },
      row: (it) => ({
        title: it.type_name,
        icon: toned('certificate', state === UNPAID ? 'gold' : state === PAID ? 'green' : 'grey'),
        lines: [
          line('订单金额：', `${orDash(it.pay_money)}元`),
          line('订单编号：', it.pay_no),
          state !== REFUNDED && line('创建时间：', it.create_time),
          state === PAID && line('支付时间：', it.pay_time),
          state === REFUNDED && line('退款时间：', it.refund_time),
        ],
        buttons: state === REFUNDED ? [] : buttons(it, state),
      }),
    }),
  }
})
