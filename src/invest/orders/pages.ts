import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/common/hpn/index': () => unbuilt('澄穗通'),
  'html/common/hpn/order': () => unbuilt('订单'),
  'html/common/hpn/order_pay': () => unbuilt('支付'),
  'html/common/hpn/bank_list_no': () => unbuilt('其他银行卡'),
  'html/common/hpn/order_success': () => unbuilt('支付订单'),
  'html/common/hpn/order_detail': () => unbuilt('订单详情'),
  'html/common/hpn/order_list': () => unbuilt('订单列表'),
  'html/common/hpn/order_delete': () => unbuilt('已取消的订单'),
  'html/common/hpn/problem': () => unbuilt('常见问题'),
  'html/common/my_purchase/index': () => unbuilt('我的购买'),
  'html/common/my_purchase/preferred_stock': () => unbuilt('我的购买'),
  'html/common/my_purchase/roadshow_ticket': () => unbuilt('路演券'),
}
