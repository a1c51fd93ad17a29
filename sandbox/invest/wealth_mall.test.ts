/*
 * Takes one purchase through the handlers of the mall and of the purchase list in a member's
 * order: refused before the risks are read, bought, proved with a picture, approved. The steps
 * share state in memory, so each needs those before it.
 */
import { expect, test } from 'vitest'
import type { Call } from '../server/calls'
import { li } from '../world/members'
import { decide, reviews } from '../world/reviews'
import { sharesOf } from '../world/shares'
import { calls as bought } from './purchases'
import { calls as mall } from './wealth_mall'

/**
 * The token is what the mall makes for li from her id. With another one, buying would be refused
 * before the risk notice is even asked about.
 */
const ask = (name: string, fields: object = {}, path = '') =>
  ({ ...mall, ...bought })[`sappUrl/${name}`]({
    fields: { mczj_tk: 'M1002', ...fields },
    member: li,
    files: [{ path }],
  } as unknown as Call) as {
    data: Record<string, never>[]
  }
const purchases = () => ask('tavoapp/MyOrder/index', { type: 1 }).data

test('what a member buys in the mall is theirs once the organisation has found the money', () => {
  const buy = () => ask('mczjapp/ProjectBuy/trueBuying', { id: 12, sum: '2' })
  expect(buy).toThrow('请先阅读风险提示')
  ask('mczjapp/FinancingProjectDetail/isReadData', { id: 12 })
  buy()
  const [{ id }] = ask('mczjapp/FinancingProjectDetail/purchaseRecord').data
  const prove = () => ask('mczjapp/ProjectBuy/uploadCredential', { order_id: id }, 'upload/1.jpg')
  // Counted beforehand, since other reviews may already be waiting.
  const waiting = reviews.length
  prove()
  prove()
  // Proof sent twice asks for one review only, and the purchase stays out of the list until that
  // is decided.
  expect([reviews.length - waiting, purchases()]).toEqual([1, []])
  decide(reviews[0].id)
  expect(prove).toThrow('已审核通过')
  expect([sharesOf(li, 'stock'), purchases().length]).toEqual([25_000, 1])
})
