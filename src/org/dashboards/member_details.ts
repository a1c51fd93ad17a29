/*
 * Makes the variants of one detail page, which differ in the role shown, the roles counted below
 * it and the server action. Those on the way down from the root are fixed by their code, while
 * `ownMember` works its settings out from the extras.
 */
import { family } from '../../ui/family'
import { COMMITTEE, DEPARTMENT, INVESTOR, PARTNER, PLANNER, ROLES, STANDING } from '../tree/roles'
import MemberDetail from './MemberDetail.vue'
import { rolesBelow } from './node'

const detail = family(MemberDetail)

/** On the way down from the root. */
const detailOf = (code: number) =>
  detail({ code, shown: rolesBelow(code), action: `one_${ROLES[code].key}`, leadsOn: true })

export const standingMember = detailOf(STANDING)
export const committeeMember = detailOf(COMMITTEE)
export const department = detailOf(DEPARTMENT)
export const partner = detailOf(PARTNER)
export const planner = detailOf(PLANNER)

/**
 * A type that isn't listed falls back to `one_hhr` in `ownMember`.
 */
const ACTIONS: Record<number, string> = { [PLANNER]: 'one_lcs', [DEPARTMENT]: 'one_kfb', [COMMITTEE]: 'one_wy' }

/** Somebody below the viewer's own node. */
export const ownMember = detail(({ extras }) => {
  // For type 4 `rolesBelow` gives 3, 2, 1, and the filter then drops the investors.
  const { sid, type } = extras<{ sid: number; type: number }>()
  return {
    code: +type,
    shown: +type === PLANNER ? [INVESTOR] : rolesBelow(Math.min(+type, COMMITTEE)).filter((role) => role > INVESTOR),
    action: ACTIONS[type] ?? 'one_hhr',
    fields: { type_id: type, sid },
  }
})
