import type { PageTable } from '../common/screen'
import { unbuilt } from '../ui/unbuilt'

export const pages: PageTable = {
  'html/common/service_system/my_division/index': () => unbuilt('我的分部'),
  'html/common/service_system/my_division/allotment_list': () => unbuilt('优先股配股'),
  'html/common/service_system/my_division/rationed_shares_detailes': () => unbuilt('配股详情'),
  'html/common/service_system/my_division/billing_list': () => unbuilt('账单明细'),
  'html/common/service_system/my_division/expense_claim': () => unbuilt('报销申请'),
  'html/common/service_system/my_division/expense_history': () => unbuilt('历史报销'),
}
