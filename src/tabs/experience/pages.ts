/*
 * Ties a page path to a component that is imported only when asked for.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/experience': () => import('./OlderExperience.vue'),
}
