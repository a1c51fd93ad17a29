/**
 * What companies owe: each creditor's claim with its vouchers and the vote on the company's debts, and the debts as the
 * executives report them.
 */
import { between } from '../../basics/draws'
import { refuse } from '../../basics/refusal'
import { photo } from '../../pictures/drawings'
import { li, wang } from '../members'
import { type Company, companies } from './companies'
import { companyOf, holdersOf, type Person } from './people'

interface Claim {
  staff_id: number
  company_id: number
  /** `creditor_rights`, there in yuan. */
  cents: number
  /** Pictures, after `img_url`. */
  vouchers: string[]
  /** On the list of the company's debts. */
  vote: 'none' | 'right' | 'uncertain'
  remark: string
}

interface Debts {
  company_id: number
  cents: number
  /** `creditor_debt_img`, after `img_url`. */
  pictures: string[]
}

export const claims: Claim[] = []
export const debts: Debts[] = []

export const claimsOf = ({ id }: Company) => claims.filter(({ company_id }) => company_id === id)
export const claimOf = ({ staff_id }: Pick<Person, 'staff_id'>) =>
  claims.find((claim) => claim.staff_id === staff_id) ?? refuse('您不是该企业的债权人')
/** Nothing where nobody has reported them. */
export const debtsOf = ({ id }: Company) => debts.find(({ company_id }) => company_id === id)

/** How much somebody says that the company owes them; the first time makes the claim. */
export function claim({ staff_id, company_id }: Person, cents: number): Claim {
  if (!(Number.isSafeInteger(cents) && cents >= 0)) refuse('请输入正确金额')
  const known = claims.find((one) => one.staff_id === staff_id)
  if (known) return Object.assign(known, { cents })
  const made: Claim = { staff_id, company_id, cents, vouchers: [], vote: 'none', remark: '' }
  claims.push(made)
  return made
}

export function giveUpClaim({ staff_id }: Person) {
  claims.splice(
    claims.findIndex((one) => one.staff_id === staff_id),
    1,
  )
}

/** New vouchers take the place of the former ones. */
export function proveClaim(it: Claim, pictures: string[]) {
  it.vouchers = pictures
}

/** Once, until the debts are reported anew. */
export function voteOnDebts(it: Claim, vote: 'right' | 'uncertain', remark = '') {
  if (it.vote !== 'none') refuse('您已提交，请勿重复提交')
  Object.assign(it, { vote, remark })
}

export function reportDebts(person: Person, cents: number, pictures: string[]) {
  if (!(Number.isSafeInteger(cents) && cents >= 0)) refuse('请输入正确金额')
  const company = companyOf(person)
  const known = debtsOf(company)
  if (known) Object.assign(known, { cents, pictures })
  else debts.push({ company_id: company.id, cents, pictures })
  for (const one of claimsOf(company)) Object.assign(one, { vote: 'none', remark: '' })
}

const CAST: Record<string, number> = { '208 李强': 80_000, '201 王芳': 50_000, '206 王芳': 30_000, '207 王芳': 20_000 }
for (const company of companies) {
  const { id } = company
  for (const person of holdersOf(company, 'creditor')) {
    const { client_id } = person
    const name = client_id === wang.id ? '王芳' : client_id === li.id ? '李强' : ''
    const yuan = CAST[`${id} ${name}`] ?? between(1, 90, client_id, `claim ${id}`) * 1000
    const made = claim(person, yuan * 100)
    // The claim that is disputed in 201 has no voucher yet.
    if (id !== 201 || !name) made.vouchers = [photo(client_id)]
  }
  if (id < 206 || id > 208) continue
  const cents = claimsOf(company).reduce((sum, one) => sum + one.cents, 0)
  debts.push({ company_id: id, cents, pictures: Array.from({ length: id - 199 }, (_, i) => photo(id * 10 + i)) })
}
