import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/vbqw/shop/index': () => unbuilt('企业商城'),
  'html/vbqw/shop/enterprise_project_release': () => unbuilt('发布项目'),
  'html/vbqw/shop/project_product_display': () => unbuilt('我的项目'),
  'html/vbqw/shop/project_product_displayall': () => unbuilt('意向项目'),
  'html/vbqw/shop/product_details': () => unbuilt('项目详情'),
  'html/vbqw/shop/product_details_pay': () => unbuilt('转账'),
  'html/vbqw/shop/pay_password': () => unbuilt('支付密码'),
  'html/vbqw/shop/set_pay_password': () => unbuilt('设置支付密码'),
}
