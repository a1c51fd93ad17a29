/** The roles that a member has, each with those below them. */
import { list, membersOf } from '../org/members'
import { starsOf } from '../org/ratings'
import { type Call, type Calls, refuse } from '../server/calls'
import { send } from '../server/sending'
import type { Subsystem } from '../server/subsystem'
import { type Member, memberByTk, wang } from '../world/members'
import { codeOf, LEVELS, type Node, nodeBy, nodeOf, nodesOf, type Platform, ROLES, type Role } from '../world/tree'
import appointment from './appointment.jpg?url&inline'
import { slot } from './customers'

/** Of the next lower role: planners below a partner. */
const countBelow = (node: Node) => membersOf(node, codeOf(node) - 1).length

/** One slot for each role, also for those that the member hasn't. */
function slotsOf(member: Member, roles: readonly Role[], platform: Platform) {
  // A member can have nodes on several platforms, so the others are dropped first; otherwise a
  // role from another platform could fill a slot here.
  const own = nodesOf(member).filter(({ platform_id }) => platform_id === platform)
  // The place in `roles` decides the key: the first role becomes id1, the second id2. Reordering a
  // list of roles therefore changes what the app reads under each key.
  const slots = roles.map((role, place) => {
    const node = own.find((node) => node.role === role)
    // Stays undefined without a node, and the slot is then { id: 0 }. An investor's node gives id
    // 1 when its fee is 'qualified' and 0 otherwise, but keeps its other fields either way.
    const slot = node && {
      id: role === 'investor' ? Number(node.fee === 'qualified') : 1,
      level: LEVELS.indexOf(node.level),
      ctime: node.create_time,
      c_time: node.create_time,
      count: countBelow(node),
      oid: node.oid,
    }
    return [`id${place + 1}`, slot ?? { id: 0 }]
  })
  return Object.fromEntries(slots)
}

/**
 * The order is relied on: jjr_service takes id3, the fund raiser, out of the slots as the company.
 */
const BROKERS = ['broker', 'manager', 'fund raiser'] as const

/** The roles on somebody's card in chat, by platform. */
const SHOWN: Record<number, readonly Role[]> = { 2: BROKERS }
/**
 * A platform without an entry in SHOWN, also one that isn't a number, gets investor as id1 and
 * planner as id2.
 */
function rolesOf(member: Member, platform: number) {
  const roles = SHOWN[platform] ?? ['investor', 'planner']
  return Object.fromEntries(roles.map((role, place) => [`id${place + 1}`, slot(nodeOf(member, role))]))
}

/**
 * Form fields arrive untyped, so type_id is made a number before it serves as the code of the
 * wanted role.
 */
const wanted = ({ fields }: Call) => membersOf(nodeBy(fields.oid), Number(fields.type_id))

export const calls: Calls = {
  'sappUrl/servicesys/Index/customerScore': ({ fields, member }) => {
    // With an ftk the question is about somebody else's card, so the answer leaves out the
    // caller's own grade and slots.
    if (fields.ftk) return { identify: rolesOf(memberByTk(fields.ftk), Number(fields.platform_id)) }
    const platform = Number(fields.platform_id) === 2 ? 2 : 1
    const [node] = nodesOf(member).filter(({ platform_id }) => platform_id === platform)
    // Leaves out the first and the last role of platform 1, so id1 is the second entry of
    // ROLES[1].
    const roles = platform === 2 ? BROKERS : (ROLES[1].slice(1, -1) as Role[])
    return { data: node ? starsOf(node)[0].grade : 0, identify: slotsOf(member, roles, platform) }
  },
  'sappUrl3/tavoapp/CustomerService/jjr_service': ({ member }) => {
    const { id3: company, ...slots } = slotsOf(member, BROKERS, 2)
    // Without a fund raiser's node the slot is { id: 0 } and has no oid, so the count is 0 and no
    // node is looked up.
    const jjr_count = company.oid ? membersOf(nodeBy(company.oid), 2).length : 0
    return { identify: { ...slots, id3: { ...company, jjr_count } } }
  },
  /** 王芳 is the only demo member on the committee, and the only one whose certificate has been painted. */
  'sappUrl3/tavoapp/CustomerService/rms': ({ member }) => {
    // Compares the object itself, not a name or an id.
    if (member !== wang) refuse('您还没有任命书')
    return { data: '/appointments/1001.jpg' }
  },
  'sappUrl/servicesys/Index/subordinate': (call) => list(wanted(call), call.fields),
  'sappUrl3/tavoapp/CustomerService/jjr_subordinate': (call) => list(wanted(call), call.fields),
}

/**
 * The path has to match the address that `rms` answers with. The picture is imported as a data
 * URL, so the part after the comma is its base64 content.
 */
export const routes: Subsystem['routes'] = {
  'sappUrl3/appointments/1001.jpg': (request, response) =>
    send(request, response, '1001.jpg', Buffer.from(appointment.split(',')[1], 'base64')),
}
