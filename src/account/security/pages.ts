/*
 * Maps the seven security paths to loaders that import on demand. Both menus share one module, as
 * do both number forms, so those loaders pick an export. `NEW_NUMBER` must match the path of
 * `newNumber` here.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/security/index': () => import('./menus').then((all) => all.securityCentre),
  'html/common/security/modification_num': () => import('./menus').then((all) => all.numberChange),
  'html/common/security/phone_number': () => import('./number_change').then((all) => all.oldNumber),
  'html/common/security/change_num': () => import('./QuestionProof.vue'),
  'html/common/security/sure_num': () => import('./number_change').then((all) => all.newNumber),
  'html/common/security/mailbox': () => import('./mailbox').then((all) => all.mailbox),
  'html/common/security/safety_problem': () => import('./SafetyQuestions.vue'),
}
