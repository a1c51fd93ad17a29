/** What the figures on the page of a role mean, and by which percentages its accounts grow. */

/** A figure as the page names it, and what is to say about it, paragraph by paragraph. */
type Explained = readonly [figure: string, ...paragraphs: string[]]

const PLANNERS: Explained = ['理财师数量', '您所服务的实习、初级、中级和高级理财师的总人数。']
const INVESTORS: Explained = ['投资人数量', '您所服务的意向投资人和合格投资人的总人数。']
const DEPARTMENTS: Explained = ['客服部数量', '您所服务的客服部总数。']
const PARTNERS: Explained = ['合伙人数量', '您所服务的合伙人总人数。']

/** Committee members earn a part of what those they serve pay, in percent. */
const committeeFees = (exams: number, deals: number, reports: number): Explained[] => [
  ['考证服务费', `您所服务的理财师所缴考证费用的${exams}%。`],
  ['交易服务费', `您所服务的合格投资人购买优先股或收益权金额的${deals}%。`],
  ['报告服务费', `您所服务的合格投资人所缴规划报告服务费的${reports}%。`],
]

/** Shares are allotted to whoever serves those who buy them. */
const allotments = (part: string): Explained[] =>
  ['优先股', '收益权'].map((kind) => [
    kind,
    `投资人购买${kind}时，平台另按购买数量的15%进行配股，您获得其中的${part}。`,
  ])

/** A part that grows with the planner's own level. */
const byLevel = (junior: string, intermediate: string, senior: string) =>
  `${junior}（初级）、${intermediate}（中级）或${senior}（高级）`

const OWN_ROLE: Record<number, Explained[]> = {
  6: [['委员数量', '您所服务的委员总人数。'], DEPARTMENTS, PARTNERS, PLANNERS, INVESTORS, ...committeeFees(5, 0.1, 2)],
  5: [['上级客服', '为您服务的常务委员。'], DEPARTMENTS, PARTNERS, PLANNERS, INVESTORS, ...committeeFees(5, 0.4, 5)],
  3: [
    ['上级客服', '为您服务的客服部发起人。'],
    PLANNERS,
    INVESTORS,
    ['考证服务费', '您所服务的理财师所缴考证费用的20%。', '这些理财师所服务的合格投资人所缴考证费用的8%。'],
    ['交易服务费', '合格投资人购买优先股或收益权时，交易服务费为购买金额的4.5%，您获得其中的30%。'],
    ['报告服务费', '您所服务的理财师名下合格投资人所缴规划报告服务费的5%。'],
    ...allotments('20%'),
  ],
  2: [
    ['上级客服', '为您服务的合伙人。'],
    INVESTORS,
    ['考证服务费', '您所服务的合格投资人所缴考证费用的20%。'],
    [
      '交易服务费',
      `合格投资人购买优先股或收益权时，交易服务费为购买金额的4.5%，您按理财师级别获得其中的${byLevel('30%', '40%', '50%')}。`,
    ],
    ['报告服务费', `您所服务的合格投资人所缴规划报告服务费的${byLevel('6%', '8%', '10%')}，按您的理财师级别计算。`],
    ...allotments(byLevel('20%', '25%', '30%')),
  ],
}

const DEPARTMENT: Explained[] = [
  ['上级客服', '为您服务的委员。'],
  ['合伙人数量', '客服部的合伙人总人数。'],
  ['理财师数量', '客服部的实习、初级、中级和高级理财师的总人数。'],
  ['投资人数量', '客服部所服务的意向投资人和合格投资人的总人数。'],
  [
    '本月分红比例',
    '您本月的分红比例，为5.6%至56%，由客服部的合伙人数量决定。',
    '您本人的理财师身份当月有业绩时，方可参与分红。',
  ],
  [
    '现金资产',
    '客服部现金服务费收入的总和，包括：',
    '理财师考证费用的2%；',
    '合格投资人考证费用的2%；',
    `购买优先股和收益权所产生4.5%佣金的${byLevel('30%', '20%', '10%')}，按提供服务的理财师级别计算；`,
    '规划报告年费的0.75%。',
  ],
  [
    '股权资产',
    '客服部所获配股的总和。',
    `投资人购买优先股和收益权时，平台另按购买数量的15%进行配股，客服部获得其中的${byLevel('60%', '55%', '50%')}，按提供服务的理财师级别计算。`,
  ],
  ['考证服务费', '您获得客服部理财师考证费用的10%，以及合格投资人考证费用的5%。'],
  ['交易服务费', '您获得客服部4.5%交易佣金中的5.5%。'],
  ['报告服务费', '您获得客服部规划报告服务费的2%。'],
  ['上月分红比例', '您上月的分红比例，为5.6%至56%，计算方式与本月分红比例相同。'],
  ['现金分红', '客服部上月的现金资产，按上月分红比例分给您的部分。'],
  ['优先股分红', '客服部上月的优先股资产，按上月分红比例分给您的部分。'],
  ['收益权分红', '客服部上月的收益权资产，按上月分红比例分给您的部分。'],
  [
    '奖励津贴',
    '奖励津贴发给客服部发起人，用于奖励明星客服。津贴来自客服部考证费用的9%、交易服务费的4.5%和报告服务费的2.25%，并按您本人的理财师级别发放。',
    '以下比例依次为考证费用、交易服务费和报告服务费：',
    '初级理财师：一级客服部2%、1%、0.5%。',
    '中级理财师：一级客服部3%、1.5%、0.75%；二级客服部2%、1%、0.5%。',
    '高级理财师：一级客服部4%、2%、1%；二级客服部3%、1.5%、0.75%；三级客服部2%、1%、0.5%。',
  ],
]

/** The heading and texts for a role, by its code. Investors have none. */
export const textsOf = (role: number): { heading: string; texts: readonly Explained[] } =>
  role === 4
    ? { heading: '我的客服部相关说明', texts: DEPARTMENT }
    : { heading: '系统我的身份说明', texts: OWN_ROLE[role] ?? [] }
