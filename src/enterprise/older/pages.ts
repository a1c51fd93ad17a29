import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/vbqw/common/home': () => unbuilt('维邦栖梧首页'),
  'html/vbqw/common/business': () => unbuilt('业务分类'),
  'html/vbqw/common/enterprise': () => unbuilt('企业信息'),
  'html/vbqw/common/meeting': () => unbuilt('会议管理'),
  'html/vbqw/business/one': () => unbuilt('业务分类'),
  'html/vbqw/index11': () => unbuilt('企业主页'),
  'html/vbqw/newsInfo/index': () => unbuilt('最新公告'),
  'html/vbqw/newsInfo/news_detail': () => unbuilt('公告详情'),
  'html/mczj/customer_info/index': () => unbuilt('客户信息'),
  'html/mczj/customer_info/message/index': () => unbuilt('客户消息'),
  'html/mczj/customer_info/message/pro_reply': () => unbuilt('回复'),
  'html/mczj/customer_info/record/index': () => unbuilt('服务记录'),
  'html/mczj/customer_info/record/create_journal': () => unbuilt('新增记录'),
  'html/mczj/customer_info/record/see_details': () => unbuilt('记录详情'),
  'html/mczj/customer_info/add_friend/index': () => unbuilt('添加客户'),
  'html/mczj/plan/index': () => unbuilt('规划'),
}
