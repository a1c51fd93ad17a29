/*
 * Maps page paths to functions that import a page's module when called, so none is loaded before
 * it is needed. Some pages share a module and pick their own export.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/realName/index': () => import('./real_name').then((all) => all.verification),
  'html/common/realName/new_real': () => import('./real_name').then((all) => all.verificationWithPlanner),
  'html/common/realName/edit_add': () => import('./area').then((all) => all.residentArea),
  'html/common/realName/choose': () => import('./planner_list').then((all) => all.plannerList),
  'html/common/security/post_card': () => import('./CardPhotos.vue'),
}
