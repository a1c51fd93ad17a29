/*
 * Describes two pages: the member's roles with the day since which each is held, worked out from
 * the member's nodes, and a service page whose figures are fixed.
 */
import { facts, page, type ServerPages, text } from '../server/page_template'
import { nodesOf, titleOf } from '../world/tree'

export const pages: ServerPages = {
  'sappUrl3/tavoapp/PageCustomerService/my_identity': {
    title: '我的身份',
    content(member) {
      const roles = nodesOf(member).map((node) => [titleOf(node), `${node.create_time.slice(0, 10)} 起`])
      // Without any node there would be an empty table, so a sentence stands in for it.
      return roles.length ? facts('服务身份', Object.fromEntries(roles)) : text('暂无服务身份')
    },
  },
  'sappUrl3/tavoapp/PageExam/index': page(
    '客户服务',
    facts('服务进度', { 待处理: '2', 处理中: '1', 已完成: '26' }),
    text('服务时间', '每日 9:00 至 18:00，节假日照常。'),
  ),
}
