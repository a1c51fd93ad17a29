/**
 * Share issues: preferred stock, or rights to its income, that a company sells to members at one yuan a share. `id`, the
 * company, how much it wants to raise, where to pay, what it says about itself, the review, and how far the sale is. What
 * is bought becomes a grant in `shares.ts`.
 */
import { between, newId } from '../../basics/draws'
import { refuse } from '../../basics/refusal'
import { daysAgo } from '../../basics/times'
import { photo } from '../../pictures/drawings'
import { review } from '../reviews'
import type { ShareKind } from '../shares'
import { type Company, companies, companyBy, isInMall } from './companies'
import { companyOf, may, memberBehind, type Person, peopleOf } from './people'

export interface Issue {
  id: number
  company_id: number
  kind: Extract<ShareKind, 'stock' | 'income right'>
  project_name: string
  /** In yuan, and as many shares. */
  plan_amount: number
  payee: string
  account_number: string
  bank: string
  /** HTML, with nothing but line breaks in it. */
  company_intro: string
  development_history: string
  enterprise_planning: string
  /** After `img_url`; empty for none. */
  project_img: string
  review: 'waiting' | 'passed' | 'refused'
  /** The organisation's words. */
  verify_advice: string
  /** Once it has passed. */
  sale: 'announced' | 'open' | 'complete' | 'failed' | 'after sale'
  create_time: string
  /** Empty until it is decided. */
  verify_time: string
  pay_start_time: string
  pay_end_time: string
}

export const issues: Issue[] = []

export const issueBy = (id: unknown) => issues.find((issue) => issue.id === Number(id)) ?? refuse('项目不存在')
/** A company's own, newest first. */
export const issuesOf = ({ id }: Company) => issues.filter(({ company_id }) => company_id === id)
/** What members find in the wealth mall. */
export const listedIssues = (kind: Issue['kind']) =>
  issues.filter((issue) => issue.kind === kind && issue.review === 'passed')

type Texts = 'payee' | 'account_number' | 'bank' | 'company_intro' | 'development_history' | 'enterprise_planning'

/** The organisation decides; the sale begins then. */
export function issueShares(
  person: Person,
  known: Pick<Issue, Texts | 'plan_amount' | 'project_img'> & Partial<Issue>,
): Issue {
  may(person, 'legal representative')
  const { plan_amount } = known
  if (!(Number.isSafeInteger(plan_amount) && plan_amount > 0)) refuse('请填写正确的融资金额')
  const { id: company_id, company_name } = companyOf(person)
  const made: Issue = {
    id: newId(),
    company_id,
    kind: 'stock',
    project_name: `${company_name}优先股`,
    review: 'waiting',
    verify_advice: '',
    sale: 'announced',
    create_time: daysAgo(0),
    verify_time: '',
    pay_start_time: '',
    pay_end_time: '',
    ...known,
  }
  issues.unshift(made)
  const facts = { 企业: company_name, 融资金额: `${plan_amount}元`, 收款单位: made.payee }
  const decide = (decision: Partial<Issue>) => Object.assign(made, { verify_time: daysAgo(0), ...decision })
  review(memberBehind(person), '发行优先股', facts, {
    pass: () => {
      const times = { pay_start_time: daysAgo(0), pay_end_time: daysAgo(-90) }
      decide({ review: 'passed', verify_advice: '资料齐全，审核通过。', sale: 'open', ...times })
    },
    sendBack: (verify_advice) => decide({ review: 'refused', verify_advice }),
  })
  return made
}

/** One of each member of the mall; most are open. */
const SALES: Record<number, Issue['sale']> = { 13: 'announced', 16: 'complete', 17: 'failed', 18: 'after sale' }
for (const company of companies.filter(isInMall)) {
  const { id: company_id, company_name, introduce, type_name } = company
  const id = company_id - 200
  const sale = SALES[id] ?? 'open'
  const days = between(20, 60, id, 'issued')
  const start = sale === 'announced' ? -10 : sale === 'open' ? days - 10 : days + 100
  issues.push({
    id,
    company_id,
    kind: id % 2 ? 'income right' : 'stock',
    project_name: `${company_name}${id % 2 ? '优先收益权' : '优先股'}`,
    plan_amount: between(5, 50, id, 'plan') * 100_000,
    payee: company_name,
    account_number: `3301${between(1_000_000_000, 9_999_999_999, id, 'account')}`,
    bank: '中国工商银行杭州分行',
    company_intro: `${introduce}<br>公司拥有自己的研发与服务团队，客户遍及全国主要城市，多年来保持稳健经营。`,
    development_history: `公司从一间小办公室起步，专注${type_name}，逐步建立了完整的产品与服务体系。<br>目前已进入企业商城。`,
    enterprise_planning:
      '未来三年，公司计划扩大产能、完善渠道，并把新增利润的一部分用于回报投资人。<br>所募资金专款专用。',
    project_img: photo(company_id),
    review: 'passed',
    verify_advice: '资料齐全，审核通过。',
    sale,
    create_time: daysAgo(Math.max(start, 0) + 12, 10),
    verify_time: daysAgo(Math.max(start, 0) + 5, 15),
    pay_start_time: daysAgo(start, 9),
    pay_end_time: daysAgo(start - 90, 18),
  })
}

// 208 has tried before, and wants to raise more.
const [first] = peopleOf(companyBy(208))
const [{ payee, account_number, bank, company_intro, development_history, enterprise_planning }] = issues
const texts = { payee, account_number, bank, company_intro, development_history, enterprise_planning }
issues.push({
  ...issues[0],
  id: 1,
  plan_amount: 3_000_000,
  review: 'refused',
  verify_advice: '企业规划过于简略，请补充后重新提交。',
  create_time: daysAgo(300, 10),
  verify_time: daysAgo(293, 15),
  pay_start_time: '',
  pay_end_time: '',
})
issueShares(first, { ...texts, id: 2, plan_amount: 800_000, project_img: photo(208), create_time: daysAgo(2, 10) })
