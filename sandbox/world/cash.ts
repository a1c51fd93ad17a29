/**
 * Cash. An account belongs to a member or a company (`owner`, its id) and has a `kind`; its amounts are whole cents. An
 * entry is one movement of it: above 0 an income, below 0 an expense.
 *
 * Money only moves: `book` moves it between an account and the platform, `pay` between two accounts. So all balances,
 * the platform's among them, always add up to 0.
 */
import { toCents } from '../../src/common/text/amounts'
import { between, newId } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo } from '../basics/times'
import { companies } from './companies/companies'
import { generated, li, type Member, wang } from './members'

/**
 * `main` is a member's oldest account, and a company's only one. The others are named after what comes in: fees for
 * exams (`service`), for deals and for reports, dividends (`bonus`), and recharges, from which the coin market is paid.
 */
export const ACCOUNTS = ['main', 'service', 'deal', 'report', 'bonus', 'recharge'] as const
/**
 * The coin market holds two more for who borrows there: the margin, and what the borrowed coins were sold for
 * (`proceeds`).
 */
export type AccountKind = (typeof ACCOUNTS)[number] | 'margin' | 'proceeds'

export interface Account {
  owner: number
  kind: AccountKind
  usable: number
  /** Held back for something that isn't settled yet: `freeze` and `release`. */
  frozen: number
  /** Newest first. */
  entries: Entry[]
}

/** In a district's council, or in the one above several. */
export type Seat = 'council' | 'standing council'

/** What an entry is about. */
export type EntryKind =
  | 'commission'
  | 'issue fee'
  | 'allowance'
  | 'promotion'
  | 'stock interest'
  | 'income interest'
  | 'stock dividend'
  | 'income dividend'
  | 'department dividend'
  | 'card check'
  | 'payment'
  | 'transfer'
  | 'purchase'
  | 'recharge'
  | 'refund'
  | 'tax refund'
  | 'coin sale'
  | 'withdrawal'
  | 'charge'

export interface Entry {
  id: number
  kind: EntryKind
  cents: number
  remark: string
  create_time: string
  /** The serial number that the payment service knows it by. */
  pay_sn: string
  /** The node of the tree that earned it. */
  oid?: number
  /** The seat in a council that earned it. */
  seat?: Seat
  /** The bank card that it went to. */
  card?: { b_bank_name: string; card_no: string }
}

type More = Partial<Omit<Entry, 'kind' | 'cents'>>

export const accounts = new Map<string, Account>()

/** An account of a member or a company; an empty one is opened when it is first asked for. */
export function accountOf({ id }: { id: number }, kind: AccountKind = 'main'): Account {
  const key = `${id} ${kind}`
  const account = accounts.get(key) ?? { owner: id, kind, usable: 0, frozen: 0, entries: [] }
  accounts.set(key, account)
  return account
}

/** The other side of everything that comes from outside, or goes there. It may be in debt. */
const platformCash = accountOf({ id: 0 })

/**
 * Moves money into an account, below 0 out of it; a refusal when it doesn't hold so much:
 * `book(accountOf(member), -2000, 'payment', { remark: '考试报名费' })`.
 */
export function book(account: Account, cents: number, kind: EntryKind, more: More = {}): Entry {
  const entry = write(account, cents, kind, more)
  platformCash.usable -= cents
  return entry
}

/** Moves money from one account to another: `pay(accountOf(buyer), accountOf(seller), 5000, 'purchase')`. */
export function pay(from: Account, to: Account, cents: number, kind: EntryKind, more: More = {}) {
  if (!(cents > 0)) refuse('请输入正确金额')
  write(from, -cents, kind, more)
  write(to, cents, kind, more)
}

/** Holds an amount back within its account, and gives it free again. */
export function freeze(account: Account, cents: number) {
  if (cents > account.usable) refuse('余额不足')
  account.usable -= cents
  account.frozen += cents
}
export function release(account: Account, cents: number) {
  if (cents > account.frozen) refuse('冻结金额不足')
  account.frozen -= cents
  account.usable += cents
}

function write(account: Account, cents: number, kind: EntryKind, more: More) {
  if (!Number.isSafeInteger(cents)) throw new Error(`${cents} is no amount in whole cents`)
  if (account.usable + cents < 0) refuse('余额不足')
  account.usable += cents
  const id = more.id ?? newId()
  const entry: Entry = { id, kind, cents, remark: '', create_time: daysAgo(0), pay_sn: `P${Date.now()}${id}`, ...more }
  account.entries.unshift(entry)
  return entry
}

/** The cents of an amount that a member typed; a refusal when it is none. */
export function centsOf(amount: unknown) {
  const cents = toCents(amount)
  return cents > 0 ? cents : refuse('请输入正确金额')
}

/** What a node of the tree has earned, newest first. */
export const earnedBy = ({ oid, client_id }: { oid: number; client_id: number }, kind: AccountKind) =>
  accountOf({ id: client_id }, kind).entries.filter((entry) => entry.oid === oid && entry.cents > 0)

type Past = [days: number, yuan: number, kind: EntryKind, remark: string]

/** What an account has seen before the start, oldest first. Its entries are numbered by owner, account and place. */
function remember(account: Account, past: Past[], more: (place: number) => More = () => ({})) {
  past.forEach(([days, yuan, kind, remark], i) => {
    const id = account.owner * 1000 + (ACCOUNTS as readonly string[]).indexOf(account.kind) * 100 + i
    book(account, Math.round(yuan * 100), kind, { id, remark, create_time: daysAgo(days, 9 + (i % 9)), ...more(i) })
  })
}

/** Fees that came in over the weeks, so that a ledger has several pages. */
const fees = (count: number, yuan: number, kinds: EntryKind[] = ['commission', 'issue fee']) =>
  Array.from(
    { length: count },
    (_, i): Past => [70 - i * 3, yuan + i * 7.5, kinds[i % kinds.length], `第${i + 1}笔服务费`],
  )

/** 王芳 has some of everything, and some of it frozen. 李强 has cash, 周宁 nothing. */
const PAST: [member: Member, kind: AccountKind, frozenYuan: number, past: Past[]][] = [
  [
    wang,
    'main',
    20,
    [
      ...fees(12, 50),
      [20, 300, 'stock interest', '年度股息'],
      [9, -100, 'withdrawal', '提现到银行卡'],
      [2, 66, 'transfer', '来自好友的转账'],
    ],
  ],
  [wang, 'service', 20, [...fees(22, 30), [6, -200, 'withdrawal', '提现到结算卡']]],
  [wang, 'deal', 200, fees(12, 60, ['issue fee', 'commission', 'allowance', 'promotion'])],
  [wang, 'report', 0, fees(2, 40)],
  [
    wang,
    'bonus',
    50,
    [
      [60, 700, 'stock interest', '优先股股息'],
      [30, 420.5, 'income dividend', '收益权分红'],
    ],
  ],
  [
    wang,
    'recharge',
    0,
    [
      [34, 500, 'recharge', '微信充值'],
      [32, -500, 'refund', '充值退款'],
      [15, 1000, 'recharge', '微信充值'],
    ],
  ],
  [
    li,
    'main',
    0,
    [
      [40, 2600, 'transfer', '来自银行卡'],
      [12, -300, 'payment', '考试报名费'],
    ],
  ],
  [li, 'recharge', 0, [[10, 800, 'recharge', '微信充值']]],
]
const ELSEWHERE: More[] = [
  { oid: 13 },
  { oid: 14 },
  { seat: 'council' },
  { seat: 'standing council' },
  { oid: 15 },
  { oid: 16 },
]
const CARD = { b_bank_name: '中国工商银行', card_no: '6222020200112233445' }

for (const [member, kind, frozenYuan, past] of PAST) {
  const all: Past[] = frozenYuan ? [[75, frozenYuan, 'commission', '待结算服务费'], ...past] : past
  // 王芳 earned half of it as a planner, the rest in her other roles, nodes 12 to 16 of the tree, and on her seats.
  function earner(i: number): More {
    if (all[i][2] === 'allowance' || kind === 'bonus') return { oid: 14 }
    return i % 2 ? { oid: 12 } : ELSEWHERE[(i / 2) % ELSEWHERE.length]
  }
  const more = (i: number) => (all[i][2] === 'withdrawal' ? { card: CARD } : member === wang ? earner(i) : {})
  remember(accountOf(member, kind), all, more)
  freeze(accountOf(member, kind), frozenYuan * 100)
}

// All others own a little; planners and those above them earned some of it, as the node with their own id.
for (const member of generated) {
  const { id } = member
  const past: Past[] = [[between(1, 300, id, 'paid in'), between(50, 5000, id, 'cash'), 'transfer', '来自银行卡']]
  remember(accountOf(member), past)
  if (id >= 1186) continue
  remember(
    accountOf(member, 'service'),
    [[between(1, 90, id, 'fee'), between(20, 900, id, 'fee'), 'commission', '考试服务费']],
    () => ({ oid: id }),
  )
}

// Certified companies have money for what the mall offers.
for (const { id, certification } of companies) {
  if (certification !== 'passed') continue
  remember(accountOf({ id }), [[180, between(20, 90, id, 'cash') * 10_000, 'transfer', '企业账户入账']])
}
