/*
 * Loads the whole generated world and checks that its records fit together: ids are unique,
 * references lead to existing records, stakes and sums add up, and the main members stand where
 * other code expects them. The tests share one world in memory and some of them change it, so
 * their order matters. 周宁 has to be checked as friendless and without a role before a later test
 * gives both. The money test measures differences from what was there, not fixed balances.
 */
import { expect, test } from 'vitest'
import { articles } from './articles'
import { accountOf, accounts, book, freeze, pay } from './cash'
import { goldOf, moveCoins, purseOf, purses } from './coins'
import { claims } from './companies/claims'
import { companies } from './companies/companies'
import { recommendations } from './companies/creditors_committee'
import { issues } from './companies/issues'
import { applications } from './companies/joining'
import { objections } from './companies/objections'
import { organs } from './companies/organs'
import { people, placesOf } from './companies/people'
import { intentions, projects } from './companies/projects'
import { enrolments, roadshowApplications } from './companies/roadshows'
import { percentOf, stakes, stakesOf } from './companies/stakes'
import { examTypes, results } from './exams'
import { accept, befriend, friendships, friendsOf, groups, groupsOf, request, requests, waitingFor } from './friends'
import { meetings } from './meetings'
import { li, members, wang, zhou } from './members'
import { grants } from './shares'
import { allBelow, appoint, below, codeOf, nodeOf, nodes, ROLES, superiorOf } from './tree'
import { videos } from './videos'

/**
 * A set drops repeats, so [7, 7] has size 1 against length 2 and fails.
 */
const unique = (values: unknown[]) => expect(new Set(values).size).toBe(values.length)

test('every record is found under what others call it', () => {
  for (const key of ['id', 'friends_tk', 'mobile'] as const) unique(members.map((member) => member[key]))
  const [ids, tks] = [new Set(members.map(({ id }) => id)), new Set(members.map(({ friends_tk }) => friends_tk))]

  unique(nodes.map(({ oid }) => oid))
  // `nodeOf` finds a place by member and role alone, so a second node with the same pair would
  // never be found. The roots all have `client_id` 0 and are told apart by their `oid` instead.
  unique(nodes.map(({ client_id, role, oid }) => (client_id ? `${client_id} ${role}` : oid)))
  const byOid = new Map(nodes.map((node) => [node.oid, node]))
  // A superior must be in the same tree and exactly one role higher: 王芳's planner node 12 has code
  // 2 and stands below 1028, a partner with code 3. Where the superior is missing, the platform
  // comparison already fails, so `codeOf` is never called with undefined.
  const strange = nodes.filter((node) => {
    if (!node.client_id) return node.role !== 'root'
    const superior = byOid.get(node.sid)
    return (
      !ids.has(node.client_id) || superior?.platform_id !== node.platform_id || codeOf(superior) !== codeOf(node) + 1
    )
  })
  expect(strange).toEqual([])

  unique(friendships.map(({ fid }) => fid))
  // The keys are sorted so that a pair counts as the same friendship whichever of the two comes
  // first.
  unique(friendships.map(({ names }) => Object.keys(names).sort().join()))
  const keys = [
    ...friendships.flatMap(({ names }) => Object.keys(names)),
    ...groups.flatMap(({ owner, names }) => [owner, ...Object.keys(names)]),
    ...requests.flatMap(({ from, to }) => [from, to]),
  ]
  expect(keys.filter((key) => !tks.has(key))).toEqual([])
  // A request without a `gtk` passes; one that has it must name an existing group.
  expect(requests.filter(({ gtk }) => gtk && !groups.some((group) => group.gtk === gtk))).toEqual([])

  unique(companies.map(({ id }) => id))
  unique(people.map(({ tk }) => tk))
  unique(people.map(({ company_id, client_id }) => `${company_id} ${client_id}`))
  for (const records of [grants, projects, intentions, issues, meetings, enrolments, roadshowApplications, videos])
    unique(records.map(({ id }) => id))
  // Articles of different kinds may share an id, so the kind is part of the key.
  unique(articles.map(({ id, kind }) => `${kind} ${id}`))
  const companyIds = new Set(companies.map(({ id }) => id))
  // An account or purse belongs to a company or a member. Company ids are taken out here, and what
  // remains must be a member's id or empty.
  const owners = [...accounts.values(), ...purses.values()]
    .map(({ owner }) => owner)
    .filter((id) => !companyIds.has(id))
  const clients = [...people, ...grants, ...results, ...articles].map(({ client_id }) => client_id)
  // Whoever signed in or won must have applied first. An offender is replaced by a text that is no
  // member's id, so it shows up in the failed comparison below.
  const guests = meetings.flatMap(({ director_id, applied, signedIn, winners }) => [
    director_id,
    ...applied,
    ...[...signedIn, ...winners].filter((id) => !applied.includes(id)).map(() => 'never applied'),
  ])
  expect([...owners, ...clients, ...guests].filter((id) => id && !ids.has(id as number))).toEqual([])
  const trading = [...projects, ...intentions, ...issues, ...enrolments, ...roadshowApplications]
  const firms = [...people, ...grants, ...trading, ...meetings].map(({ company_id }) => company_id)
  expect(firms.filter((id) => id && !companyIds.has(id))).toEqual([])
  expect(results.filter(({ type_id }) => !examTypes.some(({ id }) => id === type_id))).toEqual([])
  expect(enrolments.filter(({ detail_id }) => !meetings.some(({ id }) => id === detail_id))).toEqual([])
  expect(enrolments.filter((one) => !roadshowApplications.some(({ id }) => id === one.application_id))).toEqual([])
  expect(intentions.filter((one) => !projects.some(({ id }) => id === one.project_id))).toEqual([])
  // Staff ids are checked together with their company, so a stake or claim that points to somebody
  // in another company fails even though that person exists.
  const staff = new Set(people.map(({ company_id, staff_id }) => `${company_id} ${staff_id}`))
  const named = [...stakes, ...claims, ...objections, ...recommendations].map((one) => [one.company_id, one.staff_id])
  const agreeing = [...objections, ...recommendations].map(({ company_id, by }) => [company_id, by])
  const confirming = organs.flatMap(({ company_id, confirmed_by }) => confirmed_by.map((id) => [company_id, id]))
  const inside = [...named, ...agreeing, ...confirming]
  expect(inside.filter((pair) => !staff.has(pair.join(' ')))).toEqual([])
  unique(applications.map(({ id }) => id))
  expect(applications.filter((one) => !ids.has(one.client_id) || !companyIds.has(one.company_id))).toEqual([])
  const givers = videos.flatMap(({ ftk, likes, gifts }) => [ftk, ...[...likes, ...gifts].map(({ by }) => by)])
  expect(givers.filter((ftk) => !tks.has(ftk))).toEqual([])
})

test('the stakes of a company add up to the whole, but for one that is still being formed', () => {
  const parts = companies.filter((company) => percentOf(stakesOf(company)) !== 100)
  // Company 201 is the one still being formed, with 90 of 100 percent given out.
  expect(parts.map((company) => [company.id, percentOf(stakesOf(company))])).toEqual([[201, 90]])
  const owners = new Map(people.map((person) => [person.staff_id, person]))
  const offices = { named: 'shareholder', hidden: 'hidden shareholder' } as const
  // The office has to match the kind of stake: a hidden stake needs a hidden shareholder. An
  // unknown `staff_id` gives undefined and counts as a stranger too.
  const strangers = stakes.filter(({ staff_id, kind }) => !owners.get(staff_id)?.offices.includes(offices[kind]))
  expect(strangers).toEqual([])
  expect(placesOf(wang)).toHaveLength(11)
  expect(placesOf(li).map(({ company_id }) => company_id)).toEqual([208, 201])
})

/** What can't be true of money or coins, whatever happened to them. */
function checkSums() {
  const all = [...accounts.values()]
  // The accounts without an owner are the other side of what came in from outside. They are part
  // of this sum, but are skipped below because they have to go negative for the total to be 0.
  expect(all.reduce((sum, { usable, frozen }) => sum + usable + frozen, 0)).toBe(0)
  for (const { owner, usable, frozen, entries } of all) {
    if (!owner) continue
    expect(Math.min(usable, frozen)).toBeGreaterThanOrEqual(0)
    // Freezing shifts cents from `usable` to `frozen`, so only the two together can equal the
    // entries.
    expect(usable + frozen).toBe(entries.reduce((sum, { cents }) => sum + cents, 0))
  }
  expect([...purses.values()].reduce((sum, { usable, frozen }) => sum + usable + frozen, 0)).toBe(0)
  for (const { owner, usable, frozen, movements } of purses.values()) {
    if (owner) expect(usable + frozen).toBe(movements.reduce((sum, { coin_num }) => sum + coin_num, 0))
  }
}

test('money and coins only move', () => {
  // Checked before anything moves as well, so that a failure at the end can only come from the
  // steps between.
  checkSums()
  const [had, coins] = [accountOf(wang).usable, goldOf(wang)]
  book(accountOf(wang), 500, 'allowance')
  pay(accountOf(wang), accountOf(li), 1200, 'transfer')
  freeze(accountOf(wang), 100)
  moveCoins(purseOf(li), purseOf(wang), 20, '红包')
  // 500 came in, 1200 went to 李强 and 100 were frozen: 500 - 1200 - 100 = -800.
  expect([accountOf(wang).usable, goldOf(wang)]).toEqual([had - 800, coins + 20])
  expect(() => pay(accountOf(zhou), accountOf(li), 1, 'transfer')).toThrow('余额不足')
  expect(() => moveCoins(purseOf(zhou), purseOf(li), 1, '红包')).toThrow('沐辰币不足')
  // A negative count would take coins from the receiver, so it has to be refused. The last
  // `checkSums` also shows that the refused moves left nothing half done.
  expect(() => moveCoins(purseOf(li), purseOf(wang), -5, '红包')).toThrow('请输入正确数量')
  expect(() => book(accountOf(wang), 0.5, 'allowance')).toThrow('whole cents')
  checkSums()
})

test('王芳 has everything, 李强 is below her, and 周宁 is alone', () => {
  // Cuts off the empty first place and the root, which leaves the six roles a member can have. The
  // cast is needed because the type of the slice still includes ''.
  const roles = ROLES[1].slice(1, -1).map((role) => nodeOf(wang, role as 'planner'))
  expect(roles.map((node) => node?.oid)).toEqual([11, 12, 13, 14, 15, 16])
  // Planner, partner and department: 499 generated investors and 李强 make 500, then 30 planners and
  // 12 partners.
  expect(roles.slice(1, 4).map((node) => node && below(node).length)).toEqual([500, 30, 12])
  expect(superiorOf(nodeOf(li, 'investor')!)).toBe(nodeOf(wang, 'planner'))
  // The first node is the root of the planners' tree. Its 40 partners are the 39 generated ones,
  // 1028 to 1066, and 王芳 herself.
  expect(allBelow(nodes[0]).filter(({ role }) => role === 'partner')).toHaveLength(40)

  expect([friendsOf(wang).length, groupsOf(wang).length, waitingFor(wang).length]).toEqual([40, 2, 3])
  expect(friendsOf(li).map(({ friend }) => friend)).toEqual([wang])
  expect([friendsOf(zhou), groupsOf(zhou), nodes.filter(({ client_id }) => client_id === zhou.id)]).toEqual([
    [],
    [],
    [],
  ])
})

test('people meet, and take places', () => {
  accept(request(zhou, li, '你好'))
  expect(friendsOf(zhou)).toMatchObject([{ friend: li, mark_name: '' }])
  // Asked the other way round, which shows that a friendship holds for both sides.
  expect(() => befriend(li, zhou)).toThrow('对方已是您的好友')
  const node = appoint(zhou, 'investor', nodeOf(wang, 'planner')!)
  expect(below(nodeOf(wang, 'planner')!)).toContain(node)
  expect(() => appoint(zhou, 'investor', nodeOf(wang, 'planner')!)).toThrow('您已拥有该身份')
})

test('somebody joined in every month since 2016, and on each of the last 40 days', () => {
  const days = new Set(members.map(({ create_time }) => create_time.slice(0, 10)))
  const months = new Set(members.map(({ create_time }) => create_time.slice(0, 7)))
  const now = new Date()
  // Counts the current month too: in March 2026 it is 10 * 12 + 2 + 1 = 123.
  const wanted = (now.getFullYear() - 2016) * 12 + now.getMonth() + 1
  expect(months.size).toBe(wanted)
  for (let day = 0; day < 40; day++) {
    // A day of 0 or less rolls back into the month before: 5 March less 10 days is 23 February in
    // 2026. Noon keeps clock changes from shifting the date.
    const date = new Date(now.getFullYear(), now.getMonth(), now.getDate() - day, 12)
    expect(days).toContain(
      `${date.getFullYear()}-${`${date.getMonth() + 1}`.padStart(2, '0')}-${`${date.getDate()}`.padStart(2, '0')}`,
    )
  }
})
