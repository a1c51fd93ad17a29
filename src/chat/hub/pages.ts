/*
 * Maps a page's path to a loader that imports its component on demand.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/new_msg': () => import('./ChatHub.vue'),
}
