import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/vbqw/legalPerson/companyInfo': () => unbuilt('企业信息'),
  'html/vbqw/enterprise_info/index': () => unbuilt('企业信息'),
  'html/vbqw/enterprise_info/edit': () => unbuilt('修改企业信息'),
  'html/vbqw/enterprise_info/selectIndustry': () => unbuilt('选择行业'),
  'html/vbqw/legalPerson/editCompanyInfo': () => unbuilt('修改企业信息'),
  'html/vbqw/legalPerson/selectIndustry': () => unbuilt('选择行业'),
}
