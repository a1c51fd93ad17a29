/*
 * Follows offline withdrawals from request to decision. Two requests go through `answer` with a
 * real session, and `decide` then settles the reviews they created, one each way. Balances are
 * compared with the one at the start, so the test doesn't depend on the opening sum.
 */
import { expect, test } from 'vitest'
import { answer } from '../server/answer'
import { startSession } from '../server/sessions'
import { accountOf } from '../world/cash'
import { wang } from '../world/members'
import { decide, reviews } from '../world/reviews'
import { calls } from './withdrawals'

test('an offline withdrawal waits for the organisation, and one that is sent back returns the money', async () => {
  const public_tk = startSession(wang)
  const ask = (action: string, fields: object = {}) =>
    answer(calls, `sappUrl2/tavoapp/PublicCashApplication/${action}`, {
      fields: { public_tk, ...fields },
      files: [],
      phone: 'test',
      origin: '',
    })
  const had = accountOf(wang).usable

  expect(await ask('draw_money', { amount: '100', card_id: '10011' })).toMatchObject({ err_code: 0 })
  expect(await ask('draw_money', { amount: '50', card_id: '10011' })).toMatchObject({ err_code: 0 })
  // 100 and 50 yuan are gone before any decision: 10_000 + 5_000 cents.
  expect(accountOf(wang).usable).toBe(had - 15_000)
  // The latest request stands first in `reviews`.
  const [second, first] = reviews
  expect(first).toMatchObject({ applicant: '王芳', facts: { 金额: '100.00 元' } })

  decide(first.id)
  decide(second.id, '请更换银行卡')
  // The 5_000 sent back have returned; the 10_000 that passed stay out.
  expect(accountOf(wang).usable).toBe(had - 10_000)
  expect(await ask('apply_list')).toMatchObject({
    data: expect.arrayContaining([
      expect.objectContaining({ amount: '50.00', verify_type: 2, remark: '请更换银行卡' }),
      expect.objectContaining({ amount: '100.00', verify_type: 1, remark: '' }),
    ]),
  })
  // A decision is final, so the money can't come back twice.
  expect(() => decide(first.id)).toThrow('该申请已处理')
})
