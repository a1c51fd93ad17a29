/*
 * Maps the paths of the pages about shareholders, their stakes, objections and invitations to
 * functions that import the code when called.
 */
import type { PageTable } from '../../common/screen'

/**
 * Other pages open these by the same text: the list of candidates leads to `inviteMember` and
 * `postinvite`, and the menu to `member`. A path changed here has to be changed there too.
 */
export const pages: PageTable = {
  'html/vbqw/legalPerson/shareholders/member': () => import('./NamedShareholders.vue'),
  'html/vbqw/legalPerson/shareholders/memberHide': () => import('./HiddenShareholders.vue'),
  'html/vbqw/legalPerson/shareholders/memberInfo': () => import('./ShareholderPage.vue'),
  'html/vbqw/legalPerson/shareholders/myCompanyInfo': () => import('./OwnShareholding.vue'),
  'html/vbqw/legalPerson/shareholders/editInfo': () => import('./StakeEditor.vue'),
  'html/vbqw/legalPerson/shareholders/upStockProve': () => import('./proofs').then((all) => all.proofUpload),
  'html/vbqw/legalPerson/shareholders/invite': () => import('./candidates').then((all) => all.candidates),
  'html/vbqw/legalPerson/shareholders/inviteMember': () => import('./Invitation.vue'),
  'html/vbqw/legalPerson/shareholders/postinvite': () => import('./InvitationByMobile.vue'),
  'html/vbqw/legalPerson/myInvite': () => import('./InvitedMembers.vue'),
  'html/vbqw/legalPerson/shareholders/objection_handling': () => import('./ObjectionPage.vue'),
  'html/vbqw/legalPerson/stockOrg': () => import('./OlderOrgan.vue'),
  'html/vbqw/legalPerson/shareholder-edit': () => import('./OlderStakeEditor.vue'),
}
