/** Paying orders from a bank card. The code that the bank sends is never seen in the app: here it is 123456. */
import { type Calls, type Changes, refuse } from '../server/calls'
import { cardsOf, findCard } from '../wallet/banks'
import { settle } from '../world/investments'
import { orderBy } from './orders'

const SMS = '123456'

/** The banks that take part, and how they are called among banks. */
const BANKS: Record<string, string> = {
  中国工商银行: 'ICBC',
  中国光大银行: 'CEB',
  中信银行: 'CITIC',
  中国邮政储蓄银行: 'PSBC',
}

/**
 * The comparison is strict, so the code must come as text: the number 123456 is refused. refuse
 * throws, which is why callers can ignore the result.
 */
const checkCode = (code: unknown) => code === SMS || refuse('短信验证码错误')

/**
 * The list for paying leaves out cards of banks outside BANKS, while the list for managing cards
 * keeps them with an empty bank_code.
 */
export const calls: Calls = {
  'sappUrl2/tavoapp/BankManage/payment_bank_list': ({ member }) => ({
    data: cardsOf(member)
      .filter(({ bank_name }) => bank_name in BANKS)
      .map((card) => ({ ...card, b_bank_no: BANKS[card.bank_name] })),
  }),
  'sappUrl/tavoapp/MyFunds/bankManage': ({ member }) => ({
    data: cardsOf(member).map(({ id, bank_name, b_background_logo, card_no }) => ({
      id,
      bank_name,
      bank_no: card_no.slice(-4),
      bank_code: BANKS[bank_name] ?? '',
      card_no,
      background_logo: b_background_logo,
    })),
  }),

  'sappUrl3/mczjapp/HpnProjectBuy/quick_pay_order_pre': ({ fields, member }) => {
    const { payment } = orderBy(member, fields.order_id)
    // A failed payment may be tried again with the same order; one that is under way, paid or
    // cancelled is turned away before the card is looked at.
    if (payment !== 'unpaid' && payment !== 'failed') refuse('该订单不能支付')
    const { bank_name, card_mobile } = findCard(member, fields.card_id)
    if (!(bank_name in BANKS)) refuse('暂不支持该银行')
    if (!card_mobile) refuse('请先完善银行预留手机号', 2)
    return { data: { text: { needSms: 0 } } }
  },
  'sappUrl3/mczjapp/HpnProjectBuy/quick_pay_order_pay': ({ fields, member }) => {
    findCard(member, fields.card_id)
    checkCode(fields.sms_code)
    // Settling comes last, so a wrong code leaves the order as it was. The state of the order is
    // not tested here: settle itself refuses an order that is already paid.
    settle(orderBy(member, fields.order_id))
    return { msg: '支付成功' }
  },
  'sappUrl2/mczjapp/HpnProjectBuy/bind_card_pre': ({ fields, member }) => {
    findCard(member, fields.card_id)
    return { data: { text: { needSms: 0 } } }
  },
  'sappUrl2/mczjapp/HpnProjectBuy/bind_card_sure': ({ fields, member }) => {
    const { bank_name } = findCard(member, fields.card_id)
    checkCode(fields.sms_code)
    // Unlike in quick_pay_order_pre, the bank is tested late, so a wrong code is reported before
    // an unsupported bank.
    if (!(bank_name in BANKS)) refuse('暂不支持该银行')
    return { msg: '绑定成功' }
  },
}

/**
 * The keys repeat paths from calls and the texts name fields, so a renamed path or field has to be
 * changed in both places.
 */
export const changes: Changes = {
  'sappUrl3/mczjapp/HpnProjectBuy/quick_pay_order_pre': 'card_id order_id',
  'sappUrl3/mczjapp/HpnProjectBuy/quick_pay_order_pay': 'card_id order_id sms_code',
  'sappUrl2/mczjapp/HpnProjectBuy/bind_card_pre': 'card_id order_id',
  'sappUrl2/mczjapp/HpnProjectBuy/bind_card_sure': 'card_id order_id sms_code',
}
