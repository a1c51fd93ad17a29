/*
 * Plays the recharge and withdrawal forms and the recharge list on a simulated phone, from the
 * member's taps to the requests sent. A test sets the server's replies, visits a page by its path,
 * types or taps, then compares toasts, dialogs, requests and page text. Replies can be swapped
 * midway, which lets one test see a success and then a lost answer.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

/**
 * `sum` is the request field that carries the amount, and `next` the id of the page that should
 * open once the order exists.
 */
const FORMS = {
  recharge: {
    page: 'html/common/money/page_create_order',
    field: '请输入需充值金额',
    button: '确定充值',
    sum: 'pay_amount',
    next: 'html-common-money-password-page_pay',
  },
  withdrawal: {
    page: 'html/common/money/page_draw_create_order',
    field: '请输入需提现金额',
    button: '确定提现',
    sum: 'draw_amount',
    next: 'html-common-money-password-page_draw_pay',
  },
}

// 100.5 passes the lower limit but leaves 0.5 when divided by 100. 2.0 equals a whole number, yet
// is refused for its dot. An undefined refusal marks a sum that goes through.
test.each([
  ['recharge', '', '充值金额需为100的整数倍'],
  ['recharge', '99', '充值金额需为100的整数倍'],
  ['recharge', '100.5', '充值金额需为100的整数倍'],
  ['recharge', '20000', undefined],
  ['withdrawal', '0', '提现金额必须大于0且为整数'],
  ['withdrawal', '2.0', '提现金额必须大于0且为整数'],
  ['withdrawal', '37', undefined],
] as const)('%s of "%s" says %s', async (kind, typed, refusal) => {
  const { page: path, field, button, sum, next } = FORMS[kind]
  // A recharge gets its order number as r_id, a withdrawal as id. Both are 5 here, so one
  // expectation at the end fits both kinds.
  const phone = testPhone({
    replies: { create_order: { msg: '已生成', r_id: 5 }, create_draw_order: { msg: '已生成', id: 5 } },
  })
  const page = await phone.visit(path)
  await page.type(field, typed)
  await page.tap(button)
  expect(phone.toasts).toEqual(refusal ? [refusal] : [])
  // A refused sum must never reach the server, hence the empty list; an accepted one arrives
  // exactly as typed.
  expect(phone.requests.map(({ fields }) => fields[sum])).toEqual(refusal ? [] : [typed])
  if (refusal) return
  // The payment page waits until the member has dismissed the box with the server's message.
  expect(phone.open).toHaveLength(1)
  await page.tap('知道了')
  expect(phone.phone.pages.find(next)?.extras).toEqual({ pay_num: typed, r_id: 5 })
})

test('the tile or the typed sum counts, whichever came last', async () => {
  // The refusal keeps the member on the form, so two orders can be tried from the same page.
  const phone = testPhone({ replies: { create_order: { err_code: 1, msg: '稍后再试' } } })
  const page = await phone.visit(FORMS.recharge.page)
  const order = async () => {
    await page.tap('确定充值')
    await page.tap('知道了')
  }
  await page.tap('200元')
  await page.type('请输入需充值金额', '300')
  await order()
  await page.tap('500元')
  // Choosing a tile empties the field, so the 300 typed earlier cannot win over the 500.
  expect(page.field('请输入需充值金额').value).toBe('')
  await order()
  expect(phone.requests.map(({ fields }) => fields.pay_amount)).toEqual(['300', '500'])
  expect(phone.open).toHaveLength(1)
})

const LIST = 'html/common/money/page_order_list'
const order = (id: number, pay_status: number, type_id = 1) => ({
  id,
  type_id,
  pay_amount: '300.00',
  create_time: '2026-03-10',
  pay_time: '2026-03-11',
  pay_status,
  pay_type: 1,
})

// The second and third rows differ only in type_id: a paid order of type 2 has no refund button.
// Status 77 is not in the table of states, so its label stands without a value.
test.each([
  [order(1, 0), '充值状态未支付撤销订单去支付'],
  [order(1, 1), '支付时间2026-03-11充值渠道微信支付充值状态已支付退款'],
  [order(1, 1, 2), '支付时间2026-03-11充值渠道微信支付充值状态已支付'],
  [order(1, 11), '充值状态已取消'],
  [order(1, 77), '充值状态'],
])('an order tells its state, and offers what that allows: %j', async (row, words) => {
  const page = await testPhone({ replies: { order_lst: { data: [row] } } }).visit(LIST)
  // The whole text is compared, so a button or line too many fails as surely as a missing one.
  expect(page.text).toBe(`充值记录充值金额300.00元下单时间2026-03-10${words}没有更多数据了`)
})

test('a refund is asked about first, and the list is fetched anew', async () => {
  const phone = testPhone({ replies: { order_lst: { data: [order(8, 1)] }, refund_order: { msg: '已提交' } } })
  const page = await phone.visit(LIST)
  const calls = () => phone.requests.map(({ to }) => to.split('/').at(-1))
  await page.tap('退款')
  expect(phone.dialogs.text).toContain('申请退款会产生5%的手续费，且不可退还，请谨慎操作')
  await phone.dialogs.tap('取消')
  expect(calls()).toEqual(['order_lst'])

  await page.tap('退款')
  await phone.dialogs.tap('确认')
  await page.tap('知道了')
  // The last call is the list being read again after the refund was accepted.
  expect(calls()).toEqual(['order_lst', 'refund_order', 'order_lst'])
  expect(phone.requests[1].fields.r_id).toBe('8')

  // With the answer lost the refund may or may not have gone through. The member is told so, and
  // the list is still fetched again to show where the order stands.
  phone.replies.refund_order = 'lost'
  await page.tap('退款')
  await phone.dialogs.tap('确认')
  expect(phone.dialogs.text).toContain('结果未知')
  expect(calls().at(-1)).toBe('order_lst')
})

test('an order that a new one has pushed onto the next page stands there once', async () => {
  const order = (id: number) => ({ id, pay_amount: `${id}.00`, create_time: '2026-03-10 09:30:00', pay_status: 0 })
  // Order 11 ends page 1 and also begins page 2, as when a new order shifts the rest down by one.
  // Eleven amounts are expected, 20 down to 10, with 11 once.
  const pages: Record<string, number[]> = { 1: [20, 19, 18, 17, 16, 15, 14, 13, 12, 11], 2: [11, 10] }
  const phone = testPhone({ replies: { order_lst: ({ p }) => ({ data: pages[`${p}`].map(order) }) } })
  const page = await phone.visit('html/common/money/page_order_list')
  await page.tap('上拉显示更多')
  expect(page.text.match(/\d+\.00/g)).toEqual([...pages[1], 10].map((id) => `${id}.00`))
})
