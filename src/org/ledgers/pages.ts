/*
 * Ties the paths of the ledgers to loaders that import a module when they are called. The two
 * ledgers of fees share one module and the six of shares another, each path picking its own
 * export.
 */
import type { PageTable } from '../../common/screen'

/**
 * The ending 2 matters: `lcs_stock_detail2` loads `stock`, whereas `lcs_stock_detail` loads
 * `nodeStock`, and the paths for income rights differ likewise.
 */
export const pages: PageTable = {
  'html/common/customer_service/one_user_assets': () => import('./fee_ledgers').then((all) => all.roleFees),
  'html/common/customer_service/of_assets_detail': () => import('./fee_ledgers').then((all) => all.councilFees),
  'html/common/customer_service/lcs_stock_detail2': () => import('./share_ledgers').then((all) => all.stock),
  'html/common/customer_service/lcs_income_right_detail2': () =>
    import('./share_ledgers').then((all) => all.incomeRights),
  'html/common/customer_service/fh_stock_detail2': () => import('./share_ledgers').then((all) => all.stockDividends),
  'html/common/customer_service/fh_income_right_detail2': () =>
    import('./share_ledgers').then((all) => all.rightDividends),
  'html/common/customer_service/lcs_stock_detail': () => import('./share_ledgers').then((all) => all.nodeStock),
  'html/common/customer_service/lcs_income_right_detail': () => import('./share_ledgers').then((all) => all.nodeRights),
  'html/common/customer_service/lcs_service_account': () => import('./ServiceBill.vue'),
}
