/*
 * Maps the paths of the settings screens to dynamic imports, which run when a loader is called.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/setting/update': () => import('./UpdatePage.vue'),
  'html/common/setting': () => import('./Settings.vue'),
  'html/common/setting/about': () => import('./AboutPage.vue'),
  'html/common/setting/suggestion': () => import('./feedback').then((all) => all.feedback),
}
