import { facts, page, type ServerPages } from '../server/page_template'

export const pages: ServerPages = {
  'sappUrl3/tavoapp/PageMeeting/index': page(
    '会议管理',
    facts('季度服务交流会', { 时间: '周五 14:00', 地点: '杭州服务中心 3 楼', 状态: '报名中' }),
    facts('新会员见面会', { 时间: '下周二 10:00', 地点: '线上会议室', 状态: '未开始' }),
  ),
}
