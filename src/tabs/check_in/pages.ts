/*
 * Ties each page path to a loader, so that a page's code is imported only when its loader is
 * called. The record picks one named export; the others hand over the whole module.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/my_messages/sign_in/new_index': () => import('./CheckIn.vue'),
  'html/common/my_messages/sign_in/sign_list': () => import('./rewards').then((all) => all.rewards),
  'html/common/my_messages/sign_in/index': () => import('./OlderCheckIn.vue'),
}
