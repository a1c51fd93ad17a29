/*
 * Holds the pages that chats open: cards of contacts, a member's standing in each tree, and a
 * notice of an upgrade. A card is the same for everybody when served and is filled in the browser
 * from the extras it is opened with, which its button hands back to the opener. The standing is
 * drawn on the server for the member who asks.
 */
import { facts, page, type ServerPage, type ServerPages, text } from '../server/page_template'
import { below, nodesOf, type Platform, titleOf } from '../world/tree'

/** The service card of a contact, from whose page a chat can be started. */
const contact = (title: string): ServerPage => ({
  title,
  content: `<section><h2 id="name">联系人</h2><p id="area"></p></section><button id="chat">发消息</button>`,
  script: `
    onExtras(({ datas = {}, is_send_score }) => {
      document.getElementById('name').textContent = datas.mark_name || datas.true_name || datas.nick_name || '联系人'
      document.getElementById('area').textContent = datas.area ?? ''
      document.getElementById('chat').onclick = () => fire('opener', 'chat', { d: datas, is_send_score })
    })`,
})

/** What a member is in one tree, and how many stand below. */
const service = (title: string, platform: Platform): ServerPage => ({
  title,
  content(member) {
    // A member can hold several places in one tree, and each gets its own block; without any, the
    // joined text is empty and the fallback shows.
    const nodes = nodesOf(member).filter(({ platform_id }) => platform_id === platform)
    const drawn = nodes.map((node) => facts(titleOf(node), { 服务客户: `${below(node).length} 人` }))
    return drawn.join('') || text('暂无客服身份')
  },
})

export const pages: ServerPages = {
  'sappUrl3/tavoapp/PageCustomerService/lcs_service1': service('理财师客服身份', 1),
  'sappUrl3/tavoapp/PageCustomerService/jjr_service': service('经纪人客服身份', 2),
  'sappUrl3/tavoapp/PageCustomerService/lcs_down_identity': contact('理财师联系人'),
  'sappUrl3/tavoapp/PageCustomerService/jjr_down_identity': contact('经纪人联系人'),
  'sappUrl3/tavoapp/PageNotice/upgrade': page('', text('系统升级', '本周日凌晨系统升级，请提前安排。')),
}
