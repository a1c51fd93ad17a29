import type { PageTable } from '../common/screen'
import { unbuilt } from '../ui/unbuilt'

export const pages: PageTable = {
  'html/common/chat/chat': () => unbuilt('聊天'),
  'html/common/chat/chat_group': () => unbuilt('群聊'),
  'html/common/message': () => unbuilt('汇谈'),
  'html/common/chat/new_friends': () => unbuilt('新朋友'),
  'html/common/chat/contact': () => unbuilt('我的好友'),
  'html/common/chat/friends_info': () => unbuilt('friends_info'),
  'html/common/chat/group': () => unbuilt('群组'),
  'html/common/chat/group_info': () => unbuilt('group_info'),
  'html/common/chat/group_change': () => unbuilt('群聊名称'),
  'html/common/chat/group_member_info': () => unbuilt('group_member_info'),
  'html/common/chat/customer_details': () => unbuilt('customer_details'),
  'html/common/chat/customer_details_jjr': () => unbuilt('customer_details_jjr'),
  'html/common/chat/customer_details_tpm': () => unbuilt('customer_details_tpm'),
  'html/common/chat/p_friend_jjr': () => unbuilt('查看评价'),
  'html/common/chat/circle_of_friends/send_dynamic': () => unbuilt('send_dynamic'),
  'html/common/chat/company_info': () => unbuilt('company_info'),
}
