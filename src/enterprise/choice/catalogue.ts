/** What can be known about a company, by group. Most of it comes later. */
import type { Entry } from '../../ui/menus/block'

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

export const groups = Object.entries(GROUPS).map(([title, texts]) => ({
  title,
  entries: texts.split(' ').map((text): Entry => ({ text, ...PAGES[text] })),
}))

/** Who governs the company, and who holds its preferred stock. */
export const organs: Entry[] = [
  { text: '股东会', icon: 'friends-o', to: `${folder}enterprise_shareholder` },
  { text: '董事会', icon: 'cluster-o', to: `${folder}enterprise_director` },
  { text: '监事会', icon: 'eye-o', to: `${folder}supervisor/powers` },
  { text: '高管层', icon: 'manager-o', to: `${folder}executive/index` },
  { text: '债权人', icon: 'balance-o', tone: 'gold', to: `${folder}creditor/creditor/index` },
  { text: '隐名股东', icon: 'user-o', to: `${folder}shareholders/memberHide` },
  { text: '优先股购买股成员', icon: 'gold-coin-o', tone: 'gold', to: `${folder}buy_preferred_stock/member` },
  { text: '优先股配股成员', icon: 'gift-o', tone: 'gold', to: `${folder}buy_stock_distribution/member` },
]
