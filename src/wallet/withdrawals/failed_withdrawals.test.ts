/*
 * Follows a withdrawal that didn't arrive from its list to its detail page and on to sending it
 * again. One table checks which server and which cards each path leads to. The other tests cover a
 * refusal, a lost reply, a member without cards and a lost page of the list.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const failed = (id: number) => ({
  id,
  inout_money: '200.00',
  create_time: '2026-03-10 09:30:00',
  card_no: '6222021234561234',
  pay_sn: 'P1',
})
/**
 * Both payers report the same withdrawal 61, but their cards have different ids and number fields.
 * So the id that is sent shows whose card was chosen. `fails_redraw` answers for both controllers.
 */
const replies = {
  'DrawPay/draw_fails': { data: [failed(61)] },
  'AdaPayDraw/draw_fails': { data: [failed(61)] },
  cashWithdrawal: {
    data: [
      { id: 3, bank_name: '工商银行', card_no: '6222' },
      { id: 4, bank_name: '招商银行', card_no: '6214' },
    ],
  },
  adapay_bank_card_index: {
    data: [
      { id: 5, bank_name: '建设银行', card_id: '6217001210015678' },
      { id: 6, bank_name: '中信银行', card_id: '6217001210019999' },
    ],
  },
  fails_redraw: { msg: '已重新提现' },
}

// With `old` 1 the list still comes from `DrawPay`; only the detail page turns to the payout
// service. The older page offers just the first card, the newer one all of them, and the last one
// offered is tapped: hence `c_id` 5 in one row and 6 in the other.
test.each([
  ['fail', undefined, ['工商银行6222'], 'DrawPay/fails_redraw', { card_id: '3' }],
  ['fail', 1, ['建设银行5678'], 'AdaPayDraw/fails_redraw', { c_id: '5' }],
  ['service_assets_draw_fails', undefined, ['建设银行5678', '中信银行9999'], 'AdaPayDraw/fails_redraw', { c_id: '6' }],
])('from %s with old %s the money goes to a card of %j', async (path, old, choice, call, card) => {
  const phone = testPhone({ replies })
  const list = await phone.visit(`html/common/money/${path}`, { old })
  await list.tap('提现未到账')
  const detail = phone.screen(phone.open[1])
  expect(detail.text).toContain('**** **** **** 1234')
  await detail.tap('重新提现')
  expect(phone.dialogs.buttons).toEqual([...choice, '取消'])
  await phone.dialogs.tap(choice.at(-1) as string)
  const sent = phone.requests.at(-1)
  expect(sent?.to).toBe(`tavoapp/${call}`)
  expect(sent?.fields).toMatchObject({ ...card, id: '61' })
  await detail.tap('知道了')
  expect(detail.isOpen).toBe(false)
  expect(phone.requests.at(-1)?.to).toMatch(/draw_fails$/)
})

// A refusal keeps the detail page open, so `send` can run a second time on it. A lost reply closes
// it, because the money may be on its way. The list is read again in both cases.
test('after a refusal the member can try again; after a lost reply the list tells what became of it', async () => {
  const phone = testPhone({ replies: { ...replies, fails_redraw: { err_code: 1, msg: '请稍后' } } })
  const list = await phone.visit('html/common/money/fail')
  await list.tap('提现未到账')
  const detail = phone.screen(phone.open[1])
  const send = async () => {
    await detail.tap('重新提现')
    await phone.dialogs.tap('工商银行6222')
  }
  await send()
  await detail.tap('知道了')
  expect([detail.isOpen, phone.requests.at(-1)?.to]).toEqual([true, expect.stringMatching(/draw_fails$/)])
  phone.replies.fails_redraw = 'lost'
  await send()
  expect(phone.dialogs.text).toContain('结果未知')
  expect(detail.isOpen).toBe(false)
  expect(phone.requests.at(-1)?.to).toMatch(/draw_fails$/)
})

test('without a card the member adds one', async () => {
  const phone = testPhone({ replies: { ...replies, cashWithdrawal: { data: [] }, add_bank_start_data: { data: [] } } })
  // The page opens without its list here: it shows the record that it is handed and asks the
  // server only for cards.
  const detail = await phone.visit('html/common/money/fail_details', { data: failed(61) })
  await detail.tap('重新提现')
  expect(phone.toasts).toEqual(['请先添加银行卡'])
  // The detail page closes a second after it has opened the card form, so that form alone is left.
  await phone.pass(1000)
  expect(phone.open).toEqual(['html-common-money-add_card'])
})

// Six rows make a full page, so there may be more. The lost page 2 must be asked for as 2 again;
// going on to 3 would skip its rows.
test('a lost page of the list is asked for again', async () => {
  const phone = testPhone({ replies: { 'DrawPay/draw_fails': { data: [1, 2, 3, 4, 5, 6].map(failed) } } })
  const list = await phone.visit('html/common/money/fail')
  phone.replies['DrawPay/draw_fails'] = 'lost'
  await list.tap('上拉显示更多')
  phone.replies['DrawPay/draw_fails'] = { data: [] }
  await phone.pass(3500)
  await list.tap('上拉显示更多')
  expect(phone.requests.map(({ fields }) => fields.page)).toEqual(['1', '2', '2'])
  expect(phone.toasts.at(-1)).toBe('没有更多数据了')
})
