/** What somebody is in a company, as the menus ask for it. */
import type { Calls } from '../server/calls'
import { isIn, type Organ } from '../world/companies/offices'
import type { Person } from '../world/companies/people'

/**
 * The keys go out as the names of the fields in the reply, the values are the organs to look in.
 */
const ROLES: Record<string, Organ> = {
  is_shareholder: 'shareholders',
  is_director: 'board',
  is_supervisor: 'supervisors',
  is_executive: 'executives',
  is_creditor: 'creditors',
}

/**
 * Gives 1 or 0 for every role. Hidden shareholders count as shareholders too, by their office,
 * even where `isIn` doesn't find them in the organ.
 */
export const rolesOf = (person: Person) =>
  Object.fromEntries(
    Object.entries(ROLES).map(([role, organ]) => [
      role,
      isIn(person, organ) || (organ === 'shareholders' && person.offices.includes('hidden shareholder')) ? 1 : 0,
    ]),
  )

export const calls: Calls = {
  'Jurisdiction/index': ({ person }) => rolesOf(person),
}
