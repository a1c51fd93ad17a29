/*
 * Maps the path of each cash page to a function that loads its module on demand. Opening one page
 * therefore doesn't need the code of the others up front. Several paths share a module and differ
 * only in the export they pick, as the three ledgers do. The paths are the ones that the menus,
 * buttons and ledgers of the accounts lead to.
 */
import type { PageTable } from '../../common/screen'

/**
 * The hub resolves to its whole module, the others to a single export, so an export renamed in its
 * module must be renamed here too.
 */
export const pages: PageTable = {
  'html/common/money/index': () => import('./CashHub.vue'),
  'html/common/money/new_money': () => import('./ledger_accounts').then((all) => all.formerAccount),
  'html/common/money/bill': () => import('./ledgers').then((all) => all.formerLedger),
  'html/common/money/service_assets_detail': () => import('./ledgers').then((all) => all.serviceFeeLedger),
  'html/common/money/exam_fwf_bill': () => import('./ledgers').then((all) => all.olderServiceFeeLedger),
  'html/common/money/bill_detail': () => import('./ledger_entry').then((all) => all.fetchedEntry),
  'html/common/money/service_assets_one_detail': () => import('./ledger_entry').then((all) => all.handedEntry),
  'html/common/money/service_assets': () => import('./ledger_accounts').then((all) => all.serviceFees),
  'html/common/money/exam_fwf': () => import('./ledger_accounts').then((all) => all.olderServiceFees),
  'html/common/money/cash_assets/qnpay_deal': () => import('./sub_accounts').then((all) => all.transactionFees),
  'html/common/money/cash_assets/qnpay_bonus': () => import('./sub_accounts').then((all) => all.dividends),
  'html/common/money/cash_assets/qnpay_report': () => import('./sub_accounts').then((all) => all.reportFees),
  'html/common/money/cash_assets/qnpay_rec': () => import('./sub_accounts').then((all) => all.recharges),
  'html/common/money/cash_assets/qnpay_deal_bill': () => import('./bills').then((all) => all.transactionFeeBill),
  'html/common/money/cash_assets/qnpay_bonus_bill': () => import('./bills').then((all) => all.dividendBill),
  'html/common/money/cash_assets/qnpay_rec_bill': () => import('./bills').then((all) => all.rechargeBill),
}
