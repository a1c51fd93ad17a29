/** An order, and what its three states allow. The server sends all fields as numbers or texts. */
import type { Page } from '../../common/page'
import { entriesOf } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { type Tone, toned } from '../../platform/tone'
import type { Shown } from '../../ui/look/rows'

export interface Order {
  id: number | string
  order_number: string
  project_name: string
  /** The product. */
  sub_type_id: number | string
  pay_amount: number | string
  /** How it stands, in the server's words. */
  pay_status: string
  pay_status_type: number | string
  refund_status_type: number | string
  /** 1 once the buyer has the shares. */
  is_distribution: number | string
  pay_stock_number: number | string
  gift_stock_number: number | string
  create_time: string
  /** Empty while it is unpaid, and for a moment after. */
  pay_time?: string | null
  update_time?: string
}

const PAYMENT = ['unpaid', 'under way', 'paid', 'failed'] as const
const REFUND = ['none', 'under way', 'refunded', 'failed'] as const

export const paymentOf = (order: Order) => PAYMENT[+order.pay_status_type]
export const refundOf = (order: Order) => REFUND[+order.refund_status_type]
export const isIssued = (order: Order) => +order.is_distribution === 1

/** It is paid, and the money can still be asked back. */
export const canReturn = (order: Order) =>
  !isIssued(order) && paymentOf(order) === 'paid' && ['none', 'failed'].includes(refundOf(order))

/** Nothing is under way or has failed: the bank can't tell more. */
export const isSettled = (order: Order) =>
  ['unpaid', 'paid'].includes(paymentOf(order)) && ['none', 'refunded'].includes(refundOf(order))

function toneOf(order: Order): Tone | undefined {
  const [payment, refund] = [paymentOf(order), refundOf(order)]
  if (payment === 'under way' || refund === 'under way') return 'blue'
  if (payment === 'failed' || (refund === 'failed' && !isIssued(order))) return 'red'
  if (payment === 'paid' || refund === 'refunded') return 'green'
  if (payment === 'unpaid') return 'gold'
}

/** How it stands, in the server's words. */
export function stateOf(order: Order): Shown {
  const tone = toneOf(order)
  return tone ? toned(order.pay_status, tone) : order.pay_status
}

/** The list of orders: it is told whenever one of them changes. */
export const ORDERS = 'html-common-hpn-order_list'
/** One of them. It shows what the list knew when it was opened. */
export const ORDER = 'html-common-hpn-order_detail'

/** A call about orders; which of the server's addresses answers it is fixed for each. */
export const orderCall = (action: string, base: 'sappUrl2' | 'sappUrl3' = 'sappUrl2') =>
  `${settings[base]}/mczjapp/HpnProjectBuy/${action}`

/** So many come at once. */
const FULL_PAGE = 10

/**
 * An order as it stands now; null when there is none any more, nothing when nobody can tell. No call gives a single one:
 * it is looked for in the list, from its page `from` on.
 */
export async function orderNow(page: Page, id: Order['id'], from = 1): Promise<Order | null | undefined> {
  const reply = await page.quietly(() => page.ask(orderCall('get_order'), { type_id: 0, page: from }))
  if (!reply?.ok) return
  const rows = entriesOf<Order>(reply.data)
  const found = rows.find((it) => `${it.id}` === `${id}`)
  return found ?? (rows.length < FULL_PAGE ? null : orderNow(page, id, from + 1))
}
