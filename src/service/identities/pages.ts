/*
 * Maps the addresses of the role pages to functions that import them on demand. Three addresses
 * share the module of the cards and two that of the member lists, each picking its own export.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/service_system/im_supports': () => import('./cards').then((all) => all.plannerRoles),
  'html/common/service_system/im_supports_jjr': () => import('./cards').then((all) => all.brokerRoles),
  'html/common/customer_service/jjr_service': () => import('./cards').then((all) => all.companyRoles),
  'html/common/service_system/c_member': () => import('./member_lists').then((all) => all.customers),
  'html/common/customer_service/jjr_subordinate': () => import('./member_lists').then((all) => all.brokers),
  'html/common/service_system/certificate': () => import('./Appointment.vue'),
}
