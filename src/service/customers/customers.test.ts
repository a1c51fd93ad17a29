/*
 * Checks the monthly ratings and the customer card on a simulated phone with prepared replies.
 */
import { expect, test, vi } from 'vitest'
import { testPhone } from '../../testing'

const system = 'html/common/service_system/'

// Both days are a 31st, where merely lowering the month can overflow: 31 February would become
// March. January also has to cross into the year before.
test.each([
  ['2026-01-31', ['本月', '12月', '11月']],
  ['2026-03-31', ['本月', '2月', '1月']],
])('on %s the months read %j, and only a month without rows is asked for again', async (day, months) => {
  const rows = [
    { true_name: '陆青禾', mobile: '13800000012', is_score: 1, score: 3, create_time: `${day} 10:00:00` },
    { true_name: '程以宁', mobile: '13800000013', is_score: 1, score: 2, create_time: `${day} 10:00:00` },
    { true_name: '沈嘉禾', mobile: '13800000014', is_score: 0 },
  ]
  // Only the current month, `last_num` 0, has rows.
  const phone = testPhone({ replies: { scoreDetail: ({ last_num }) => ({ data: last_num === '0' ? rows : [] }) } })
  vi.setSystemTime(`${day}T12:00+08:00`)
  const page = await phone.visit(`${system}evaluation_details`)
  expect(page.buttons.slice(1, 4)).toEqual(months)
  expect(page.text).toContain(`陆青禾138****0012${day}程以宁138****0013评价申诉沈嘉禾138****0014客户未评价评价申诉`)
  for (const month of [months[1], months[0], months[1]]) await page.tap(month)
  // Four views give three requests: the empty month is asked for twice, while the return to the
  // current one uses the rows already there.
  expect(phone.requests.map(({ fields }) => fields.last_num)).toEqual(['0', '1', '1'])
})

test('a customer shows the roles that they hold, and can be called', async () => {
  // Numbers and strings are mixed on purpose. Level '2' picks the third name, and `is_pay` 2 the
  // third state.
  const identify = { id1: { id: 1, level: 1, is_pay: 2, ctime: '2024-05-20' }, id2: { id: '1', level: '2', is_pay: 1 } }
  const phone = testPhone({ replies: { 'Index/identify': { identify } } })
  const call = vi.spyOn(phone.device, 'openAddress')
  const datas = { friends_client_id: 1002, true_name: '李强', nick_name: '大强', mobile: '13800000002' }
  const page = await phone.visit(`${system}customer_details`, { datas })
  expect(phone.requests[0].fields).toMatchObject({ platform_id: '1', friends_client_id: '1002' })
  expect(page.text).toContain('身份:合格投资人考试状态:考试通过加入时间:2024-05-20身份:中级理财师考试状态:已缴费')
  await page.tap('13800000002')
  expect(call).toHaveBeenCalledWith('tel:13800000002')
})
