/*
 * Drives the check-in page and its record on a simulated phone, with the clock set by hand. The
 * server's replies list the weekdays already done, 1 for Monday to 7 for Sunday, and the tests
 * compare them with the day on which the page is opened, used or returned to. Where a tap makes
 * the page read the week again, the new reply must be in place before that tap.
 */
import { expect, test, vi } from 'vitest'
import { testPhone } from '../../testing'

const PAGE = 'html/common/my_messages/sign_in/new_index'

// The server may send the day as text or as a number. On Sunday, day 7 is today; on Monday, today
// is 1, so the same entry leaves the button open.
test.each([
  ['a Sunday', '2027-01-03T12:00+08:00', [{ day: '7' }], true],
  ['a Monday', '2027-01-04T12:00+08:00', [{ day: 7 }], false],
])('on %s the page knows whether today is done', async (_, now, data, isDone) => {
  const phone = testPhone({ replies: { 'DaySign/index': { coin_num: 12, data } } })
  vi.setSystemTime(now)
  const page = await phone.visit(PAGE)
  expect([page.has('已签到'), page.has('我是明星')]).toEqual([isDone, !isDone])
})

// With 86,400,000 ms, one day, the phone's Tuesday is the server's Wednesday: day 3 isn't in the
// list. With no server time, Tuesday is in the list, but an unsure clock never counts as done.
test.each([
  ['a day behind the server, which tells its own', 86_400_000, '周三'],
  ['wrong, and nobody tells', undefined, '周二'],
])('a phone whose clock is %s lets its member check in', async (_, behind, today) => {
  const phone = testPhone({ replies: { 'DaySign/index': { coin_num: 12, data: [{ day: 2 }] } } })
  vi.setSystemTime('2027-01-05T12:00+08:00') // a Tuesday
  phone.device.behind = behind
  const page = await phone.visit(PAGE)
  expect([page.has('我是明星'), page.element.querySelector('.today')?.textContent]).toEqual([true, today])
})

test('a check-in tells what it earned, then the new balance shows', async () => {
  const phone = testPhone({ replies: { 'DaySign/index': { coin_num: 12, data: [] }, 'DaySign/sign': { data: 4 } } })
  vi.setSystemTime('2027-01-07T12:00+08:00')
  const page = await phone.visit(PAGE)
  await page.tap('我是明星')
  expect(page.text).toContain('成功领取4枚沐辰币')
  // Confirming reads the week again: 12 coins and the 4 earned make 16, and day 4, this Thursday,
  // is now done.
  phone.replies['DaySign/index'] = { coin_num: 16, data: [{ day: 4 }] }
  await page.tap('确定')
  expect([page.text.includes('16'), page.has('我是明星')]).toEqual([true, false])
})

test('after a lost answer the page looks whether today is done', async () => {
  const phone = testPhone({ replies: { 'DaySign/index': { coin_num: 12, data: [] }, 'DaySign/sign': 'lost' } })
  vi.setSystemTime('2027-01-07T12:00+08:00')
  const page = await phone.visit(PAGE)
  // The lost answer makes the page load the week at once, so what the server did in the meantime
  // must be set before the tap.
  phone.replies['DaySign/index'] = { coin_num: 13, data: [{ day: 4 }] }
  await page.tap('我是明星')
  expect([page.text.includes('13'), page.has('已签到')]).toEqual([true, true])

  // Less than a day later nobody is asked whether they mean it.
  vi.setSystemTime('2027-01-08T07:00+08:00')
  // Only Thursday is done, so Friday's button is open. Just 19 hours have passed since the lost
  // attempt.
  phone.replies['DaySign/index'] = { coin_num: 13, data: [{ day: 4 }] }
  phone.replies['DaySign/sign'] = { data: 2 }
  const next = await phone.visit(PAGE, {}, { id: 'next' })
  await next.tap('我是明星')
  expect(next.text).toContain('成功领取2枚沐辰币')
})

// Thursday 23:00 to Friday 07:00 changes the weekday from 4 to 5. A week later it is 4 again,
// which is why the page compares dates and not weekdays.
test.each([
  ['overnight', '2027-01-08T07:00+08:00', [{ day: 4 }]],
  ['for exactly a week', '2027-01-14T07:00+08:00', []],
])('a page left open %s begins the new day', async (_, back, data) => {
  const phone = testPhone({ replies: { 'DaySign/index': { coin_num: 12, data: [{ day: 4 }] } } })
  vi.setSystemTime('2027-01-07T23:00+08:00')
  const page = await phone.visit(PAGE)
  expect(page.has('我是明星')).toBe(false)
  vi.setSystemTime(back)
  phone.replies['DaySign/index'] = { coin_num: 12, data }
  // Coming back to the page is what makes it compare the dates.
  document.dispatchEvent(new Event('visibilitychange'))
  await phone.pass()
  expect(page.has('我是明星')).toBe(true)
})

test('who is refused the week can still check in', async () => {
  // A refusal counts as a week without check-ins, not as one still unknown, so the button appears.
  const phone = testPhone({ replies: { 'DaySign/index': { err_code: 1, msg: '系统繁忙', coin_num: 12 } } })
  const page = await phone.visit(PAGE)
  expect([phone.toasts, page.has('我是明星')]).toEqual([['系统繁忙'], true])
})

test('the record says its end only from the second page on', async () => {
  const rows = (count: number) => ({ data: Array(count).fill({ create_time: '2027-01-01', coin_num: 1 }) })
  // The first page is asked for without a number and is full; page 2 brings only 3 rows and so is
  // the last.
  const phone = testPhone({ replies: { signList: ({ page }) => rows(page ? 3 : 10) } })
  const page = await phone.visit('html/common/my_messages/sign_in/sign_list')
  expect(phone.toasts).toEqual([])
  await page.tap('上拉显示更多')
  expect(phone.toasts).toEqual(['没有更多数据了'])
  expect(phone.requests.map(({ fields }) => fields.page)).toEqual([undefined, '2'])
})
