/*
 * Drives the two offline application forms and their lists through a simulated phone. Each test
 * sets the replies by the end of the call's path, visits a page, types and taps by the words on
 * it, then compares toasts, dialogs, requests and events. `open` serves the tests that start with
 * a known balance; the others build their own phone, since there the balance is late or lost, or
 * the cards are missing.
 */
import { expect, test } from 'vitest'
import { lateReply, testPhone } from '../../testing'

const FORMER = 'html/common/money/apply_draw'
const ACCOUNT = 'html/common/money/cash_assets/apply_draw'
const cards = [{ id: 3, b_bank_name: '工商银行', b_logo: 'icbc.png', card_no: '6222020200113445' }]
const replies = { bank_new_manage: { data: cards }, draw_money: { msg: '申请成功' } }

/**
 * The balance goes in twice because the forms get it in different ways: the former one asks the
 * server for `assets`, the account one takes the `money` that its opener hands over. The blank
 * page `account` comes first, as it is the opener that receives the events.
 */
async function open(path: string, type = 2, balance = '1234.56') {
  const phone = testPhone({ replies: { ...replies, assets: { data: balance } } })
  await phone.blankPage('account')
  return {
    phone,
    page: await phone.visit(path, { type, money: balance, type_name: '账户提现' }, { opener: 'account' }),
  }
}

// 5000 is more than the balance, so the field is cut to 1234.56. That is no multiple of 100
// either, which is why the words are the same as for 150. Only the account form refuses a decimal
// point (`noPoint`); the former one takes 300.00, as the next table shows.
test.each([
  [FORMER, '', '请输入提现金额'],
  [FORMER, '50', '提现金额需大于100且为100的整数倍'],
  [FORMER, '150', '提现金额必须为100的整数倍'],
  [FORMER, '5000', '提现金额必须为100的整数倍'],
  [ACCOUNT, '300.00', '不可包含小数点'],
])('%s refuses "%s"', async (path, typed, words) => {
  const { phone, page } = await open(path)
  await page.type('提现金额', typed)
  await page.tap('确认')
  // The agreement is checked before the amount: even an empty field gets this toast first.
  expect(phone.toasts).toEqual(['请先勾选相关协议'])
  await phone.pass(3500)
  await page.tap('同意《相关协议》')
  await page.tap('确认')
  expect(phone.toasts[1]).toBe(words)
  expect(page.field('提现金额').value).toBe(typed === '5000' ? '1234.56' : typed)
})

// The type picks the controller: 2, 4 and 5 have one each under `sappUrl3`, while the former form
// goes to the plain controller under `sappUrl2`. The amounts are multiples of 100 below the
// balance of 1234.56, so that nothing cuts or refuses them.
test.each([
  [FORMER, 0, '300.00', 'sappUrl2/tavoapp/PublicCashApplication/draw_money'],
  [ACCOUNT, 2, '300', 'sappUrl3/tavoapp/PublicCashApplicationQnJy/draw_money'],
  [ACCOUNT, 4, '100', 'sappUrl3/tavoapp/PublicCashApplicationQnFh/draw_money'],
  [ACCOUNT, 5, '1200', 'sappUrl3/tavoapp/PublicCashApplicationQnCz/draw_money'],
])('%s of type %i applies for %s', async (path, type, typed, to) => {
  const { phone, page } = await open(path, type)
  await page.type('提现金额', `0${typed}`) // behind the 0 that stands there at first
  await page.tap('同意《相关协议》')
  await page.tap('确认')
  expect(phone.dialogs.text).toContain(`确定申请线下提现嘛，金额为:${typed}元`)
  await phone.dialogs.tap('确认')
  const sent = phone.requests.at(-1)
  expect(`${sent?.base}/${sent?.to}`).toBe(to)
  expect(sent?.fields).toMatchObject({ amount: typed, card_id: '3' })
  // The opener hears of the application, and the form closes, only once the member has tapped the
  // answer away.
  expect(phone.events).toEqual([])
  await page.tap('知道了')
  expect(phone.events).toEqual([{ to: 'account', event: 'draw_money' }])
  expect(page.isOpen).toBe(false)
})

test.each([
  ['1000', '000', '0'],
  ['1050', '050', '50'],
  ['100.50', '00.50', '0.50'],
])('of %s less its 1, %s stays for a digit before it; whoever leaves the field has %s', async (sum, rest, left) => {
  const { page } = await open(FORMER)
  const field = page.field('提现金额')
  await page.type('提现金额', sum)
  await page.type('提现金额', rest)
  expect(field.value).toBe(rest)
  field.dispatchEvent(new Event('change', { bubbles: true }))
  expect(field.value).toBe(left)
})

// Only the late reply is taken and not the function that delivers it, so the balance stays on its
// way to the end of the test.
test('the form can be filled in while its balance is on the way', async () => {
  const phone = testPhone({ replies: { ...replies, assets: lateReply()[0] } })
  await phone.visit(FORMER)
  await phone.pass(1000)
  expect(phone.requests.at(-1)?.to).toMatch(/assets$/)
  expect(document.querySelector('[role=progressbar]')).toBe(null)
})

// 1,234 has to be read as 1234. The 5000 is cut to that, and then fails as no multiple of 100.
test('a balance with signs between thousands limits the amount, too', async () => {
  const { phone, page } = await open(FORMER, 0, '1,234')
  await page.type('提现金额', '5000')
  await page.tap('同意《相关协议》')
  await page.tap('确认')
  expect([page.field('提现金额').value, phone.toasts]).toEqual(['1234', ['提现金额必须为100的整数倍']])
})

test('a lost balance comes with the next tap, and limits what was typed before', async () => {
  const phone = testPhone({ replies: { ...replies, assets: 'lost' } })
  const page = await phone.visit(FORMER)
  await page.type('提现金额', '5000')
  await page.tap('同意《相关协议》')
  // The server answers again before the tap, so the tap itself fetches the balance. The 5000
  // becomes 1200, which passes the checks and reaches the dialog.
  phone.replies.assets = { data: '1200' }
  await page.tap('确认')
  expect(phone.dialogs.text).toContain('金额为:1200元')
})

// The former form can ask for its balance itself, so it stays open and does. The account form only
// knows what it was handed; it closes and sends `draw_money` to its opener instead.
test.each([
  [FORMER, true],
  [ACCOUNT, false],
])('after a lost reply the balance is fetched again: %s', async (path, byItself) => {
  const { phone, page } = await open(path)
  phone.replies.draw_money = 'lost'
  await page.type('提现金额', '300')
  await page.tap('同意《相关协议》')
  await page.tap('确认')
  await phone.dialogs.tap('确认')
  expect(phone.dialogs.text).toContain('结果未知')
  expect(page.isOpen).toBe(byItself)
  expect(byItself ? phone.requests.at(-1)?.to : phone.events[0].event).toMatch(byItself ? /assets$/ : 'draw_money')
})

const LIST = 'html/common/money/cash_assets/apply_draw_list'

test('a rejected application says why where the reviewer wrote it', async () => {
  // A row is waiting with `verify_type` 0 and rejected with 2. The remark on the waiting row and
  // the empty one on the first rejected row must not show, so (备注) is expected once, in the last
  // row.
  const row = (verify_type: number, remark = '') => ({
    amount: '300.00',
    verify_type,
    update_time: '2026-03-10 09:30:00',
    remark,
  })
  const page = await testPhone({
    replies: { 'QnFh/apply_list': { data: [row(0, '无'), row(2), row(2, '请更换银行卡')] } },
  }).visit(LIST, { type: 4 })
  expect(page.text).toMatch(/等待审核 ?2026-03-10 ?300\.00 ?不通过 ?2026-03-10 ?300\.00 ?不通过 ?\(备注\) ?2026-03-10$/)
  await page.tap('(备注)')
  expect(page.text).toContain('请更换银行卡')
})

// Without a type the account list falls back to the plain controller, hence this key.
test('a refused list shows that there is nothing', async () => {
  const page = await testPhone({ replies: { 'PublicCashApplication/apply_list': { err_code: 1, msg: '没有' } } }).visit(
    LIST,
  )
  expect(page.text.match(/暂无数据/g)).toHaveLength(3)
})

// Card 3 was offered at first, and after the reload only card 4 is there. The field has to become
// empty and the application has to stop: money must not go to a card that the member hasn't
// chosen.
test('no other card takes the place of one that is gone', async () => {
  const { phone, page } = await open(ACCOUNT)
  phone.replies.bank_new_manage = { data: [{ ...cards[0], id: 4 }] }
  await page.fire('reload')
  await page.type('提现金额', '300')
  await page.tap('同意《相关协议》')
  await page.tap('确认')
  expect([phone.toasts, page.field('银行卡').value]).toEqual([['请选择银行卡'], ''])
})

test('without a card a tap on its field leads to the form that adds one', async () => {
  const phone = testPhone({ replies: { bank_new_manage: { data: [] }, add_bank_start_data: { data: [] } } })
  const page = await phone.visit(ACCOUNT, { type: 2, money: '500', type_name: '账户提现' })
  await phone.pass(1) // within the moment of its drawing a field takes no click
  page.field('银行卡').click()
  await phone.pass()
  expect([phone.toasts, phone.open.at(-1)]).toEqual([['请先添加银行卡'], 'html-common-money-add_card'])
  // The new card has to be among the replies before the member goes back, as the form reads its
  // cards again on the return.
  phone.replies.bank_new_manage = { data: cards }
  phone.phone.back()
  await phone.pass()
  expect((page.field('银行卡') as HTMLInputElement).value).toBe('工商银行(3445)')
})
