import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/vbqw/enterService/road_show/apply': () => unbuilt('路演申请'),
  'html/vbqw/enterService/road_show/index': () => unbuilt('路演管理'),
  'html/vbqw/enterService/road_show/meeting_list': () => unbuilt('会议列表'),
  'html/vbqw/enterService/road_show/luyan_enroll': () => unbuilt('路演报名'),
  'html/vbqw/enterService/road_show/trip_list': () => unbuilt('行程列表'),
  'html/vbqw/enterService/road_show/trip_detail': () => unbuilt('行程详情'),
  'html/vbqw/meeting/meeting_apply': () => unbuilt('路演意向申请'),
  'html/vbqw/meeting/meeting_add': () => unbuilt('新增申请'),
  'html/vbqw/meeting/apply_detail': () => unbuilt('申请详情'),
  'html/vbqw/meeting/roadshow_meeting_arrange': () => unbuilt('路演安排管理'),
  'html/vbqw/meeting/roadshow_advance_payment': () => unbuilt('垫付费用确认'),
  'html/vbqw/meeting/company_self_pay': () => unbuilt('自付费用确认'),
  'html/vbqw/meeting/roadshow_subsidiary': () => unbuilt('沐辰之家子公司路演'),
  'html/vbqw/meeting/history_meeting_detail': () => unbuilt('会议详情'),
  'html/vbqw/meeting/companyEnter': () => unbuilt('企业报名'),
  'html/vbqw/meeting/historyRoadshow': () => unbuilt('历史路演'),
}
