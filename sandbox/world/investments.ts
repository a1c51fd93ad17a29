/**
 * Orders of shares that members buy from the platform. For seven days, the day of the payment among them, they can be
 * given back; then the shares are there.
 */
import { newId } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo, daysSince } from '../basics/times'
import { type Member, memberById, wang } from './members'
import { grant, type ShareKind } from './shares'

interface Product {
  id: 1 | 2
  project_name: string
  /** In percent a year. */
  interest: number
  /** Shares that come on top, in percent. */
  gift: number
  /** What buyers get. */
  kind: ShareKind
}
export const products: Product[] = [
  { id: 1, project_name: '优先股', interest: 8, gift: 25, kind: 'warrant 1' },
  { id: 2, project_name: '优先收益权', interest: 9.6, gift: 0, kind: 'income right' },
]
/** In yuan. A share costs one. */
export const LEAST = 10_000
export const MOST = 500_000
/** Whose shares they are. */
const ISSUER = 208
const COOLING_OFF = 7

export interface Investment {
  id: number
  client_id: number
  product: Product
  yuan: number
  gift: number
  payment: 'unpaid' | 'under way' | 'paid' | 'failed' | 'cancelled'
  refund: 'none' | 'under way' | 'refunded' | 'failed'
  /** The buyer has the shares. */
  isIssued: boolean
  create_time: string
  pay_time: string
  /** Of the last change. */
  update_time: string
}

/** Newest first. */
export const investments: Investment[] = []

function order({ id: client_id }: Member, product: Product, yuan: number, id: number, create_time: string): Investment {
  const gift = Math.floor((yuan * product.gift) / 100)
  const state = { payment: 'unpaid', refund: 'none', isIssued: false, pay_time: '' } as const
  return { id, client_id, product, yuan, gift, ...state, create_time, update_time: create_time }
}

export function invest(member: Member, product: Product, yuan: number) {
  investments.unshift(order(member, product, yuan, newId(), daysAgo(0)))
}

/** The money is there. An order is paid once only. */
export function settle(it: Investment) {
  if (it.payment === 'paid') refuse('该订单已支付，请勿重复支付')
  if (it.payment === 'cancelled') refuse('该订单已取消')
  change(it, { payment: 'paid', pay_time: it.pay_time || daysAgo(0) })
}

export const change = (it: Investment, known: Partial<Pick<Investment, 'payment' | 'refund' | 'pay_time'>>) =>
  Object.assign(it, known, { update_time: daysAgo(0) })

/** Whether the money can still be asked back, but for the time. */
const isOpen = (it: Investment) => it.payment === 'paid' && !it.isIssued && ['none', 'failed'].includes(it.refund)
export const canReturn = (it: Investment) => isOpen(it) && daysSince(it.pay_time) < COOLING_OFF

/** The cooling-off is over, by the clock or because the buyer has ended it: the shares arrive, once. */
export function issue(it: Investment) {
  if (!isOpen(it)) refuse('该订单不能结束犹豫期')
  it.isIssued = true
  const buyer = memberById(it.client_id)
  const lots = [grant(buyer, ISSUER, it.product.kind, it.yuan, '购买')]
  if (it.gift) lots.push(grant(buyer, ISSUER, it.product.kind, it.gift, '投资赠送'))
  change(it, {})
  return lots
}

function issueDue() {
  for (const it of investments) if (isOpen(it) && !canReturn(it)) issue(it)
}
setInterval(issueDue, 60_000).unref()

/** 王芳's orders, one in every state that there is. */
const PAST: [id: number, product: 1 | 2, yuan: number, days: number, state: Partial<Investment> | 'issued'][] = [
  [18, 1, 10_000, 1, {}],
  [30, 2, 20_000, 2, { payment: 'paid' }],
  [29, 1, 50_000, 3, { payment: 'under way' }],
  [28, 2, 10_000, 4, { payment: 'paid', refund: 'under way' }],
  [27, 1, 30_000, 5, { payment: 'paid', refund: 'failed' }],
  [26, 1, 10_000, 9, { payment: 'failed' }],
  [25, 2, 40_000, 30, { payment: 'paid', refund: 'refunded' }],
  [24, 1, 10_000, 41, { payment: 'cancelled' }],
  [23, 2, 10_000, 42, { payment: 'cancelled' }],
  [22, 2, 30_000, 90, 'issued'],
  [21, 1, 20_000, 150, 'issued'],
  [20, 2, 10_000, 210, 'issued'],
  [17, 1, 10_000, 296, 'issued'],
]
for (const [id, number, yuan, days, state] of PAST) {
  const it = order(wang, products[number - 1], yuan, id, daysAgo(days, 9.5))
  investments.push(Object.assign(it, state === 'issued' ? { payment: 'paid' } : state))
  if (it.payment !== 'unpaid' && it.payment !== 'cancelled') it.pay_time = daysAgo(days, 9.6)
  if (state === 'issued')
    for (const [i, lot] of issue(it).entries()) {
      Object.assign(lot, { id: id * 20 + i, give_time: daysAgo(days - COOLING_OFF, 0) })
    }
  it.update_time = daysAgo(days, 9.7)
}
