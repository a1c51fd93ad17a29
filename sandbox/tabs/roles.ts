/** The member's roles in the service organisation, as the identity page shows them. */
import type { Calls } from '../server/calls'
import { type Member, wang } from '../world/members'
import { nodesOf } from '../world/tree'

/** Since when the member is a customer. Who has become more than an investor is a qualified one. */
function customerOf(member: Member) {
  const [first] = nodesOf(member).sort((a, b) => a.create_time.localeCompare(b.create_time))
  if (!first) return { id: 0 }
  const time = first.create_time.slice(0, 10)
  return { id: 1, level: member === wang ? 1 : 0, c_time: time, t_time: time }
}

export const calls: Calls = {
  'sappUrl3/tavoapp/CustomerService/lcs_service': ({ member }) => {
    const isStaff = nodesOf(member).some(({ role }) => role !== 'investor' && role !== 'client')
    return { identify: { id1: customerOf(member), id2: { id: isStaff ? 1 : 0 } } }
  },
  'sappUrl/servicesys/Index/index': ({ member }) => ({ count: nodesOf(member).length ? 2 : 0 }),
}
