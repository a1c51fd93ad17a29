/*
 * Tests the growth chart, whose year can be chosen while the month stays. They cover the order of
 * answers, a retry after a loss, and when choosing is allowed, all of which rest on `usePeriods`.
 */
import { expect, test, vi } from 'vitest'
import { lateReply, testPhone } from '../../testing'

const path = 'html/common/customer_service/service_chart'
/**
 * `type_id` decides which call is made, while `need_oid` and `need_type` are sent as `oid` and
 * `type_id`. The 0 is a real value and must reach the server.
 */
const extras = { type_id: 3, my_oid: 9, need_oid: 0, need_type: 6 }

async function open(reply: Parameters<typeof testPhone>[0], more = {}) {
  const phone = testPhone(reply)
  vi.setSystemTime('2028-02-10T12:00+08:00')
  const page = await phone.visit(path, { ...extras, ...more })
  await phone.pass(1000)
  return { phone, page }
}

test('a chosen year takes the place of this one, and the month stays', async () => {
  const lists = { 2028: [2, 81], 2016: [3, 82] } as Record<string, number[]>
  const { phone, page } = await open({
    replies: { hhr_month_add_lst: ({ year }) => ({ months_lst: lists[year as string], days_lst: [71, 1] }) },
  })
  for (const text of ['合伙人统计', '本月合伙人统计(单位:人)', '2028年合伙人统计(单位:人)', '71', '81'])
    expect(page.has(text)).toBe(true)
  await page.tap('2028年')
  await page.tap('2016年')
  await phone.pass(1000)
  expect(['71', '81', '82', '2016年合伙人统计(单位:人)'].map(page.has)).toEqual([true, false, true, true])
  expect(phone.requests.map(({ fields: { oid, type_id, year } }) => [oid, type_id, year])).toEqual([
    ['0', '6', '2028'],
    ['0', '6', '2016'],
  ])
})

// `load` remembers the latest call and drops any other answer, so 83 for 2016 must not replace 84
// for 2017.
test('the chart shows the year that was chosen last, also when the one before it comes later', async () => {
  const [late, answer] = lateReply()
  const { phone, page } = await open({
    replies: {
      hhr_month_add_lst: ({ year }) => (year === '2016' ? late() : { months_lst: [year === '2017' ? 84 : 81] }),
    },
  })
  await page.tap('2028年')
  await page.tap('2016年')
  await page.tap('2016年')
  await page.tap('2017年')
  answer({ months_lst: [83] })
  await phone.pass(1000)
  expect(['2017年合伙人统计(单位:人)', '84', '83'].map(page.has)).toEqual([true, true, false])
})

test('a year that was lost can be asked for again', async () => {
  const answers = [{}, 'lost', { months_lst: [82] }] as const
  let asked = 0
  const { phone, page } = await open({ replies: { hhr_month_add_lst: () => answers[asked++] } })
  await page.tap('2028年')
  await page.tap('2016年')
  // The first answer did come, so the retry repeats the call for 2016 and doesn't reload the page.
  await page.tap('没有收到数据，点击重试')
  await phone.pass(1000)
  expect(['82', '2016年合伙人统计(单位:人)', '点击重试'].map(page.has)).toEqual([true, true, false])
  expect(phone.requests.map(({ fields }) => fields.year)).toEqual(['2028', '2016', '2016'])
})

// A refusal counts as an answer here: it is told in a dialog, and the choice then sends a second
// call without a toast. Without an answer the choice stays closed.
test.each([
  ['before the first answer', () => new Promise<object>(() => {}), '数据加载中，请稍等', 1],
  ['after a lost one', () => 'lost' as const, '后台数据异常，请稍后重试', 1],
  ['after a refusal', () => ({ err_code: 1, msg: '没有权限' }), undefined, 2],
])('%s', async (_when, reply, words, calls) => {
  const { phone, page } = await open({ replies: { lcs_month_add_lst: reply } }, { type_id: 2 })
  expect(page.text).toContain('本月新增实习理财师数量为：—')
  // Just the refusal opens this dialog, so the other rows skip the tap.
  if (phone.dialogs.has('知道了')) await phone.dialogs.tap('知道了')
  await phone.pass(3500)
  await page.tap('2028年')
  await page.tap('2020年')
  expect(phone.toasts.at(-1)).toBe(words)
  expect(phone.requests).toHaveLength(calls)
})
