import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/vbqw/legalPerson/shareholders/member': () => unbuilt('普通股东成员'),
  'html/vbqw/legalPerson/shareholders/memberHide': () => unbuilt('隐名股东成员'),
  'html/vbqw/legalPerson/shareholders/memberInfo': () => unbuilt('股东信息'),
  'html/vbqw/legalPerson/shareholders/myCompanyInfo': () => unbuilt('我的信息'),
  'html/vbqw/legalPerson/shareholders/editInfo': () => unbuilt('修改信息'),
  'html/vbqw/legalPerson/shareholders/upStockProve': () => unbuilt('上传持股证明'),
  'html/vbqw/legalPerson/shareholders/invite': () => unbuilt('邀请股东'),
  'html/vbqw/legalPerson/shareholders/inviteMember': () => unbuilt('邀请股东'),
  'html/vbqw/legalPerson/shareholders/postinvite': () => unbuilt('手机号邀请'),
  'html/vbqw/legalPerson/myInvite': () => unbuilt('邀请的成员(显名股东)'),
  'html/vbqw/legalPerson/shareholders/objection_handling': () => unbuilt('异议处理'),
  'html/vbqw/legalPerson/shareholders/considering_approving': () => unbuilt('审议批准'),
  'html/vbqw/legalPerson/shareholders/approve_details': () => unbuilt('审议详情'),
  'html/vbqw/legalPerson/stockOrg': () => unbuilt('股东会'),
  'html/vbqw/legalPerson/shareholder-edit': () => unbuilt('编辑股份'),
}
