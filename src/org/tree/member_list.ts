import { family } from '../../ui/family'
import MemberList from './MemberList.vue'

/** A page with members of the service organisation and a search. `MemberList.vue` has an example. */
export const memberList = family(MemberList)
