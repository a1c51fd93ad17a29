/*
 * Pairs page paths with functions that import their screen, so that its code loads only when such
 * a page is asked for.
 */
import type { PageTable } from '../../common/screen'

/**
 * `src/pages.ts` collects this export by its name and looks screens up by the whole path, so a key
 * has to equal what `orgPage` builds.
 */
export const pages: PageTable = {
  'html/common/customer_service/cwwy_list': () => import('./member_lists').then((all) => all.standingCommittee),
  'html/common/customer_service/wy_list': () => import('./member_lists').then((all) => all.committee),
  'html/common/customer_service/kfb_list': () => import('./member_lists').then((all) => all.departments),
  'html/common/customer_service/hhr_list': () => import('./member_lists').then((all) => all.partners),
  'html/common/customer_service/lcs_list': () => import('./member_lists').then((all) => all.planners),
  'html/common/customer_service/tzr_list': () => import('./member_lists').then((all) => all.investors),
  'html/common/customer_service/lcs_subordinate1': () => import('./member_lists').then((all) => all.ownMembers),
  'html/common/customer_service/lcs_subordinate': () => import('./member_lists').then((all) => all.membersOfRole),
  'html/common/customer_service/service_chart': () => import('./Growth.vue'),
}
