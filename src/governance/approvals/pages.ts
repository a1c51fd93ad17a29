/*
 * Leads from a page's path to its code, which is loaded only when the page is asked for. Both
 * detail paths load one module and pick different exports.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/vbqw/legalPerson/approval/list': () => import('./approvals').then((all) => all.approvals),
  'html/vbqw/legalPerson/approval/add': () => import('./ApprovalForm.vue'),
  'html/vbqw/legalPerson/approval/detail': () => import('./approval_pages').then((all) => all.readApproval),
  'html/vbqw/legalPerson/approval/detail_opra': () => import('./approval_pages').then((all) => all.decideApproval),
}
