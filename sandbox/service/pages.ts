import { facts, page, type ServerPages, text } from '../server/page_template'

export const pages: ServerPages = {
  'sappUrl3/tavoapp/PageCustomerService/my_identity': page(
    '我的身份',
    facts('服务身份', { 投资人: '合格', 理财师: '一级', 经纪人: '未开通' }),
  ),
  'sappUrl3/tavoapp/PageExam/index': page(
    '客户服务',
    facts('服务进度', { 待处理: '2', 处理中: '1', 已完成: '26' }),
    text('服务时间', '每日 9:00 至 18:00，节假日照常。'),
  ),
}
