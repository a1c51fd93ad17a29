/** Paying an order: the ways to do so, and the calls that take the money from a bank card. */
import { silent } from '../../common/change'
import type { Page } from '../../common/page'
import type { Reply } from '../../common/server/reply'
import { tellMoneyMoved } from '../../common/sums'
import type { Fields } from '../../common/text/form_body'
import { ORDER, ORDERS, orderCall } from './order'

/** By its `type` the page after a payment knows the way. */
export const WAYS = {
  balance: { type: 0, text: '余额支付' },
  wechat: { type: 1, text: '微信支付' },
  alipay: { type: 2, text: '支付宝支付' },
  card: { type: 3, text: '银行卡支付' },
  /** Paid in another app: no page comes after it. */
  code: { text: '二维码支付' },
}

export interface PaymentCard {
  id: number | string
  bank_name: string
  b_bank_name?: string
  b_bank_no?: string
  card_no: string
  /** The phone that the bank sends its code to. */
  card_mobile: string
}

export const NO_CARD: PaymentCard = { id: 0, bank_name: WAYS.card.text, card_no: '', card_mobile: '' }

/** The call may have arrived, so nobody may say that it failed. */
const UNKNOWN = '网络中断，支付结果未知。请在订单列表中查看，不要重复支付'

/** What a reply asks for next. */
export const needOf = (reply: Reply) => Number(reply.data?.text?.needSms ?? Number.NaN)
/** `needOf`: the bank sent a code; it wants none; it has taken the money already. */
export const NEEDS = { code: 0, nothing: 1, done: 3 }

/**
 * For `about`: by card in two steps or by code, it is one payment. Whoever begins anew even has another order for the same
 * shares.
 */
export const PAYMENT = 'investment order'

/** It may have been paid or cancelled on another phone: the page of the order, under this one, asks how it stands. */
export const lookAgain = (fire: Page['fire']) => fire(ORDER, 'reload')

/** Asks the bank for the money of an order. Every step may already take it. `lost`: nobody knows whether it has. */
export const charge = (
  { change, closePage, fire }: Page,
  action: 'quick_pay_order_pre' | 'quick_pay_order_pay',
  fields: Fields,
  lost = () => {},
) =>
  change(orderCall(action, 'sappUrl3'), fields, {
    waiting: '处理中',
    lost: UNKNOWN,
    about: PAYMENT,
    settles: action === 'quick_pay_order_pre' ? (reply) => needOf(reply) === NEEDS.done : undefined,
    isYes: () => true, // refusals lead on, too
    tell: silent,
    changed(reply) {
      if (reply && !reply.ok) return lookAgain(fire)
      tellMoneyMoved()
      fire(ORDERS, 'reload')
      if (reply) return
      closePage({ page: ORDER, still: true }) // it would go on saying that nothing was paid, and offer to pay
      lost()
    },
  })
