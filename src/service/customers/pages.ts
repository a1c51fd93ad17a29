/*
 * Maps four page paths to loaders, so that a page's module is imported only when its loader is
 * called.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/service_system/customer_details': () => import('./customer').then((all) => all.customerDetails),
  'html/common/service_system/evaluation_details': () => import('./MonthlyRatings.vue'),
  'html/common/service_system/complaint_service': () => import('./Complaint.vue'),
  'html/common/service_system/service_details': () => import('./StaffSample.vue'),
}
