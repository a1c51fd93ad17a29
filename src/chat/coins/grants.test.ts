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
