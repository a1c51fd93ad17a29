/*
 * Ties the two room addresses to components that load when asked for.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/chat/new_chat': () => import('./FriendRoom.vue'),
  'html/common/chat/new_gchat': () => import('./GroupRoom.vue'),
}
