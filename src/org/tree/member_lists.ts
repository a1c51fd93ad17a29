/** Who stands directly below a node: the lists on the way down from the root, and those of the dashboards. */
import type { Page } from '../../common/page'
import { settings } from '../../common/shared/settings'
import type { Maybe, Shown } from '../../ui/look/rows'
import { memberList } from './member_list'
import { feeBadge, GREEN, investorBadge, levelBadge, type MemberNode, memberRow, plannerBadge } from './member_row'
import { COMMITTEE, DEPARTMENT, INVESTOR, nodeCall, openOrg, PARTNER, PLANNER, ROLES, STANDING } from './roles'

/** What a list of them is called, by `platform_id` (1 planners, 2 brokers) and the role listed. */
export const LIST_TITLES: Record<number, Record<number, string>> = {
  1: { 1: '投资人名单', 2: '理财师名单', 3: '合伙人名单', 4: '发起人名单', 5: '委员名单' },
  2: { 1: '企业列表', 2: '经纪人名单', 3: '经理名单' },
}

/** Pages of brokers have a blue title bar. */
export const barOf = (platform_id: unknown) => (Number(platform_id) === 2 ? 'blue' : undefined)

/** What the opener says: whose members are listed, and which role they have. */
interface Below {
  /** The role of the node `oid`; of the listed members on `lcs_subordinate`. */
  type: number
  platform_id: number
  oid: number
  need_type: number
  my_oid: number
  is_depart: number
}

const membersBelow = ({ ask, extras }: Page) => {
  const { type, oid } = extras<Below>()
  return (wanted: object) => ask(nodeCall('lcs_user_sub'), { type_id: type, oid, ...wanted }, { wait: true })
}

type Badge = (it: MemberNode, isFound: boolean) => Maybe<Shown> | undefined

/** A row says since when they have the role, in its own word. */
const rowOf = (code: number, badge: Badge) => (it: MemberNode, isFound: boolean) =>
  memberRow(it, badge(it, isFound), { [PLANNER]: '实习时间：', [INVESTOR]: '意向时间：' }[code] ?? '时间：')

/** A list on the way down from the root. Whoever is tapped shows who is below them in turn; below investors is nobody. */
const listOf = (code: number, badge: (page: Page) => Badge = () => feeBadge, from = membersBelow) =>
  memberList((page) => {
    const { my_oid } = page.extras<Below>()
    const { key, name } = ROLES[code]
    return {
      title: `${name}名单`,
      isCounted: true,
      viewer: my_oid,
      ask: from(page),
      row: rowOf(code, badge(page)),
      tap: code === INVESTOR ? undefined : (d) => openOrg(page, `${key}_detail`, { d, type_name: d.true_name, my_oid }),
    }
  })

export const standingCommittee = listOf(
  STANDING,
  undefined,
  ({ ask }) =>
    (wanted) =>
      ask(`${settings.sappUrl3}/tavoapp/CustomerService/cwwy_lst`, { ...wanted }, { wait: true }),
)
export const committee = listOf(COMMITTEE)
export const departments = listOf(DEPARTMENT)
export const partners = listOf(PARTNER)
export const planners = listOf(PLANNER, () => (it, isFound) => plannerBadge(it, isFound ? GREEN : undefined))
export const investors = listOf(
  INVESTOR,
  ({ extras }) =>
    (it) =>
      +extras<Below>().need_type === INVESTOR && investorBadge(it),
)

/** The members below the viewer's own node. They can be looked at, but not whoever is below them. */
export const ownMembers = memberList((page) => {
  const { need_type, oid, platform_id, type } = page.extras<Below>()
  const badges: Record<number, Badge> = { [PLANNER]: (it) => plannerBadge(it), [INVESTOR]: investorBadge }
  return {
    title: +need_type === DEPARTMENT ? '客服部发起人名单' : (LIST_TITLES[platform_id]?.[need_type] ?? ''),
    bar: barOf(platform_id),
    ask: membersBelow(page),
    row: rowOf(+need_type, badges[+need_type] ?? (() => undefined)),
    tap:
      +type === PLANNER
        ? undefined
        : (d) => openOrg(page, 'lcs_sup_detail', { type: +type - 1, d, type_name: d.true_name, sid: oid, my_oid: oid }),
  }
})

/** The members of one role below a node, whatever their superior's role is. */
export const membersOfRole = memberList(({ ask, extras }) => {
  const { is_depart, oid, platform_id, type } = extras<Below>()
  return {
    title: LIST_TITLES[platform_id]?.[type] ?? '',
    bar: barOf(platform_id),
    ask: (wanted) => ask(nodeCall('lcs_subordinate'), { type_id: type, oid, is_depart, ...wanted }, { wait: true }),
    row: (it) => memberRow(it, +type === PLANNER ? levelBadge(it) : feeBadge(it), '时间：'),
  }
})
