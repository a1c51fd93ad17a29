/*
 * Takes orders through the payment page on a simulated phone, by bank card and by code, with the
 * stress on answers that get lost. `payByCard` stops once the order is confirmed, so the reply to
 * `quick_pay_order_pre` decides what the member sees next; a code or a second confirmation then
 * sends `quick_pay_order_pay`. A lost answer leaves the payment open under one name for all
 * orders, and a question has to stand before the next attempt. `sent` counts the calls of both
 * steps, which shows whether something went out unasked.
 */
import { expect, test } from 'vitest'
import { type Replies, type TestPhone, testPhone } from '../../testing'

const order = { id: 18, pay_amount: '10000.00', create_time: '2026-12-30 09:30:00' }
const card = {
  id: 5,
  bank_name: '中信银行',
  b_bank_name: '中信银行',
  b_bank_no: 'CITIC',
  card_no: '6222020200113445',
  card_mobile: '13800000001',
}
/**
 * Has the shape that `needOf` reads; the tests use the three values of `NEEDS`: 0, 1 and 3.
 */
const needs = (needSms: number) => ({ msg: '请继续', data: { text: { needSms } } })

/**
 * The order of the taps matters: a dialog has to be answered before the page goes on. The card is
 * listed by its bank and its last four digits.
 */
async function confirmCard(phone: TestPhone, page: { tap: (name: string) => Promise<unknown> }) {
  await page.tap('银行卡支付')
  await phone.dialogs.tap('知道了')
  await phone.dialogs.tap('中信银行(3445)')
  await page.tap('确认支付')
  await phone.dialogs.tap('确认')
}

/** The payment page with a card chosen, and the order confirmed. */
async function payByCard(replies: Replies, store?: Record<string, string>) {
  const phone = testPhone({ store, replies: { payment_bank_list: { data: [card] }, ...replies } })
  const page = await phone.visit('html/common/hpn/order_pay', { d: order })
  await confirmCard(phone, page)
  return { phone, page, sent: () => phone.requests.filter(({ to }) => to.includes('quick_pay')).length }
}

test('a wrong code of the bank is told in its box, the right one pays', async () => {
  const { phone, page, sent } = await payByCard({
    quick_pay_order_pre: needs(0),
    quick_pay_order_pay: ({ sms_code }) => (sms_code === '123456' ? {} : { err_code: 1, msg: '短信验证码错误' }),
  })
  await page.type('短信验证码', '1')
  await page.tap('确认')
  expect(page.text).toContain('短信验证码错误，请重新输入吧')
  await page.type('短信验证码', '123456')
  page.target('确认').click()
  await page.tap('确认')
  // Three calls: the first step, the wrong code, the right one. The double tap adds none.
  expect([sent(), phone.open.at(-1)]).toEqual([3, 'html-common-hpn-order_success'])
  expect(phone.screen('html-common-hpn-order_success').text).toContain('支付方式:银行卡支付')
  await phone.pass(1000)
  // The success page opens first, and the payment page is gone from under it within a second.
  expect(phone.open).toEqual(['html-common-hpn-order_success'])
})

test.each([
  ['the bank has taken the money already', needs(3), '订单交易成功'],
  ['no code is needed', needs(1), '确认支付该订单吗？'],
  ['an earlier code still holds', { err_code: 1, r_code: 20001, msg: '' }, '短信验证码已发送 到138****001'],
  ['the card lacks something', { err_code: 2, msg: '' }, '编辑'],
  ['the answer got lost', 'lost', '支付结果未知'],
])('when %s, the member reads it', async (_what, reply, text) => {
  const { phone } = await payByCard({ quick_pay_order_pre: reply })
  // Read from the whole document, for the words may stand in a page or in a dialog.
  expect(document.body.textContent).toContain(text)
  // However the first step is answered, the second isn't sent before the member acts.
  expect(phone.requests.at(-1)?.to).toContain('quick_pay_order_pre')
})

test('a payment that the server has not taken, because the session was renewed, has to be sent again', async () => {
  const store = { is_login: '1', public_tk: 'old', my_data: '{}' }
  const { phone } = await payByCard({ quick_pay_order_pre: { err_code: 300 }, 'NewLogin/initialData': 'lost' }, store)
  expect(phone.toasts.at(-1)).toContain('刚才的操作没有提交')
})

// After 300 the server hasn't taken the code, so it stays to be sent again. Here `err_code` 1
// closes the box, while a wrong code with the same number keeps it open: the number alone doesn't
// decide.
test.each([
  ['the session was renewed', { err_code: 300 }, true],
  ['the answer was lost', 'lost' as const, false],
  ['the bank refused', { err_code: 1, msg: '余额不足' }, false],
])("the bank's code stays in its box when %s: %s", async (_what, answer, stays) => {
  const store = { is_login: '1', public_tk: 'old', my_data: '{}' }
  const replies = { quick_pay_order_pre: needs(0), quick_pay_order_pay: answer, 'NewLogin/initialData': 'lost' }
  const { phone, page } = await payByCard(replies, store)
  await page.type('短信验证码', '123456')
  await page.tap('确认')
  await page.fire('reload') // as a sign-in does
  if (phone.dialogs.has('知道了')) await phone.dialogs.tap('知道了')
  await phone.pass(1000)
  expect(!!page.element.querySelector('[aria-label=快捷支付]')).toBe(stays)
  if (stays) expect([page.field('短信验证码').value, page.text.includes('138****001')]).toEqual(['123456', true])
})

test('after a payment with unknown result the way back leads to the orders, not to one that says "unpaid"', async () => {
  const phone = testPhone({ replies: { get_order: { data: [] }, payment_bank_list: { data: [card] } } })
  await phone.visit('html/common/hpn/order_list')
  const detail = await phone.visit('html/common/hpn/order_detail', { d: { ...order, pay_status_type: 0 } })
  await detail.tap('支付')
  phone.replies.quick_pay_order_pre = 'lost'
  await confirmCard(phone, phone.screen('html-common-hpn-order_pay'))
  await phone.dialogs.tap('知道了')
  // The detail page lay between these two; `charge` closes it while the payment page stays on top.
  expect(phone.open).toEqual(['html-common-hpn-order_list', 'html-common-hpn-order_pay'])
})

test('while the network is away, orders from before a lost payment say that they are old', async () => {
  const unpaid = { ...order, pay_status: '未支付', pay_status_type: 0 }
  const phone = testPhone({ replies: { get_order: { data: [unpaid] }, payment_bank_list: { data: [card] } } })
  const orders = await phone.visit('html/common/hpn/order_list')
  const page = await phone.visit('html/common/hpn/order_pay', { d: order })
  // The lost payment makes `charge` tell the list to reload, and that answer is lost as well, so
  // the list keeps its old rows and has to say so.
  Object.assign(phone.replies, { quick_pay_order_pre: 'lost', get_order: 'lost' })
  await confirmCard(phone, page)
  expect(orders.text).toContain('未支付')
  phone.replies.get_order = { data: [{ ...unpaid, pay_status: '已支付', pay_status_type: 2 }] }
  await orders.tap('没有收到最新数据，点击重试')
  expect(orders.text).toContain('已支付')
  expect(orders.text).not.toMatch(/未支付|最新数据/)
})

test('after a lost payment the next one is asked about first, whichever way and by whichever order', async () => {
  const { phone, page, sent } = await payByCard({ quick_pay_order_pre: needs(1), quick_pay_order_pay: 'lost' })
  await phone.dialogs.tap('确认')
  expect(phone.dialogs.text).toContain('支付结果未知')
  await phone.dialogs.tap('知道了')
  const isAsked = async () => {
    // Still 2, the two steps of the lost payment: the question comes before any new call.
    expect([phone.dialogs.text, sent()]).toEqual([expect.stringContaining('再提交就可能重复'), 2])
    await phone.dialogs.tap('取消')
  }
  await page.tap('确认支付')
  await phone.dialogs.tap('确认')
  await isAsked()
  await page.tap('二维码支付')
  await page.tap('确认支付')
  await isAsked()

  phone.phone.back()
  // Another order, the same question: `charge` files what it sends under `PAYMENT`, which holds no
  // order id.
  const next = await phone.visit('html/common/hpn/order_pay', { d: { ...order, id: 19 } })
  await next.tap('确认支付')
  await isAsked()
  phone.replies.scan_pay = { data: 'pay:19' }
  await next.tap('确认支付')
  await phone.dialogs.tap('再次提交')
  // Closes the code and not the page, whose button is tapped again below.
  phone.phone.back()
  await phone.pass(1000)
  await next.tap('确认支付')
  expect(next.has('二维码')).toBe(true) // one question is enough to look at the code
  phone.phone.back()
  await phone.pass(1000)
  await confirmCard(phone, next)
  await isAsked() // but not to pay by card
})

test('who has looked at the code before a payment got lost is asked before the next look', async () => {
  const replies = { payment_bank_list: { data: [card] }, scan_pay: { data: 'pay:18' }, quick_pay_order_pre: 'lost' }
  const phone = testPhone({ replies })
  const page = await phone.visit('html/common/hpn/order_pay', { d: order })
  await page.tap('确认支付')
  // The code was looked at while nothing was lost yet. That look must not count as an answer to
  // the question that arises later.
  await page.tap('关闭')
  await confirmCard(phone, page)
  await phone.dialogs.tap('知道了')
  await page.tap('二维码支付')
  await page.tap('确认支付')
  expect([phone.dialogs.has('再次提交'), page.has('二维码')]).toEqual([true, false])
})

test.each([
  ['the bank sends a code', needs(0)],
  ['no code is needed', needs(1)],
])('who gives up a second payment is asked again before the next, when %s', async (_what, reply) => {
  const { phone, page, sent } = await payByCard({ quick_pay_order_pre: 'lost' })
  await phone.dialogs.tap('知道了')
  phone.replies.quick_pay_order_pre = reply
  const confirm = async () => {
    await page.tap('确认支付')
    await phone.dialogs.tap('确认')
    expect(phone.dialogs.text).toContain('再提交就可能重复')
    await phone.dialogs.tap('再次提交')
  }
  await confirm()
  // The box for the bank's code is part of the page, the plain confirmation is a dialog.
  if (page.has('取消')) await page.tap('取消')
  else await phone.dialogs.tap('取消')
  await confirm()
  // One lost first step and two repeated ones. `charge` takes a first step as settled only at
  // `NEEDS.done`, so giving up after 0 or 1 leaves the lost payment as unknown as before.
  expect(sent()).toBe(3)
})

test('who leaves at once after paying is back at the orders, not at the payment', async () => {
  const { phone } = await payByCard({ quick_pay_order_pre: needs(3) })
  await phone.screen('html-common-hpn-order_success').tap('查看订单')
  // Nobody waits a second here, and still the payment page must not come to light when the success
  // page closes. No list was opened, so nothing is left.
  expect(phone.open).toEqual([])
})

test('without cards only the code is left to pay with', async () => {
  const phone = testPhone({ replies: { payment_bank_list: { err_code: 1 }, scan_pay: { data: 'pay:18' } } })
  const page = await phone.visit('html/common/hpn/order_pay', { d: order })
  expect(page.has('银行卡支付')).toBe(false)
  // No way to pay was chosen: the code is what the page starts with.
  await page.tap('确认支付')
  expect(page.has('二维码')).toBe(true)
})

test('who has paid with another app comes back to an order that says so', async () => {
  const unpaid = { ...order, pay_status: '未支付', pay_status_type: 0, refund_status_type: 0, is_distribution: 0 }
  const paid = { ...unpaid, pay_status: '已支付', pay_status_type: 2, pay_time: '2026-12-30 09:40:00' }
  const phone = testPhone({
    replies: { payment_bank_list: { data: [] }, scan_pay: { data: 'pay:18' }, get_order: { data: [paid] } },
  })
  // The page gets the unpaid order while the server already has it as paid, so only asking again
  // can change what it shows.
  const detail = await phone.visit('html/common/hpn/order_detail', { d: unpaid })
  await detail.tap('支付')
  const payment = phone.screen('html-common-hpn-order_pay')
  await payment.tap('确认支付')
  await payment.tap('关闭')
  await payment.tap('返回')
  await phone.pass(1000)
  // 已支付 contains 支付, so the pair holds only because `has` looks for whole texts.
  expect([detail.has('已支付'), detail.has('支付')]).toEqual([true, false])
})

test('a session that is renewed while the page opens takes no way to pay away', async () => {
  const answers = [{ err_code: 300, msg: '' }, { data: [card] }]
  const phone = testPhone({
    store: { public_tk: 'old', is_login: '1', my_data: '{"mobile":"13800000001"}' },
    secrets: { login_credential: 'secret1' },
    replies: {
      // The first call is turned away with 300, the one after the renewal gets the card; a third
      // would find nothing.
      payment_bank_list: () => answers.shift()!,
      'NewLogin/initialData': { a: btoa(`${'048'.repeat(128)}101234567`) },
      'NewLogin/doLogin': { public_tk: 'new', data: { id: 7, mobile: '13800000001' } },
    },
  })
  const page = await phone.visit('html/common/hpn/order_pay', { d: order })
  await phone.pass(10)
  expect(page.has('银行卡支付')).toBe(true)
})

test('what came of binding a card is told', async () => {
  const phone = testPhone({
    replies: {
      payment_bank_list: { data: [] },
      bind_card_pre: needs(0),
      bind_card_sure: { err_code: 1, msg: '绑定失败' },
    },
  })
  const page = await phone.visit('html/common/hpn/order_pay', { d: order })
  await page.fire('choose', { d: card })
  await page.type('短信验证码', '123456')
  await page.tap('确认')
  // The ids are numbers in the test data and go out as texts.
  expect(phone.requests.at(-1)?.fields).toMatchObject({ card_id: '5', order_id: '18', sms_code: '123456' })
  expect(phone.dialogs.text).toContain('绑定失败')
})

test('cards that did not come can be asked for again', async () => {
  // Lost is not refused: with `err_code` 1 the way by card vanishes, here the page offers to ask
  // again.
  const phone = testPhone({ replies: { payment_bank_list: 'lost' } })
  const page = await phone.visit('html/common/hpn/order_pay', { d: order })
  phone.replies.payment_bank_list = { data: [card] }
  await page.tap('没有收到您的银行卡，点击重试')
  expect(page.has('银行卡支付')).toBe(true)
})

// One star for each hidden digit, in fours, and the last four digits stay together: 19 digits give
// 15 stars, the last three of them joined to 0123.
test.each([
  ['6222021234560123', '**** **** **** 0123'],
  ['6222021234567890123', '**** **** **** ***0123'],
])('the card %s reads %s among those that can be bound', async (card_no, shown) => {
  const phone = testPhone({ replies: { bankManage: { data: [{ id: 1, card_no }] } } })
  const page = await phone.visit('html/common/hpn/bank_list_no')
  expect(page.has(shown)).toBe(true)
})
