/*
 * Ties the addresses of the company's money and stock pages to functions that import their code
 * when called. Five of the pages share the module of samples, so opening one loads them all. The
 * addresses under `agent_money` are those that `fundsPage` builds; the two under `agent_stock` lie
 * outside its folder and have to be written out by whoever opens them.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/service_system/agent/agent_money/capital_account': () => import('./FundsPage.vue'),
  'html/common/service_system/agent/agent_money/bill_details': () => import('./CompanyBill.vue'),
  'html/common/service_system/agent/agent_money/bank_card': () =>
    import('./company_cards').then((all) => all.companyCards),
  'html/common/service_system/agent/agent_money/add_card': () => import('./NewCompanyCard.vue'),
  'html/common/service_system/agent/agent_money/bank_card_detail': () => import('./CompanyCardPage.vue'),
  'html/common/service_system/agent/agent_money/reimbursement_type': () =>
    import('./samples').then((all) => all.claimTypes),
  'html/common/service_system/agent/agent_money/reimbursement_info': () => import('./samples').then((all) => all.claim),
  'html/common/service_system/agent/agent_money/reimbursement': () => import('./samples').then((all) => all.claims),
  'html/common/service_system/agent/agent_money/bank_card_management': () => import('./CardSample.vue'),
  'html/common/service_system/agent/agent_stock/index': () => import('./samples').then((all) => all.stockAccount),
  'html/common/service_system/agent/agent_stock/expenses': () => import('./samples').then((all) => all.stockDetails),
}
