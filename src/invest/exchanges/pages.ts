/*
 * Leads the paths of the share pages to screens that are imported on demand. Several paths may
 * share a screen: both agreement paths ending in hpn_agreement show the platform's, and both
 * signature paths open SignaturePage.vue. Where a module holds several pages, the wanted one is
 * picked after the import.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/stock/see_rule': () => import('./FormsPage.vue'),
  'html/common/stock/certificate': () => import('./CertificatePage.vue'),
  'html/common/stock/detail1': () => import('./samples').then((all) => all.serviceCentre),
  'html/common/stock/hpn/hpn_dividend': () => import('./samples').then((all) => all.dividends),
  'html/common/stock/stock_transfer': () => import('./conversion').then((all) => all.stockConversion),
  'html/common/stock/stock_agreement': () => import('./agreements').then((all) => all.stockAgreement),
  'html/common/stock/hpn_agreement': () => import('./agreements').then((all) => all.platformAgreement),
  'html/common/hpn/hpn_agreement': () => import('./agreements').then((all) => all.platformAgreement),
  'html/common/stock/signature': () => import('./SignaturePage.vue'),
  'html/common/stock/sign': () => import('./samples').then((all) => all.signing),
  'html/vbqw/legalPerson/creditor/signature': () => import('./SignaturePage.vue'),
}
