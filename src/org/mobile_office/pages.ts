import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/common/mobile_office/index': () => import('./OfficeHome.vue'),
  'html/common/mobile_office/data': () => unbuilt('数据统计'),
  'html/common/mobile_office/statistics': () => unbuilt('用户统计'),
  'html/common/mobile_office/mcb_data': () => unbuilt('沐辰币统计'),
  'html/common/mobile_office/yxg_stock': () => unbuilt('股权统计'),
  'html/common/mobile_office/ly_table': () => unbuilt('路演抽奖发行股数'),
  'html/common/mobile_office/mall_project': () => unbuilt('商城项目'),
  'html/common/mobile_office/hpn_project': () => unbuilt('澄穗通项目'),
  'html/common/mobile_office/rights_distribution': () => unbuilt('配股'),
}
