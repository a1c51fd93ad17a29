/*
 * Ties the addresses of the older service centre and the pages below it to their screens, loaded
 * on demand. Both boards come from one module, under different exports.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/service': () => import('./OlderService.vue'),
  'html/common/service/management': () => import('./Management.vue'),
  'html/common/service/board_of_directors': () => import('./boards').then((all) => all.directors),
  'html/common/service/board_of_supervisors': () => import('./boards').then((all) => all.supervisors),
  'html/common/introduce/index': () => import('./introductions').then((all) => all.introduction),
}
