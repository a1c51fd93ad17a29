/*
 * Holds two pages of fixed sample text, each under the name that a request's address resolves to.
 */
import { facts, page, type ServerPages, text } from '../server/page_template'

export const pages: ServerPages = {
  'sappUrl3/tavoapp/UserOffice/index': page(
    '移动办公',
    facts('今日待办', { 审批: '3 项', 日程: '2 项', 公告: '1 条' }),
  ),
  'sappUrl3/tavoapp/PageAddCouncil/index': page(
    '加入理事会',
    text('理事会招募', '参与平台共建，享受专属服务。'),
    facts('申请条件', { 会员等级: '二级以上', 实名认证: '已完成' }),
  ),
}
