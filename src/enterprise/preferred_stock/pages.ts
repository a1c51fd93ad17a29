/*
 * Loads the pages for issuing preferred stock on demand: the form, the list of issues, the review
 * and the agreements to sign.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/vbqw/enterService/enterMall/getFunds/index': () => import('./IssueForm.vue'),
  'html/vbqw/enterService/enterMall/getFunds/prolist': () => import('./projects').then((all) => all.projects),
  'html/vbqw/enterService/enterMall/getFunds/publish': () => import('./IssueReview.vue'),
  'html/vbqw/enterService/enterMall/getFunds/sign_agreement': () => import('./Agreements.vue'),
}
