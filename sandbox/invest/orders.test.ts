/*
 * Follows orders from purchase to issue and to refund by calling the handlers of cards and orders
 * directly, without a server. Results are read back through the order list and the shares of the
 * member. The organisation's part is played by decide on reviews[0], which has to be the latest
 * request. State lives in the imported modules and is not reset between the tests.
 */
import { expect, test } from 'vitest'
import type { Call } from '../server/calls'
import { li, type Member, zhou } from '../world/members'
import { decide, reviews } from '../world/reviews'
import { sharesOf } from '../world/shares'
import { calls as cards } from './cards'
import { calls as orders } from './orders'

const ask = (name: string, fields: object, member: Member = li) =>
  ({ ...cards, ...orders })[name]({ fields, member } as Call) as { data: Record<string, never>[] }
const buying = 'mczjapp/HpnProjectBuy'
const buy = (type_id: number, member?: Member) =>
  ask(`sappUrl2/${buying}/project_buy`, { type_id, pay_amount: '10000' }, member)
const newest = () => ask(`sappUrl2/${buying}/get_order`, { type_id: 0, page: 1 }).data[0]
const pay = (order_id: number) =>
  ask(`sappUrl3/${buying}/quick_pay_order_pay`, { order_id, card_id: 10_021, sms_code: '123456' })

test('what is bought is paid once and arrives once', () => {
  expect(() => buy(1, zhou)).toThrow('您还不是投资人')
  buy(1)
  expect(() => buy(1)).toThrow('未支付')
  const { id } = newest()
  // The second request finds the order in checked and adds no review.
  for (let i = 0; i < 2; i++) ask(`sappUrl3/${buying}/scan_pay`, { order_id: id })
  expect(reviews.filter(({ title }) => title === '投资二维码付款')).toHaveLength(1)
  expect(() => ask(`sappUrl2/${buying}/del_order`, { order_id: id })).toThrow('付款正在核对')
  pay(id)
  expect(() => pay(id)).toThrow('请勿重复支付')
  // Confirms the code payment after the card has already paid: the review must pass without
  // settling again.
  decide(reviews[0].id)
  const end = () => ask('sappUrl3/tavoapp/EndSevenHes/end_seven_day', { id })
  end()
  expect(end).toThrow('不能结束犹豫期')
  expect([sharesOf(li, 'warrant 1'), newest()]).toEqual([12_500, expect.objectContaining({ is_distribution: 1 })])
})

test('a refund waits for the organisation, and can be asked for again when it says no', () => {
  buy(2)
  const { id } = newest()
  pay(id)
  const refund = () => ask(`sappUrl3/${buying}/refund`, { order_id: id })
  refund()
  expect(refund).toThrow('不能退款')
  decide(reviews[0].id, '资料不全')
  expect(newest().pay_status).toBe('退款失败')
  refund()
  // Asking again put a new review in front, so reviews[0] is no longer the one sent back.
  decide(reviews[0].id)
  expect([newest().pay_status, sharesOf(li, 'income right')]).toEqual(['已退款', 0])
})
