/*
 * Maps the paths about the member to loaders; the share page comes from a named export.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/my': () => import('./OlderMy.vue'),
  'html/common/power': () => import('./MyIdentity.vue'),
  'html/common/my_assets': () => import('./MyAssets.vue'),
  'html/share/index': () => import('./share').then((all) => all.share),
}
