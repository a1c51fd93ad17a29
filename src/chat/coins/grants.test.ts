/*
 * Checks the record page of a packet: that it recovers from a lost connection, and that its sums
 * come out exact.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

test('a record of a packet that did not come can be asked for again', async () => {
  const phone = testPhone({ replies: { 'Index/redBag': 'lost' } })
  const page = await phone.visit('html/common/chat/red_envelope/currency_record', {
    datas: { grant_id: 9, is_self: 0 },
  })
  phone.replies['Index/redBag'] = {
    data: { grant: { nick_name: '李强', redbag_total_num: 1 }, rob: null, client_rob: 5 },
  }
  await page.tap('点击重试')
  expect(page.text).toContain('李强的沐辰币恭喜您抢到5枚')
})

// In floating point 0.1 + 0.2 is 0.30000000000000004. Rounded to eight decimals it is 0.3, which
// leaves 0 of 0.3, so all is taken, and 0.7 of 1.
test.each([
  ['0.3', ['0.1', '0.2'], '0.3枚', '已被领取'],
  [1, ['0.1', '0.2'], '0.7枚', '等待领取'],
])('of %s coins, %j are taken: %s %s', async (coin_num, taken, sum, state) => {
  const rob = taken.map((coin_num) => ({ nick_name: '李强', coin_num }))
  const grant = { nick_name: '芳芳', coin_num, redbag_total_num: 3 }
  const phone = testPhone({ replies: { 'Index/redBag': { data: { grant, rob, client_rob: 0 } } } })
  const page = await phone.visit('html/common/chat/red_envelope/currency_record', {
    datas: { grant_id: 9, is_self: 1 },
  })
  expect([page.has(sum), page.has(state)]).toEqual([true, true])
})
