/** What somebody is in a company, as the menus ask for it. */
import type { Calls } from '../server/calls'
import type { Office } from '../world/offices'
import type { Person } from '../world/people'

const ROLES: Record<string, Office[]> = {
  is_shareholder: ['shareholder', 'hidden shareholder'],
  is_director: ['chair', 'director'],
  is_supervisor: ['chief supervisor', 'supervisor'],
  is_executive: ['general manager', 'manager'],
  is_creditor: ['creditor'],
}

export const rolesOf = ({ offices }: Person) =>
  Object.fromEntries(
    Object.entries(ROLES).map(([role, wanted]) => [role, wanted.some((office) => offices.includes(office)) ? 1 : 0]),
  )

export const calls: Calls = {
  'Jurisdiction/index': ({ person }) => rolesOf(person),
}
