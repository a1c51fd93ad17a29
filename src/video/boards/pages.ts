/*
 * Ties the address of each board page to a function that imports its module only when called. Five
 * of the pages share the module `./boards`, and each picks its own export from it.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/lcs_star/star': () => import('./StarBoards.vue'),
  'html/common/lcs_star/star_choose': () => import('./BoardChoice.vue'),
  'html/common/lcs_star/fqr_star': () => import('./boards').then((all) => all.initiators),
  'html/common/lcs_star/fqr_star_reward': () => import('./boards').then((all) => all.initiatorRewards),
  'html/common/lcs_star/lcs_star_reward': () => import('./boards').then((all) => all.plannerRewards),
  'html/common/lcs_star/fqr_explain': () => import('./boards').then((all) => all.initiatorRulesPage),
  'html/common/lcs_star/star_explain': () => import('./boards').then((all) => all.plannerRulesPage),
}
