/*
 * Ties the address of each branch page to a function that imports its code when called, so nothing
 * is loaded before. The addresses must match what `branchPage` builds, or a page can't be opened
 * by its name.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/service_system/my_division/index': () => import('./BranchHome.vue'),
  'html/common/service_system/my_division/allotment_list': () =>
    import('./allotments').then((all) => all.allotmentList),
  'html/common/service_system/my_division/rationed_shares_detailes': () => import('./AllotmentDetails.vue'),
  'html/common/service_system/my_division/billing_list': () => import('./BranchBill.vue'),
  'html/common/service_system/my_division/expense_claim': () => import('./samples').then((all) => all.expenseClaim),
  'html/common/service_system/my_division/expense_history': () => import('./samples').then((all) => all.expenseHistory),
}
