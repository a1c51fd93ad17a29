/*
 * Runs the calls without a server and compares the amount listed for a warrant with the income
 * rights it becomes: 1500 are granted, and both say 187. The list is read before redeeming, while
 * the grant is still a warrant.
 */
import { expect, test } from 'vitest'
import { li } from '../world/members'
import { grant, grantsOf } from '../world/shares'
import { calls } from './assets'

test('a warrant becomes as many shares as its application says', () => {
  const call = (fields: object) => ({ fields, member: li, files: [], phone: '', origin: '' }) as never
  const { id } = grant(li, 208, 'warrant 1', 1500, '购买')
  const { data } = calls['sappUrl2/tavoapp/DigitalWarrants/list'](call({ type_id: '1', page: 1 })) as {
    data: { pay_amount: number }[]
  }
  calls['sappUrl3/tavoapp/StockRedeemChange/ajax_redeem'](call({ id }))
  expect([data[0].pay_amount, grantsOf(li, 'income right')[0].all_stock_number]).toEqual([187, 187])
})
