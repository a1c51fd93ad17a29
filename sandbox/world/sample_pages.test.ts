/*
 * Walks the JSON `extras` of the sample rows and gathers in one list whatever the world does not
 * know. Where a key stands in `KNOWN`, its value is looked up, and a falsy answer counts as a miss
 * just as a throw does. The list must end empty, so a failure shows the misses together, with
 * their paths.
 */
import { expect, test } from 'vitest'
import { sampleRows } from '../../src/shell/sample_rows'
import { companyBy } from './companies/companies'
import { people } from './companies/people'
import { friendships, groupBy } from './friends'
import { findByMobile, memberById, memberByTk } from './members'
import { nodeBy } from './tree'

/** What a parameter names, by the word that the app has for it. */
const KNOWN: Record<string, (value: unknown) => unknown> = {
  ftk: memberByTk,
  stk: memberByTk,
  uftk: memberByTk,
  b_card: memberByTk,
  client_id: memberById,
  friends_client_id: memberById,
  mobile: findByMobile,
  contact_mobile: findByMobile,
  fid: (value) => friendships.some(({ fid }) => fid === value),
  gtk: groupBy,
  oid: nodeBy,
  my_oid: nodeBy,
  sid: (value) => people.some(({ staff_id }) => staff_id === value) || nodeBy(value),
  staff_id: (value) => people.some(({ staff_id }) => staff_id === value),
  company_id: companyBy,
  // Zero, null or an empty string passes as no company.
  enterprise_id: (value) => !value || companyBy(value),
}

test('the sample parameters name people, groups and companies of the world, and nothing outside this machine', () => {
  const wrong: string[] = []
  function follow(path: string, value: unknown) {
    // JSON inside a string is followed too: `{"ftk":"F1001"}` is parsed, while `[1,2]` stays plain
    // text.
    if (typeof value === 'string' && /^[{[]["{]/.test(value)) return follow(path, JSON.parse(value))
    if (typeof value === 'string' && /^(https?:)?\/\//.test(value)) wrong.push(`${path}: ${value}`)
    if (typeof value !== 'object' || !value) return
    const { true_name, mobile } = value as Record<string, string>
    // Both must belong to one member; a mobile that nobody has gives undefined and is reported
    // too.
    if (true_name && mobile && findByMobile(mobile)?.true_name !== true_name) wrong.push(`${path}: ${true_name}`)
    for (const [key, inner] of Object.entries(value)) {
      follow(path, inner)
      if (!Object.hasOwn(KNOWN, key)) continue
      try {
        if (!KNOWN[key](inner)) wrong.push(`${path}: ${key} ${inner}`)
      } catch {
        wrong.push(`${path}: ${key} ${inner}`)
      }
    }
  }
  for (const { path, extras } of sampleRows) follow(path, JSON.parse(extras))
  expect(wrong).toEqual([])
})
