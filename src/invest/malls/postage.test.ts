/*
 * Checks the payment of postage: how each outcome is told, when a new order is fetched, and that a
 * payment which may have gone through is not repeated unasked. `open` puts the page above a blank
 * one in place of the orders and lets the phone's payment succeed, or fail with a given code. The
 * last test is about the mall's front page instead.
 */
import { expect, test, vi } from 'vitest'
import { ServiceFailure } from '../../platform/host'
import { testPhone } from '../../testing'

const ORDERS = 'webpage-mcshop-order-index'

async function open(type: number, failure?: Error) {
  const phone = testPhone({ replies: { postage_pay_app: { data: { no: 'A1' }, fee: '12.00' } } })
  phone.device.pay = vi.fn(async () => {
    if (failure) throw failure
  })
  await phone.blankPage(ORDERS)
  return { phone, page: await phone.visit('html/common/shop/mc_shop_freight', { order_id: 7, type }) }
}

test.each([
  [-2, '用户取消支付', '支付失败，请重新点击支付'],
  [-7, 'code[-7]支付失败', '支付失败，请重新点击支付'],
  // It may have been paid.
  [-1, '未知异常', '结果未知'],
])('a payment that ends with %s is told, and the next try has a new order', async (code, toast, text) => {
  const { phone, page } = await open(1, new ServiceFailure('', code))
  // This click is not awaited, so the next one falls into the running payment; only one may start.
  page.target('支付邮费12.00元').click()
  await page.tap('支付邮费12.00元')
  await phone.pass(1500)
  expect(phone.device.pay).toHaveBeenCalledExactlyOnceWith('wxpay', '{"no":"A1"}')
  expect([phone.toasts, phone.dialogs.text]).toEqual([[toast], expect.stringContaining(text)])
  await phone.dialogs.tap('知道了')
  // One order was fetched on opening and another after the failure, so that the next try doesn't
  // reuse the first.
  expect(phone.requests).toHaveLength(2)
})

test('postage that may be paid already is paid again only on purpose', async () => {
  const { phone, page } = await open(1, new ServiceFailure('', -1))
  await page.tap('支付邮费12.00元')
  await phone.pass(1500)
  await phone.dialogs.tap('知道了')
  await page.tap('支付邮费12.00元')
  expect(phone.dialogs.text).toContain('再提交就可能重复')
  await phone.dialogs.tap('取消')
  // Still the first payment alone: declining the question must not start another.
  expect(phone.device.pay).toHaveBeenCalledTimes(1)
  await page.tap('支付邮费12.00元')
  // Holds for one call only; a later one would end with -1 again.
  vi.mocked(phone.device.pay).mockRejectedValueOnce(new ServiceFailure('', -2))
  await phone.dialogs.tap('再次提交')
  expect(phone.device.pay).toHaveBeenCalledTimes(2)
  // Cancelled: that says nothing of the first payment.
  await phone.pass(1500)
  await phone.dialogs.tap('知道了')
  await page.tap('支付邮费12.00元')
  expect(phone.dialogs.has('再次提交')).toBe(true)
})

// The type decides what becomes of the orders below: for 1 they are to close, for 2 to load again.
// The payment page itself closes either way.
test.each([
  [1, 'close'],
  [2, 'reload'],
])('after a payment for type %s the orders hear "%s"', async (type, event) => {
  const { phone, page } = await open(type)
  await page.tap('支付邮费12.00元')
  await phone.dialogs.tap('知道了')
  await phone.pass(1000)
  expect([phone.events, page.isOpen]).toEqual([[{ to: ORDERS, event, payload: undefined }], false])
})

test.each(['lost', { err_code: 1, msg: '' }])(
  'without its order (%j) no postage is offered, but asked for again',
  async (answer) => {
    // The first outcome meets the page as it opens, the second one the tap on retry.
    const outcomes = [answer, { data: { no: 'A1' }, fee: '12.00' }]
    const phone = testPhone({ replies: { postage_pay_app: () => outcomes.shift()! } })
    const page = await phone.visit('html/common/shop/mc_shop_freight', { order_id: 7, type: 2 })
    // Without an answer there is neither an order nor an amount to pay.
    expect(page.buttons.some((name) => name.startsWith('支付邮费'))).toBe(false)
    await page.tap('没有收到邮费，点击重试')
    expect(page.has('支付邮费12.00元')).toBe(true)
  },
)

test('a closed mall says why, and the others stay open', async () => {
  const phone = testPhone({
    replies: { is_open: { err_code: 1, msg: '商城维护中' }, 'EnterpriseList/index': { data: [] } },
  })
  const page = await phone.visit('html/common/shop/index')
  await page.tap('会员单位商城')
  expect([phone.toasts, phone.open]).toEqual([['商城维护中'], ['html-common-shop-index']])
  // `is_open` would still refuse, but this mall doesn't depend on it.
  await page.tap('栖梧商城')
  expect(phone.open.at(-1)).toBe('html-common-shop-qwshop-new_list')
})
