/*
 * Loads the profile pages on demand. The same three modules serve two sets: `enterprise_info` gets
 * the newer editor with the plain industry picker, `legalPerson` the older editor with the
 * searchable one.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/vbqw/legalPerson/companyInfo': () => import('./company_facts').then((all) => all.companyInfo),
  'html/vbqw/enterprise_info/index': () => import('./company_facts').then((all) => all.ownInfo),
  'html/vbqw/enterprise_info/edit': () => import('./editors').then((all) => all.editProfile),
  'html/vbqw/enterprise_info/selectIndustry': () => import('./industries').then((all) => all.selectIndustry),
  'html/vbqw/legalPerson/editCompanyInfo': () => import('./editors').then((all) => all.editProfileOlder),
  'html/vbqw/legalPerson/selectIndustry': () => import('./industries').then((all) => all.searchIndustry),
}
