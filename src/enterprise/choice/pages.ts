import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/common/my_company/index': () => unbuilt('进入企业'),
  'html/common/my_company/add_company': () => unbuilt('搜索企业'),
  'html/common/my_company/all_company': () => unbuilt('我的公司'),
  'html/common/my_company/company_detail': () => unbuilt('公司详情'),
  'html/vbqw/index': () => unbuilt('企业主页'),
  'html/vbqw/enterprise_certification/enterprise_aut': () => unbuilt('企业认证'),
  'html/vbqw/legalPerson/businessInfo': () => unbuilt('工商信息'),
  'html/vbqw/legalPerson/shareholder_info': () => unbuilt('股东信息'),
  'html/vbqw/legalPerson/index': () => unbuilt('法人治理'),
}
