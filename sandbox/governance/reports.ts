/** What the other organs submit to the shareholders, and what these say to it. */
import { oneOf } from '../basics/draws'
import { daysAgo } from '../basics/times'
import { photo } from '../pictures/drawings'
import { type Calls, type Changes, pageOf, refuse } from '../server/calls'
import { companies } from '../world/companies/companies'
import { may } from '../world/companies/people'
import { asStaff } from './names'

interface Report {
  id: number
  company_id: number
  /** From 1 on: board, supervisors, budget, final accounts, distribution, loss, articles. */
  type: number
  title: string
  content: string
  img_url: string[]
  doc_url: string[]
  /** 0 waits, 1 approved, 2 refused. */
  is_verify: number
  verify_back: string
  verify_head_portrait: string
  create_time: string
}

/**
 * The order is that of `type`, which is the position plus 1. Moving a row changes what a type
 * number brings up.
 */
const KINDS: [title: string, content: string][] = [
  ['年度工作报告', '董事会全年召开会议四次，完成年度经营目标，并提出下一年度工作安排。'],
  ['监督检查报告', '监事会检查了公司财务和董事、高管履职情况，未发现违反法律和章程的行为。'],
  ['财务预算', '按经营计划编制收入、成本和费用预算，重点保障研发和市场投入。'],
  ['财务决算', '收入、成本和利润已经核对，报表数据真实完整。'],
  ['利润分配方案', '提取法定公积金后，按实缴出资比例向股东分配利润。'],
  ['弥补亏损方案', '以后续年度利润弥补以前年度亏损，不减少注册资本。'],
  ['公司章程修改案', '修改公司住所和经营范围的相关条款，其余条款不变。'],
]
const REASONS = ['附件与正文数据不一致', '请补充审计意见']

/**
 * Kept newest first within each company and type. `index` doesn't sort, so the order of pushing is
 * the order shown.
 */
const reports: Report[] = []
for (const { id: company_id } of companies.filter(({ id }) => id <= 211)) {
  for (const [place, [title, content]] of KINDS.entries()) {
    // The board reports every quarter: more than one page of rows.
    const count = place ? 3 : 13
    for (let k = 0; k < count; k++) {
      // Company, kind and position in one number: the second budget of 209 is 209 * 1000 + 2 * 100
      // + 1 = 209201. The newest board report of 208 has the number 1 instead.
      const id = company_id === 208 && !place && !k ? 1 : company_id * 1000 + place * 100 + k
      // The newest report waits for an answer. After it every third is refused: k = 1, 2, 3, 4, 5
      // gives 1, 2, 1, 1, 2.
      const is_verify = k ? 1 + (k % 3 === 2 ? 1 : 0) : 0
      // The board's reports lie 91 days apart, the others 180: 21, 112 and 203 days ago against
      // 21, 201 and 381.
      const days = 21 + k * (place ? 180 : 91)
      // Year and title can meet in a doubled "年": "2024年" and "年度工作报告" are joined and then
      // shortened to "2024年度工作报告". Titles that don't begin with "年度" stay as they are.
      reports.push({
        id,
        company_id,
        type: place + 1,
        title: `${daysAgo(days).slice(0, 4)}年${title}`.replace('年年度', '年度'),
        content,
        img_url: k % 2 ? [photo(id)] : [],
        doc_url: [`documents/${title}.pdf`],
        is_verify,
        verify_back: is_verify === 2 ? oneOf(REASONS, id, 'reason') : '',
        verify_head_portrait: '',
        create_time: daysAgo(days, 9.5),
      })
    }
  }
}

export const calls: Calls = {
  'EnterpriseReportPlan/index': ({ company, fields }) => ({
    data: pageOf(
      reports.filter(({ company_id, type }) => company_id === company.id && type === Number(fields.type)),
      fields.page,
    ),
  }),
  'EnterpriseReportPlan/create': ({ person, company, fields }) => {
    may(person, 'shareholders')
    const report =
      reports.find(({ id, company_id }) => id === Number(fields.id) && company_id === company.id) ??
      refuse('该报告不存在')
    // An answer is final: once a report is approved or refused, nobody can answer it again through
    // this call.
    if (report.is_verify) refuse('该报告已审核')
    // Only 2 refuses. Anything else, even a missing value, approves.
    const is_verify = Number(fields.is_verify) === 2 ? 2 : 1
    const { head_portrait } = asStaff(person)
    // Changes the stored report itself, so the next `index` shows the answer with the picture of
    // whoever gave it.
    Object.assign(report, { is_verify, verify_back: fields.verify_back ?? '', verify_head_portrait: head_portrait })
    return { msg: is_verify === 2 ? '已拒绝' : '已同意' }
  },
}

export const changes: Changes = {
  'EnterpriseReportPlan/create': 'id is_verify verify_back tk',
}
