/*
 * Maps the paths of the cards and the broker's pages to their modules; an import runs only when
 * its entry is called, and three paths share one module.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/chat/customer_details': () => import('./cards').then((all) => all.plannersCard),
  'html/common/chat/customer_details_jjr': () => import('./cards').then((all) => all.brokersCard),
  'html/common/chat/customer_details_tpm': () => import('./cards').then((all) => all.specialistsCard),
  'html/common/chat/p_friend_jjr': () => import('./broker_contacts').then((all) => all.brokerContacts),
  'html/common/chat/company_info': () => import('./CompanyInfo.vue'),
}
