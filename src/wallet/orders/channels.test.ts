/*
 * Checks the pages that pay, pay out, bind and unbind through WeChat or Alipay. The simulated
 * phone answers the server calls, while the tests put their own functions in place of the device's
 * `pay` and `authorize` to decide how and when WeChat responds. What counts is the order of the
 * calls, what the member is told, whether the page closes, and which events reach the list of
 * orders.
 */
import { expect, test, vi } from 'vitest'
import { ServiceFailure } from '../../platform/host'
import { lateReply, testPhone } from '../../testing'

const money = (path: string) => `html/common/money/${path}`
const extras = { pay_num: 300, r_id: 7 }
const called = ({ requests }: ReturnType<typeof testPhone>) => requests.map(({ to }) => to.split('/').at(-1))

// Alipay can be chosen on all four pages, but confirming it ends in a toast before any request is
// made.
test.each([
  ['page_pay', '支付宝支付', '确定支付300元', '暂未开放支付宝支付'],
  ['page_draw_pay', '支付宝提现', '确定提现300元', '暂未开放支付宝提现'],
  ['bind_draw', '支付宝绑定', '确定绑定', '暂未开放支付宝提现'],
  ['un_bind', '解绑支付宝', '确定解除绑定', '暂未开放支付宝提现'],
])('%s asks nothing for Alipay', async (path, choice, button, words) => {
  const phone = testPhone()
  const page = await phone.visit(money(path), extras)
  await page.tap(choice)
  await page.tap(button)
  expect([phone.toasts, phone.requests]).toEqual([[words], []])
})

// How the device's payment ends, the words for it, and the events at the list of orders. The codes
// -2 and -99 change nothing there; -1 leaves the outcome open, so the list is told as after a
// success.
test.each([
  [undefined, '支付成功', ['pay_suc']],
  [new ServiceFailure('', -2), '用户取消支付', []],
  // It may have been paid all the same.
  [new ServiceFailure('', -1), '未知异常', ['pay_suc']],
  [new ServiceFailure('', -99), '支付失败', []],
])('a payment that ends with %s says %s', async (failure, words, events) => {
  const phone = testPhone({ replies: { pay_order: { data: { order_no: 'A1' } } } })
  phone.device.pay = vi.fn(async () => {
    if (failure) throw failure
  })
  await phone.blankPage('html-common-money-password-page_order_list')
  const page = await phone.visit(money('page_pay'), extras)
  await page.tap('确定支付300元')
  // The `data` of the server's reply goes to the device as JSON text.
  expect(phone.device.pay).toHaveBeenCalledWith('wxpay', '{"order_no":"A1"}')
  expect(phone.toasts).toEqual([words])
  // Any failure leaves the page open for another try.
  expect(page.isOpen).toBe(!!failure)
  expect(phone.events.map(({ event }) => event)).toEqual(events)
})

test('a payment that fails right after another says so, too', async () => {
  const phone = testPhone({ replies: { pay_order: { data: {} } } })
  // Used up one by one: the first tap is cancelled with -2, the second fails with -99.
  const codes = [-2, -99]
  phone.device.pay = async () => {
    throw new ServiceFailure('', codes.shift() ?? 0)
  }
  const page = await phone.visit(money('page_pay'), extras)
  for (const _ of [1, 2]) await page.tap('确定支付300元')
  // The second toast must show although the first is still up, hence both texts in a row.
  expect([phone.toasts, phone.dialogs.text]).toEqual([['用户取消支付', '支付失败'], '用户取消支付支付失败'])
})

test('whoever presses back before WeChat has answered still learns that it was paid', async () => {
  const phone = testPhone({ replies: { pay_order: { data: {} } } })
  // Will hold the function that completes the payment, so that the test can step back first and
  // let WeChat answer afterwards.
  let paid = () => {}
  phone.device.pay = () =>
    new Promise((resolve) => {
      paid = resolve
    })
  const page = await phone.visit(money('page_pay'), extras)
  await page.tap('确定支付300元')
  phone.phone.back()
  await phone.pass()
  paid()
  await phone.pass()
  expect(phone.toasts).toEqual(['支付成功'])
})

test('whoever presses back during a payout still learns what became of it', async () => {
  // A reply that stays pending until `answer` is called, here only after the step back.
  const [late, answer] = lateReply()
  const phone = testPhone({
    replies: {
      wx_app_id: { data: { is_subscribe: 1 } },
      draw_order: late,
    },
  })
  const page = await phone.visit(money('page_draw_pay'), extras)
  await page.tap('确定提现300元')
  phone.phone.back()
  await phone.pass()
  answer({ msg: '提现成功' })
  await phone.pass()
  // The page has to outlast the step back until the result has been read; closing the box then
  // closes the page.
  expect(page.text).toContain('提现成功')
  await page.tap('知道了')
  expect(page.isOpen).toBe(false)
})

test('a payout first needs a bound account', async () => {
  // With `is_subscribe: 0` no account is bound, so the payout stops after `wx_app_id` and leads to
  // the binding page.
  const phone = testPhone({
    replies: { wx_app_id: { data: { is_subscribe: 0, app_id: 'wx1' } }, draw_order: { msg: '提现成功' } },
  })
  await phone.blankPage('html-common-money-password-page_draw_order_list')
  const page = await phone.visit(money('page_draw_pay'), extras)
  await page.tap('确定提现300元')
  await page.tap('知道了')
  const binding = phone.screen('html-common-money-bind_draw')
  expect([binding.has('微信绑定'), binding.has('支付宝绑定')]).toEqual([true, false])

  phone.replies.wx_app_id = { data: { is_subscribe: 1 } }
  phone.replies.draw_order = 'lost'
  await page.tap('确定提现300元')
  expect(phone.dialogs.text).toContain('结果未知')
  // After a lost reply the page stays open, yet the list is told, as the money may have gone out.
  expect([page.isOpen, phone.events.length]).toEqual([true, 1])

  phone.replies.draw_order = { msg: '提现成功' }
  // Following a lost payout a plain tap is not enough: the member is asked before it is sent
  // again.
  await phone.insist(page, '确定提现300元')
  await page.tap('知道了')
  expect([page.isOpen, phone.events.length]).toEqual([false, 2])
  // Each of the three attempts asks anew whether an account is bound; the first one gets no
  // further than that.
  expect(called(phone)).toEqual(['wx_app_id', 'wx_app_id', 'draw_order', 'wx_app_id', 'draw_order'])
})

test('after a lost payout another order is asked about, too: it may take the same money again', async () => {
  const phone = testPhone({ replies: { wx_app_id: { data: { is_subscribe: 1 } }, draw_order: 'lost' } })
  // The lost payout belongs to order 7, but the warning also has to come up for order 8, on a page
  // opened afresh.
  for (const r_id of [7, 8]) {
    const page = await phone.visit(money('page_draw_pay'), { pay_num: 300, r_id })
    await page.tap('确定提现300元')
    expect(phone.dialogs.text).toContain(r_id === 7 ? '结果未知。请先核对' : '再次提交')
    await phone.dialogs.tap(r_id === 7 ? '知道了' : '取消')
    phone.phone.back()
  }
  // The second `wx_app_id` is from order 8. Its `draw_order` is missing because the question was
  // answered with 取消.
  expect(called(phone)).toEqual(['wx_app_id', 'draw_order', 'wx_app_id'])
})

test('only the answer to its own request binds an account', async () => {
  const phone = testPhone({
    replies: {
      wx_app_id: { data: { is_subscribe: 0, app_id: 'wx1' } },
      wx_subscribe: { err_code: 1, msg: '已被绑定' },
    },
  })
  const page = await phone.visit(money('bind_draw'), { post_type: 3 })
  const requests: object[] = []
  // Lets WeChat return a code with whatever `answer` makes of the request's state, and keeps the
  // request for the comparison below.
  const bind = async (answer: (state: string) => string) => {
    phone.device.authorize = async (_, request) => {
      requests.push(request)
      return { code: `code of ${request.appid}`, state: answer(request.state) }
    }
    await page.tap('确定绑定')
    await page.tap('知道了')
  }
  // The state differs from the one sent, so the code must not reach the server: `wx_app_id`
  // remains the only call.
  await bind(() => 'another')
  expect(called(phone)).toEqual(['wx_app_id'])
  await bind((state) => state)
  expect(phone.requests.at(-1)?.fields.code).toBe('code of wx1')
  expect(requests[1]).toEqual({ appid: 'wx1', scope: 'snsapi_userinfo', state: 'authorize test' })
  await page.tap('知道了')
  expect(page.isOpen).toBe(false)
})

test('an account is released only after a warning', async () => {
  const phone = testPhone({ replies: { wx_desubscribe: { msg: '解绑成功' } } })
  const page = await phone.visit(money('un_bind'))
  await page.tap('确定解除绑定')
  await phone.dialogs.tap('取消')
  // Declining the warning sends nothing, and the page can be used again right away.
  expect(phone.requests).toEqual([])
  await page.tap('确定解除绑定')
  await phone.dialogs.tap('确认')
  await page.tap('知道了')
  expect(page.isOpen).toBe(false)
})
