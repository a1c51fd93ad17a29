/*
 * Checks from which day income is paid, and drives the purchase pages on a simulated phone that
 * answers with the replies a test sets. Calls are judged by the requests the phone recorded, pages
 * by the texts they show. The last test also visits a shop page and a dividend page, to see that
 * they bear numbers too.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'
import { firstIncome } from './purchases'

// The 10th still counts for the next month, the 11th no longer. In the last row two months after
// 31 December would be 31 February; 2020 has 29 days there, so it runs over to 2 March.
test.each([
  ['2019-03-05', '2019-4-5'],
  ['2019-03-10', '2019-4-10'],
  ['2019-03-11', '2019-5-11'],
  ['2019-11-20', '2020-1-20'],
  ['2019-12-31', '2020-3-2'],
])('what was decided on %s pays from %s on', (decided, paid) => {
  expect(firstIncome(`${decided} 10:00:00`)).toBe(paid)
})

test('each kind has its own pages; one that was empty is asked for again', async () => {
  // Ten rows are enough for the list to offer a second page.
  const ten = Array.from({ length: 10 }, (_, id) => ({ id, project_name: '茶园' }))
  const phone = testPhone({ replies: { 'MyOrder/index': ({ type }) => ({ data: type === '1' ? ten : [] }) } })
  const page = await phone.visit('html/common/my_purchase/index')
  await page.tap('上拉显示更多')
  await page.tap('路演券')
  await page.tap('优先股')
  await page.tap('路演券')
  // Going back to 优先股 adds no request, as it had rows. 路演券 came back empty, so its second visit
  // asks again, from the first page.
  expect(phone.requests.map(({ fields: { type, page } }) => [type, page])).toEqual([
    ['1', undefined],
    ['1', '2'],
    ['4', undefined],
    ['4', undefined],
  ])
})

// A text of 160 characters is shown whole, and one more brings the button that unfolds it.
test.each([
  [10, 160, '一'.repeat(10), false],
  [12, 161, `${'一'.repeat(11)}...`, true],
])('a ticket with a name of %i and a text of %i characters', async (name, text, shown, isCut) => {
  const data = [{ id: 1, project_name: '一'.repeat(name), company_intro: '二'.repeat(text) }]
  const phone = testPhone({ replies: { 'MyOrder/show': { data } } })
  const page = await phone.visit('html/common/my_purchase/roadshow_ticket', { pro_id: 1, type: 4 })
  expect([page.has(shown), page.has('展开')]).toEqual([true, isCut])
  if (isCut) await page.tap('展开')
  expect(page.has('二'.repeat(text))).toBe(true)
})

test.each([
  ['html/common/my_purchase/roadshow_ticket', { pro_id: 1, type: 4 }, ['77', '产品详情']],
  ['html/common/shop/qwshop/index', {}, ['购买']],
  ['html/common/stock/dividend', { datas: { is_dividend: 1 }, type: 'yxg' }, ['77元']],
])('numbers in place of texts break no part of %s', async (path, extras, shown) => {
  // Each field that is usually text becomes the number 77, on which a text method such as `split`
  // would throw.
  const row = Object.fromEntries(
    ['project_name', 'company_intro', 'uptime', 'name', 'create_time', 'dividend_money'].map((name) => [name, 77]),
  )
  const phone = testPhone({ replies: { '': { data: [row] } } })
  const page = await phone.visit(path, extras)
  expect(shown.filter((text) => !page.has(text))).toEqual([])
})
