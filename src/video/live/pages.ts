/*
 * Maps the live pages' paths to functions that import their code when called; two of them share
 * one module and pick different exports.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/lcs_star/live': () => import('./LiveList.vue'),
  'html/common/lcs_star/live_video': () => import('./LiveRoom.vue'),
  'html/common/lcs_star/my_live': () => import('./broadcasts').then(({ ownBroadcasts }) => ownBroadcasts),
  'html/common/lcs_star/apply_live': () => import('./broadcasts').then(({ application }) => application),
  'html/common/lcs_star/rtmp_push': () => import('./BroadcastPage.vue'),
}
