/*
 * Maps the path of each withdrawal page to a function that imports its module when called and
 * picks the page out of its exports. Nothing is loaded by reading the table, so the modules stay
 * out of the start of the app. The paths are what callers and tests open pages by, so a changed
 * key has to change there, too.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/money/draw_money': () => import('./withdrawals').then((all) => all.toBankCard),
  'html/common/money/adapay_draw': () => import('./withdrawals').then((all) => all.throughPayoutService),
  'html/common/money/fail': () => import('./failed_withdrawals').then((all) => all.bankFailures),
  'html/common/money/service_assets_draw_fails': () =>
    import('./failed_withdrawals').then((all) => all.serviceFailures),
  'html/common/money/fail_details': () => import('./failed_withdrawals').then((all) => all.bankFailure),
  'html/common/money/service_assets_draw_fails_detail': () =>
    import('./failed_withdrawals').then((all) => all.serviceFailure),
  'html/common/money/apply_draw': () => import('./applications').then((all) => all.formerApplication),
  'html/common/money/apply_draw_list': () => import('./applications').then((all) => all.formerApplications),
  'html/common/money/cash_assets/apply_draw': () => import('./applications').then((all) => all.accountApplication),
  'html/common/money/cash_assets/apply_draw_list': () =>
    import('./applications').then((all) => all.accountApplications),
}
