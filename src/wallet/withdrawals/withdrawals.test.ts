/*
 * Covers the two pages that withdraw to a card, from the first balance to the state after the
 * server's answer. The tests type an amount, confirm it and, where money is to move, go through
 * the password pad with `phone.pay`. Many of them change `phone.replies` midway, to see what a
 * page keeps or drops when it reads its cards and balance again.
 */
import { expect, test } from 'vitest'
import { lateReply, testPhone } from '../../testing'

const page = (name: string) => `html/common/money/${name}`
/**
 * The two name fields differ on purpose: `draw_money` shows `b_bank_name` and `adapay_draw` shows
 * `bank_name`, so a mix-up would be seen.
 */
const bankCards = [
  { id: 3, logo: 'a.png', b_bank_name: '工商银行', bank_name: '工行', card_mowei: '1234' },
  { id: 4, logo: 'b.png', b_bank_name: '招商银行', bank_name: '招行', card_mowei: '5678' },
]
const replies = {
  cashWithdrawal: { data: bankCards, usable_assets: '1,200.50' },
  'UserAssets/index': { adapay_assets: { usable_assets: '1200.50' } },
  adapay_bank_card_index: { data: [{ id: 5, logo: 'c.png', bank_name: '建设银行', card_id: '6217001210015678' }] },
}

// The balance is 1,200.50, so 1201 is too much and 1200 is not. Full-width digits and spaces are
// read as 1200. Words that begin with ￥ mean that the amount got through, so no toast may appear;
// every other row expects exactly one.
test.each([
  ['', '请输入正确金额'],
  ['0', '请输入正确金额'],
  ['100.0', '提现金额只能是整数哦'],
  ['1201', '您没这么多钱啊'],
  ['1200', '￥ 1200'],
  ['１ ２００', '￥ 1200'],
  // The server has its own word on that. It must not become 5.
  ['-5', '￥ -5'],
])('an amount of "%s" leads to "%s"', async (amount, told) => {
  const phone = testPhone({ replies })
  const withdrawal = await phone.visit(page('draw_money'))
  await withdrawal.type('金额', amount)
  await withdrawal.tap('确定提现')
  await phone.pass(1500)
  expect([...phone.toasts, withdrawal.text].join()).toContain(told)
  expect(phone.toasts).toHaveLength(told.startsWith('￥') ? 0 : 1)
})

// The first page shows the balance as the server wrote it, the second takes the comma out. Without
// `old` 1 the second page pays to a bank card as well; with it the card is a settlement card,
// named by the last four digits of its number.
test.each([
  ['draw_money', undefined, '1,200.50', '工商银行(1234)'],
  ['adapay_draw', undefined, '1200.50', '工行(1234)'],
  ['adapay_draw', 1, '1200.50', '建设银行(5678)'],
])('%s with old %s shows %s and offers %s first', async (name, old, balance, card) => {
  const phone = testPhone({ replies })
  const withdrawal = await phone.visit(page(name), { old })
  expect(withdrawal.text).toContain(`可提现金额￥${balance}`)
  expect((withdrawal.field('到账银行') as HTMLInputElement).value).toBe(card)
  await withdrawal.tap('全部提现')
  expect(withdrawal.field('金额').value).toBe('1200') // what the checks accept
})

test('the chosen card stays when money moves elsewhere', async () => {
  const phone = testPhone({ replies })
  const elsewhere = await phone.visit(page('page_pay'), { pay_num: 100, r_id: 1 })
  const withdrawal = await phone.visit(page('draw_money'))
  await phone.pass(1) // within the moment of its drawing a field takes no click
  withdrawal.field('到账银行').click()
  await phone.pass()
  await phone.dialogs.tap('招商银行(5678)')
  phone.replies.pay_order = { data: {} }
  await elsewhere.tap('确定支付100元')
  // One request for opening the page and one after the payment elsewhere. Without this check the
  // test would also pass if the page had never read its cards again, and the choice had never been
  // at risk.
  expect(phone.requests.filter(({ to }) => to.endsWith('cashWithdrawal'))).toHaveLength(2)
  expect((withdrawal.field('到账银行') as HTMLInputElement).value).toBe('招商银行(5678)')
})

test('an amount waits for the balance that is on its way', async () => {
  const [late, reply] = lateReply()
  const phone = testPhone({ replies: { cashWithdrawal: late } })
  const withdrawal = await phone.visit(page('draw_money'))
  await withdrawal.type('金额', '100')
  await withdrawal.tap('确定提现')
  // The balance isn't there yet, so the tap may neither complain nor go on. It is not forgotten,
  // though: the same tap leads to the amount once the reply has come.
  expect(phone.toasts).toEqual([])
  reply(replies.cashWithdrawal)
  await phone.pass(1500)
  expect(withdrawal.text).toContain('￥ 100')
})

const challenge = { code: btoa(`${'048'.repeat(128)}101234567`) }

// After a refusal nothing has moved, so amount and card stay for another try. After a lost answer
// the amount goes, so that the same sum isn't sent again by a mere tap, but the card stays. After
// a success the page starts afresh with the first card.
test.each([
  ['a refusal', { err_code: 1, msg: '单日限额已满' }, '100', '招商银行(5678)'],
  ['a lost answer', 'lost', '', '招商银行(5678)'],
  ['a success', { msg: '提现成功' }, '', '工商银行(1234)'],
])(
  'after %s the next withdrawal has the amount and the card that the member expects',
  async (_, draw, amount, card) => {
    const phone = testPhone({ replies: { ...replies, getCode: challenge, 'DrawPay/draw': draw } })
    const withdrawal = await phone.visit(page('draw_money'))
    await phone.pass(1)
    withdrawal.field('到账银行').click()
    await phone.pass()
    await phone.dialogs.tap('招商银行(5678)')
    await withdrawal.type('金额', '100')
    await withdrawal.tap('确定提现')
    await phone.pay(withdrawal)
    expect(phone.requests.find(({ to }) => to.endsWith('draw'))?.fields).toMatchObject({ card_id: '4', money: '100' })
    expect([withdrawal.field('金额').value, withdrawal.field('到账银行').value]).toEqual([amount, card])
  },
)

// A withdrawal in doubt is remembered by the account that the money leaves, not by the page. The
// former application draws on `cash`, as this withdrawal does, and ignores the type it is handed;
// type 2 is `transactions`, so nobody needs to be asked there.
test.each([
  ['the same account', 'apply_draw', true],
  ['another account', 'cash_assets/apply_draw', false],
])('after a withdrawal without an answer an application from %s is asked about: %s', async (_, path, isAsked) => {
  const phone = testPhone({ replies: { ...replies, getCode: challenge, 'DrawPay/draw': 'lost' } })
  const withdrawal = await phone.visit(page('draw_money'))
  await withdrawal.type('金额', '100')
  await withdrawal.tap('确定提现')
  await phone.pay(withdrawal)
  await phone.dialogs.tap('知道了')
  // The application forms use other calls than the withdrawal page, so their replies are added
  // only now. The phone has to stay the same one, as it is the earlier lost answer that counts.
  Object.assign(phone.replies, { bank_new_manage: { data: bankCards }, assets: { data: '1200.00' }, draw_money: {} })
  const application = await phone.visit(page(path), { type: 2, type_name: '提现', money: '1200.00' })
  await application.type('提现金额', '200')
  await application.tap('同意《相关协议》')
  await application.tap('确认')
  await phone.dialogs.tap('确认')
  expect(phone.dialogs.has('再次提交')).toBe(isAsked)
})

// `seen` holds the card after the choice and after each of three reloads: a lost answer, the cards
// in their first order, and a list without the chosen card. Only the last empties the field.
test('only the member changes the card: not a lost answer, nor another order; one that is gone is replaced by none', async () => {
  const phone = testPhone({ replies })
  const withdrawal = await phone.visit(page('draw_money'))
  const card = () => (withdrawal.field('到账银行') as HTMLInputElement).value
  const reload = (cashWithdrawal: object | string) => {
    phone.replies.cashWithdrawal = cashWithdrawal as object
    return withdrawal.fire('reload')
  }
  await phone.pass(1)
  withdrawal.field('到账银行').click()
  await phone.pass()
  await reload({ ...replies.cashWithdrawal, data: bankCards.toReversed() }) // while the sheet shows the former order
  // The sheet lists cards 3 and 4, while the page has 4 and 3 by now. The tap is on the second
  // entry; looked up by its place in the new list it would give card 3.
  await phone.dialogs.tap('招商银行(5678)')
  const seen = [card()]
  for (const answer of ['lost', replies.cashWithdrawal, { ...replies.cashWithdrawal, data: [bankCards[0]] }]) {
    await reload(answer)
    seen.push(card())
  }
  expect(seen).toEqual(['招商银行(5678)', '招商银行(5678)', '招商银行(5678)', ''])
  await withdrawal.type('金额', '100')
  await withdrawal.tap('确定提现')
  await phone.pass(1500)
  expect([phone.toasts.at(-1), withdrawal.has('删除')]).toEqual(['请选择银行卡', false])
})

// An empty list in place of the account's object means that there is no account, which counts as a
// balance of 0.00. The next test leaves `adapay_assets` out altogether: that is no answer, and the
// balance is unknown.
test('who has no account with the payout service has nothing to take out', async () => {
  const phone = testPhone({ replies: { ...replies, 'UserAssets/index': { adapay_assets: [] } } })
  const withdrawal = await phone.visit(page('adapay_draw'), { old: 1 })
  expect([withdrawal.text.includes('￥0.00'), withdrawal.text.includes('没有收到余额')]).toEqual([true, false])
})

// A missing balance doesn't close the page; the member learns of it on confirming. Refused cards
// do close it, once the member has tapped the message away, since without them there is nothing to
// choose.
test('without an answer to the balance nothing can be taken out; refused cards close the page', async () => {
  const phone = testPhone({ replies: { ...replies, 'UserAssets/index': {} } })
  const withdrawal = await phone.visit(page('adapay_draw'), { old: 1 })
  await withdrawal.type('金额', '1')
  await withdrawal.tap('确定提现')
  expect(phone.toasts).toEqual(['余额读取失败，请重试'])
  phone.phone.back()
  phone.replies.adapay_bank_card_index = { err_code: 1, msg: '暂不可用' }
  await phone.visit(page('adapay_draw'), { old: 1 })
  expect(phone.dialogs.text).toContain('暂不可用')
  await phone.dialogs.tap('知道了')
  expect(phone.open).toEqual([])
})

test('without a card the member gets to add one, which is offered then', async () => {
  const phone = testPhone({
    replies: { cashWithdrawal: { data: [], usable_assets: '100' }, add_bank_start_data: { data: [] } },
  })
  const withdrawal = await phone.visit(page('draw_money'))
  await withdrawal.type('金额', '100')
  await withdrawal.tap('确定提现')
  expect([phone.toasts, phone.open.at(-1)]).toEqual([['请先添加银行卡'], 'html-common-money-add_card'])
  // The card is there before the member comes back, because the page reads its cards again on the
  // return and offers the first one.
  phone.replies.cashWithdrawal = replies.cashWithdrawal
  phone.phone.back()
  await phone.pass()
  expect((withdrawal.field('到账银行') as HTMLInputElement).value).toBe('工商银行(1234)')
})
