import type { PageTable } from '../common/screen'
import { unbuilt } from '../ui/unbuilt'

export const pages: PageTable = {
  'html/common/setting/update': () => unbuilt('检测更新'),
  'html/common/setting': () => unbuilt('设置'),
  'html/common/setting/about': () => import('./settings/AboutPage.vue'),
  'html/common/setting/suggestion': () => unbuilt('意见与建议'),
  'html/common/realName/index': () => unbuilt('实名认证'),
  'html/common/realName/new_real': () => unbuilt('实名认证'),
  'html/common/realName/edit_add': () => unbuilt('实名认证'),
  'html/common/realName/choose': () => unbuilt('明星理财师'),
  'html/common/security/index': () => unbuilt('安全中心'),
  'html/common/security/modification_num': () => unbuilt('修改电话'),
  'html/common/security/phone_number': () => unbuilt('修改电话'),
  'html/common/security/change_num': () => unbuilt('修改电话'),
  'html/common/security/sure_num': () => unbuilt('修改电话'),
  'html/common/security/post_card': () => unbuilt('上传身份证'),
  'html/common/edit': () => unbuilt('个人中心'),
  'html/common/edit_what': () => unbuilt('修改昵称'),
  'html/common/tailoring': () => unbuilt('裁剪头像'),
  'html/common/security/mailbox': () => unbuilt('填写邮箱'),
  'html/common/security/safety_problem': () => unbuilt('设置安全问题'),
}
