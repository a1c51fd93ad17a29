/** Lists and counts of the service organisation. All are counted in the same way, so that they agree. */
import { type Call, type Calls, pageOf } from '../server/calls'
import { allBelow, codeOf, FEES, holderOf, LEVELS, type Node, nodeBy } from '../world/tree'

/** Of the planners' tree. */
export const ROOT = nodeBy(1)

/** The members of one role below a node, whoever took it last first. `code` is the app's number of the role. */
export const membersOf = (node: Node, code: number) =>
  allBelow(node)
    .filter((other) => codeOf(other) === code)
    .sort((a, b) => b.create_time.localeCompare(a.create_time))

const row = (node: Node) => {
  const { true_name, mobile, avatar_img } = holderOf(node)
  const { create_time, fee, level, oid, sid } = node
  return { oid, sid, true_name, mobile, avatar_img, create_time, sl: LEVELS.indexOf(level), st: FEES.indexOf(fee) }
}

/** One page of them, or of those whose name or number has the text searched for. */
export function list(nodes: Node[], { search = '', p }: Call['fields']) {
  const fitting = nodes.filter((node) => {
    const { true_name, mobile } = holderOf(node)
    return true_name.includes(search) || mobile.includes(search)
  })
  return { count: fitting.length, data: pageOf(fitting, p).map(row) }
}

/** How many came as far as the last of these, in percent. */
const rate = (before: number, then: number) => (before + then ? ((100 * then) / (before + then)).toFixed(1) : '0')

/** What a role's members are counted by: planners by level, investors by whether they qualify. */
export const KINDS: Record<string, (node: Node) => boolean> = {
  yxtzr: ({ role, fee }) => role === 'investor' && fee !== 'qualified',
  hgtzr: ({ role, fee }) => role === 'investor' && fee === 'qualified',
  sxlcs: ({ role, level }) => role === 'planner' && level === 'trainee',
  cjlcs: ({ role, level }) => role === 'planner' && level === 'junior',
  zjlcs: ({ role, level }) => role === 'planner' && level === 'intermediate',
  gjlcs: ({ role, level }) => role === 'planner' && level === 'senior',
  hhr: ({ role }) => role === 'partner',
  kfb: ({ role }) => role === 'department',
  wy: ({ role }) => role === 'committee',
  cwwy: ({ role }) => role === 'standing',
}

/** How many of each kind stand below a node, and which share of them came from one kind to the next. */
export function countsOf(node: Node) {
  const nodes = allBelow(node)
  const counts = Object.fromEntries(Object.entries(KINDS).map(([key, is]) => [`${key}_count`, nodes.filter(is).length]))
  return {
    ...counts,
    hgtzr_ratio: rate(counts.yxtzr_count, counts.hgtzr_count),
    cjlcs_ratio: rate(counts.sxlcs_count, counts.cjlcs_count),
    zjlcs_ratio: rate(counts.cjlcs_count, counts.zjlcs_count),
    gjlcs_ratio: rate(counts.zjlcs_count, counts.gjlcs_count),
  }
}

const service = 'new_lanqi/user/CustomerService'

export const calls: Calls = {
  [`${service}/lcs_user_sub`]: ({ fields }) => list(membersOf(nodeBy(fields.oid), Number(fields.type_id) - 1), fields),
  [`${service}/lcs_subordinate`]: ({ fields }) => list(membersOf(nodeBy(fields.oid), Number(fields.type_id)), fields),
  'sappUrl3/tavoapp/CustomerService/cwwy_lst': ({ fields }) => list(membersOf(ROOT, 6), fields),
}
