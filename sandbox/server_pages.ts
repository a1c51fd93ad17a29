/** What stands on the pages that the server draws itself. */
import { escapeHtml } from './drawings'
import type { ServerPage, ServerPages } from './page_template'

/**
 * Title and lines are escaped here, so callers hand over plain text, and a "<" in it shows up as a
 * character. Each line becomes a paragraph of its own; without lines just the heading is left.
 */
const text = (title: string, ...lines: string[]) =>
  `<section><h2>${escapeHtml(title)}</h2>${lines.map((line) => `<p>${escapeHtml(line)}</p>`).join('')}</section>`

/**
 * Names and values are escaped, and the rows stand in the order in which the object lists its
 * names. A name can occur once per section, because a second one would replace the first in the
 * object; that is why two orders with the same names take two sections. Values are strings, so
 * amounts arrive already formatted, such as '12,000.00'.
 */
const facts = (title: string, values: Record<string, string>) =>
  `<section><h2>${escapeHtml(title)}</h2><dl>${Object.entries(values)
    .map(([name, value]) => `<dt>${escapeHtml(name)}</dt><dd>${escapeHtml(value)}</dd>`)
    .join('')}</dl></section>`

/**
 * The sections are joined as they are, without escaping, because `text` and `facts` have done that
 * already. A raw string passed here would become markup. Pages made this way carry no script.
 */
const page = (title: string, ...sections: string[]): ServerPage => ({ title, content: sections.join('') })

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

/**
 * These pages are built once, when the module loads, so their figures are the same for whoever
 * opens them; the two contact pages alone have a script that fills them in later. Figures that
 * recur are typed by hand and have to be kept in step: 12,000.00 and 5,600.00 make the total of
 * 17,600.00 on the page of financial assets, and the overview of assets repeats that total.
 */
export const serverPages: ServerPages = {
  'sappUrl3/tavoapp/PageMeeting/check_update': page('检测更新', text('已是最新版本', '当前版本 1.0.0，无需更新。')),
  'sappUrl3/tavoapp/PageMeeting/index': page(
    '会议管理',
    facts('季度服务交流会', { 时间: '周五 14:00', 地点: '杭州服务中心 3 楼', 状态: '报名中' }),
    facts('新会员见面会', { 时间: '下周二 10:00', 地点: '线上会议室', 状态: '未开始' }),
  ),
  'sappUrl3/tavoapp/PageAssets/assets_explain': page(
    '资产说明',
    text('现金资产', '可用于消费、转账和提现的余额。'),
    text('金融资产', '通过平台持有的各类产品份额，到期后转为现金资产。'),
    text('数字资产', '平台内的积分与币种，仅限平台内使用。'),
  ),
  'sappUrl3/tavoapp/PageAssets/finance_assets': page(
    '金融资产',
    facts('我的持有', { 稳健一号: '12,000.00', 成长二号: '5,600.00' }),
    facts('合计', { 总额: '17,600.00 元' }),
  ),
  'sappUrl3/tavoapp/PageAssets/index': page(
    '我的资产',
    facts('资产总览', { 现金资产: '1,280.50 元', 金融资产: '17,600.00 元', 数字资产: '860 枚' }),
  ),
  'sappUrl3/tavoapp/PageAssets/adapay_draw': page(
    '提现',
    facts('提现规则', { 最低金额: '10 元', 到账时间: '1 至 3 个工作日', 收款方式: '已绑定的银行卡' }),
  ),
  'sappUrl3/tavoapp/PageCustomerService/my_identity': page(
    '我的身份',
    facts('服务身份', { 投资人: '合格', 理财师: '一级', 经纪人: '未开通' }),
  ),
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
  'sappUrl3/tavoapp/PageExam/index': page(
    '客户服务',
    facts('服务进度', { 待处理: '2', 处理中: '1', 已完成: '26' }),
    text('服务时间', '每日 9:00 至 18:00，节假日照常。'),
  ),
  'sappUrl3/tavoapp/UserOffice/index': page(
    '移动办公',
    facts('今日待办', { 审批: '3 项', 日程: '2 项', 公告: '1 条' }),
  ),
  'sappUrl3/tavoapp/PageNews/index': page(
    '新闻资讯',
    text('线下交流会圆满举行', '百余位会员到场，分享理财规划经验。'),
    text('服务中心搬迁新址', '新址位于西湖区文三路，欢迎来访。'),
  ),
  'sappUrl3/tavoapp/PageHPN/index': page(
    '澄穗通',
    text('一站式会员服务', '在这里办理会员业务、查询进度、预约服务。'),
    facts('我的业务', { 进行中: '1', 已办结: '4' }),
  ),
  'sappUrl3/tavoapp/PageAddVideo/video_reward': page(
    '视频奖励活动',
    text('发布视频，赢取奖励', '活动期间发布原创视频，通过审核即可获得奖励。'),
    facts('本期活动', { 已参与: '328 人', 剩余: '12 天' }),
  ),
  'sappUrl3/tavoapp/PageAddCouncil/index': page(
    '加入理事会',
    text('理事会招募', '参与平台共建，享受专属服务。'),
    facts('申请条件', { 会员等级: '二级以上', 实名认证: '已完成' }),
  ),
  'sappUrl2/robotweb/Robot/index': page(
    '智能问答',
    text('如何修改登录密码？', '在“我的 - 设置 - 修改密码”中修改。'),
    text('提现多久到账？', '一般 1 至 3 个工作日到账。'),
  ),
  'sappUrl2/robotweb/Robot/suggest': page(
    '建议反馈',
    text('我们重视您的每一条建议', '被采纳的建议会在公告中致谢。'),
    facts('近期采纳', { 夜间模式: '开发中', 语音播报: '已上线' }),
  ),
  'cfshop_url/app/JumpView/news_info': page(
    '财富商城',
    text('本周推荐', '精选产品，安心之选。'),
    facts('热门商品', { 健康体检套餐: '399.00 元', 茶礼盒: '168.00 元' }),
  ),
  'mcshop_url/app/Index/index': page(
    '会员机构商城',
    facts('新品上架', { 龙井新茶: '128.00 元', 真丝围巾: '239.00 元', 桂花糕: '36.00 元' }),
  ),
  'mcshop_url/app/Order/index': page(
    '商城订单',
    facts('订单 20260312001', { 商品: '龙井新茶', 金额: '128.00 元', 状态: '已发货' }),
    facts('订单 20260218007', { 商品: '桂花糕', 金额: '36.00 元', 状态: '已完成' }),
  ),
}
