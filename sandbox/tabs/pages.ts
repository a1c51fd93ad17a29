import { facts, page, type ServerPages, text } from '../server/page_template'

export const pages: ServerPages = {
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
}
