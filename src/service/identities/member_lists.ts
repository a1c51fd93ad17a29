/** Who stands below the member in one of their roles. */
import { settings } from '../../common/shared/settings'
import { memberList } from '../../org/tree/member_list'
import { barOf, LIST_TITLES } from '../../org/tree/member_lists'
import { feeBadge, levelBadge, type MemberNode, memberRow } from '../../org/tree/member_row'
import { PLANNER } from '../../org/tree/roles'
import { type Tone, toned } from '../../platform/tone'
import { textOf, toneOf } from '../../ui/look/rows'

/**
 * What the opener passes on. The fields may be numbers or text, hence the plus signs where they
 * are compared or looked up.
 */
interface Below {
  /** The role listed. */
  type: number | string
  platform_id: number | string
  oid: number | string
  is_depart: number | string
}

/**
 * An unknown platform or role gives an empty title instead of an error.
 */
const about = ({ platform_id, type }: Below): { title: string; bar?: Tone } => ({
  title: LIST_TITLES[+platform_id]?.[+type] ?? '',
  bar: barOf(platform_id),
})
/** Planners and brokers have a level, which stands right behind the fee. */
function badgeOf({ type }: Below, it: MemberNode) {
  // The level badge holds fee and level on two lines. Taking out the line break joins them, as in
  // 已缴费(中级), and the tone is kept. Without a badge nothing is returned.
  const badge = +type === PLANNER ? levelBadge(it) : feeBadge(it)
  return badge && toned(textOf(badge).replace('\n', ''), toneOf(badge) as Tone)
}

export const customers = memberList(({ ask, extras }) => {
  const below = extras<Below>()
  const { oid, platform_id, type: type_id } = below
  return {
    ...about(below),
    placeholder: '',
    calls: true,
    // Only the page number is taken from what the list wants, since this list has no search.
    ask: ({ p }) =>
      ask(`${settings.sappUrl}/servicesys/Index/subordinate`, { platform_id, type_id, oid, p }, { wait: true }),
    // The overrides must follow the spread to replace what `memberRow` put there. Sixteen
    // characters keep the time up to the minute: 2024-03-12 10:20:30 becomes 2024-03-12 10:20.
    row: (it: MemberNode) => ({
      ...memberRow(it, '', ''),
      lines: [],
      side: [badgeOf(below, it), `时间：${`${it.create_time ?? ''}`.slice(0, 16)}`],
    }),
  }
})

export const brokers = memberList(({ ask, extras }) => {
  const below = extras<Below>()
  const { is_depart, oid, type: type_id } = below
  return {
    ...about(below),
    placeholder: '搜索经纪人',
    // Everything the list wants is passed on, unlike in `customers`, so the search words reach the
    // server too.
    ask: (wanted) =>
      ask(
        `${settings.sappUrl3}/tavoapp/CustomerService/jjr_subordinate`,
        { type_id, oid, is_depart, ...wanted },
        { wait: true },
      ),
    row: (it: MemberNode) => memberRow(it, badgeOf(below, it), '时间：'),
  }
})
