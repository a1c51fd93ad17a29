/*
 * Maps the address of each page to a function that imports it, so that a page's code is loaded
 * only when it is needed. Modules that export pages by name need the `then` to pick one, and the
 * two reviews come from the same module.
 */
import type { PageTable } from '../../common/screen'

/**
 * `pageOf` in the steps builds its addresses from the same `becomeMem` names. Renaming one here
 * alone would leave that step leading to an address without a page.
 */
export const pages: PageTable = {
  'html/vbqw/enterService/index': () => import('./ServicesHub.vue'),
  'html/vbqw/enterService/enterMall/index': () => import('./MallEntry.vue'),
  'html/vbqw/enterService/enterMall/becomeMem/member_materials': () =>
    import('./materials').then((all) => all.materials),
  'html/vbqw/enterService/enterMall/becomeMem/enterprise_info': () => import('./CompanyContact.vue'),
  'html/vbqw/enterService/enterMall/becomeMem/membership_step_upload': () => import('./CompanyPapers.vue'),
  'html/vbqw/enterService/enterMall/becomeMem/membership': () => import('./Agreements.vue'),
  'html/vbqw/enterService/enterMall/becomeMem/submit': () => import('./Deposit.vue'),
  'html/vbqw/enterService/enterMall/becomeMem/mode_of_payment': () => import('./PaymentWays.vue'),
  'html/vbqw/enterService/enterMall/becomeMem/success_pay': () => import('./paid').then((all) => all.paid),
  'html/vbqw/enterService/enterMall/becomeMem/member_first_trial': () =>
    import('./reviews').then((all) => all.firstReview),
  'html/vbqw/enterService/enterMall/becomeMem/three_preceptors_report': () => import('./ExpertReports.vue'),
  'html/vbqw/enterService/enterMall/becomeMem/member_last_trial': () =>
    import('./reviews').then((all) => all.finalReview),
  'html/vbqw/enterService/enterMall/becomeMem/as_member': () => import('./Membership.vue'),
  'html/vbqw/enterService/capitalRecord/index': () => import('./FundsRecord.vue'),
}
