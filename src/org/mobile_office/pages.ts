/*
 * Maps the paths of the mobile office to functions that import their pages, so a page's code is
 * loaded when its function is called.
 */
import type { PageTable } from '../../common/screen'

/**
 * Vue files are handed on as whole modules, while the `.ts` ones need `then` to pick the page by
 * its export name.
 */
export const pages: PageTable = {
  'html/common/mobile_office/index': () => import('./OfficeHome.vue'),
  'html/common/mobile_office/data': () => import('./DataHome.vue'),
  'html/common/customer_service/xy_login': () => import('./academy_account').then((all) => all.academyAccount),
  'html/common/mobile_office/statistics': () => import('./UserFigures.vue'),
  'html/common/mobile_office/mcb_data': () => import('./CoinFigures.vue'),
  'html/common/mobile_office/yxg_stock': () => import('./EquityHome.vue'),
  'html/common/mobile_office/ly_table': () => import('./CompanyTable.vue'),
  'html/common/mobile_office/mall_project': () => import('./mall_projects').then((all) => all.mallProjects),
  'html/common/mobile_office/hpn_project': () => import('./ProductFigures.vue'),
  'html/common/mobile_office/rights_distribution': () => import('./AllotmentFigures.vue'),
}
