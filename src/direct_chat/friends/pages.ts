/*
 * Maps the paths of the friend pages to their modules, each imported only when its entry is
 * called.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/chat/new_friends': () => import('./NewFriends.vue'),
  'html/common/chat/contact': () => import('./Contacts.vue'),
  'html/common/chat/friends_info': () => import('./friends').then((all) => all.friendInfo),
  'html/common/chat/circle_of_friends/send_dynamic': () => import('./NewMoment.vue'),
}
