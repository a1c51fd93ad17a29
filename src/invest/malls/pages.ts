import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/common/shop/cfshop/index': () => unbuilt('项目列表'),
  'html/common/shop/cfshop/pro_details': () => unbuilt('项目详情'),
  'html/common/shop/cfshop/risk_warning': () => unbuilt('风险提示'),
  'html/common/shop/cfshop/buy_pro': () => unbuilt('购买产品'),
  'html/common/shop/cfshop/my_order': () => unbuilt('我的订单'),
  'html/common/shop/cfshop/sure_buy_pro': () => unbuilt('产品确认'),
  'html/common/shop/qwshop/new_list': () => unbuilt('栖梧商城'),
  'html/common/shop/qwshop/rule': () => unbuilt('交易规则'),
  'html/common/shop/qwshop/rules': () => unbuilt('业务流程'),
  'html/common/shop/qwshop/index': () => unbuilt('栖梧商城'),
  'html/common/shop/qwshop/choose_company': () => unbuilt('选择企业'),
  'html/common/shop/qwshop/company_details': () => unbuilt('企业详情'),
  'html/common/shop/qwshop/buy_submit': () => unbuilt('购买'),
  'html/common/shop/qwshop/enterprise_list': () => unbuilt('企业列表'),
  'html/common/shop/index': () => import('./MallHome.vue'),
  'html/common/shop/mc_shop_freight': () => import('./PostagePage.vue'),
}
