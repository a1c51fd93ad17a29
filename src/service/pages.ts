import type { PageTable } from '../common/screen'
import { unbuilt } from '../ui/unbuilt'

export const pages: PageTable = {
  'html/common/service_system/my_division/index': () => unbuilt('我的分部'),
  'html/common/service_system/my_division/allotment_list': () => unbuilt('优先股配股'),
  'html/common/service_system/my_division/rationed_shares_detailes': () => unbuilt('配股详情'),
  'html/common/service_system/my_division/billing_list': () => unbuilt('账单明细'),
  'html/common/service_system/my_division/expense_claim': () => unbuilt('报销申请'),
  'html/common/service_system/my_division/expense_history': () => unbuilt('历史报销'),
  'html/common/service_system/agent/agent_money/capital_account': () => unbuilt('资金账户'),
  'html/common/service_system/agent/agent_money/bill_details': () => unbuilt('账单明细'),
  'html/common/service_system/agent/agent_money/bank_card': () => unbuilt('银行卡管理'),
  'html/common/service_system/agent/agent_money/add_card': () => unbuilt('添加银行卡'),
  'html/common/service_system/agent/agent_money/bank_card_detail': () => unbuilt('银行卡管理'),
  'html/common/service_system/agent/agent_money/reimbursement_type': () => unbuilt('选择报销类型'),
  'html/common/service_system/agent/agent_money/reimbursement_info': () => unbuilt('报销'),
  'html/common/service_system/agent/agent_money/reimbursement': () => unbuilt('报销'),
  'html/common/service_system/agent/agent_money/bank_card_management': () => unbuilt('银行卡管理'),
  'html/common/service_system/agent/agent_stock/index': () => unbuilt('股权账户'),
  'html/common/service_system/agent/agent_stock/expenses': () => unbuilt('股权账户'),
}
