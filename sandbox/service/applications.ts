/** Who holds which role, and how members take one on. Whoever serves customers in one role gives it up for another. */
import { type Call, type Calls, type Changes, refuse } from '../server/calls'
import type { Member } from '../world/members'
import { appoint, holderOf, LEVELS, type Node, nodeOf, nodes, resign, superiorOf } from '../world/tree'

/** By the number that the app calls such an identity. */
const CARDS = { 1: 'planner', 2: 'broker', 3: 'credit manager' } as const
type Card = (typeof CARDS)[keyof typeof CARDS]
const NAMES: Record<Card, string> = { planner: '理财规划师', broker: '经纪人', 'credit manager': '信用管理师' }

/** What the member would have to give up. */
function inTheWay(member: Member, wanted: Card) {
  const found = Object.entries(CARDS).find(([, role]) => role !== wanted && nodeOf(member, role))
  return found && { card_type: Number(found[0]), held: found[1] }
}

/** Refuses who has the role already, or another one. */
function check(member: Member, wanted: Card) {
  if (nodeOf(member, wanted)) refuse(`您已是${NAMES[wanted]}`)
  const other = inTheWay(member, wanted)
  if (!other) return
  const msg = `您当前是${NAMES[other.held]}，成为${NAMES[wanted]}需先放弃该身份，是否放弃？`
  refuse(msg, 1, { card_type: other.card_type, is_give_up: 1 })
}

const cancel = ({ fields, member }: Call) => {
  const role = CARDS[Number(fields.card_type) as keyof typeof CARDS]
  const node = (role && nodeOf(member, role)) ?? refuse('您没有该身份')
  resign(node)
  return { msg: `您已放弃${NAMES[role]}身份，可以重新申请` }
}

/** Managers take new people on. */
export const managersOf = (role: Card) =>
  nodes.filter((node) => node.role === 'manager' && node.platform_id === (role === 'broker' ? 2 : 3))

/** A member begins in a role, below the manager who is meant. */
export function takeOn(member: Member, role: Card, isMeant: (manager: Node) => boolean) {
  const manager = managersOf(role).find(isMeant) ?? refuse('没有找到该客服，请核对姓名和电话')
  check(member, role)
  appoint(member, role, manager)
}

/** Whether somebody typed who that is. */
export const isNamed =
  ({ true_name, mobile }: Call['fields']) =>
  (node: Node) =>
    holderOf(node).mobile === mobile && holderOf(node).true_name === true_name

/** The calls of a role that serves companies. */
const partnerCalls = (controller: string, role: Card, level: string): Calls => ({
  [`${controller}/index`]: ({ member }) => {
    const node = nodeOf(member, role) ?? refuse(`您还不是${NAMES[role]}`)
    return { data: { [level]: LEVELS.indexOf(node.level) } }
  },
  [`${controller}/apply_agent_front`]: ({ member }) => check(member, role),
  [`${controller}/apply_agent_in`]: ({ member }) => ({
    data: managersOf(role)
      .map(holderOf)
      .filter((holder) => holder !== member)
      .map(({ avatar_img, mobile, true_name }) => ({ avatar_img, mobile, true_name })),
  }),
  [`${controller}/apply_agent_end`]: ({ fields, member }) => {
    takeOn(member, role, isNamed(fields))
    return { msg: '申请成功' }
  },
})

export const calls: Calls = {
  'sappUrl/servicesys/Index/internshipID': ({ member }) => {
    if (!nodeOf(member, 'planner')) refuse('您还不是理财规划师')
  },
  /** A new planner stands beside the one who served them so far. */
  'sappUrl/mczjapp/Train/applyLcs': ({ member }) => {
    check(member, 'planner')
    const investor = nodeOf(member, 'investor')
    const served = investor && superiorOf(investor)
    const partner = (served && superiorOf(served)) ?? refuse('请先完成实名认证')
    appoint(member, 'planner', partner)
    return { msg: '申请成功，您已成为实习理财规划师' }
  },
  'sappUrl3/tavoapp/ShareInformation/cancel_card': cancel,
  'sappUrl4/tavoapp/ShareInformation/cancel_card': cancel,
  ...partnerCalls('sappUrl3/vbhyapp/AgentInfo', 'broker', 'agent_level'),
  ...partnerCalls('sappUrl4/tpmapp/TpmServiceInfo', 'credit manager', 'service_level'),
}

export const changes: Changes = {
  'sappUrl/mczjapp/Train/applyLcs': 'mczj_tk',
  'sappUrl3/tavoapp/ShareInformation/cancel_card': 'card_type',
  'sappUrl4/tavoapp/ShareInformation/cancel_card': 'card_type',
  'sappUrl3/vbhyapp/AgentInfo/apply_agent_end': 'true_name mobile',
  'sappUrl4/tpmapp/TpmServiceInfo/apply_agent_end': 'true_name mobile',
}
