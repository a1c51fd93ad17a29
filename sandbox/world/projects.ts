/**
 * What companies offer in the malls: `id`, the company, the kind, how many shares, the price in cents, and its state.
 */
import { between, newId } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo } from '../basics/times'
import { type Company, companies, isInMall } from './companies'

export interface Project {
  id: number
  company_id: number
  kind: 'stock' | 'merger' | 'product'
  title: string
  shares: number
  cents: number
  state: 'waiting' | 'open' | 'sold' | 'withdrawn'
  create_time: string
}

export const projects: Project[] = []

export const projectBy = (id: unknown) => projects.find((project) => project.id === Number(id)) ?? refuse('项目不存在')
export const projectsOf = ({ id }: Company) => projects.filter(({ company_id }) => company_id === id)

export function offer(company: Company, known: Pick<Project, 'kind' | 'title' | 'shares' | 'cents'>): Project {
  const project: Project = { ...known, id: newId(), company_id: company.id, state: 'waiting', create_time: daysAgo(0) }
  projects.unshift(project)
  return project
}

// One of each member of the mall.
for (const { id, company_name } of companies.filter(isInMall)) {
  const shares = between(1, 20, id, 'offered') * 10_000
  projects.push({
    id: id - 200,
    company_id: id,
    kind: 'stock',
    title: `${company_name}部分股权`,
    shares,
    cents: shares * 40,
    state: 'open',
    create_time: daysAgo(between(3, 200, id, 'offered'), 10),
  })
}
