/*
 * Maps page addresses to functions that import their screens when called, so a screen's code isn't
 * loaded along with this table. Other code opens pages by these same addresses, as `ownCompanies`
 * does with `html/vbqw/index`, so a key can't be renamed alone.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/my_company/index': () => import('./JoinedCompanies.vue'),
  'html/common/my_company/add_company': () => import('./CompanySearch.vue'),
  'html/common/my_company/all_company': () => import('./companies').then((all) => all.ownCompanies),
  'html/common/my_company/company_detail': () => import('./companies').then((all) => all.companyDetail),
  'html/vbqw/index': () => import('./CompanyHome.vue'),
  'html/vbqw/enterprise_certification/enterprise_aut': () => import('./Certification.vue'),
  'html/vbqw/legalPerson/businessInfo': () => import('./registry').then((all) => all.businessInfo),
  'html/vbqw/legalPerson/shareholder_info': () => import('./registry').then((all) => all.shareholders),
  'html/vbqw/legalPerson/index': () => import('./catalogue').then((all) => all.catalogue),
}
