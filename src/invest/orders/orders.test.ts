/*
 * Opens an order in each of its states above the list of orders, and checks the notice, the
 * buttons offered and what an action does to both pages. `open` builds the order from three
 * states: payment, refund, issued. It closes the notice before a test goes on, since later steps
 * read and tap the dialog of their own action. Replies put into `phone.replies` afterwards count
 * from the next call on.
 */
import { expect, test, vi } from 'vitest'
import { type Replies, testPhone } from '../../testing'

const LIST = 'html-common-hpn-order_list'
const DETAIL = 'html-common-hpn-order_detail'
const order = {
  id: 18,
  order_number: 'H1',
  project_name: '优先股',
  sub_type_id: 1,
  pay_amount: '1004.00',
  pay_status: '状态',
  pay_stock_number: '1004',
  gift_stock_number: 250,
  create_time: '2026-03-10 09:30:00',
}
const at = '2026-03-10 09:31:00'

async function open(states: (number | string)[], now = '2026-03-10T12:00', replies: Replies = {}, more: object = {}) {
  const phone = testPhone({ replies: { get_order: { data: [order] }, ...replies } })
  vi.setSystemTime(`${now}+08:00`)
  // The list lies beneath, so that a reload sent to it and a closed detail page can be seen.
  await phone.visit('html/common/hpn/order_list')
  const [pay_status_type, refund_status_type, is_distribution] = states
  // Anything but 0 gets a time of payment, even a payment under way or failed. `noticeOf` goes by
  // that time, so these orders show the cooling-off too.
  const pay_time = +pay_status_type ? at : ''
  const d = { ...order, pay_status_type, refund_status_type, is_distribution, pay_time, ...more }
  const page = await phone.visit('html/common/hpn/order_detail', { d }, { opener: LIST })
  const said = phone.dialogs.text
  if (said) await phone.dialogs.tap('知道了')
  return { phone, page, said }
}

test.each([
  ['unpaid', [0, 0, 0], '', ['取消订单', '支付']],
  ['being paid', [1, 0, 0], '犹豫期截止日为', ['支付结果']],
  ['not paid after all', ['3', '0', '0'], '犹豫期截止日为', ['支付结果', '支付']],
  ['paid', ['2', '0', '0'], '犹豫期截止日为 2026-03-16', ['结束犹豫期', '退款', '继续购买']],
  ['being refunded', [2, 1, 0], '当前正在申请退款中', ['退款结果', '继续购买']],
  ['refunded', [2, 2, 0], '该订单已成功退款', ['继续购买']],
  ['not refunded after all', [2, 3, 0], '退款失败，可继续退款', ['退款结果', '结束犹豫期', '退款', '继续购买']],
  ['issued', [2, 0, 1], '', ['查看权证', '继续购买']],
])('an order that is %s', async (_what, states, told, buttons) => {
  const { page, said } = await open(states)
  // `told` is cut at its blank: the words before it and the date after it are looked for apart.
  // Paid on 10 March, the seventh day is 16 March.
  expect(said.replace('\n', ' ')).toContain(told.split(' ')[0])
  expect(said).toContain(told.split(' ').at(-1))
  expect(page.buttons.filter((name) => name !== '返回')).toEqual(buttons)
})

test.each([
  at,
  null, // paid a moment ago: it isn't written yet
])('money paid at %s comes back for one percent, and only once', async (pay_time) => {
  const { phone, page } = await open([2, 0, 0], undefined, { refund: { msg: '已申请' } }, { pay_time })
  // A tap that isn't waited for, with a second on its heels: the single `refund` request below
  // holds only if one of them is dropped.
  page.target('退款').click()
  await page.tap('退款')
  // One percent of 1004.00 is 10.04, which leaves 993.96.
  expect(phone.dialogs.text).toContain('扣除10.04元，并返还993.96元')
  await phone.dialogs.tap('确认')
  await phone.dialogs.tap('知道了')
  expect(phone.requests.filter(({ to }) => to.endsWith('refund'))).toHaveLength(1)
  expect([phone.open, phone.events.at(-1)]).toEqual([[LIST], { to: LIST, event: 'reload', payload: undefined }])
})

// With 0 and 3 `canReturn` holds for a paid order, so the date alone speaks against a refund. From
// 10 to 18 March 8 days have passed, and from 7 on it is over.
test.each([0, 3])('after seven days no money comes back, refund state %s', async (refund) => {
  const { phone, page } = await open([2, refund, 0], '2026-03-18T00:01')
  await page.tap('退款')
  expect(phone.dialogs.text).toContain('犹豫期截止日为2026-03-16 00:00:00,当前已过犹豫期,不能退款')
  await phone.dialogs.tap('确认')

  phone.device.behind = undefined // only its own clock says so, which may be wrong
  await page.tap('退款')
  expect(phone.dialogs.text).toContain('当前可以退款')
})

test('an ended cooling-off gives the shares free; a refused one changes nothing', async () => {
  const { phone, page } = await open([2, 0, 0], undefined, { end_seven_day: { err_code: 1, msg: '不行' } })
  const end = async () => {
    await page.tap('结束犹豫期')
    await phone.dialogs.tap('确认')
    await phone.dialogs.tap('知道了')
  }
  // Refused first: the order must keep its refund.
  await end()
  expect(page.buttons).toContain('退款')
  phone.replies.end_seven_day = { msg: '已发放' }
  await end()
  expect(page.buttons).toEqual(['返回', '查看权证', '继续购买'])
})

test('the bank is asked again, and only the words change', async () => {
  const { phone, page } = await open([1, 0, 0], undefined, { order_pay_query: { pay_status_type: '2', msg: '已到账' } })
  page.target('支付结果').click()
  await page.tap('支付结果')
  expect(phone.requests.filter(({ to }) => to.endsWith('order_pay_query'))).toHaveLength(1)
  expect(phone.dialogs.text).toContain('已到账')
  // 已支付 is shown, yet the actions of a paid order are not offered, only the way back.
  expect([page.has('已支付'), page.buttons]).toEqual([true, ['返回']])
})

test.each([
  ['支付结果', [1, 0, 0], { pay_status_type: '3', refund_status_type: 0 }, '支付失败'],
  ['支付结果', [1, 0, 0], { pay_status_type: 2 }, '已支付'],
  ['退款结果', [2, 1, 0], { pay_status_type: 2, refund_status_type: 3 }, '退款失败'],
  ['退款结果', [2, 1, 0], {}, '—'],
])('%s of an order at %j, by a reply that says only %j: %s', async (title, states, reply, told) => {
  // Both calls get the same answer, so the words show which state each button reads: in the third
  // row the payment is done and the refund failed. With an empty `msg` they are made from that
  // state, and without one a dash is left.
  const answer = { ...reply, msg: '' }
  const { phone, page } = await open(states, undefined, { order_pay_query: answer, refund_pay_query: answer })
  await page.tap(title)
  expect(phone.dialogs.text).toBe(`${title}${told}知道了`)
})

test('a cancelled order leaves the list, which says where it went', async () => {
  const { phone, page } = await open([0, 0, 0], undefined, { del_order: { msg: '已取消' } })
  await page.tap('取消订单')
  await phone.dialogs.tap('确认')
  await phone.dialogs.tap('知道了')
  // The list got one order when it was opened, so 暂无数据 below proves that it has asked again.
  phone.replies.get_order = { data: [] }
  expect(phone.dialogs.text).toContain('点击右上角可查看撤销订单历史哦')
  await phone.dialogs.tap('知道了')
  expect(phone.screen(LIST).text).toContain('暂无数据')
})

// To `orderNow` an empty page means that the order is gone, and a row with its id tells how it
// stands. The first closes the detail page, the second leaves it open with new buttons.
test.each([
  ['cancelled', [], [LIST], []],
  [
    'paid',
    [{ pay_status_type: 2, refund_status_type: 0, pay_time: at }],
    [LIST, DETAIL],
    ['结束犹豫期', '退款', '继续购买'],
  ],
])('an order that was %s on another phone offers no payment any more', async (_what, rows, pages, buttons) => {
  const { phone, page } = await open([0, 0, 0], undefined, { del_order: { err_code: 1, msg: '该订单不能取消' } })
  phone.replies.get_order = { data: rows.map((states) => ({ ...order, ...states })) }
  await page.tap('取消订单')
  await phone.dialogs.tap('确认')
  expect(phone.dialogs.text).toContain('该订单不能取消')
  await phone.dialogs.tap('知道了')
  // `slice(1)` drops 返回; a closed page is asked for no buttons.
  expect([phone.open, page.isOpen ? page.buttons.slice(1) : []]).toEqual([pages, buttons])
})
