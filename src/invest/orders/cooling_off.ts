/** For seven days, the day of the payment among them, an order can still be given back. */
import { dayOf } from '../../common/text/dates'
import { todaysParts } from '../../common/text/server_time'
import { isIssued, type Order, refundOf } from './order'
import { kindOf } from './products'

export const DAYS = 7

/** A day of the calendar as a number: no clock change makes one longer or shorter. */
const DAY = 86_400_000
const numbered = (year: number, month: number, day: number) => Date.UTC(year, month - 1, day) / DAY

/** Where an order stands that was paid at `pay_time`; nothing while the server hasn't written that time. */
export function coolingOff(pay_time?: string | null) {
  const [year, month, day] = dayOf(pay_time).split('-').map(Number)
  const first = numbered(year, month, day)
  if (Number.isNaN(first)) return
  const passed = numbered(...todaysParts()) - first
  return {
    /** The last day: "2026-12-31". */
    end: new Date((first + DAYS - 1) * DAY).toISOString().slice(0, 10),
    isOver: passed >= DAYS,
    /** Days that have begun, at most all. */
    begun: Math.min(Math.max(passed, 0) + 1, DAYS),
  }
}

/** What the member has to know when a paid order opens, until its shares are there. */
export function noticeOf(order: Order): { title: string; text: string } | undefined {
  if (isIssued(order) || !order.pay_time) return
  if (refundOf(order) === 'under way') return { title: '退款中', text: '当前正在申请退款中' }
  if (refundOf(order) === 'refunded') return { title: '退款完成', text: '该订单已成功退款' }
  if (refundOf(order) === 'failed') return { title: '退款失败', text: '退款失败，可继续退款' }

  const cooling = coolingOff(order.pay_time)
  const kind = kindOf(order.sub_type_id)
  if (!cooling || cooling.isOver || !kind) return
  return {
    title: '犹豫期',
    text: `当前还在犹豫期内，我的资产暂无相应的${kind.brings}，犹豫期截止日为\n${cooling.end}\n超过犹豫期则不能退款，请留意`,
  }
}
