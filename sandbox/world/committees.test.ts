/*
 * Takes one new committee from application to reward and checks what is refused on the way; every
 * step builds on the state the last one left.
 */
import { expect, test } from 'vitest'
import { accountOf } from './cash'
import { applyAsDirector, assign, doing, join, MARKET, reward, stageOf } from './committees'
import { members, zhou } from './members'
import { decide, reviews } from './reviews'
import { sharesOf } from './shares'

// Approving the director files the lecturer's review, so the loop reads `reviews[0]` afresh each
// time. `join` puts new places in front, so the first market place belongs to `people[2]`, the
// last to join, and it is their balances that are compared. Moving them to post 3 leaves two of
// three in the market group, yet the stored stage stays complete.
test('a team that was once complete stays so; a person has one place in it, for good, and one reward', () => {
  const [director, ...people] = members.slice(300, 305)
  const committee = applyAsDirector(director)
  expect(() => join(committee, people[0], MARKET)).toThrow('当前不能添加组员')
  for (const _ of ['the director', 'the lecturer']) decide(reviews[0].id)
  for (const one of people.slice(0, 3)) join(committee, one, MARKET)
  expect(stageOf(committee)).toBe('complete')
  expect(() => join(committee, people[0], 4)).toThrow('存续期内不能重复加入')
  expect(() => join(committee, zhou, 4)).toThrow('尚未实名认证')

  const [place] = doing(committee, MARKET)
  assign(committee, place, 3)
  expect([stageOf(committee), doing(committee, MARKET).length]).toEqual(['complete', 2])
  expect(() => assign(committee, place, 4)).toThrow('不能再更换')

  const member = people[2]
  const [money, shares] = [accountOf(member, 'deal').usable, sharesOf(member, 'income right')]
  reward(committee, place)
  expect([accountOf(member, 'deal').usable - money, sharesOf(member, 'income right') - shares]).toEqual([50_000, 500])
  expect(() => reward(committee, place)).toThrow('已处理')
})
