/*
 * Visits the pages of the branch on a test phone whose server answers from `replies`, keyed by a
 * part of the call's address. A reply is either a fixed object or a function of the fields sent.
 * The tests then compare what the page reads, which toasts and dialogs came, and which fields the
 * recorded requests carried.
 */
import { expect, test, vi } from 'vitest'
import { testPhone } from '../../testing'

const division = 'html/common/service_system/my_division/'

// For code 2 the page puts its own explanation in place of the server's message; for code 1 the
// message itself is shown.
test.each([
  [{ err_code: 2, msg: '无权限' }, '会员具有第三类客服身份后方可成立自己的分部'],
  [{ err_code: 1, msg: '系统繁忙' }, '系统繁忙'],
])('refused with %j the branch says %s, and closes', async (reply, words) => {
  const phone = testPhone({ replies: { 'MyBranch/index': reply } })
  const page = await phone.visit(`${division}index`)
  expect(phone.dialogs.text).toContain(words)
  if (phone.dialogs.has('知道了')) await phone.dialogs.tap('知道了')
  expect(page.isOpen).toBe(false)
})

test('allotments are asked for page by page; dividends come with the company', async () => {
  const lot = { all_stock_number: 12, client_type: 3, true_name: '李强', create_time: '2026-03-10' }
  const phone = testPhone({ replies: { peiguShow: { data: [lot] } } })
  const guxi = [{ distribution_month: '2026-02', dividend_money: '50.00', available_overage: '40.00' }]
  const tab = { company_name: '砚汀', all_stock: 5000, enterprise_id: 208, init_comp_id: 3, guxi }
  const page = await phone.visit(`${division}rationed_shares_detailes`, { tab, type: 1 })
  await page.tap('股息记录')
  expect(page.text).toContain('股息月份2026-02股息金额50.00税后金额40.00')
  await page.tap('配股记录')
  expect(page.text).toContain('配股详情配股记录获得配股数12身份类型合伙人来源姓名李强')
  await page.tap('上拉显示更多')
  expect(phone.toasts).toEqual(['没有更多数据了'])
  // The dividends were opened first, yet the two requests are both for allotments: dividends are
  // read from `guxi` in the record handed over.
  const sent = phone.requests.map(({ fields: { enterprise_id, init_comp_id, page, type } }) => [
    enterprise_id,
    init_comp_id,
    type,
    page,
  ])
  // The first request names no page, and the count goes on with 2.
  expect(sent).toEqual([
    ['208', '3', '1', undefined],
    ['208', '3', '1', '2'],
  ])
})

test('a month is named once it was chosen, and holds for the next page', async () => {
  const recod = Array.from({ length: 10 }, () => ({
    type_name: '分红',
    able_bonus_money: '5.00',
    admin_cost_money: '1.00',
  }))
  const phone = testPhone({
    replies: { billDetails: { data: { shouru: '40.00', juti: { fh: '50.00', xz: '10.00' }, recod } } },
  })
  // The 31st is the hard day for stepping back a month: in a JavaScript date, 31 February 2026
  // rolls over to 3 March. The chooser must still offer February, and not the current month.
  vi.setSystemTime('2026-03-31T12:00+08:00')
  const page = await phone.visit(`${division}billing_list`)
  expect(page.text).toContain('选择月份')
  await page.tap('选择月份')
  expect([phone.dialogs.has('2月'), phone.dialogs.has('3月')]).toEqual([true, false])
  await phone.dialogs.tap('确认')
  expect(page.text).toContain('2026-02月')
  await page.tap('上拉显示更多')
  const sent = phone.requests.map(({ fields: { month, page, time } }) => ({ month, page, time }))
  // The chosen month is sent as `time` when it is chosen, but as `month` with the pages after it.
  // `toEqual` passes over undefined fields, so `{}` stands for a request with none of the three.
  expect(sent).toEqual([{}, { time: '2026-02' }, { month: '2026-02', page: '2' }])
  expect(page.text).toContain('分红+5.00')
  // A tap on this sum turns the same records from their bonus, +5.00, to their costs, -1.00.
  await page.tap('行政费用 10.00')
  expect(page.text).toContain('分红-1.00')
})

test('a late answer about another month changes no sum', async () => {
  const sums = (shouru: string) => ({ data: { shouru, juti: {}, recod: [] } })
  // The request without a month is answered after 5000 ms, the one for the chosen month at once,
  // so the answers arrive in the wrong order.
  const late = () => new Promise<object>((done) => setTimeout(() => done(sums('99.00')), 5000))
  const phone = testPhone({ replies: { billDetails: ({ time }) => (time ? sums('40.00') : late()) } })
  const page = await phone.visit(`${division}billing_list`)
  await page.tap('选择月份')
  await phone.dialogs.tap('确认')
  // Lets the late answer arrive; without this wait the check below would pass before 99.00 could
  // do any harm.
  await phone.pass(5000)
  expect([page.text.includes('40.00'), page.text.includes('99.00')]).toEqual([true, false])
})
