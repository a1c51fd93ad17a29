/*
 * Buys shares on a simulated phone: which monthly yield and share count a typed amount shows,
 * which amounts are refused, and where the answer to an order leads. `open` lays a product into
 * the page and a reply to `project_buy` into the phone. The tests that place an order take the
 * same path: both agreements ticked, the button tapped, the dialog confirmed.
 */
import { expect, test } from 'vitest'
import { lateReply, testPhone } from '../../testing'

const product = {
  id: '2',
  project_name: '优先收益权',
  annual_interest_rate: '9.6',
  duration: '12个月',
  min_invest_amount: '1000.00',
  max_invest_amount: '500000.00',
  buy_proportion: 1000,
  stock_price: '1.00',
}
const open = async (more: object = {}, reply: object | 'lost' = {}) => {
  const phone = testPhone({ store: { public_tk: 't' }, replies: { project_buy: reply, get_order: { data: [] } } })
  return { phone, page: await phone.visit('html/common/hpn/order', { d: { ...product, ...more } }) }
}

// 10000 yuan at 9.6 % make 960 a year, 80.00 a month; with id 1 seven tenths of that are expected,
// 56.00. `give_proportion` counts as percent, so 0.25 adds 25 shares to 10000, and the monthly
// figure grows with them. 900000 is cut to the maximum, 500000.
test.each<[object, string, ...string[]]>([
  [{ id: 1 }, '10000', '56.00元', '10000股'],
  [{}, '10000', '80.00元', '10000股'],
  [{ id: 1, give_proportion: 0.25 }, '10000', '56.14元', '10025股'],
  [{ id: 1, give_proportion: 0.25 }, '7500', '42.11元', '7518.75股'],
  [{ id: 1, give_proportion: '0.7' }, '10000', '56.39元', '10070股'],
  [{ id: 1, stock_price: '3.00' }, '1000', '1.87元', '333.33333333333股'],
  [{}, '', '0.00元', '0股'],
  [{}, '900000', '4000.00元', '500000股'],
])('a product like %o for %s yuan brings %s a month', async (more, typed, ...figures) => {
  const { page } = await open(more)
  await page.type('购买金额', typed)
  for (const figure of figures) expect(page.has(figure)).toBe(true)
})

test.each(['999', ''])('an amount of "%s" is too little', async (typed) => {
  const { phone, page } = await open()
  await page.type('购买金额', typed)
  await page.tap('立即投资')
  // The toast is about the amount although no agreement is ticked: the amount is checked first,
  // and nothing is sent.
  expect([phone.toasts, phone.requests]).toEqual([['投资金额最低为1000.00元'], []])
})

test('after a lost answer to an order the member is sent to the list, not told that it failed', async () => {
  const { phone, page } = await open({}, 'lost')
  for (const name of ['《风险提示》', '《购买协议》', '立即投资']) await page.tap(name)
  await phone.dialogs.tap('确定')
  expect([phone.toasts, phone.dialogs.text]).toEqual([[], expect.stringContaining('请先在“订单列表”中查看')])
})

test('who goes back while an order is placed learns what became of it', async () => {
  const [late, answer] = lateReply()
  const { phone, page } = await open()
  // Swapped in after the visit and left open until `answer` runs, so the member is already off the
  // page when it comes.
  phone.replies.project_buy = late
  for (const name of ['《风险提示》', '《购买协议》', '立即投资']) await page.tap(name)
  await phone.dialogs.tap('确定')
  phone.phone.back()
  answer({})
  await phone.pass(0)
  expect(phone.open.at(-1)).toBe('html-common-hpn-order_list')
})

test.each([
  [0, 'html-common-hpn-order_list', false],
  ['99', 'html-common-hpn-order_list', true],
  [101, 'html-common-service_system-system', true],
  [7, 'html-common-hpn-order', true],
])('the answer %s to an order leads to %s', async (err_code, id, isTold) => {
  const { phone, page } = await open({}, { err_code, msg: '请注意' })
  await page.tap('立即投资')
  expect(phone.toasts).toEqual(['请勾选风险提示和投资协议'])
  await page.tap('《风险提示》')
  await page.tap('《购买协议》')
  await page.tap('立即投资')
  expect(phone.dialogs.text).toContain('确定购买1000股优先收益权吗？')
  await phone.dialogs.tap('确定')
  // Nothing was typed, so 1000 is what the page starts with.
  expect(phone.requests[0].fields).toMatchObject({ type_id: '2', pay_amount: '1000' })
  expect(phone.dialogs.text.includes('请注意')).toBe(isTold)
  if (isTold) await phone.dialogs.tap('知道了')
  expect(phone.open.at(-1)).toBe(id)
})
