/*
 * Maps the addresses of the mall pages to loaders, so that a page's code is imported only when its
 * loader runs. Vue components are handed on as whole modules, while pages built in a shared module
 * are picked out of it by their export once it has arrived.
 */
import type { PageTable } from '../../common/screen'

/**
 * With dashes for slashes, a key is also the id of the open page, as in `HOME`; both must change
 * together.
 */
export const pages: PageTable = {
  'html/common/shop/cfshop/index': () => import('./ProjectList.vue'),
  'html/common/shop/cfshop/pro_details': () => import('./ProjectPage.vue'),
  'html/common/shop/cfshop/risk_warning': () => import('./RiskPage.vue'),
  'html/common/shop/cfshop/buy_pro': () => import('./BuyPage.vue'),
  'html/common/shop/cfshop/my_order': () => import('./wealth_mall').then((all) => all.purchases),
  'html/common/shop/cfshop/sure_buy_pro': () => import('./PurchasePage.vue'),
  'html/common/shop/qwshop/new_list': () => import('./enterprise_mall').then((all) => all.enterprises),
  'html/common/shop/qwshop/rule': () => import('./RulesPage.vue'),
  'html/common/shop/qwshop/rules': () => import('./enterprise_mall').then((all) => all.process),
  'html/common/shop/qwshop/index': () => import('./EnterpriseMall.vue'),
  'html/common/shop/qwshop/choose_company': () => import('./enterprise_mall').then((all) => all.companyChoice),
  'html/common/shop/qwshop/company_details': () => import('./enterprise_mall').then((all) => all.offer),
  'html/common/shop/qwshop/buy_submit': () => import('./BidPage.vue'),
  'html/common/shop/qwshop/enterprise_list': () => import('./enterprise_mall').then((all) => all.emptyPage),
  'html/common/shop/index': () => import('./MallHome.vue'),
  'html/common/shop/mc_shop_freight': () => import('./PostagePage.vue'),
}
