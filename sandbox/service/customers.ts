/** What staff see of those whom they serve: how far they have come, and how they rate the service. */
import { between, drawn, someOf } from '../basics/draws'
import { written } from '../basics/times'
import { type Calls, refuse } from '../server/calls'
import { memberById } from '../world/members'
import { below, FEES, holderOf, LEVELS, type Node, nodeOf, type Role } from '../world/tree'

/** A role as a customer's card shows it. */
export const slot = (node?: Node) =>
  node
    ? {
        id: 1,
        level: node.role === 'investor' ? Number(node.fee === 'qualified') : LEVELS.indexOf(node.level),
        is_pay: FEES.indexOf(node.fee),
        ctime: node.create_time,
      }
    : { id: 0 }

/** How many customers are asked in a month. */
const ASKED = 14

/** The ratings of a month, 0 for this one: most customers give one. */
function ratingsOf(staff: Node, monthsAgo: number) {
  const now = new Date()
  const first = new Date(now.getFullYear(), now.getMonth() - monthsAgo, 1)
  const last = monthsAgo ? new Date(now.getFullYear(), now.getMonth() - monthsAgo + 1, 1) : now
  const month = written(first).slice(0, 7)
  return someOf(below(staff), ASKED, `${staff.oid}/${month}`, 'asked').map((customer) => {
    const key = `${customer.oid}/${month}`
    const { mobile, true_name } = holderOf(customer)
    const isRated = drawn(key, 'is_score') < 0.8
    const time = new Date(first.getTime() + (last.getTime() - first.getTime()) * drawn(key, 'create_time'))
    return {
      true_name,
      mobile,
      is_score: Number(isRated),
      score: isRated ? between(1, 5, key, 'score') : 0,
      create_time: isRated ? written(time) : '',
    }
  })
}

export const calls: Calls = {
  'sappUrl/servicesys/Index/identify': ({ fields }) => {
    const customer = memberById(fields.friends_client_id)
    const slotOf = (role: Role) => slot(nodeOf(customer, role))
    return { identify: { id1: slotOf('investor'), id2: slotOf('planner') } }
  },
  'sappUrl/servicesys/Index/scoreDetail': ({ fields, member }) => {
    const planner = nodeOf(member, 'planner') ?? refuse('您还不是理财规划师')
    return { data: ratingsOf(planner, Number(fields.last_num) || 0) }
  },
}
