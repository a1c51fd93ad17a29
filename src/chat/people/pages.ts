/*
 * Maps the addresses of the pages about friends, cards, requests, staff and forwarding to
 * functions that import them when called.
 */
import type { PageTable } from '../../common/screen'

/**
 * Both forwarding addresses load the same module and take different exports from it. The `.vue`
 * pages need no `then`, because their module is handed over as it is.
 */
export const pages: PageTable = {
  'html/common/chat/friend_info': () => import('./friend_info').then((all) => all.friendInfo),
  'html/common/chat/card_detail': () => import('./card_detail').then((all) => all.cardDetail),
  'html/common/chat/send_card': () => import('./SendCard.vue'),
  'html/common/chat/new_friend': () => import('./RequestList.vue'),
  'html/common/chat/new_fdetail': () => import('./request_detail').then((all) => all.requestDetail),
  'html/common/chat/p_friend': () => import('./staff_list').then((all) => all.staffList),
  'html/common/chat/forward': () => import('./forward').then((all) => all.forward),
  'html/common/chat/all_forward': () => import('./forward').then((all) => all.forwardSeveral),
}
