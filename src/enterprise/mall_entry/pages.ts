import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/vbqw/enterService/index': () => unbuilt('企业服务'),
  'html/vbqw/enterService/enterMall/index': () => unbuilt('入驻商城'),
  'html/vbqw/enterService/enterMall/becomeMem/member_materials': () => unbuilt('资料准备'),
  'html/vbqw/enterService/enterMall/becomeMem/enterprise_info': () => unbuilt('企业信息'),
  'html/vbqw/enterService/enterMall/becomeMem/membership_step_upload': () => unbuilt('会员申请'),
  'html/vbqw/enterService/enterMall/becomeMem/membership': () => unbuilt('会员申请'),
  'html/vbqw/enterService/enterMall/becomeMem/submit': () => unbuilt('缴纳保证金'),
  'html/vbqw/enterService/enterMall/becomeMem/mode_of_payment': () => unbuilt('支付方式'),
  'html/vbqw/enterService/enterMall/becomeMem/success_pay': () => unbuilt('支付成功'),
  'html/vbqw/enterService/enterMall/becomeMem/member_first_trial': () => unbuilt('会员初审'),
  'html/vbqw/enterService/enterMall/becomeMem/three_preceptors_report': () => unbuilt('三师报告'),
  'html/vbqw/enterService/enterMall/becomeMem/member_last_trial': () => unbuilt('会员审核'),
  'html/vbqw/enterService/enterMall/becomeMem/as_member': () => unbuilt('成为会员'),
  'html/vbqw/enterService/capitalRecord/index': () => unbuilt('资金记录'),
}
