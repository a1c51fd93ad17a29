import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/common/stock/index': () => unbuilt('金融资产'),
  'html/common/stock/see_stock': () => unbuilt('购买优先收益权'),
  'html/common/stock/detail': () => unbuilt('详情'),
  'html/common/stock/stock_list': () => unbuilt('股份获得记录'),
  'html/common/stock/dividend': () => unbuilt('股息记录'),
}
