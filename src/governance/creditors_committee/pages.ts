/*
 * Maps the path of a page to a function that imports it, so no page's code is loaded before its
 * path is asked for. Entries for `.vue` files hand over the whole module, while the two that share
 * `legal_aid` pick their export with `then`.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/vbqw/legalPerson/creditor/committee_member': () => import('./CommitteePage.vue'),
  'html/vbqw/legalPerson/creditor/my_recommended': () => import('./MyRecommendations.vue'),
  'html/vbqw/legalPerson/creditor/upload_decision': () => import('./ResolutionPage.vue'),
  'html/vbqw/legalPerson/creditor/apply_for_legal_aid': () => import('./legal_aid').then((all) => all.legalAid),
  'html/vbqw/legalPerson/creditor/apply_for_law': () => import('./legal_aid').then((all) => all.legalAidForm),
  'html/vbqw/legalPerson/creditor/apply_for_legal_info': () => import('./LegalAidPage.vue'),
  'html/vbqw/legalPerson/creditor/service_agreement': () => import('./AgreementPage.vue'),
  'html/vbqw/legalPerson/creditor/service_agreement_signa': () => import('./SigningPage.vue'),
}
