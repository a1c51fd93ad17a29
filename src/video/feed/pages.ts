/*
 * Maps page paths to loaders that import the page's code when called; `report` is taken from its
 * module by name.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/lcs_star/new_video': () => import('./VideoFeed.vue'),
  'html/common/lcs_star/video': () => import('./TabbedFeed.vue'),
  'html/common/lcs_star/report': () => import('./report').then(({ report }) => report),
  'html/common/lcs_star/red_bag': () => import('./RedPacket.vue'),
}
