/*
 * Ties the paths of the dashboards to loaders that import a page's module when they are called.
 * The six detail paths share `./member_details` and differ in the export they pick; the other five
 * load a component of their own.
 */
import type { PageTable } from '../../common/screen'

/**
 * Pages are opened by these paths, so a renamed export needs a change here, but a renamed key
 * breaks whoever opens it.
 */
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
  'html/common/customer_service/evaluate': () => import('./RateSuperior.vue'),
}
