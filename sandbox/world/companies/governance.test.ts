/*
 * Runs the rules on offices, stakes, claims, objections, the creditors' committee and joining
 * against the seeded companies 201, 202, 208 and 212. The imported modules keep that world in
 * memory, and nothing here resets it, so what one test changes stays changed for the tests after
 * it. Within a test the order of calls matters as well: most steps build on the state that the
 * step before has left, and refusals are checked just before or after the change that makes the
 * difference.
 */
import { expect, test } from 'vitest'
import { findByMobile, li, wang, zhou } from '../members'
import { decide, reviews } from '../reviews'
import { appoint, dismiss, remove } from './appointments'
import { claimOf } from './claims'
import { companyBy } from './companies'
import { confirmRecommendations, recommend, seatsOf } from './creditors_committee'
import { applicantsAt, applicationsOf, applyToJoin, candidateBy, candidatesFor, invite } from './joining'
import { answerObjections, object, openObjectionsTo } from './objections'
import { isIn, levelOf } from './offices'
import { confirmOrgan, organIn } from './organs'
import { holdersOf, may, membersOf, personBy, placesOf } from './people'
import { changeStake, confirmedPercent, confirmShareholders, freeFor, stakeOf } from './stakes'

/**
 * Found once, on loading; the first two tests work on these same two places in 201.
 */
const [hers, his] = [wang, li].map((member) => placesOf(member).find(({ company_id }) => company_id === 201)!)

test('201 completes its stakes, and all its shareholders confirm the boards', () => {
  const company = companyBy(201)
  const state = (organ: 'shareholders' | 'board' | 'supervisors') => organIn(company, organ).state
  // Shareholders can't be confirmed below 100%, and the board can't be confirmed before the
  // shareholders are.
  expect(() => confirmShareholders(hers)).toThrow('未到100%')
  expect(() => confirmOrgan(hers, 'board')).toThrow('请先确定股东成员到齐')
  // The limit is his own stake plus what is free: 45 + 10 = 55, so even 55.0001 is refused.
  expect(() => changeStake(stakeOf(his), { stock_percent: 55.0001 })).toThrow('只剩下55%')
  changeStake(stakeOf(his), { stock_percent: 55 })
  expect([freeFor(company), stakeOf(his)]).toMatchObject([0, { invest_money: 275, stock_number: 2_750_000 }])
  confirmShareholders(hers)
  // From the confirmation on, neither the stakes nor the circle of shareholders can change.
  expect(() => changeStake(stakeOf(hers), { stock_percent: 1 })).toThrow('不可修改')
  expect(() => appoint(company, zhou, 'shareholder')).toThrow('已确定到齐')

  confirmOrgan(hers, 'board')
  // 45 is 100 less his 55: the board waits for his stake.
  expect([state('board'), confirmedPercent(company, 'board')]).toEqual(['being formed', 45])
  // A new director voids the confirmations given so far, so both have to confirm again below.
  const newcomer = appoint(company, zhou, 'director')
  expect(confirmedPercent(company, 'board')).toBe(0)
  for (const person of [his, hers]) confirmOrgan(person, 'board')
  expect([state('board'), state('shareholders')]).toEqual(['established', 'confirmed'])
  expect(() => dismiss(newcomer, 'director')).toThrow('已成立')
  // The shareholders count as established only when the supervisors are too, not with the board
  // alone.
  for (const person of [his, hers]) confirmOrgan(person, 'supervisors')
  expect(state('shareholders')).toBe('established')
})

test('an answer about a stake leaves the objection to the claim', () => {
  const open = () => [openObjectionsTo(hers, 'stake').length, openObjectionsTo(hers, 'claim').length]
  expect(open()).toEqual([1, 1])
  expect(() => object(his, hers, 'stake', '再次提出')).toThrow('您已提出异议')
  answerObjections(hers, 'stake', ['upload/photo/1.svg'])
  expect(open()).toEqual([0, 1])
  // The next claim begins undisputed.
  dismiss(hers, 'creditor')
  // Dismissing a creditor gives up the claim and drops the objections to it, answered or not.
  expect(open()).toEqual([0, 0])
})

test('who may act follows from the office', () => {
  const [chief, head] = [li, wang].map((member) => placesOf(member).find(({ company_id }) => company_id === 208)!)
  expect(personBy('T208002')).toBe(chief)
  expect([levelOf(head, 'board'), levelOf(head, 'executives'), levelOf(head, 'olderExecutives')]).toEqual([2, 2, 3])
  may(head, 'board')
  // One match is enough: he isn't chair, but sits among the supervisors.
  may(chief, 'chair', 'supervisors')
  expect(() => may(chief, 'board', 'legal representative')).toThrow('您没有该权限')
  expect(membersOf(companyBy(208), 'supervisors').filter((person) => levelOf(person, 'supervisors') === 2)).toEqual([
    chief,
  ])
  // One office at a time in the supervisory board, and nobody is removed who still has one.
  expect(() => remove(chief)).toThrow('担任职务')
})

test("a creditors' committee grows to nine", () => {
  const company = companyBy(208)
  const place = placesOf(li).find(({ company_id }) => company_id === 208)!
  // With the creditors already there this makes more than eight, enough to exceed the limit.
  for (const { member } of candidatesFor(company, 'creditors').slice(0, 8)) appoint(company, member, 'creditor')
  const creditors = holdersOf(company, 'creditor')
  const worker = holdersOf(company, 'staff')[0]
  expect(() => recommend(place, creditors.slice(0, 9), 'creditor')).toThrow('最多推荐8位')
  recommend(place, creditors.slice(0, 8), 'creditor')
  // Replaces only earlier recommendations of a worker; the eight creditors stay.
  recommend(place, [worker], 'worker')
  // Only confirmed recommendations count: these two seats come from the other creditor's seeded
  // votes.
  expect(seatsOf(company, 'creditor')).toHaveLength(2)
  // Also copies his nine recommendations to each creditor whom nobody plays and who has
  // recommended no one.
  confirmRecommendations(place)
  expect([seatsOf(company, 'creditor').length, seatsOf(company, 'worker').length]).toEqual([8, 1])
  // Zero is allowed, since a newly appointed creditor starts with a claim of 0 cents; without a
  // claim, `claimOf` would throw.
  expect(claimOf(creditors[7]).cents).toBeGreaterThanOrEqual(0)
})

test('members join through an application: the people of the company decide, or the organisation', () => {
  const company = companyBy(202)
  const [first] = applicantsAt(company)
  expect(candidateBy(company, first.auxiliary_id, 0)).toBe(first.member)
  // Appointing an applicant also settles their waiting application, hence `accepted` below.
  expect(isIn(appoint(company, first.member, 'director'), 'board')).toBe(true)
  expect(applicationsOf(first.member)).toMatchObject([{ state: 'accepted' }])

  const stranger = findByMobile('13800000940')!
  // The calls run from left to right: the first returns nothing, and the second, for the same
  // number, finds the candidate.
  expect([invite(company, stranger.mobile), invite(company, stranger.mobile)?.member]).toEqual([undefined, stranger])
  expect(invite(company, li.mobile)).toBeUndefined()
  expect(applicationsOf(li)).toEqual([])

  applyToJoin(li, companyBy(212))
  expect(() => applyToJoin(li, companyBy(212))).toThrow('您已提交申请')
  // Relies on the application just made standing first among the reviews.
  decide(reviews[0].id)
  expect(placesOf(li).at(-1)).toMatchObject({ company_id: 212, offices: ['staff'] })
})
