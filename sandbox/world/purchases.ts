/**
 * Parts of share issues that members buy in the wealth mall. They pay by bank transfer and show that with a picture; the
 * organisation decides whether it has arrived. Then the shares are theirs.
 */
import { newId } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo } from '../basics/times'
import { paper } from '../pictures/drawings'
import { companyBy } from './companies/companies'
import { type Issue, issueBy } from './companies/issues'
import { type Member, memberById, wang } from './members'
import { review } from './reviews'
import { grant } from './shares'

export interface Purchase {
  id: number
  client_id: number
  issue: Issue
  units: number
  /** After `img_url`; empty as long as there is none. */
  pay_credential: string
  state: 'unpaid' | 'waiting' | 'passed' | 'refused'
  verify_advice: string
  create_time: string
  /** Of the last change. */
  update_time: string
}

/** Newest first. */
export const purchases: Purchase[] = []

/** In yuan and in shares; preferred stock brings some more. */
const UNIT = 10_000
const GIFT = 2500
export const sharesIn = ({ units }: Purchase) => units * UNIT
export const giftIn = ({ units, issue }: Purchase) => (issue.kind === 'stock' ? units * GIFT : 0)

function made({ id: client_id }: Member, issue: Issue, units: number, id: number, create_time: string): Purchase {
  const state = { pay_credential: '', state: 'unpaid', verify_advice: '' } as const
  return { id, client_id, issue, units, ...state, create_time, update_time: create_time }
}

export function buy(member: Member, issue: Issue, units: number) {
  if (issue.sale !== 'open') refuse('该项目不在融资中')
  if (!(Number.isSafeInteger(units) && units > 0)) refuse('请填写正确的购买份数')
  if (units * UNIT > issue.plan_amount) refuse('购买份数超过融资金额')
  purchases.unshift(made(member, issue, units, newId(), daysAgo(0)))
}

/** The picture of a payment. Another one takes its place while the first waits, and is no second case. */
export function prove(it: Purchase, pay_credential: string) {
  if (it.state === 'passed') refuse('该订单已审核通过')
  const isOpen = it.state === 'waiting'
  Object.assign(it, { pay_credential, state: 'waiting', verify_advice: '', update_time: daysAgo(0) })
  if (isOpen) return
  const { company_name } = companyBy(it.issue.company_id)
  const facts = { 企业: company_name, 项目: it.issue.project_name, 金额: `${sharesIn(it)}元` }
  review(memberById(it.client_id), '投资打款凭证', facts, {
    pass: () => pass(it),
    sendBack(verify_advice) {
      Object.assign(it, { state: 'refused', verify_advice, update_time: daysAgo(0) })
    },
  })
}

function pass(it: Purchase) {
  Object.assign(it, { state: 'passed', verify_advice: '款项已到账。', update_time: daysAgo(0) })
  const { company_id, kind } = it.issue
  const buyer = memberById(it.client_id)
  const lots = [grant(buyer, company_id, kind, sharesIn(it), '购买')]
  if (giftIn(it)) lots.push(grant(buyer, company_id, kind, giftIn(it), '投资赠送'))
  return lots
}

const RECEIPT = paper('打款回执')

/** 王芳's, one in every state. */
const PAST: [id: number, issue: number, units: number, days: number, state: Purchase['state']][] = [
  [6, 12, 2, 1, 'unpaid'],
  [5, 14, 1, 3, 'waiting'],
  [4, 15, 3, 8, 'refused'],
  [3, 8, 1, 60, 'passed'],
  [2, 19, 2, 95, 'passed'],
  [1, 20, 1, 130, 'passed'],
]
for (const [id, issue, units, days, state] of PAST) {
  const it = made(wang, issueBy(issue), units, id, daysAgo(days, 10))
  purchases.push(it)
  if (state === 'waiting') prove(it, RECEIPT)
  if (state === 'refused') Object.assign(it, { state, verify_advice: '回执单上的日期看不清，请重新拍摄' })
  if (state === 'passed') {
    for (const [i, lot] of pass(it).entries())
      Object.assign(lot, { id: 500 + id * 2 + i, give_time: daysAgo(days - 2, 15) })
  }
  if (state !== 'unpaid') Object.assign(it, { pay_credential: RECEIPT, update_time: daysAgo(days - 2, 15) })
}

// Two lots of preferred stock have become rights to its income.
for (const [i, days] of [70, 160].entries()) {
  const lot = grant(wang, 208, 'income right', 2000 * (i + 1), `优先股转换（${600 + i}）`)
  Object.assign(lot, { id: 520 + i, give_time: daysAgo(days, 11) })
}
