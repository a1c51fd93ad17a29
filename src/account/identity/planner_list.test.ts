/*
 * Opens the planner list for another page, searches it and taps a result, checking both the
 * requests and the event sent back.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

test('planners are searched for on the server; the tapped one goes to the opener', async () => {
  const [first, other] = ['褚云舟', '林静'].map((true_name, id) => ({ id, true_name, mobile: '13800000046' }))
  // The reply depends on `name`, so 褚云舟 can only vanish through a search on the server.
  const phone = testPhone({
    store: { public_tk: 'T1' },
    replies: { getPlanner: ({ name }) => (name ? { data: [other] } : { data: [first, other] }) },
  })
  await phone.blankPage('form')
  const extras = { id_card: '330106', id_card_type: 1 }
  const page = await phone.visit('html/common/realName/choose', extras, { opener: 'form' })
  expect(page.text).toContain('褚云舟138*****046')
  await page.tap('搜索')
  await page.type('姓名/电话', '林')
  await page.tap('搜索')
  expect(phone.requests.at(-1)?.fields).toMatchObject({ name: '林', public_tk: 'T1', id_card: '330106' })
  // One request on opening and one for the search; the first tap on 搜索 sends none.
  expect([phone.requests.length, page.text.includes('褚云舟')]).toEqual([2, false])
  await page.tap('林静138*****046')
  expect(phone.events).toEqual([{ to: 'form', event: 'info', payload: { data: other } }])
  expect(page.isOpen).toBe(false)
})
