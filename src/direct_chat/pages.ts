/*
 * Maps the paths of the direct chat's pages to functions that import them on demand. It holds the
 * paths of the tables in the cards, friends and groups folders, and adds the list of conversations
 * and the two rooms. A path that changes has to change in both places, and in the calls that open
 * it by name.
 */
import type { PageTable } from '../common/screen'

/**
 * Modules with several pages need the then that picks one export; a .vue module is handed over
 * whole.
 */
export const pages: PageTable = {
  'html/common/message': () => import('./TalkList.vue'),
  'html/common/chat/chat': () => import('./rooms').then((all) => all.friendRoom),
  'html/common/chat/chat_group': () => import('./rooms').then((all) => all.groupRoom),
  'html/common/chat/new_friends': () => import('./NewFriends.vue'),
  'html/common/chat/contact': () => import('./Contacts.vue'),
  'html/common/chat/friends_info': () => import('./friends').then((all) => all.friendInfo),
  'html/common/chat/group': () => import('./groups').then((all) => all.groupList),
  'html/common/chat/group_info': () => import('./GroupInfo.vue'),
  'html/common/chat/group_change': () => import('./groups').then((all) => all.groupChange),
  'html/common/chat/group_member_info': () => import('./groups').then((all) => all.groupMember),
  'html/common/chat/customer_details': () => import('./cards').then((all) => all.plannersCard),
  'html/common/chat/customer_details_jjr': () => import('./cards').then((all) => all.brokersCard),
  'html/common/chat/customer_details_tpm': () => import('./cards').then((all) => all.specialistsCard),
  'html/common/chat/p_friend_jjr': () => import('./broker_contacts').then((all) => all.brokerContacts),
  'html/common/chat/circle_of_friends/send_dynamic': () => import('./NewMoment.vue'),
  'html/common/chat/company_info': () => import('./CompanyInfo.vue'),
}
