/**
 * The coin 沐辰币. A purse belongs to a member (`owner`, the id) and holds one kind of it: gold coins in the original
 * account (`gold`) or in the trading account of the coin market (`trading`), silver or diamond coins. A movement is a
 * line of its ledger: above 0 an income, below 0 an expense.
 *
 * Coins are whole, and only move from one purse to another. The platform's purse stands for those that come up or go.
 */
import { between, newId } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo } from '../basics/times'
import { generated, li, wang } from './members'

const PURSES = ['gold', 'trading', 'silver', 'diamond'] as const
export type PurseKind = (typeof PURSES)[number]

interface Purse {
  owner: number
  kind: PurseKind
  usable: number
  /** Held back for an order that is still open: `freezeCoins` and `releaseCoins`. */
  frozen: number
  /** Newest first. */
  movements: Movement[]
}

export interface Movement {
  id: number
  coin_num: number
  /** What it was: "红包", "每日签到". */
  source_name: string
  remark: string
  create_time: string
  /** The owner of the other purse; 0 for the platform. */
  other: number
}

type More = Partial<Pick<Movement, 'id' | 'remark' | 'create_time'>>

export const purses = new Map<string, Purse>()

/** The coins of a member; an empty purse is opened when it is first asked for. */
export function purseOf({ id }: { id: number }, kind: PurseKind = 'gold'): Purse {
  const key = `${id} ${kind}`
  const purse = purses.get(key) ?? { owner: id, kind, usable: 0, frozen: 0, movements: [] }
  purses.set(key, purse)
  return purse
}

/** Where new coins come from, and spent ones go. It may be in debt. */
export const platformCoins = (kind: PurseKind = 'gold') => purseOf({ id: 0 }, kind)

/** `moveCoins(purseOf(li), purseOf(wang), 20, '红包', { remark: '恭喜发财' })`. A refusal when there are too few. */
export function moveCoins(from: Purse, to: Purse, coins: number, source_name: string, more: More = {}) {
  if (!(Number.isSafeInteger(coins) && coins > 0)) refuse('请输入正确数量')
  if (from.owner && from.usable < coins) refuse('沐辰币不足')
  const common = { id: newId(), source_name, remark: '', create_time: daysAgo(0), ...more }
  from.usable -= coins
  to.usable += coins
  // The platform keeps no ledger: it would hold everybody's.
  if (from.owner) from.movements.unshift({ ...common, coin_num: -coins, other: to.owner })
  if (to.owner) to.movements.unshift({ ...common, coin_num: coins, other: from.owner })
}

/** The platform gives coins, as for a check-in, or takes them, as for an exchange (below 0). */
export const grantCoins = (purse: Purse, coins: number, source_name: string, more?: More) =>
  coins < 0
    ? moveCoins(purse, platformCoins(purse.kind), -coins, source_name, more)
    : moveCoins(platformCoins(purse.kind), purse, coins, source_name, more)

export function freezeCoins(purse: Purse, coins: number) {
  if (coins > purse.usable) refuse('沐辰币不足')
  purse.usable -= coins
  purse.frozen += coins
}
export function releaseCoins(purse: Purse, coins: number) {
  if (coins > purse.frozen) refuse('冻结数量不足')
  purse.frozen -= coins
  purse.usable += coins
}

/** All coins of a purse, those in open orders too. */
export const coinsIn = ({ usable, frozen }: Purse) => usable + frozen

/** Gold coins of both accounts: what `mc_j_coin` says. */
export const goldOf = (member: { id: number }) => coinsIn(purseOf(member)) + coinsIn(purseOf(member, 'trading'))

type Past = [days: number, coins: number, source_name: string, remark: string]

/** What a purse has seen before the start. Its movements are numbered by owner, purse and place. */
const remember = (purse: Purse, past: Past[]) =>
  past
    .toSorted(([days], [others]) => others - days)
    .forEach(([days, coins, source_name, remark], i) => {
      const id = purse.owner * 1000 + PURSES.indexOf(purse.kind) * 100 + i
      grantCoins(purse, coins, source_name, { id, remark, create_time: daysAgo(days, 8 + (i % 11)) })
    })

/** So many days ago was Monday. */
const MONDAY = (new Date().getDay() || 7) - 1
/** One a day, from the Monday of an earlier week on. Each brings a coin more than the last, until the week is over. */
const checkIns = (count: number, { first = 1, weeksAgo = Math.ceil(count / 7) } = {}) =>
  Array.from({ length: count }, (_, i): Past => {
    const place = i % 7
    return [MONDAY + 7 * weeksAgo - i, first + place, '每日签到', `本周第${place + 1}次签到`]
  })

/** Coins that became shares. */
export const FOR_SHARES = '兑换优先股'

remember(purseOf(wang), [
  ...checkIns(14),
  [70, 8000, '活动奖励', '年度优秀理财师'],
  ...Array.from({ length: 8 }, (_, i): Past => [65 - i * 7, -1000, FOR_SHARES, '1000股']),
  [14, 900, '视频打赏', '《三分钟看懂年金》'],
  [8, -60, '红包', '发给好友'],
  [3, 120, '会议奖励', '季度服务交流会'],
  // On every day of this week before today.
  ...checkIns(MONDAY, { weeksAgo: 0 }),
])
purseOf(wang).movements.sort((a, b) => b.create_time.localeCompare(a.create_time))
remember(purseOf(wang, 'trading'), [
  [45, 3000, '转入', '自原账户转入'],
  [20, -500, '卖出', '委托成交'],
  [4, 800, '买入', '委托成交'],
])
remember(purseOf(wang, 'silver'), [...checkIns(9, { first: 10 }), [5, -30, '红包', '发到群聊']])
remember(purseOf(wang, 'diamond'), [[33, 260, '活动奖励', '理财师评选']])
remember(purseOf(li), [...checkIns(5), [6, 600, '活动奖励', '新会员礼包']])
remember(purseOf(li, 'silver'), [[6, 80, '活动奖励', '新会员礼包']])
for (const member of generated) {
  remember(purseOf(member), [
    [between(1, 400, member.id, 'coins'), between(5, 2000, member.id, 'gold'), '活动奖励', '会员礼包'],
  ])
  // Half of them have been on the market.
  if (member.id % 2) continue
  const days = between(0, 700, member.id, 'traded')
  const bought = between(1, 20, member.id, 'bought') * 100
  remember(purseOf(member, 'trading'), [
    [days, bought, '买入', '委托成交'],
    [Math.floor(days / 2), -bought / 2, '卖出', '委托成交'],
  ])
}
