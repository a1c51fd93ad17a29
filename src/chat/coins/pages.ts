/*
 * Maps two chat paths to their pages, whose common module is imported on demand.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/chat/red_envelope/currency_record': () => import('./grants').then((all) => all.packet),
  'html/common/chat/red_envelope/user_currency': () => import('./grants').then((all) => all.transfer),
}
