/*
 * Follows the fee of an exam from choosing it, through the list of orders and refunds, to paying
 * its parts with a code. Orders and parts are built by two helpers whose fields a test overrides
 * as needed. Calls differ by track, so the tests compare addresses as well as what the member
 * sees.
 */
import { expect, test, vi } from 'vitest'
import { type Replies, testPhone } from '../../testing'

const pay = 'html/common/examination/pay/'
const order = (change: object = {}) => ({
  id: 7,
  type_id: 3,
  type_name: '初级经纪人认证',
  pay_money: '200.00',
  pay_no: 'E1',
  create_time: '2026-12-01',
  ...change,
})
/**
 * By default one of two unpaid halves: 100.00 of an order of 200.00. `pay_status` is about this
 * part and the `all_` fields about the whole order.
 */
const part = (id: number, change: object = {}) => ({
  id,
  type_id: 3,
  pay_money: '100.00',
  pay_status: 0,
  all_money: '200.00',
  all_status: 0,
  all_no: 'E1',
  all_time: '2026-12-01 10:00:00',
  ...change,
})

test('an order wants an exam chosen, and then shows among the others', async () => {
  const phone = testPhone({ replies: { create_order: {}, orderList: { data: [] } } })
  const page = await phone.visit(`${pay}index`, { type: '1', msg: [{ id: 2, type_name: '初级客服认证' }] })
  await page.tap('提交订单')
  await phone.dialogs.tap('确定')
  // Confirming with nothing chosen sends no request. The empty list also shows that the page took
  // the types from `msg` without asking the server.
  expect([phone.toasts, phone.requests]).toEqual([['请先选择缴费类型'], []])
  await page.tap('初级客服认证')
  await page.tap('提交订单')
  await phone.dialogs.tap('确定')
  expect(phone.requests[0]).toMatchObject({ to: 'tavoapp/ExamADAPay/create_order', fields: { type_id: '2' } })
  // The track arrives as the text `1` and is handed on unchanged, now called `platform`.
  expect(phone.phone.pages.find('html-common-examination-pay-order_list')?.extras).toEqual({ platform: '1' })
})

// Track 3 reads from the same address as track 2 and yet has no refunds, so the address alone
// doesn't decide that.
test.each([
  [1, 'tavoapp/TrainWxPayJson/orderList', ['未支付', '已支付'], false],
  ['2', 'tavoapp/ExamADAPay/order_list', ['未支付', '已支付', '已退款'], true],
  [3, 'tavoapp/ExamADAPay/order_list', ['未支付', '已支付'], false],
])('track %j reads its orders from %s, under %j', async (platform, address, tabs, hasRefund) => {
  // The order is marked as refundable for each track, so a difference in the buttons comes from
  // the track and not from the data.
  const reply = { data: [order({ is_refund: 1 })] }
  const phone = testPhone({ replies: { orderList: reply, order_list: reply } })
  const page = await phone.visit(`${pay}order_list`, { platform })
  expect(phone.requests).toMatchObject([{ to: address, fields: { status: '0', type_id: `${platform}` } }])
  expect(page.buttons.filter((name) => tabs.includes(name))).toEqual(tabs)
  expect([page.has('部分退款'), page.has('已退款')]).toEqual([hasRefund, hasRefund])
  await page.tap('已支付')
  expect(page.has('申请退款')).toBe(hasRefund)
  await page.tap('未支付')
  await page.tap('已支付')
  // Each tab asks once: going back to one already seen adds no request.
  expect(phone.requests).toHaveLength(2)
})

// The list is read twice whatever the reply, once on opening and once after the attempt, because
// even a lost reply may have changed the order.
test.each([
  ['granted', { msg: '退款成功' }, '退款成功', 2],
  ['refused', { err_code: 1, msg: '该订单不能退款' }, '该订单不能退款', 2],
  ['lost', 'lost', '结果未知', 2],
])('a refund whose reply is %s', async (_what, refund_deal, words, lists) => {
  const phone = testPhone({ replies: { order_list: { data: [order({ is_refund: '1' })] }, refund_deal } as Replies })
  const page = await phone.visit(`${pay}order_list`, { platform: 2 })
  await page.tap('部分退款')
  expect(phone.dialogs.text).toContain('退款需要收取5%手续费哦')
  await phone.dialogs.tap('确认')
  // Gathers dialog, page and toasts, as the place where the words appear depends on the outcome.
  const told = () => phone.dialogs.text + page.text + phone.toasts.join()
  expect(told()).toContain(words)
  // A lost reply must not be called a failure, since the money may have been returned.
  expect(told()).not.toMatch(/失败/)
  if (page.has('知道了')) await page.tap('知道了')
  await phone.pass(100)
  const sent = phone.requests.map(({ to }) => to.split('/').at(-1))
  // The refund is sent once, also when its reply is lost.
  expect(sent.filter((name) => name === 'refund_deal')).toHaveLength(1)
  expect(sent.filter((name) => name === 'order_list')).toHaveLength(lists)
})

test('the parts of an order are paid one by one, and the exam waits for the last', async () => {
  // `get_order` returns this same array at each call, so changing its parts later changes what the
  // next load brings.
  const parts = [part(71, { pay_status: 1, all_money: '12000.00' }), part(72)]
  const phone = testPhone({
    replies: { get_order: () => ({ data: parts }), ada_apy: { qrcode_url: 'https://pay.test/72' } },
  })
  await phone.blankPage('list')
  const details = { datas: { ...order(), platform: 2 } }
  const page = await phone.visit(`${pay}order_details`, details, { opener: 'list' })
  expect(page.text).toContain('订单¥100.00已完成订单¥100.00去支付')
  expect(page.text).toContain('待支付订单说明由于单笔交易最大额限制问题，本次缴费需多次完成。')
  // One part is paid but `all_status` is still 0, so the way to the exam stays closed.
  expect(page.has('现在去完成资格认证')).toBe(false)
  await page.tap('去支付')
  const { extras } = phone.phone.pages.find('html-common-examination-pay_passageway') ?? {}
  // The payment is for the part: both `_id` and `order_id` are 72, not the 7 of the whole order.
  expect(extras).toMatchObject({
    _id: 72,
    order_id: 72,
    type_id: 3,
    subject: '初级经纪人认证',
    platform: 2,
    msg: parts,
  })

  // Paid with another app, which told nobody here.
  for (const it of parts) Object.assign(it, { pay_status: 1 })
  await phone.screen('html-common-examination-pay_passageway').tap('返回')
  // Coming back from the payment page was enough to load the parts again: the last button to pay
  // has gone without any event.
  expect(page.has('去支付')).toBe(false)

  // The entrance of another exam is still open: this one's takes its place.
  await phone.visit('html/common/examination/index', { _id: 1, name: '会员资格', type: 1 })
  // The total drops from 12000.00 to 10000.00, at which the note about paying in several parts no
  // longer appears.
  for (const it of parts) Object.assign(it, { pay_status: 1, all_status: 1, all_money: '10000.00' })
  await page.fire('reload')
  const paid = phone.screen('html-common-examination-pay-order_details')
  expect(paid.text).not.toContain('订单说明')
  await phone.pass(1000)
  await paid.tap('现在去完成资格认证')
  // The entrance was open for another exam, so its new name proves that the page was replaced and
  // not just brought forward.
  expect(phone.screen('html-common-examination-index').text).toContain('初级经纪人认证考试')

  await phone.screen('html-common-examination-index').tap('返回')
  await paid.tap('返回')
  // The list is told of the payment when the details are left, so that it can show the new state.
  expect(phone.events.at(-1)).toEqual({ to: 'list', event: 'pay_suc', payload: undefined })
})

test('a refused payment says why, without a code', async () => {
  const phone = testPhone({ replies: { ada_apy: { err_code: 1, msg: '该订单已完成支付' } } })
  const page = await phone.visit('html/common/examination/pay_passageway', { _id: 7, type_id: 3, subject: '认证' })
  // The whole text is compared, so a button to save a code would be noticed.
  expect(page.text).toBe('缴费通道认证该订单已完成支付')
})

test('a code that the gallery refuses is told', async () => {
  const phone = testPhone({ replies: { ada_apy: { qrcode_url: 'https://pay.test/7' } } })
  const page = await phone.visit('html/common/examination/pay_passageway', { _id: 7, type_id: 3, subject: '认证' })
  // Replaced after the page has opened, so just the saving fails and the code itself is there.
  phone.device.saveToGallery = async () => {
    throw new Error('full')
  }
  await page.tap('保存二维码')
  await vi.waitFor(() => expect(phone.toasts).toEqual(['截屏失败'])) // the browser packs the picture in its own time
})
