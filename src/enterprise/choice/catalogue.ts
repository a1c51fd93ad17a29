/** All that can be known about the company, and the bodies that govern it. Most of it comes later. */
import type { Tone } from '../../platform/tone'
import type { Block, Entry } from '../../ui/menus/block'
import { fixed } from '../../ui/menus/fixed_page'

const GROUPS: Record<string, string> = {
  基本信息: '企业介绍 工商信息 法定代表人 股东信息 股权结构 对外投资 投资族谱 企业图谱 历史变更 疑似关系 企业评分',
  风险信息:
    '失信信息 行政处罚 抽查检查 动产抵押 开庭公告 司法拍卖 简易注销 被执行人 法院公告 裁判文书 经营异常 司法协助',
  知识产权: '专利 商标 著作权 企业证书',
  财务信息: '财务数据 股权出资 税务信息 融资信息 全体员工名单 每月财务账单 季度财务账单 专项资金使用',
  经营信息: '招聘 新闻 注册网站 产品信息 公司简介 招投标 企业员工 进出口信用 行政许可 经营激励目标 采购申请',
  关注: '竞品 客服 供应商',
  报告: [
    '企业信用决策报告 董监高对外投资与任职报告 股权穿透分析报告 企业基础信息报告 股东大会决议案 董事会决议案',
    '监事会意见或建议 会计年度财务报告 未来发展计划报告 年度分红报告 大额资金使用报告',
  ].join(' '),
  监控: '员工考勤表 生产车间视频 原料仓库视频 投诉 股东督查',
}

const folder = 'html/vbqw/legalPerson/'
/** They are open under ids of their own, beside the same pages opened from elsewhere. */
const PAGES: Record<string, Partial<Entry>> = {
  企业介绍: { to: `${folder}companyInfo`, id: 'companyInfo.html' },
  工商信息: { to: `${folder}businessInfo`, id: 'businessInfo.html' },
}

/** Who governs the company, and who holds its preferred stock. */
const ORGANS: [text: string, icon: string, name: string, tone?: Tone][] = [
  ['股东会', 'friends-o', 'enterprise_shareholder'],
  ['董事会', 'cluster-o', 'enterprise_director'],
  ['监事会', 'eye-o', 'supervisor/powers'],
  ['高管层', 'manager-o', 'executive/index'],
  ['债权人', 'balance-o', 'creditor/creditor/index', 'gold'],
  ['隐名股东', 'user-o', 'shareholders/memberHide'],
  ['优先股购买股成员', 'gold-coin-o', 'buy_preferred_stock/member', 'gold'],
  ['优先股配股成员', 'gift-o', 'buy_stock_distribution/member', 'gold'],
]

export const catalogue = fixed({
  title: '法人治理',
  soon: '敬请期待O(∩_∩)O',
  blocks: [
    {
      tiles: true,
      entries: ORGANS.map(([text, icon, name, tone = 'blue']) => ({ text, icon, tone, to: folder + name })),
    },
    ...Object.entries(GROUPS).map(
      ([heading, texts]): Block => ({
        heading,
        tiles: 'names',
        entries: texts.split(' ').map((text) => ({ text, ...PAGES[text] })),
      }),
    ),
  ],
})
