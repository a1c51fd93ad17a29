/** What the public register holds about a company: its shareholders are those that the company itself has. */
import type { Calls } from '../server/calls'
import { registered } from '../service/register'
import type { Company } from '../world/companies/companies'
import type { Office } from '../world/companies/offices'
import { holdersOf, memberBehind } from '../world/companies/people'
import { findStake } from '../world/companies/stakes'
import { profileOf } from './profiles'

const JOBS: [office: Office, Job: string][] = [
  ['chair', '董事长'],
  ['director', '董事'],
  ['general manager', '总经理'],
  ['chief supervisor', '监事会主席'],
  ['supervisor', '监事'],
]

export const recordOf = (company: Company) => ({
  ...registered({
    name: company.company_name,
    credit_code: profileOf(company).business_licence,
    leader: profileOf(company).oper_name,
    kind: company.type_name,
  }),
  partners: holdersOf(company, 'shareholder').map((person) => ({
    stock_name: memberBehind(person).true_name,
    stock_type: '自然人股东',
    stock_percent: `${findStake(person)?.stock_percent ?? 0}%`,
  })),
  employees: JOBS.flatMap(([office, Job]) =>
    holdersOf(company, office).map((person) => ({ Job, Name: memberBehind(person).true_name })),
  ),
})

export const calls: Calls = {
  'BaseBusinessInfo/index': ({ company }) => ({ data: recordOf(company) }),
}
