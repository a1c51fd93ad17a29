import { family } from '../../ui/family'
import { ROLES } from '../tree/roles'
import MemberDetail from './MemberDetail.vue'
import { rolesBelow } from './node'

const detail = family(MemberDetail)

/** On the way down from the root. */
const detailOf = (code: number) =>
  detail({ code, shown: rolesBelow(code), action: `one_${ROLES[code].key}`, leadsOn: true })

export const standingMember = detailOf(6)
export const committeeMember = detailOf(5)
export const department = detailOf(4)
export const partner = detailOf(3)
export const planner = detailOf(2)

const ACTIONS: Record<number, string> = { 2: 'one_lcs', 4: 'one_kfb', 5: 'one_wy' }

/** Somebody below the viewer's own node. */
export const ownMember = detail(({ extras }) => {
  const { sid, type } = extras<{ sid: number; type: number }>()
  return {
    code: +type,
    shown: +type === 2 ? [1] : rolesBelow(Math.min(+type, 5)).filter((role) => role > 1),
    action: ACTIONS[type] ?? 'one_hhr',
    fields: { type_id: type, sid },
  }
})
