/*
 * Describes the pages behind the asset, news and robot entries. Those built with `page` have their
 * parts put together once, when the module loads, and that includes the list of news. Those with a
 * `content` function read the member's cash, shares and gold whenever it is called, so they follow
 * what the member does.
 */
import { inYuan } from '../../src/common/text/amounts'
import { facts, page, type ServerPages, text, way } from '../server/page_template'
import { published } from '../world/articles'
import { ACCOUNTS, accountOf } from '../world/cash'
import { goldOf } from '../world/coins'
import type { Member } from '../world/members'
import { type ShareKind, sharesOf } from '../world/shares'

/**
 * Stock and income rights are both shown in the unit 股.
 */
const shares = (member: Member, kind: ShareKind) => `${sharesOf(member, kind)} 股`
/** The oldest account doesn't count in the app's total either. */
const cashOf = (member: Member) => ACCOUNTS.slice(1).reduce((sum, kind) => sum + accountOf(member, kind).usable, 0)

export const pages: ServerPages = {
  'sappUrl3/tavoapp/PageAssets/assets_explain': page(
    '资产说明',
    text('现金资产', '可用于消费、转账和提现的余额。'),
    text('金融资产', '通过平台持有的各类产品份额，到期后转为现金资产。'),
    text('数字资产', '平台内的积分与币种，仅限平台内使用。'),
  ),
  'sappUrl3/tavoapp/PageAssets/finance_assets': {
    title: '金融资产',
    // The parts are strings of markup, so they are simply joined: the holdings first, then the
    // link to the app's own stock page.
    content: (member) =>
      facts('我的持有', { 优先股: shares(member, 'stock'), 优先收益权: shares(member, 'income right') }) +
      way('查看金融资产', 'stock/index'),
  },
  'sappUrl3/tavoapp/PageAssets/index': {
    title: '我的资产',
    // The cash is summed up over the accounts first and turned into yuan once, at the end.
    content: (member) =>
      facts('资产总览', {
        现金资产: `${inYuan(cashOf(member))} 元`,
        金融资产: shares(member, 'stock'),
        数字资产: `${goldOf(member)} 枚`,
      }),
  },
  'sappUrl3/tavoapp/PageNews/index': page(
    '新闻资讯',
    ...published('news').map(({ title, update_time }) => text(title, update_time.slice(0, 10))),
  ),
  'sappUrl3/tavoapp/PageHPN/index': page(
    '澄穗通',
    text('一站式会员服务', '在这里办理会员业务、查询进度、预约服务。'),
    way('购买优先股和优先收益权', 'hpn/index'),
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
