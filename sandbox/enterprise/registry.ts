/** What the public register holds about a company: its shareholders are those that the company itself has. */
import type { Calls } from '../server/calls'
import { registered } from '../service/register'
import type { Company } from '../world/companies/companies'
import type { Office } from '../world/companies/offices'
import { holdersOf, memberBehind, type Person } from '../world/companies/people'
import { CAPITAL, findStake } from '../world/companies/stakes'
import { profileOf } from './profiles'

/**
 * The employees come out in this order, office by office. Whoever holds two of these offices is
 * listed twice.
 */
const JOBS: [office: Office, Job: string][] = [
  ['chair', '董事长'],
  ['director', '董事'],
  ['general manager', '总经理'],
  ['chief supervisor', '监事会主席'],
  ['supervisor', '监事'],
]

/** Founders needn't have a verified name. */
function nameOf(person: Person) {
  // `||` and not `??`, because an empty true name has to give way to the nickname too.
  const { nick_name, true_name } = memberBehind(person)
  return true_name || nick_name
}

/**
 * The capital, partners and employees come after the spread, so they win over whatever
 * `registered` returns under the same keys. Code and leader are read from the profile, so a change
 * there shows here at the next call. A shareholder without a stake is listed with 0%.
 */
export const recordOf = (company: Company) => ({
  ...registered({
    name: company.company_name,
    credit_code: profileOf(company).business_licence,
    leader: profileOf(company).oper_name,
    kind: company.type_name,
  }),
  regist_capi: `${CAPITAL}万元人民币`,
  partners: holdersOf(company, 'shareholder').map((person) => ({
    stock_name: nameOf(person),
    stock_type: '自然人股东',
    stock_percent: `${findStake(person)?.stock_percent ?? 0}%`,
  })),
  employees: JOBS.flatMap(([office, Job]) =>
    holdersOf(company, office).map((person) => ({ Job, Name: nameOf(person) })),
  ),
})

export const calls: Calls = {
  'BaseBusinessInfo/index': ({ company }) => ({ data: recordOf(company) }),
}
