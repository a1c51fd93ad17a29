/** Red packets and transfers of coins in chat. Until somebody takes them the platform holds them, for a day at most. */
import { newId } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo } from '../basics/times'
import { moveCoins, type PurseKind, platformCoins, purseOf } from '../world/coins'
import { type Member, memberById } from '../world/members'

export interface Grant {
  grant_id: number
  from: number
  /** Who may take it. In a group everybody may. */
  to?: number
  kind: PurseKind
  /** "红包" or "转账" */
  what: string
  /** What each share holds; they are taken in this order. */
  shares: number[]
  taken: { by: number; coin_num: number; create_time: string }[]
  create_time: string
  ends: number
  isOver?: boolean
}

const grants = new Map<number, Grant>()
const DAY = 86_400_000
const LATE = '红包已被抢完或已过期'

const sum = (coins: number[]) => coins.reduce((all, one) => all + one, 0)

/** Cuts a sum into whole shares of at least one coin. */
function cut(coins: number, count: number) {
  const cuts = [...Array(coins - 1).keys()].sort(() => Math.random() - 0.5).slice(0, count - 1)
  const ends = [...cuts.map((place) => place + 1), coins].sort((a, b) => a - b)
  return ends.map((end, i) => end - (ends[i - 1] ?? 0))
}

interface Giving {
  what?: string
  kind?: PurseKind
  count?: number
  to?: Member
  /** For those that are there from the start. */
  grant_id?: number
}

export function give(
  from: Member,
  coins: number,
  { what = '红包', kind = 'gold', count = 1, to, grant_id = newId() }: Giving = {},
): Grant {
  if (!(Number.isSafeInteger(count) && count > 0)) refuse('红包个数至少为1', 2)
  if (count > coins) refuse('每个红包至少1枚', 2)
  moveCoins(purseOf(from, kind), platformCoins(kind), coins, what, { remark: '在聊天中发出' })
  const grant: Grant = {
    grant_id,
    from: from.id,
    to: to?.id,
    kind,
    what,
    shares: cut(coins, count),
    taken: [],
    create_time: daysAgo(0),
    ends: Date.now() + DAY,
  }
  grants.set(grant.grant_id, grant)
  return grant
}

/** The packet; what nobody took in time has gone back to the sender. */
export function grantBy(grant_id: unknown) {
  const grant = grants.get(Number(grant_id)) ?? refuse('红包不存在')
  const rest = sum(grant.shares) - sum(grant.taken.map(({ coin_num }) => coin_num))
  if (!grant.isOver && Date.now() > grant.ends) {
    grant.isOver = true
    if (rest) moveCoins(platformCoins(grant.kind), purseOf({ id: grant.from }, grant.kind), rest, `${grant.what}退回`)
  }
  return grant
}

export function take(member: Member, grant_id: unknown) {
  const grant = grantBy(grant_id)
  if (grant.to && grant.to !== member.id) refuse('这不是发给您的', 2)
  if (grant.taken.some(({ by }) => by === member.id)) refuse('您已领取过', 2)
  const coin_num = grant.isOver ? undefined : grant.shares[grant.taken.length]
  if (!coin_num) return refuse(LATE, 2)
  moveCoins(platformCoins(grant.kind), purseOf(member, grant.kind), coin_num, grant.what, { remark: '在聊天中领取' })
  grant.taken.push({ by: member.id, coin_num, create_time: daysAgo(0) })
  return { grant, coin_num }
}

/** As the pages of packets and transfers show it. */
export function recordOf(grant: Grant, viewer: Member) {
  const { avatar_img, true_name, nick_name } = memberById(grant.from)
  return {
    grant: {
      avatar_img,
      true_name,
      nick_name,
      coin_num: sum(grant.shares),
      redbag_total_num: grant.shares.length,
      is_end: grant.taken.length ? 1 : 0,
    },
    rob: grant.taken.map(({ by, ...taken }) => {
      const { avatar_img, nick_name } = memberById(by)
      return { avatar_img, nick_name, ...taken }
    }),
    client_rob: grant.taken.find(({ by }) => by === viewer.id)?.coin_num ?? 0,
  }
}
