/*
 * Ties two page addresses to components whose code loads on call.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/lcs_star/video_reward': () => import('./RewardVideos.vue'),
  'html/common/lcs_star/video_detail': () => import('./RewardPlayer.vue'),
}
