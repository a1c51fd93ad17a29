/*
 * Ties the paths of the executives' pages to functions that import them on demand. The menu and
 * the powers come from the same module, so each entry picks its export with `then`; the entries
 * for `.vue` files hand over the module as it is.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/vbqw/legalPerson/executive/index': () => import('./executives_menu').then((all) => all.executivesMenu),
  'html/vbqw/legalPerson/executive/member': () => import('./CompanyMembers.vue'),
  'html/vbqw/legalPerson/executive/addAgent': () => import('./deputy').then((all) => all.deputy),
  'html/vbqw/legalPerson/executive/management': () => import('./StaffRegister.vue'),
  'html/vbqw/legalPerson/executive/addMember': () => import('./staff_invitation').then((all) => all.staffInvitation),
  'html/vbqw/legalPerson/executive/userinfos': () => import('./StaffMember.vue'),
  'html/vbqw/legalPerson/executive/powers': () => import('./executives_menu').then((all) => all.executivesPowers),
  'html/vbqw/legalPerson/executive/debt_details': () => import('./DebtReport.vue'),
}
