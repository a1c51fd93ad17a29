/*
 * Maps the paths of the group pages to loaders, so a page's code is imported only when its loader
 * is called. The last two paths share one module and take different exports of it.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/chat/add_group': () => import('./NewGroup.vue'),
  'html/common/chat/choose_img': () => import('./PictureChoice.vue'),
  'html/common/chat/face_to_addg': () => import('./MeetGroup.vue'),
  'html/common/chat/face_to_face': () => import('./NewMeeting.vue'),
  'html/common/chat/new_gdetail': () => import('./GroupPage.vue'),
  'html/common/chat/all_gmember': () => import('./AllMembers.vue'),
  'html/common/chat/invitation_group': () => import('./Invitation.vue'),
  'html/common/chat/new_gmember': () => import('./member_page').then((all) => all.listedMember),
  'html/common/chat/new_members': () => import('./member_page').then((all) => all.writingMember),
}
