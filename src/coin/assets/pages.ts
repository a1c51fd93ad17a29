/*
 * Maps the paths of the coin asset pages to functions that import a module on demand, so that the
 * table by itself loads no page. A Vue file is handed on as its module, while from a TypeScript
 * module `then` picks the one export that is the page.
 */
import type { PageTable } from '../../common/screen'

/**
 * `inAssets` builds the paths under `dawn_circle`, so a key and its callers have to change
 * together: `inAssets('gift_icon_success')` leads to `given`.
 */
export const pages: PageTable = {
  'html/common/dawn_circle/index': () => import('./AssetsHub.vue'),
  'html/common/dawn_circle/index11': () => import('./OlderHub.vue'),
  'html/common/dawn_circle/all_bill': () => import('./GoldAccounts.vue'),
  'html/common/dawn_circle/billing_details': () => import('./ledgers').then((all) => all.coinLedger),
  'html/common/dawn_circle/billing_details1': () => import('./ledgers').then((all) => all.tradingLedger),
  'html/common/dawn_circle/preferred_stock_details': () => import('./ledgers').then((all) => all.shareLedger),
  'html/common/mcb_transaction/mcb_bill': () => import('../../wallet/accounts/bills').then((all) => all.goldBill),
  'html/common/dawn_circle/gift_coin_friends': () => import('./giving').then((all) => all.gift),
  'html/common/dawn_circle/gift_icon_success': () => import('./giving').then((all) => all.given),
  'html/common/dawn_circle/convertible_preferred_stock': () => import('./ShareExchange.vue'),
  'html/common/dawn_circle/convertible_success': () => import('./giving').then((all) => all.exchanged),
  'html/common/dawn_circle/warrant_list': () => import('./WarrantList.vue'),
  'html/common/dawn_circle/stock_transfer': () => import('./conversion').then((all) => all.warrantConversion),
}
