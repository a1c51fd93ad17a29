/** The members' cash: balances, cards and ledgers in memory. Amounts are whole cents. */
import { inYuan, toCents } from '../../src/common/text/amounts'
import { cardGround, logo } from '../pictures/drawings'
import { each, refuse } from '../server/calls'
import { daysAgo } from '../world/times'

/**
 * Ids run from 11 to 17 by position. The starting cards below take positions 0, 1 and 3, so the
 * order matters.
 */
export const BANKS = [
  '中国工商银行',
  '中国建设银行',
  '中国农业银行',
  '招商银行',
  '中国光大银行',
  '中信银行',
  '中国邮政储蓄银行',
].map((bank_name, i) => ({ id: 11 + i, bank_name }))

/** Every withdrawal to a card costs this much. */
export const FEE = 200

/**
 * The keys are the type_id that callers pass to book. The compiler accepts any number there, and
 * one without an entry here would leave type_name undefined.
 */
const ENTRY_TYPES: Record<number, string> = {
  1: '服务费(佣金)',
  2: '服务费(发行费)',
  3: '股息',
  4: '分红',
  5: '卡验证',
  6: '缴费',
  7: '转入',
  8: '转出',
  9: '支付',
  10: '提现',
  11: '手续费',
}

/**
 * Both balances are cents. usable starts at 0 and moves together with entries in book, so it is
 * the sum of what was booked; entries stand newest first.
 */
interface Account {
  usable: number
  frozen: number
  entries: Entry[]
}

/**
 * The row as it is sent: amounts are text in yuan here, not cents as in Account.
 */
export interface Entry {
  id: number
  type_id: number
  type_name: string
  /** 0 expense, 1 income */
  inout_type: 0 | 1
  inout_money: string
  available_overage: string
  unavailable_overage: string
  create_time: string
  update_time: string
  remark: string
  b_bank_name: string
  card_no: string
  pay_sn: string
}

export interface BankCard {
  id: number
  b_bank_name: string
  bank_name: string
  b_logo: string
  logo: string
  b_background_logo: string
  cardtype: string
  card_no: string
  card_mowei: string
  card_mobile: string
  open_bank: string
  bank_province: string
  bank_city: string
  bank_area: string
  is_mobile: number
  is_addr: number
  is_use: number
}

export interface SettlementCard {
  id: number
  bank_name: string
  card_id: string
  logo: string
  is_mobile: number
  is_addr: number
}

/**
 * Entries, cards and orders draw from this one counter, so their ids don't collide; the first one
 * drawn is 101.
 */
let lastId = 100
export const newId = () => ++lastId
/**
 * The number after the milliseconds keeps two serials of the same millisecond apart.
 */
const serial = () => `P${Date.now()}${newId()}`

/** Books an amount: below 0 an expense. A refusal when the account doesn't hold so much. */
export function book(account: Account, cents: number, type_id: number, more: Partial<Entry> = {}) {
  // Has to come before any change: 500 usable and -600 would give -100, so nothing is booked.
  // Spending down to exactly 0 is allowed.
  if (account.usable + cents < 0) refuse('余额不足')
  account.usable += cents
  const time = more.create_time ?? daysAgo(0)
  // Goes to the front without sorting, so bookings have to come in order of time. The fields in
  // more are spread last and replace the defaults, which is how a past create_time or a card gets
  // in.
  account.entries.unshift({
    id: newId(),
    type_id,
    type_name: ENTRY_TYPES[type_id],
    inout_type: cents < 0 ? 0 : 1,
    inout_money: inYuan(cents),
    available_overage: cents > 0 ? inYuan(cents) : '0.00',
    unavailable_overage: '0.00',
    create_time: time,
    update_time: time,
    remark: '',
    b_bank_name: '',
    card_no: '',
    pay_sn: serial(),
    ...more,
  })
}

/** An account with some history, oldest first: days ago, yuan, type, remark. */
function account(frozen: number, history: [days: number, yuan: number, type_id: number, remark: string][]) {
  // frozen comes in yuan, so 20 becomes 2000 cents, and it has no entries of its own.
  const made: Account = { usable: 0, frozen: frozen * 100, entries: [] }
  // Goes through book like a live payment, so an expense needs enough income before it in the
  // list, or building the account is refused.
  for (const [days, yuan, type_id, remark] of history) {
    // Types 8 and 10 are money going out, and their rows name a bank card.
    const card = [8, 10].includes(type_id) ? { b_bank_name: BANKS[0].bank_name, card_no: '6222020200112233445' } : {}
    // Rounds because yuan times 100 can miss a whole number: 1.15 * 100 is 114.99999999999999.
    book(made, Math.round(yuan * 100), type_id, { remark, create_time: daysAgo(days), ...card })
  }
  return made
}

/**
 * The given card is spread last, so it can replace any default, as is_use: 1 does for the first
 * card below.
 */
export const bankCard = (
  card: Pick<
    BankCard,
    'b_bank_name' | 'card_no' | 'card_mobile' | 'open_bank' | 'bank_province' | 'bank_city' | 'bank_area'
  > &
    Partial<BankCard>,
): BankCard => ({
  id: newId(),
  bank_name: card.b_bank_name,
  b_logo: logo(card.b_bank_name),
  logo: logo(card.b_bank_name),
  b_background_logo: cardGround(card.b_bank_name),
  cardtype: '储蓄卡',
  card_mowei: card.card_no.slice(-4),
  is_mobile: 0,
  is_addr: 0,
  is_use: 0,
  ...card,
})

/** Fees that came in over the weeks, so that a ledger has several pages. */
const fees = (count: number, yuan: number): [number, number, number, string][] =>
  Array.from({ length: count }, (_, i) => [70 - i * 3, yuan + i * 7.5, 1 + (i % 2), `第${i + 1}笔服务费`])

/**
 * fees(12, 50) runs from 50 yuan 70 days ago to 132.5 yuan 37 days ago, types 1 and 2 in turn.
 * With the three entries after it, former ends at 1361 yuan usable. fees(22, 30) ends 7 days ago,
 * just before the withdrawal on day 6; more than 24 fees would reach into the future.
 */
export const cashOf = each(({ data }) => ({
  accounts: {
    former: account(20, [
      ...fees(12, 50),
      [20, 300, 3, '年度股息'],
      [9, -100, 10, '提现到银行卡'],
      [2, 66, 7, '来自好友的转账'],
    ]),
    service: account(20, [...fees(22, 30), [6, -200, 10, '提现到结算卡']]),
    deal: account(200, fees(12, 60)),
    report: account(0, fees(2, 40)),
    bonus: account(50, [
      [60, 700, 3, '优先股股息'],
      [30, 420.5, 4, '收益权分红'],
    ]),
    recharge: account(0, [[15, 1000, 7, '微信充值']]),
  },
  cards: [
    bankCard({
      b_bank_name: BANKS[0].bank_name,
      card_no: '6222020200112233445',
      card_mobile: data.mobile,
      open_bank: '杭州西湖支行',
      bank_province: '浙江省',
      bank_city: '杭州市',
      bank_area: '西湖区',
      is_use: 1,
    }),
    bankCard({
      b_bank_name: BANKS[3].bank_name,
      card_no: '6214835512345678',
      card_mobile: data.mobile,
      open_bank: '杭州高新支行',
      bank_province: '浙江省',
      bank_city: '杭州市',
      bank_area: '滨江区',
      is_mobile: 2,
      is_addr: 1,
    }),
  ],
  settlementCards: [
    {
      id: newId(),
      bank_name: BANKS[1].bank_name,
      card_id: '6217001210012345678',
      logo: logo(BANKS[1].bank_name),
      is_mobile: 0,
      is_addr: 0,
    },
  ] as SettlementCard[],
  /** Withdrawals that did not arrive, by the controller that made them. */
  fails: { DrawPay: failures(7, '6222020200112233445'), AdaPayDraw: failures(3, '6217001210012345678') },
}))

/**
 * Amounts rise by 100 yuan and go back 9 days at a time: 100 yuan 3 days ago, 200 yuan 12 days
 * ago. They are not booked, so they don't touch a balance.
 */
function failures(count: number, card_no: string) {
  return Array.from({ length: count }, (_, i) => ({
    id: newId(),
    inout_money: inYuan((i + 1) * 10_000),
    create_time: daysAgo(i * 9 + 3),
    card_no,
    pay_sn: serial(),
  }))
}

/** Balance pair of an account, as the replies hold it. */
export const balanceOf = ({ usable, frozen }: Account) => ({
  usable_assets: inYuan(usable),
  unusable_assets: inYuan(frozen),
})

/** The cents of an amount that a member typed; a refusal when it is none. */
export function centsOf(amount: unknown) {
  const cents = toCents(amount)
  // Asking for more than 0 also turns away NaN, which a test for 0 or less would let through.
  return cents > 0 ? cents : refuse('请输入正确金额')
}
