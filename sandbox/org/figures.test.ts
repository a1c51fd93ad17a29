/*
 * Checks that three ways of counting the same people agree: the counts on a node's page, the
 * length of the list below it, and the monthly growth added up over the years. The calls are run
 * directly, without a server, against the sandbox's own world. A last test checks who may see the
 * platform's figures.
 */
import { expect, test } from 'vitest'
import type { Call } from '../server/calls'
import { memberById, wang } from '../world/members'
import { calls as accounts } from './accounts'
import { calls as growth } from './growth'
import { calls as members } from './members'
import { calls as users } from './user_figures'

const service = 'new_lanqi/user/CustomerService/'
/**
 * Puts the calls of four modules into one table. Only `fields` and `member` are passed, so a call
 * that reads anything else can't be tested this way.
 */
const answer = (name: string, fields: object, member = wang) =>
  ({ ...accounts, ...growth, ...members, ...users })[name]({ fields, member } as Call) as Record<string, never>

/**
 * From 2016 up to this year: in 2026 that makes 11 years. Anyone who took a role earlier would be
 * missing from the sum.
 */
const YEARS = Array.from({ length: new Date().getFullYear() - 2015 }, (_, past) => 2016 + past)

// `type_id` is one more than the role's code, because `lcs_user_sub` subtracts 1: 2 lists the
// investors, whose code is 1.
test.each([
  [12, 2, 'one_lcs', ['yxtzr_count', 'hgtzr_count'], 'tzr'],
  [13, 3, 'one_hhr', ['sxlcs_count', 'cjlcs_count', 'zjlcs_count', 'gjlcs_count'], 'lcs'],
  [14, 4, 'one_kfb', ['hhr_count'], 'hhr'],
  [15, 5, 'one_wy', ['kfb_count'], 'kfb'],
  [16, 6, 'one_cwwy', ['wy_count'], 'wy'],
])('below node %i count, list and charts agree', (oid, type_id, action, counts, listed) => {
  const node = answer(service + action, { oid })
  const count = counts.reduce((sum, field) => sum + node[field], 0)
  const grown = YEARS.flatMap((year) => answer(`${service}${listed}_month_add_lst`, { oid, year }).months_lst)
  // Without this, three zeros would agree too and prove nothing.
  expect(count).toBeGreaterThan(0)
  expect([
    answer(`${service}lcs_user_sub`, { oid, type_id, p: 1 }).count,
    grown.reduce((sum, more) => sum + more, 0),
  ]).toEqual([count, count])
})

test('figures of the platform are for those who keep them', () => {
  const call = 'sappUrl3/tavoapp/MoveOffice/get_week_info'
  expect(answer(call, { type: 1 }).week_no_sum).toHaveLength(7)
  expect(() => answer(call, { type: 1 }, memberById(1002))).toThrow('您没有查看权限')
})
