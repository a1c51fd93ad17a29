/**
 * What companies offer each other in the enterprise mall, and who wants it.
 * - Project: `id`, the company, the kind, how many shares, the price in cents, who to ask, and its state.
 * - Intention: what another company would pay for it, until its owner agrees and it is paid.
 *
 * The preferred stock that members buy stands in `issues.ts`.
 */
import { between, newId } from '../../basics/draws'
import { refuse } from '../../basics/refusal'
import { daysAgo } from '../../basics/times'
import { accountOf, pay } from '../cash'
import { review } from '../reviews'
import { type Company, companies, companyBy, isInMall } from './companies'
import { companyOf, holdersOf, isPlayed, may, memberBehind, type Person } from './people'

export interface Project {
  id: number
  company_id: number
  kind: 'stock' | 'merger' | 'product'
  title: string
  introduce: string
  /** Whom to ask. */
  true_name: string
  mobile: string
  shares: number
  cents: number
  state: 'waiting' | 'refused' | 'open' | 'sold' | 'withdrawn'
  create_time: string
}

export interface Intention {
  id: number
  project_id: number
  /** The company that would buy. */
  company_id: number
  cents: number
  state: 'waiting' | 'confirmed' | 'declined' | 'paid'
  create_time: string
}

export const projects: Project[] = []
export const intentions: Intention[] = []

export const projectBy = (id: unknown) => projects.find((project) => project.id === Number(id)) ?? refuse('项目不存在')
export const projectsOf = ({ id }: Company) => projects.filter(({ company_id }) => company_id === id)
/** What all companies can see. */
export const openProjects = () => projects.filter(({ state }) => state === 'open')

export const intentionBy = (id: unknown) =>
  intentions.find((intention) => intention.id === Number(id)) ?? refuse('该意向不存在')
/** What others would pay for a project, newest first. */
export const intentionsFor = ({ id }: Project) => intentions.filter(({ project_id }) => project_id === id)
/** What a company would pay for the projects of others. */
export const intentionsOf = ({ id }: Company) => intentions.filter(({ company_id }) => company_id === id)

/** How much a company can offer at once: shares, and yuan for all of them. A yuan buys 2.5 shares at least. */
export const QUOTE = { min_stock: 25_000, max_stock: 500_000, min_money: 10_000, max_money: 200_000 }

/** The organisation decides whether others see it. */
export function offer(
  person: Person,
  known: Pick<Project, 'kind' | 'title' | 'introduce' | 'true_name' | 'mobile' | 'shares' | 'cents'>,
): Project {
  may(person, 'legal representative')
  const { shares, cents } = known
  if (!(cents >= QUOTE.min_money * 100 && cents <= QUOTE.max_money * 100)) refuse('金额最少1万最多不超过实际金额')
  if (!(shares >= QUOTE.min_stock && shares <= QUOTE.max_stock)) refuse('出售股份在最大出售予最小股份之间')
  if (shares * 100 < cents * 2.5) refuse('股份不得低于金额2.5倍')
  const company = companyOf(person)
  const made: Project = { ...known, id: newId(), company_id: company.id, state: 'waiting', create_time: daysAgo(0) }
  projects.unshift(made)
  const facts = { 企业: company.company_name, 项目: made.title, 股份: `${shares}股`, 金额: `${cents / 100}元` }
  const turn = (state: Project['state']) => () => {
    made.state = state
  }
  review(memberBehind(person), '企业项目发布', facts, { pass: turn('open'), sendBack: turn('refused') })
  return made
}

/** A company says what it would pay. Where nobody plays the owner, that is agreed to at once. */
export function intend(person: Person, project: Project, cents: number): Intention {
  may(person, 'legal representative')
  const { company_id } = person
  if (project.company_id === company_id) refuse('不能购买本企业的项目')
  if (project.state !== 'open') refuse('该项目已下架')
  if (!(Number.isSafeInteger(cents) && cents > 0)) refuse('请输入正确金额')
  if (intentionsFor(project).some((one) => one.company_id === company_id && one.state !== 'declined'))
    refuse('您已填写意向金额')
  const state = isPlayed(companyBy(project.company_id)) ? 'waiting' : 'confirmed'
  const made: Intention = { id: newId(), project_id: project.id, company_id, cents, state, create_time: daysAgo(0) }
  intentions.unshift(made)
  return made
}

/** The owner of a project agrees to what another company would pay, or not. */
export function answerIntention(person: Person, intention: Intention, isAgreed: boolean) {
  may(person, 'legal representative')
  if (projectBy(intention.project_id).company_id !== person.company_id) refuse('您没有该权限')
  if (intention.state !== 'waiting') refuse('该意向已处理')
  intention.state = isAgreed ? 'confirmed' : 'declined'
}

/** From one company's account to the other's; the project is sold with it. */
export function payIntention(person: Person, intention: Intention) {
  may(person, 'legal representative')
  if (intention.company_id !== person.company_id) refuse('您没有该权限')
  if (intention.state !== 'confirmed') refuse(intention.state === 'paid' ? '该项目已支付' : '对方尚未确认')
  const project = projectBy(intention.project_id)
  if (project.state !== 'open') refuse('该项目已下架')
  const [from, to] = [person.company_id, project.company_id].map((id) => accountOf({ id }))
  pay(from, to, intention.cents, 'purchase', { remark: project.title })
  intention.state = 'paid'
  project.state = 'sold'
}

// One of each member of the mall.
for (const company of companies.filter(isInMall)) {
  const { id, company_name, introduce } = company
  const shares = between(1, 20, id, 'offered') * 10_000
  const { true_name, mobile } = memberBehind(holdersOf(company, 'legal representative')[0])
  projects.push({
    id: id - 200,
    company_id: id,
    kind: 'stock',
    title: `${company_name}部分股权`,
    introduce,
    true_name,
    mobile,
    shares,
    cents: shares * 40,
    state: 'open',
    create_time: daysAgo(between(3, 200, id, 'offered'), 10),
  })
}

// Three want what 208 offers; 208 wants two of the others', and one of them has agreed.
const PAST: [id: number, project_id: number, company_id: number, state: Intention['state']][] = [
  [1, 8, 212, 'waiting'],
  [2, 8, 215, 'waiting'],
  [3, 8, 217, 'declined'],
  [4, 12, 208, 'confirmed'],
  [5, 14, 208, 'declined'],
]
for (const [id, project_id, company_id, state] of PAST) {
  const cents = Math.round(projectBy(project_id).cents * 0.9)
  intentions.push({ id, project_id, company_id, cents, state, create_time: daysAgo(id, 11) })
}
