/*
 * Loads each page of the studio when its function is called. The list of fans is no component
 * file: its entry picks the export `fans` out of `creators`.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/lcs_star/studio': () => import('./Studio.vue'),
  'html/common/lcs_star/other': () => import('./CreatorProfile.vue'),
  'html/common/lcs_star/fans_list': () => import('./creators').then(({ fans }) => fans),
  'html/common/lcs_star/one_video': () => import('./OwnVideo.vue'),
  'html/common/lcs_star/other_video': () => import('./VideoPlayer.vue'),
  'html/common/lcs_star/upload': () => import('./VideoUpload.vue'),
  'html/common/lcs_star/recording': () => import('./VideoCapture.vue'),
}
