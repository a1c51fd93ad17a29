/**
 * Shares that members hold. One grant is one lot of them: `id`, `client_id`, the company, the kind, how many
 * (`all_stock_number`), when (`give_time`), and where they came from.
 */
import { between, newId, oneOf } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo, sometimeSince } from '../basics/times'
import { type Member, settled, wang } from './members'

/** Preferred stock, rights to its income, and digital warrants of both classes. */
export type ShareKind = 'stock' | 'income right' | 'warrant 1' | 'warrant 2'

export interface Grant {
  id: number
  client_id: number
  company_id: number
  kind: ShareKind
  all_stock_number: number
  give_time: string
  /** "购买", "认证赠送". */
  source: string
}

export const grants: Grant[] = []

export const grantBy = (id: unknown) => grants.find((grant) => grant.id === Number(id)) ?? refuse('没有该股份记录')
/** Newest first. */
export const grantsOf = ({ id }: Member, kind?: ShareKind) =>
  grants
    .filter((grant) => grant.client_id === id && (!kind || grant.kind === kind))
    .sort((a, b) => b.give_time.localeCompare(a.give_time))
export const sharesOf = (member: Member, kind: ShareKind) =>
  grantsOf(member, kind).reduce((sum, { all_stock_number }) => sum + all_stock_number, 0)

/** `grant(member, 208, 'stock', 2000, '购买')`. */
export function grant(
  { id: client_id }: Member,
  company_id: number,
  kind: ShareKind,
  all_stock_number: number,
  source: string,
) {
  if (!(Number.isSafeInteger(all_stock_number) && all_stock_number > 0)) refuse('请输入正确股数')
  const made: Grant = { id: newId(), client_id, company_id, kind, all_stock_number, give_time: daysAgo(0), source }
  grants.unshift(made)
  return made
}

/** A lot goes back to where it came from. */
export const redeem = (grant: Grant) => grants.splice(grants.indexOf(grant), 1)

/** So many shares of a right to income a lot is worth. */
export const incomeRightsFor = ({ all_stock_number }: Grant) => Math.trunc(all_stock_number / 8)

/** A lot becomes one of another kind. Gives how many shares that has. */
export function convert(grant: Grant, kind: ShareKind, source: string) {
  redeem(grant)
  const all_stock_number = kind === 'income right' ? incomeRightsFor(grant) : grant.all_stock_number
  const made = { kind, all_stock_number, give_time: daysAgo(0), source: `${source}（${grant.id}）` }
  grants.unshift({ ...grant, id: newId(), ...made })
  return all_stock_number
}

const KINDS: ShareKind[] = ['stock', 'income right', 'warrant 1', 'warrant 2']
const SOURCES = ['购买', '认证赠送', '推荐奖励']

// 王芳 has a dozen lots and more of each kind, 李强 none, the others one each.
KINDS.forEach((kind, k) => {
  for (let i = 0; i < 13; i++) {
    const id = 1 + k * 100 + i
    const give_time = daysAgo(12 + i * 41, 10)
    const company_id = [208, 201, 212][i % 3]
    const all_stock_number = 500 * (1 + ((i + k) % 6))
    grants.push({ id, client_id: wang.id, company_id, kind, all_stock_number, give_time, source: SOURCES[i % 3] })
  }
})
for (const { id, create_time } of settled) {
  grants.push({
    id: id * 10,
    client_id: id,
    company_id: between(201, 220, id, 'company'),
    kind: oneOf(KINDS.slice(0, 2), id, 'kind'),
    all_stock_number: between(1, 40, id, 'shares') * 100,
    give_time: sometimeSince(create_time, id, 'granted'),
    source: oneOf(SOURCES, id, 'source'),
  })
}

// A third of them got more without paying: for coins, at a roadshow, for sharing or following.
const GIFTS = ['兑换', '路演抽奖', '分享赠送', '关注赠送']
for (const { id, create_time } of settled.filter(({ id }) => id % 3 === 0)) {
  grants.push({
    id: id * 10 + 1,
    client_id: id,
    company_id: between(201, 220, id, 'gift company'),
    kind: 'stock',
    all_stock_number: between(1, 20, id, 'gift') * 50,
    give_time: sometimeSince(create_time, id, 'gift'),
    source: oneOf(GIFTS, id, 'gift source'),
  })
}
