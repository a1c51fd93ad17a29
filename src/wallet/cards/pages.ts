/*
 * Ties the path of each card page to a function that loads it, so a page's code is imported only
 * when it is asked for. Most entries pick one export of a shared module; the editor is a component
 * imported directly.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/money/bank_card': () => import('./cards').then((all) => all.bankCards),
  'html/common/money/add_card': () => import('./new_cards').then((all) => all.newBankCard),
  'html/common/money/bank_card_detail': () => import('./cards').then((all) => all.bankCard),
  'html/common/money/edit_card': () => import('./CardEditor.vue'),
  'html/common/money/exam_fwf_card': () => import('./cards').then((all) => all.settlementCards),
  'html/common/money/exam_fwf_card_detail': () => import('./cards').then((all) => all.settlementCard),
  'html/common/money/adapay_add_bank_card': () => import('./new_cards').then((all) => all.newSettlementCard),
  'html/common/money/exam_fwf_add_card': () => import('./new_cards').then((all) => all.olderNewSettlementCard),
}
