/*
 * Ties the addresses of the broker company's pages to functions that import their code when
 * called. Two of them take different lists from one module, so opening either loads both.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/service_system/agent/agent_company': () => import('./CompanyHome.vue'),
  'html/common/service_system/agent/enterprise_certification': () =>
    import('./certification').then((all) => all.certification),
  'html/common/service_system/agent/businessInfo': () => import('./business_record').then((all) => all.businessRecord),
  'html/common/service_system/agent/see_more': () => import('./served_companies').then((all) => all.servedCompanies),
  'html/common/service_system/agent/service_firm': () => import('./served_companies').then((all) => all.clients),
  'html/common/service_system/agent/enterprise_serve/index': () => import('./ClientDetails.vue'),
}
