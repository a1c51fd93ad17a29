/*
 * Maps a page path to a loader that imports its component when called.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/old_home': () => import('./OlderHome.vue'),
}
