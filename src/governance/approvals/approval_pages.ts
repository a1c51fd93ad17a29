/*
 * Makes two pages of one component; only `decides` tells them apart.
 */
import { family } from '../../ui/family'
import ApprovalPage from './ApprovalPage.vue'

const approval = family(ApprovalPage)

export const readApproval = approval({})
export const decideApproval = approval({ decides: true })
