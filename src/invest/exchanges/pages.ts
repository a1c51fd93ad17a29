import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/common/stock/see_rule': () => unbuilt('股权转换'),
  'html/common/stock/certificate': () => unbuilt('股权证书'),
  'html/common/stock/detail1': () => unbuilt('服务中心'),
  'html/common/stock/hpn/hpn_dividend': () => unbuilt('股息记录'),
  'html/common/stock/stock_transfer': () => unbuilt('股权转换'),
  'html/common/stock/stock_agreement': () => unbuilt('股权协议'),
  'html/common/stock/hpn_agreement': () => unbuilt('协议'),
  'html/common/hpn/hpn_agreement': () => unbuilt('协议'),
  'html/common/stock/signature': () => import('./SignaturePage.vue'),
  'html/common/stock/sign': () => import('./samples').then((all) => all.signing),
  'html/vbqw/legalPerson/creditor/signature': () => import('./SignaturePage.vue'),
}
