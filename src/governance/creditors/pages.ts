/*
 * Maps the addresses of the creditors' and preferred stock pages to functions that import their
 * screens when called. Screens that are .vue files are handed on as modules, while ./pickers and
 * ./preferred_stock each hold several, of which then takes one by its export name. Both
 * member_info addresses of the stock pages lead to the same stockMember.
 */
import type { PageTable } from '../../common/screen'

/**
 * The keys are repeated as text where pages are opened: pickers.ts opens add_person, and
 * preferred_stock.ts names both member_info addresses as details. The compiler doesn't link the
 * two, so a key is renamed in both places, and odd spellings such as recommended_credito have to
 * stay.
 */
export const pages: PageTable = {
  'html/vbqw/legalPerson/creditor/creditor/index': () => import('./CreditorHub.vue'),
  'html/vbqw/legalPerson/creditor/creditor_rights': () => import('./DebtVote.vue'),
  'html/vbqw/legalPerson/creditor/index': () => import('./OwnClaim.vue'),
  'html/vbqw/legalPerson/creditor/objection_handling': () => import('./ClaimProof.vue'),
  'html/vbqw/legalPerson/creditor/member': () => import('./CreditorList.vue'),
  'html/vbqw/legalPerson/creditor/member_info': () => import('./CreditorPage.vue'),
  'html/vbqw/legalPerson/creditor/invite_history': () => import('./InvitationRecord.vue'),
  'html/vbqw/legalPerson/creditor/invite_member': () => import('./CreditorInvitation.vue'),
  'html/vbqw/legalPerson/creditor/invite_creditors': () => import('./pickers').then((all) => all.creditorInvitation),
  'html/vbqw/legalPerson/creditor/invite_shareholders': () =>
    import('./pickers').then((all) => all.shareholderInvitation),
  'html/vbqw/legalPerson/creditor/add_person': () => import('./SingleInvitation.vue'),
  'html/vbqw/legalPerson/creditor/recommended_credito': () =>
    import('./pickers').then((all) => all.creditorRecommendation),
  'html/vbqw/legalPerson/creditor/staff_recommendation': () =>
    import('./pickers').then((all) => all.workerRecommendation),
  'html/vbqw/legalPerson/buy_preferred_stock/member': () => import('./preferred_stock').then((all) => all.buyers),
  'html/vbqw/legalPerson/buy_preferred_stock/member_info': () =>
    import('./preferred_stock').then((all) => all.stockMember),
  'html/vbqw/legalPerson/buy_stock_distribution/member': () => import('./preferred_stock').then((all) => all.receivers),
  'html/vbqw/legalPerson/buy_stock_distribution/member_info': () =>
    import('./preferred_stock').then((all) => all.stockMember),
}
