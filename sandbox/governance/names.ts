/** How governance calls name people. */
import type { Candidate } from '../world/companies/joining'
import { memberBehind, type Person } from '../world/companies/people'
import type { Member } from '../world/members'

export const nameOf = ({ true_name, nick_name }: Member) => true_name || nick_name

/** Somebody in the company. Rosters and lists add what else they tell, or another `id`. */
export function asStaff(person: Person) {
  const member = memberBehind(person)
  const { staff_id } = person
  return {
    id: staff_id,
    staff_id,
    staff_name: nameOf(member),
    mobile: member.mobile,
    head_portrait: member.avatar_img,
  }
}

/** Somebody who can be taken into an organ. What comes back of them goes to `candidateBy`. */
export const asCandidate = ({ member, inside, staff_id, auxiliary_id }: Candidate) => ({
  id: staff_id || auxiliary_id,
  staff_id,
  auxiliary_id,
  inside,
  true_name: nameOf(member),
  mobile: member.mobile,
  avatar_img: member.avatar_img,
})
