import { facts, page, type ServerPage, type ServerPages } from '../server/page_template'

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

export const pages: ServerPages = {
  'sappUrl3/tavoapp/PageCustomerService/lcs_service1': page(
    '理财师客服身份',
    facts('我的服务', { 身份: '理财师', 等级: '一级', 服务客户: '12 人' }),
  ),
  'sappUrl3/tavoapp/PageCustomerService/jjr_service': page(
    '经纪人客服身份',
    facts('我的服务', { 身份: '经纪人', 等级: '一级', 服务客户: '8 人' }),
  ),
  'sappUrl3/tavoapp/PageCustomerService/lcs_down_identity': contact('理财师联系人'),
  'sappUrl3/tavoapp/PageCustomerService/jjr_down_identity': contact('经纪人联系人'),
}
