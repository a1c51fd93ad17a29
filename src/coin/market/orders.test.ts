import { expect, test } from 'vitest'
import { lateReply, testPhone } from '../../testing'

const page = (name: string) => `html/common/mcb_transaction/${name}`
const loan = { sell_id: 91, not_coin_num: 3000, status: 2, is_back: 0 }
const [BUY, SELL] = [
  ['买入数量(100的整数倍)', '买入单价(0.01至1)'],
  ['卖出数量(100的整数倍)', '卖出单价(0.01至1)'],
]

/** The form with count and price typed, and its button tapped. */
async function ordered(name: string, count: string, price: string, replies = {}) {
  const phone = testPhone({ replies })
  await phone.blankPage('opener')
  const form = await phone.visit(page(name), { d: loan }, { opener: 'opener' })
  const [countField, priceField] = name === 'mcb_purchase' || name === 'liquidation' ? BUY : SELL
  await form.type(countField, count)
  await form.type(priceField, price)
  if (name === 'short_sell') await form.tap('勾选代表同意')
  await form.tap(name === 'mcb_purchase' || name === 'liquidation' ? '确定并付款' : '确定卖出')
  return { phone, form }
}

test.each([
  ['mcb_purchase', '150', '0.5', '请输入正确的购买数量'],
  ['mcb_sell', '99', '0.5', '请输入正确的卖出数量'],
  ['short_sell', '', '', '请输入正确的卖出数量'],
  ['liquidation', '50', '0.5', '请输入正确的平仓数量'],
  ['liquidation', '4000', '0.5', '买入数量超出需要还币的数量'],
  ['mcb_purchase', '1e2', '0.5', '请输入正确的购买数量'],
  ['mcb_purchase', '-100', '0.5', '请输入正确的购买数量'],
  ['mcb_sell', '100', '1.01', '请输入正确的单价'],
  ['mcb_sell', '100', '0.005', '请输入正确的单价'],
  ['mcb_sell', '100', '5e-1', '请输入正确的单价'],
  ['mcb_purchase', '100', '0.125', '单价的小数点后不可超过2位'],
  ['liquidation', '100', '0.100', '单价不可超过2位小数'],
])('%s refuses %s coins at %s: %s', async (name, count, price, told) => {
  const { phone } = await ordered(name, count, price)
  expect([phone.toasts, phone.requests]).toEqual([[told], []])
})

test.each([
  ['mcb_purchase', 'buy_mcb_by_have', '0100', '0.10', '确定买入0100个金币吗，单价0.10元，总价10.00元', {}],
  ['mcb_sell', 'sell_mcb_by_have', '1000', '1.000', '确定卖出1000个金币吗，单价1.000元，总价1000.00元', {}],
  ['short_sell', 'sell_mcb_by_borrow', '200', '0.35', '确定卖出200个金币吗，单价0.35元，总价70.00元', {}],
  [
    'liquidation',
    'buy_mcb_by_borrow',
    '3000',
    '0.45',
    '确定买入3000个金币吗，单价0.45元，总价1350.00元，买入后将直接还币',
    { sell_id: '91' },
  ],
])(
  '%s asks, sends what was typed, and closes once its answer is read',
  async (name, action, count, price, asked, more) => {
    const { phone, form } = await ordered(name, count, price, { [action]: { msg: '委托成功' } })
    expect(form.text).toContain(asked)
    await form.tap('取消')
    expect(phone.requests).toEqual([])
    await form.tap(name === 'mcb_purchase' || name === 'liquidation' ? '确定并付款' : '确定卖出')
    await form.tap('确定')
    const { public_tk, uuid, ...sent } = phone.requests[0].fields
    expect(sent).toEqual({ coin_num: count, unit_prise: price, ...more })
    expect([form.text.includes('委托成功'), phone.events]).toEqual([true, []])
    await form.tap('知道了')
    expect([form.isOpen, phone.events]).toEqual([false, [{ to: 'opener', event: 'reload', payload: undefined }]])
  },
)

test('blanks and the signs of a Chinese keyboard are read as they are meant, and a huge sum stays a number', async () => {
  const { phone, form } = await ordered('mcb_purchase', '１００ ', ' ０。５', { buy_mcb_by_have: {} })
  expect(form.text).toContain('确定买入100个金币吗，单价0.5元，总价50.00元')
  await form.tap('确定')
  expect(phone.requests[0].fields).toMatchObject({ coin_num: '100', unit_prise: '0.5' })
  const huge = await ordered('mcb_purchase', '1'.padEnd(24, '0'), '0.3')
  expect(huge.form.text).not.toContain('e+')
})

test('a refused order and one whose reply is lost leave the form as it is; after the latter the page below looks anew', async () => {
  const answers = [{ err_code: 1, msg: '休市中' }, 'lost']
  const { phone, form } = await ordered('mcb_purchase', '300', '0.36', { buy_mcb_by_have: () => answers.shift()! })
  await form.tap('确定')
  await form.tap('知道了')
  await form.tap('确定并付款')
  await form.tap('确定')
  expect(phone.dialogs.text).toContain('结果未知')
  await phone.pass(60_000)
  expect([phone.requests.length, form.field(BUY[0]).value]).toEqual([2, '300'])
  expect(phone.events).toEqual([{ to: 'opener', event: 'reload', payload: undefined }])
})

test('who borrows agrees first', async () => {
  const phone = testPhone()
  const form = await phone.visit(page('short_sell'))
  await form.tap('确定卖出')
  expect(phone.toasts).toEqual(['请先勾选《借币协议》'])
  await form.tap('《借币协议》')
  expect(phone.screen('html-common-mcb_transaction-mcb_rule').text).toContain('借币数量以实际卖出的数量为准')
})

const order = (status: number, is_able = 1) => ({
  id: status + 1,
  all_coin_num: 4000,
  unit_prise: '0.48',
  cur_prise: '576.00',
  current_coin_num: 1200,
  status: `${status}`,
  is_able: `${is_able}`,
  buy_type: 1,
  create_time: '2026-12-31 10:31:55',
  list: [{ coin_num: 1200, unit_prise: '0.47', total_prise: '564.00', create_time: '2026-12-31 10:36:12' }],
})

test.each([
  ['pay_list', order(0), '挂买总金额:1920.00元状态:待匹配买入', true],
  ['pay_history_list', order(0), '挂买总金额:576.00元状态:待匹配买入', false],
  ['sell_list', order(1), '当前卖出总金额:576.00元状态:部分卖出', true],
  ['sell_list', order(2), '当前卖出总金额:576.00元状态:全部卖出', false],
  ['sell_history_list', order(1), '卖出总金额:576.00元状态:部分卖出', false],
  ['pay_list', order(1, 0), '当前买入总金额:576.00元状态:已取消', false],
])('%s shows an order', async (name, it, shown, canCancel) => {
  const phone = testPhone({ replies: { y_list: { data: [it] }, l_list: { data: [it] } } })
  const list = await phone.visit(page(name))
  expect([list.text.replace(/\s/g, ''), list.has('撤销')]).toEqual([expect.stringContaining(shown), canCancel])
})

test.each([
  ['pay_list', '暂无数据'],
  ['borrow_list', '暂无更多数据'],
  ['liquidation_list', '暂无数据'],
])('%s tells a refusal from an empty list', async (name, empty) => {
  const replies = [{ err_code: 1, msg: '系统繁忙' }, { data: [] }]
  const answer = () => replies[0]
  const phone = testPhone({ replies: { buy_list: answer, borrow_list: answer, borrow_list_detail: answer } })
  const list = await phone.visit(page(name), { d: loan })
  expect([list.has('系统繁忙'), list.has(empty)]).toEqual([true, false])
  replies.shift()
  await list.fire('reload')
  expect(list.has(empty)).toBe(true)
})

test('an order is cancelled after a question, and the list begins anew, also when somebody was faster', async () => {
  const answers = [{ err_code: 1, msg: '已成交，不能撤销' }, { msg: '撤销成功' }]
  const phone = testPhone({
    replies: { buy_list: { data: [order(0)] }, cancel_buy_order_redis: () => answers.shift()! },
  })
  const list = await phone.visit(page('pay_list'))
  const asked = () => phone.requests.filter(({ to }) => to.endsWith('buy_list')).length
  for (const [button, lists] of [
    ['取消', 1],
    ['确认', 2],
    ['确认', 3],
  ] as const) {
    await list.tap('撤销')
    await phone.dialogs.tap(button)
    if (button === '确认') await list.tap('知道了')
    expect(asked()).toBe(lists)
  }
  expect(phone.requests[1].fields).toMatchObject({ buy_id: '1' })
})

test('after a lost answer all pages are asked for again, and the member can go on meanwhile', async () => {
  const orders = Array.from({ length: 11 }, (_, id) => ({ ...order(0), id }))
  const pageOf = (p: unknown) => ({ data: p === '1' ? orders.slice(0, 10) : orders.slice(10) })
  const phone = testPhone({ replies: { buy_list: ({ p }) => pageOf(p), cancel_buy_order_redis: 'lost' } })
  const list = await phone.visit(page('pay_list'))
  await list.tap('点击加载更多')
  const [late, answer] = lateReply()
  phone.replies.buy_list = ({ p }) => (p === '1' ? pageOf(p) : late())
  await list.tap('撤销')
  await phone.dialogs.tap('确认')
  await phone.pass(1000)
  expect([phone.requests.at(-1)?.fields.p, document.querySelector('[role=progressbar]')]).toEqual(['2', null])
  answer({ data: [] })
  await phone.pass(1)
  expect(list.buttons.filter((text) => text === '撤销')).toHaveLength(10)
})

test('once a waiting repayment is cancelled, its loan is read anew', async () => {
  const waiting = { id: 7, status: 0, is_able: 1 }
  const phone = testPhone({
    replies: {
      borrow_list: { data: [{ ...loan, is_back: 2 }] },
      borrow_list_detail: { data: [waiting] },
      cancel_buy_order_redis: { msg: '撤销成功' },
    },
  })
  const loans = await phone.visit(page('borrow_list'))
  await loans.tap('还币中')
  await loans.tap('继续还币')
  phone.replies.borrow_list = { data: [{ ...loan, is_back: 0 }] }
  const repayments = phone.screen('html-common-mcb_transaction-liquidation_list')
  await repayments.tap('撤销')
  await phone.dialogs.tap('确认')
  await repayments.tap('知道了')
  phone.phone.back()
  await phone.pass(1000)
  await loans.tap('待还币')
  await loans.tap('还币')
  expect(phone.open).toContain('html-common-mcb_transaction-liquidation')
})

test('the fills of an own order have their own price, those of a repayment the price of the order', async () => {
  const phone = testPhone()
  const own = await phone.visit(page('mcb_sell_detail'), { d: order(1) })
  expect(own.text).toContain('当前卖出总金额:576.00元')
  expect(own.text).toContain('当前卖出:1200(个)金额:564.00(元)单价:0.47(元)')
  const repaid = { types: '部分还币', unit_prise: '0.45', status: 1, detail_data: [{ coin_num: 5, total_prise: '2' }] }
  const back = await phone.visit(page('liquidation_detail'), { d: repaid })
  expect(back.text).toContain('当前还币:5(个)金额:2(元)单价:0.45(元)')
})

test.each([
  [{ is_back: '2', status: 0 }, 'liquidation_list'],
  [{ is_back: 1, status: '2' }, 'liquidation'],
  [{ is_back: 0, status: 1 }, undefined],
])('a loan of %j leads to %s', async (state, opened) => {
  const phone = testPhone({ replies: { borrow_list: { data: [{ ...loan, ...state }] }, borrow_list_detail: {} } })
  const loans = await phone.visit(page('borrow_list'))
  await loans.tap('还币中')
  await loans.tap('继续还币')
  expect(phone.open.slice(1)).toEqual(opened ? [`html-common-mcb_transaction-${opened}`] : [])
  expect(phone.dialogs.text.includes('尚未卖完无需还币')).toBe(!opened)
})

test('the tabs of loans say whose they are, and keep what they have', async () => {
  const ten = Array.from({ length: 10 }, () => loan)
  const phone = testPhone({ replies: { borrow_list: ({ p }) => ({ data: p === '1' ? ten : [loan] }) } })
  const loans = await phone.visit(page('borrow_list'))
  await loans.tap('点击加载更多')
  await loans.tap('已还币')
  await loans.tap('待卖出')
  const sent = phone.requests.map(({ fields: { type, p, t, buy_type } }) => [type, p, t, buy_type].join())
  expect(sent).toEqual(['1,1,,2', '1,2,1,2', '4,1,,2'])
  expect(loans.has('暂无更多数据')).toBe(true)
})
