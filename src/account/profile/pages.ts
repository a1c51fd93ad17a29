/*
 * Maps three profile paths to loaders that import a page's module on demand.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/edit': () => import('./ProfilePage.vue'),
  'html/common/edit_what': () => import('./one_field').then((all) => all.oneField),
  'html/common/tailoring': () => import('./AvatarCutter.vue'),
}
