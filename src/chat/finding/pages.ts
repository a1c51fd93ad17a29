/*
 * Maps the paths of the pages for finding people and groups to loaders, which import each page
 * when called.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/chat/add_friends': () => import('./AddMenu.vue'),
  'html/common/chat/search/search': () => import('./SearchPage.vue'),
  'html/common/chat/scan': () => import('./ScanPage.vue'),
  'html/common/chat/qrcode_card': () => import('./CodeCard.vue'),
  'html/common/chat/validata': () => import('./VerifyForm.vue'),
}
