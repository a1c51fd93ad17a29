/** How many took a role, by month and by day. */
import type { Call, Calls } from '../server/calls'
import { allBelow, codeOf, type Node, nodeBy } from '../world/tree'
import { KINDS, ROOT } from './members'

/** "2026-03": the keys of a year's months. */
export const monthsOf = (year: unknown) =>
  Array.from({ length: 12 }, (_, month) => `${year}-${`${month + 1}`.padStart(2, '0')}`)
/** Those of this month's days until today. */
export function daysSoFar() {
  // The Swedish locale writes dates as 2026-03-05, in local time. From that the day, 5, gives the
  // length, and the keys run from 2026-03-01 to 2026-03-05.
  const today = new Date().toLocaleDateString('sv')
  return Array.from({ length: +today.slice(8) }, (_, day) => today.slice(0, 8) + `${day + 1}`.padStart(2, '0'))
}

/** How many times begin with each key. */
export function countBy(keys: string[], times: string[]) {
  const counts = new Map(keys.map((key) => [key, 0]))
  for (const time of times) {
    // Cuts to the length of the first key, so months and days can't be mixed in one call. Times
    // outside the keys are passed over.
    const key = time.slice(0, keys[0].length)
    if (counts.has(key)) counts.set(key, counts.get(key)! + 1)
  }
  return [...counts.values()]
}

function growth({ fields }: Call, code: number) {
  // Without an `oid`, or with 0, the whole planners' tree is counted.
  const node = Number(fields.oid) ? nodeBy(fields.oid) : ROOT
  const came = allBelow(node).filter((other) => codeOf(other) === code)
  const timesOf = (is: (node: Node) => boolean) => came.filter(is).map(({ create_time }) => create_time)
  // The prefix makes the field's name: none gives `months_lst`, 'sxlcs_' gives `sxlcs_months_lst`.
  const lists = (times: string[], before = '') => ({
    [`${before}months_lst`]: countBy(monthsOf(fields.year), times),
    [`${before}days_lst`]: countBy(daysSoFar(), times),
  })
  const trainees = countBy(daysSoFar(), timesOf(KINDS.sxlcs))
  // Every kind is listed whatever role was asked for; those of other roles are all zeros.
  return {
    ...lists(timesOf(() => true)),
    ...Object.assign({}, ...Object.entries(KINDS).map(([key, is]) => lists(timesOf(is), `${key}_`))),
    cur_month_sxlcs: trainees.reduce((sum, count) => sum + count, 0),
  }
}

/**
 * The place in this list plus 1 is the role's code, so 'tzr' is 1 and 'cwwy' 6. Another order
 * would give the calls each other's figures.
 */
const ROLES = ['tzr', 'lcs', 'hhr', 'kfb', 'wy', 'cwwy']

export const calls: Calls = Object.fromEntries(
  ROLES.map((key, place) => [
    `new_lanqi/user/CustomerService/${key}_month_add_lst`,
    (call: Call) => growth(call, place + 1),
  ]),
)
