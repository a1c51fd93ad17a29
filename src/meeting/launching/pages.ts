/*
 * Maps the path of the launch form to the import that loads it on demand.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/meeting/meeting_apply/meet_apply': () => import('./LaunchForm.vue'),
}
