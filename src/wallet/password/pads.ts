/** The kinds of payment keypad: what each shows, asks, sends, and makes of the reply. */
import type { Reply } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import type { Fields } from '../../common/text/form_body'
import { BANK_FEE } from '../bank_fee'
import { withdrawalFrom } from '../withdrawal_from'

export interface Pad {
  layout: 'withdrawal' | 'titled' | 'red-packet'
  /** Over the dots; nothing there when the caller wants no amount. */
  title?: string
  amount?: string | number
  remark?: string
  /**
   * Where the one-time challenge comes from, and the reply's field that holds it. Without it the digits go on as typed.
   */
  challenge?: { url: string; fields?: Fields; field: 'code' | 'a'; wait?: boolean }
  /** Makes what goes out of the proof, or of the digits as typed. */
  // biome-ignore lint/suspicious/noExplicitAny: each member below knows which of the two it gets
  fill: (secret: any) => unknown
  /** Where that goes. Without an address it goes back to the caller. */
  url?: string
  /** What leaves which account: see `change`. */
  about?: string
  /** What the member calls it: see `change`. */
  what?: string
  /** The call only checks the password: nothing is paid with it. */
  onlyChecks?: boolean
  // biome-ignore lint/suspicious/noExplicitAny: a reply, or what `fill` made; each member below says which
  callback?: (given: any) => unknown
  /** For `again`: the member may have done it on another phone, so the page looks. Default: nothing. */
  refused?: () => unknown
  /**
   * What follows on the reply. `withdrawal`: the page starts over, or the pad asks again after a wrong password.
   * `stays`: the caller decides. `closes`: the same, and the pad closes. `again`: a refusal is told in the pad, which
   * is emptied.
   */
  onReply: 'withdrawal' | 'stays' | 'closes' | 'again'
}

type Callback = (reply: Reply) => unknown
type Amount = string | number

const drawPay = () => `${settings.sappUrl3}/tavoapp/DrawPay`
const payout = () => `${settings.sappUrl3}/tavoapp/AdaPayDraw`

const withdrawal = (money: Amount, controller: string, card: Fields, about: string): Pad => ({
  layout: 'withdrawal',
  title: '资金提现',
  amount: money,
  remark: `提现服务费：${BANK_FEE}`,
  challenge: { url: `${controller}/getCode`, field: 'code' },
  fill: (proof) => ({ ...proof, ...card, money }),
  url: `${controller}/draw`,
  about,
  onReply: 'withdrawal',
})

/** What is given away stands over the dots. An exchange shows nothing there. */
const coinsGiven = (amount: Amount) => ({ title: '红包/转账', amount, remark: '手续费：0.00' })

/** `type` says what the challenge is for. */
const redPacket = (type: number, url: string, fields: Fields, callback: Callback): Pad => ({
  layout: 'red-packet',
  challenge: { url: `${settings.sappUrl}/tavoapp/NewMyFunds/initialData`, fields: { type }, field: 'a' },
  fill: (proof) => ({ ...proof, ...fields }),
  url: settings.sappUrl + url,
  callback,
  onReply: 'again',
})

/** Withdraws to a bank card, given by its id. */
export const toBankCard = (money: Amount, card_id: unknown) =>
  withdrawal(money, drawPay(), { card_id }, withdrawalFrom('cash'))

/** Withdraws through the payout service, to the settlement card. */
export const toSettlementCard = (money: Amount, c_id: unknown) =>
  withdrawal(money, payout(), { c_id }, withdrawalFrom('exam fees'))

/**
 * Pays a fee from the balance: the digits go along with the fields as typed. The pad stays until the caller closes it.
 */
export const fee = (money: Amount, url: string, fields: Fields, callback: Callback, title = '', remark = ''): Pad => ({
  layout: 'titled',
  title,
  amount: money,
  remark,
  fill: (password) => ({ ...fields, password }),
  url,
  callback,
  onReply: 'stays',
})

interface CoinMove {
  /** Without an amount it only checks the password, as at the market's door. */
  amount?: Amount
  title?: string
  remark?: string
}

/** Moves coins, or enters the coin market. Without an address the caller gets the fields, with the proof among them. */
export const coins = (
  { amount, title = '', remark = '' }: CoinMove,
  url: string,
  fields: Fields,
  callback: (given: Reply & Fields) => unknown,
): Pad => ({
  layout: 'titled',
  title,
  amount,
  remark,
  challenge: { url: `${drawPay()}/getCode`, field: 'code', wait: true },
  fill: (proof) => ({ ...proof, ...fields }),
  url,
  onlyChecks: amount === undefined,
  callback,
  onReply: 'closes',
})

/** Coins given away: the password is checked, and the caller gives them. */
export const gift = (num: Amount, callback: Callback): Pad => ({
  ...redPacket(2, '/tavoapp/NewMyFunds/verifyPassword', {}, callback),
  ...coinsGiven(num),
  onlyChecks: true,
})

/** Coins in a chat room, which gets the six digits and builds the proof itself. */
export const chatCoins = (num: Amount, callback: (digits: string) => unknown): Pad => ({
  layout: 'red-packet',
  ...coinsGiven(num),
  fill: (digits) => digits,
  callback,
  onReply: 'closes',
})

/** Gives shares for coins. */
export const sharesForCoins = (fields: Fields, callback: Callback): Pad => ({
  ...redPacket(3, '/tavoapp/MyStockInfoList/exchangeCoin', fields, callback),
  what: '兑换沐辰币',
})

/** Gives coins for preferred shares. */
export const coinsForShares = (num: Amount, callback: Callback) =>
  redPacket(3, '/tavoapp/MyMcBi/exchangeYXG', { num }, callback)

/** Gives coins for a conference ticket. */
export const coinsForTicket = (roll_id: Amount, callback: Callback): Pad => ({
  ...redPacket(3, '/tavoapp/ConferenceEntranceRoll/exchangeRoll', { roll_id }, callback),
  what: '兑换入场券',
})
