/*
 * Follows the company's bill and its bank cards through a test phone whose replies depend on what
 * was asked. The clock is set before the bill is opened, since the months on offer hang on it. For
 * the cards, list and form are open together, which shows whether a change in one reaches the
 * other.
 */
import { expect, test, vi } from 'vitest'
import { testPhone } from '../../testing'

const money = 'html/common/service_system/agent/agent_money/'
/**
 * Type 0 is income and 1 is spending, as the signs in the expected texts show.
 */
const entry = (inout_type: number, remark: string) => ({ inout_type, remark, inout_money: '10.00' })

test('income stands first; a month shows its own bills only', async () => {
  const months: Record<string, object> = {
    '2026-11': { msg: '共1条', data: [entry(0, '十一月')] },
    '2026-10': { err_code: 1, msg: '该月暂无账单' },
  }
  // Makes six entries, spending and income in turn. The page must put the three incomes first and
  // keep the order within each kind, so the last income, 差旅费退回, stands right before the first
  // spending, 佣金.
  const first = ['佣金', '办公费', '差旅费'].flatMap((remark) => [entry(1, remark), entry(0, `${remark}退回`)])
  // Without a month the key is the text "undefined", which no month has, so the mixed entries are
  // the answer.
  const phone = testPhone({ replies: { billDetails: ({ time }) => months[`${time}`] ?? { data: first } } })
  vi.setSystemTime('2026-12-15T12:00+08:00')
  const page = await phone.visit(`${money}bill_details`)
  expect(page.text).toContain('收入-差旅费退回+10.00元支出-佣金-10.00元')
  const choose = async (month: string) => {
    await page.tap(page.buttons[2])
    await phone.dialogs.tap(month)
    await phone.dialogs.tap('确认')
    await phone.pass(3500)
  }
  await choose('11月')
  // The month's one entry replaces the earlier ones instead of joining them, and nothing more is
  // on offer below it.
  expect([page.has('收入-十一月'), page.has('支出-佣金'), page.has('上拉显示更多')]).toEqual([true, false, false])
  await choose('10月')
  expect(page.text).toContain('暂时无账单')
  // The message of a good reply is shown as well as that of a refusal.
  expect(phone.toasts).toEqual(['共1条', '该月暂无账单'])
  await page.tap('全部账单')
  // Going back to all bills starts at page 1 again.
  expect(phone.requests.at(-1)?.fields.page).toBe('1')
})

test('a card shows its last group, and is gone once it is unbound', async () => {
  const card = { id: 81, bank_name: '工商银行', card_no: '6222 0202 0011 2233' }
  const phone = testPhone({ replies: { bankManage: { data: [card] }, relieveBankCard: {} } })
  const page = await phone.visit(`${money}bank_card`, {}, { id: 'list' })
  expect(page.text).toContain('**** **** **** 2233')
  await page.tap('工商银行**** **** **** 2233')
  const details = phone.screen(phone.open.at(-1) ?? '')
  expect(details.text).toContain('**** **** **** 2233')
  await details.tap('解除绑定')
  // The first request, for the list, is left out. After the unbinding the list is asked for again,
  // and that call carries no id.
  expect(phone.requests.slice(1).map(({ fields, to }) => [to.split('/').at(-1), fields.id])).toEqual([
    ['relieveBankCard', '81'],
    ['bankManage', undefined],
  ])
})

test('a new card stands in the list once it is bound', async () => {
  const cards: object[] = []
  const phone = testPhone({
    replies: {
      // A function, so that asking again after the binding finds the new card; a fixed reply would
      // be made before it exists.
      bankManage: () => ({ data: cards }),
      addBankStartData: { data: [{ id: 3, bank_name: '招商银行' }] },
      // `push` returns the new length, so the reply's data is 1 here.
      addBankTL: ({ card_no }) => ({ data: cards.push({ id: 82, bank_name: '招商银行', card_no }) }),
    },
  })
  const list = await phone.visit(`${money}bank_card`, {}, { id: 'list' })
  await list.tap('添加银行卡')
  const form = phone.screen(phone.open.at(-1) ?? '')
  await form.type('银行卡号', '6222 0202 0011 2233')
  await form.type('开户支行', '杭州文三路支行')
  await phone.pass(1) // within the moment of its drawing a field takes no click
  await form.tap('银行名称')
  await phone.dialogs.tap('招商银行')
  await form.tap('添加银行卡')
  // The form has closed by itself, and the list beneath it already has the card without a new
  // visit.
  expect([phone.open, list.has('招商银行')]).toEqual([['list'], true])
})
