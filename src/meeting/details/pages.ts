/*
 * Ties the paths around a single meeting to their components, from the details and the scanner to
 * the member's own code and the rating, each loaded only when its function is called.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/meeting/meeting_now/new_detail': () => import('./DirectorMeeting.vue'),
  'html/common/meeting/meeting_now/scan': () => import('./ScanPage.vue'),
  'html/common/meeting/meeting_now/qrcode_card': () => import('./OwnCode.vue'),
  'html/common/meeting/meeting_now/assess': () => import('./Assessment.vue'),
  'html/common/meeting/meeting_now/mc_detail': () => import('./PlatformMeeting.vue'),
  'html/common/meeting/meeting_now/detail': () => import('./Roadshow.vue'),
}
