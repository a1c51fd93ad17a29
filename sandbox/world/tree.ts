/**
 * The service organisation: one node for each role of a member. `oid` is its id, `sid` the `oid` of its superior, who
 * is also the member's service contact in chat. `platform_id` tells the planners' tree (1) from the brokers' (2) and
 * the credit managers' (3).
 *
 * In the planners' tree the members of a role stand directly below one of the next higher role, the standing committee
 * below the root.
 */
import { newId, oneOf } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo, sometimeSince } from '../basics/times'
import { li, type Member, memberById, members, wang } from './members'

/** The roles of each tree from below: the place of one is the code that the app's pages know it by. */
export const ROLES = {
  1: ['', 'investor', 'planner', 'partner', 'department', 'committee', 'standing', 'root'],
  2: ['', 'client', 'broker', 'manager', 'fund raiser', 'root'],
  3: ['', 'client', 'credit manager', 'manager', 'root'],
} as const
/** Of planners, brokers and credit managers. The place is the app's `sl`. */
export const LEVELS = ['trainee', 'junior', 'intermediate', 'senior'] as const
/** Of the exam fee. The place is the app's `st`. */
export const FEES = ['unpaid', 'paid', 'qualified'] as const

export type Platform = keyof typeof ROLES
export type Role = Exclude<(typeof ROLES)[Platform][number], ''>
export type Level = (typeof LEVELS)[number]
export type Fee = (typeof FEES)[number]

export interface Node {
  oid: number
  sid: number
  /** 0 for the roots, which are nobody. */
  client_id: number
  platform_id: Platform
  role: Role
  level: Level
  fee: Fee
  /** When the member took the role. */
  create_time: string
}

const root = (platform_id: Platform): Node => ({
  oid: platform_id,
  sid: 0,
  client_id: 0,
  platform_id,
  role: 'root',
  level: 'senior',
  fee: 'qualified',
  create_time: '2016-01-01 09:00:00',
})

export const nodes: Node[] = [root(1), root(2), root(3)]

export const codeOf = ({ platform_id, role }: Node) => (ROLES[platform_id] as readonly string[]).indexOf(role)

export const nodeBy = (oid: unknown) => nodes.find((node) => node.oid === Number(oid)) ?? refuse('该成员不存在')
export const nodesOf = ({ id }: Member) => nodes.filter(({ client_id }) => client_id === id)
/** The place of a member in a role, if they have it. */
export const nodeOf = (member: Member, role: Role) => nodesOf(member).find((node) => node.role === role)
export const holderOf = ({ client_id }: Node) => memberById(client_id)

/** Nothing above a root, and above those who stand directly below one. */
export const superiorOf = ({ sid }: Node) => nodes.find((node) => node.oid === sid && node.client_id)
/** Those directly below a node. */
export const below = ({ oid }: Node) => nodes.filter(({ sid }) => sid === oid)
/** All below a node, however deep: `allBelow(node).filter(({ role }) => role === 'partner').length`. */
export function allBelow({ oid }: Node): Node[] {
  const found = new Set([oid])
  // Superiors don't stand before their people in the list once somebody has moved.
  for (let size = 0; size < found.size; ) {
    size = found.size
    for (const node of nodes) if (found.has(node.sid)) found.add(node.oid)
  }
  return nodes.filter((node) => node.oid !== oid && found.has(node.oid))
}

const ROLE_NAMES: Record<Role, string> = {
  investor: '投资人',
  planner: '理财师',
  partner: '合伙人',
  department: '客服部发起人',
  committee: '委员',
  standing: '常务委员',
  client: '企业客户',
  broker: '经纪人',
  'credit manager': '信用管理师',
  manager: '经理',
  'fund raiser': '领筹人',
  root: '管理员',
}
const LEVEL_NAMES: Record<Level, string> = { trainee: '实习', junior: '初级', intermediate: '中级', senior: '高级' }

/** "高级理财师", "合伙人". */
export const titleOf = ({ role, level }: Node) =>
  (['planner', 'broker', 'credit manager'].includes(role) ? LEVEL_NAMES[level] : '') + ROLE_NAMES[role]

/** A member takes a role below somebody. */
export function appoint(member: Member, role: Role, superior: Node, level: Level = 'trainee'): Node {
  if (nodeOf(member, role)) refuse('您已拥有该身份')
  const { oid: sid, platform_id } = superior
  const node: Node = {
    oid: newId(),
    sid,
    client_id: member.id,
    platform_id,
    role,
    level,
    fee: 'unpaid',
    create_time: daysAgo(0),
  }
  nodes.push(node)
  return node
}

/** A passed exam, or a paid fee, changes what a node is. */
export const promote = (node: Node, change: Partial<Pick<Node, 'level' | 'fee'>>) => Object.assign(node, change)

/** Gives a role up. Those below move to the superior. */
export function resign(node: Node) {
  for (const other of below(node)) other.sid = node.sid
  nodes.splice(nodes.indexOf(node), 1)
}

/**
 * 王芳 has every role of the planners: role r is node 10 + r, each below somebody else. Among the brokers she leads a
 * team, and a company with teams of others.
 */
const OF_WANG: [oid: number, role: Role, sid: number, level: Level][] = [
  [11, 'investor', 1067, 'trainee'],
  [12, 'planner', 1028, 'senior'],
  [13, 'partner', 1013, 'senior'],
  [14, 'department', 1006, 'senior'],
  [15, 'committee', 1004, 'senior'],
  [16, 'standing', 1, 'senior'],
  [17, 'broker', 21_070, 'intermediate'],
  [18, 'credit manager', 31_100, 'trainee'],
  [19, 'manager', 21_069, 'senior'],
  [20, 'fund raiser', 2, 'senior'],
]
const PLATFORMS: Partial<Record<Role, Platform>> = { broker: 2, manager: 2, 'fund raiser': 2, 'credit manager': 3 }

/**
 * The generated members who have a role, by their ids, and how many of them stand directly below one of 王芳's nodes. All
 * others stand below the row before. The `oid` is the member's id, with 20,000 more for brokers and 30,000 more for
 * credit managers.
 */
const OF_OTHERS: [platform_id: Platform, role: Role, from: number, to: number, belowWang: number, node: number][] = [
  [1, 'standing', 1004, 1005, 0, 0],
  [1, 'committee', 1006, 1012, 2, 16],
  [1, 'department', 1013, 1027, 3, 15],
  [1, 'partner', 1028, 1066, 12, 14],
  [1, 'planner', 1067, 1185, 30, 13],
  [1, 'investor', 1186, 1950, 499, 12],
  [2, 'fund raiser', 1069, 1069, 0, 0],
  [2, 'manager', 1070, 1072, 2, 20],
  [2, 'broker', 1073, 1099, 12, 19],
  [2, 'client', 1200, 1230, 8, 17],
  [3, 'manager', 1100, 1101, 0, 0],
  [3, 'credit manager', 1102, 1104, 0, 0],
  [3, 'client', 1231, 1240, 3, 18],
]

for (const [oid, role, sid, level] of OF_WANG) {
  nodes.push({
    oid,
    sid,
    client_id: wang.id,
    platform_id: PLATFORMS[role] ?? 1,
    role,
    level,
    fee: level === 'trainee' && role !== 'investor' ? 'paid' : 'qualified',
    create_time: daysAgo(Math.max(1, 19 - oid) * 260, 10),
  })
}
const { id: client_id, create_time } = li
nodes.push({ ...nodeBy(11), oid: li.id, sid: 12, client_id, create_time })

let superiors: number[] = []
for (const [platform_id, role, from, to, belowWang, node] of OF_OTHERS) {
  const top = ROLES[platform_id].at(-2) === role
  const count = to - from + 1
  const holders = members.filter(({ id }) => id >= from && id <= to)
  const oidOf = (id: number) => (platform_id === 1 ? id : platform_id * 10_000 + id)
  holders.forEach(({ id, create_time }, i) => {
    // Spread over the row, so that those below 王芳 joined at any time too.
    const isBelowWang = Math.floor(((i + 1) * belowWang) / count) > Math.floor((i * belowWang) / count)
    const level = role === 'investor' || role === 'client' ? 'trainee' : oneOf(LEVELS, id, 'level')
    nodes.push({
      oid: oidOf(id),
      sid: top ? platform_id : isBelowWang ? node : oneOf(superiors, id, 'sid'),
      client_id: id,
      platform_id,
      role,
      level,
      fee: role === 'investor' || (role === 'planner' && level === 'trainee') ? oneOf(FEES, id, 'fee') : 'qualified',
      create_time: role === 'investor' ? create_time : sometimeSince(create_time, id, role),
    })
  })
  superiors = holders.map(({ id }) => oidOf(id))
}
