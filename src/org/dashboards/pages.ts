import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/common/customer_service/cwwy_detail': () => import('./member_details').then((all) => all.standingMember),
  'html/common/customer_service/wy_detail': () => import('./member_details').then((all) => all.committeeMember),
  'html/common/customer_service/kfb_detail': () => import('./member_details').then((all) => all.department),
  'html/common/customer_service/hhr_detail': () => import('./member_details').then((all) => all.partner),
  'html/common/customer_service/lcs_detail': () => import('./member_details').then((all) => all.planner),
  'html/common/customer_service/lcs_sup_detail': () => import('./member_details').then((all) => all.ownMember),
  'html/common/customer_service/lcs_service1': () => import('./RoleHub.vue'),
  'html/common/customer_service/one_cwwy': () => import('./OwnRole.vue'),
  'html/common/customer_service/one_kfb': () => import('./Department.vue'),
  'html/common/customer_service/one_admin': () => import('./Overview.vue'),
  'html/common/customer_service/evaluate': () => unbuilt('评价'),
  'html/common/customer_service/my_privilege': () => unbuilt('我的特权'),
  'html/common/customer_service/privilege_detail': () => unbuilt('特权详情'),
  'html/common/customer_service/sj_explain': () => unbuilt('说明'),
  'html/common/customer_service/xy_login': () => unbuilt('学苑汇付天下账户'),
}
