/*
 * Ties the route of the conversation list to its view, loaded on demand.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/message': () => import('./TalkList.vue'),
}
