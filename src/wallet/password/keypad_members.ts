/** The eight kinds of payment keypad: what each shows, asks, sends, and makes of the reply. */

import type { Reply } from '../../common/reply'
import { settings } from '../../common/settings'
import type { Fields } from '../../common/text/form_body'

export interface Pad {
  layout: 'withdrawal' | 'titled' | 'red-packet'
  /** Over the dots; nothing there when the caller wants no amount. */
  title?: string
  amount?: string | number
  remark?: string
  /** Where the one-time challenge comes from, and the reply's field that holds it. Without it the digits go on as typed. */
  challenge?: { url: string; fields?: Fields; field: 'code' | 'a'; wait?: boolean }
  /** Makes what goes out of the proof, or of the digits as typed. */
  // biome-ignore lint/suspicious/noExplicitAny: each member below knows which of the two it gets
  fill: (secret: any) => unknown
  /** Where that goes. Without an address it goes back to the caller. */
  url?: string
  /** The call only checks the password: nothing is paid with it. */
  onlyChecks?: boolean
  // biome-ignore lint/suspicious/noExplicitAny: a reply, or what `fill` made; each member below says which
  callback?: (given: any) => unknown
  /**
   * What follows on the reply. `withdrawal`: the page starts over, or the pad asks again after a wrong password.
   * `stays`: the caller decides. `closes`: the same, and the pad closes. `again`: a refusal is told in the pad, which is
   * emptied.
   */
  onReply: 'withdrawal' | 'stays' | 'closes' | 'again'
}

const drawPay = () => `${settings.sappUrl3}/tavoapp/DrawPay`
const payout = () => `${settings.sappUrl3}/tavoapp/AdaPayDraw`

const withdrawal = (money: string | number, controller: string, card: Fields): Pad => ({
  layout: 'withdrawal',
  title: '资金提现',
  amount: money,
  remark: '提现服务费：2.00',
  challenge: { url: `${controller}/getCode`, field: 'code' },
  fill: (proof) => ({ ...proof, ...card, money }),
  url: `${controller}/draw`,
  onReply: 'withdrawal',
})

/** `type` says what the challenge is for. */
const redPacket = (
  num: string | number,
  num_bool: number,
  type: number,
  url: string,
  fields: Fields,
  callback: Pad['callback'],
): Pad => ({
  layout: 'red-packet',
  ...(num_bool === 0 && { title: '红包/转账', amount: num, remark: '手续费：0.00' }),
  challenge: { url: `${settings.sappUrl}/tavoapp/NewMyFunds/initialData`, fields: { type }, field: 'a' },
  fill: (proof) => ({ ...proof, ...fields }),
  url: settings.sappUrl + url,
  callback,
  onReply: 'again',
})

type Callback = (reply: Reply) => unknown
type Amount = string | number

/** By the name of the member, with the arguments of its `boxShow`. `card` is the id of the card that the page has chosen. */
export const members = {
  /** To a bank card. */
  money: (card: unknown) => (num: Amount, _need_str?: string) => withdrawal(num, drawPay(), { card_id: card }),
  /** Through the payout service when `old` is 1, else to a bank card. */
  new_draw: (card: unknown) => (num: Amount, _need_str?: string, old?: unknown) =>
    Number(old) === 1 ? withdrawal(num, payout(), { c_id: card }) : withdrawal(num, drawPay(), { card_id: card }),
  /** Pays a fee from the balance. */
  money1:
    () =>
    (money: Amount, url: string, opt: Fields, callback: Callback, title = '', remark = ''): Pad => ({
      layout: 'titled',
      title,
      amount: money,
      remark,
      fill: (password) => ({ ...opt, password }),
      url,
      callback,
      onReply: 'stays',
    }),
  /** Enters the coin market and moves coins. An amount of -1 isn't shown; without an address the caller gets the fields. */
  mcb_keybord:
    () =>
    (
      money: Amount,
      url = '',
      opt: Fields = {},
      callback?: (given: Reply & Fields) => unknown,
      title = '',
      remark = '',
    ): Pad => ({
      layout: 'titled',
      title,
      amount: Number(money) === -1 ? undefined : money,
      remark,
      challenge: { url: `${drawPay()}/getCode`, field: 'code', wait: true },
      fill: (proof) => ({ ...proof, ...opt }),
      url,
      onlyChecks: Number(money) === -1,
      callback,
      onReply: 'closes',
    }),
  /** Coins in a chat. A main chat room gets the six digits and builds the proof itself. */
  redBag:
    () =>
    (num: Amount, callback: (given: Reply & string) => unknown, num_bool = 0, is_chat = false): Pad => {
      const pad = {
        ...redPacket(num, num_bool, 2, '/tavoapp/NewMyFunds/verifyPassword', {}, callback),
        onlyChecks: true,
      }
      return is_chat
        ? { ...pad, challenge: undefined, url: undefined, fill: (digits) => digits, onReply: 'closes' }
        : pad
    },
  /** Preferred stock for coins. */
  stock:
    () =>
    (num: Amount, datas: Fields, callback: Callback, num_bool = 0) =>
      redPacket(num, num_bool, 3, '/tavoapp/MyStockInfoList/exchangeCoin', datas, callback),
  /** Coins for preferred stock. */
  yxg:
    () =>
    (num: Amount, val: Amount, callback: Callback, num_bool = 0) =>
      redPacket(num, num_bool, 3, '/tavoapp/MyMcBi/exchangeYXG', { num: val }, callback),
  /** Coins for a conference ticket. */
  dzq:
    () =>
    (num: Amount, roll_id: Amount, callback: Callback, num_bool = 0) =>
      redPacket(num, num_bool, 3, '/tavoapp/ConferenceEntranceRoll/exchangeRoll', { roll_id }, callback),
}
