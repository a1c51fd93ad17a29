/*
 * Maps three paths to exports of the same module, which is imported when one of them is opened.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/customer_service/of_ls': () => import('./offices').then((all) => all.council),
  'html/common/customer_service/of_cwls': () => import('./offices').then((all) => all.standingCouncil),
  'html/common/customer_service/of_ls_lcs': () => import('./offices').then((all) => all.districtPlanners),
}
