/*
 * Ties the paths of the meeting organiser's pages to loaders, so that a page's module is imported
 * when its loader is called and not when this table is read.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/meeting/management_meeting/prize': () => import('./Winners.vue'),
  'html/common/meeting/management_meeting/list': () => import('./managed_meetings').then((all) => all.managedMeetings),
  'html/common/meeting/management_meeting/detail': () => import('./ManagedMeeting.vue'),
  'html/common/meeting/management_meeting/choose': () => import('./candidates').then((all) => all.candidates),
  'html/common/meeting/meet_ger/sign_in': () => import('./SignInDesk.vue'),
  'html/common/meeting/meet_ger/sweep_code': () => import('./card_scanner').then((all) => all.cardScanner),
}
