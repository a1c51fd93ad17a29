import type { PageTable } from '../common/screen'
import { unbuilt } from '../ui/unbuilt'

export const pages: PageTable = {
  'html/common/chat/chat': () => import('./rooms').then((all) => all.friendRoom),
  'html/common/chat/chat_group': () => import('./rooms').then((all) => all.groupRoom),
  'html/common/message': () => import('./TalkList.vue'),
  'html/common/chat/new_friends': () => import('./NewFriends.vue'),
  'html/common/chat/contact': () => unbuilt('好友列表'),
  'html/common/chat/friends_info': () => unbuilt('好友信息'),
  'html/common/chat/group': () => unbuilt('群组'),
  'html/common/chat/group_info': () => unbuilt('群组信息'),
  'html/common/chat/group_change': () => unbuilt('修改信息'),
  'html/common/chat/group_member_info': () => unbuilt('群成员'),
  'html/common/chat/customer_details': () => unbuilt('详细信息'),
  'html/common/chat/customer_details_jjr': () => unbuilt('详细信息'),
  'html/common/chat/customer_details_tpm': () => unbuilt('详细信息'),
  'html/common/chat/p_friend_jjr': () => unbuilt('经纪人'),
  'html/common/chat/circle_of_friends/send_dynamic': () => unbuilt('发表动态'),
  'html/common/chat/company_info': () => unbuilt('详细信息'),
}
