/*
 * Maps the paths of the group pages to their modules, three of which are exports of one module
 * that is imported on demand.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/chat/group': () => import('./groups').then((all) => all.groupList),
  'html/common/chat/group_info': () => import('./GroupInfo.vue'),
  'html/common/chat/group_change': () => import('./groups').then((all) => all.groupChange),
  'html/common/chat/group_member_info': () => import('./groups').then((all) => all.groupMember),
}
