import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const page = (name: string) => `html/common/mcb_transaction/${name}`
const snapshot = {
  yesterday_data: [{ prise: '0.36', prise_time: '2026-12-30 00:00:00' }],
  mcb_data: { gold_coin: 3400, frozen_gold_coin: 200 },
  assert_data: { usable_assets: 100.5, unusable_assets: '20', bond: 3.333 },
  now_time: '2026-12-31 10:00:00',
  now_data: [
    ['1000', '0.36'],
    ['1010', '0.37'],
  ],
}

test.each([
  ['2026-12-31 09:59:59', '休市中'],
  ['2026-12-31 10:00:00', '交易中2026-12-31 10:00-22:00'],
  ['2026-12-31 21:59:59', '交易中2026-12-31 10:00-22:00'],
  ['2026-12-31 22:00:00', '休市中'],
])('at %s the exchange says %s', async (now_time, state) => {
  const phone = testPhone({ replies: { 'McbTrade/index': { ...snapshot, now_time } } })
  expect((await phone.visit(page('index'))).text).toContain(`交易中心${state}`)
})

test('who looks on, or comes back after hours, reads that the exchange has closed', async () => {
  const phone = testPhone({ replies: { 'McbTrade/index': { ...snapshot, now_time: '2026-12-31 21:59:58' } } })
  const centre = await phone.visit(page('index'))
  await phone.pass(1000)
  expect(centre.text).toContain('交易中')
  await phone.pass(1000)
  expect(centre.text).toContain('休市中')
})

test('the trading centre shows both accounts, also for who has neither, nor a price of yesterday', async () => {
  const phone = testPhone({ replies: { 'McbTrade/index': snapshot } })
  const centre = await phone.visit(page('index'))
  expect(centre.text).toContain('金币账户3400冻结金币:200资金账户123.83冻结资金:20昨日均价:0.36')
  phone.replies['McbTrade/index'] = { ...snapshot, yesterday_data: [], mcb_data: [], assert_data: [] }
  await centre.tap('刷新')
  expect(centre.text).toContain('金币账户0冻结金币:0资金账户0.00冻结资金:0昨日均价:—')
})

test('another day is searched once, and an answer to an earlier one is dropped', async () => {
  const answers: ((reply: object) => void)[] = []
  const phone = testPhone({
    replies: { 'McbTrade/index': snapshot, average_price: () => new Promise((done) => answers.push(done)) },
  })
  const centre = await phone.visit(page('index'))
  const searched = () => phone.requests.filter(({ to }) => to.endsWith('average_price')).map(({ fields }) => fields.t)
  const pick = async (now: string, day: string) => {
    await centre.tap(now)
    await phone.dialogs.tap(day)
    await phone.dialogs.tap('确认')
    await centre.tap('检索')
  }
  await centre.tap('检索')
  await pick('2026-12-31', '30日')
  await centre.tap('检索')
  await pick('2026-12-30', '29日')
  expect(searched()).toEqual(['2026-12-30', '2026-12-29'])
  answers[1]({ data: { 0: ['1000', '0.50'], 2: ['1020', '0.60'] } }) // nothing was sold between
  await phone.pass()
  answers[0]({
    data: [
      ['1000', '0.80'],
      ['1010', '0.90'],
    ],
  })
  await phone.pass(1000)
  expect([centre.text.includes('10:200.60'), centre.text.includes('10:100.90')]).toEqual([true, false])
})

test('who may borrow gets to the account, who may not yet to where it is opened', async () => {
  const phone = testPhone({
    replies: { 'McbTrade/index': snapshot, is_activate: { err_code: 1, msg: '未激活' }, borrow_info: {} },
  })
  const centre = await phone.visit(page('index'))
  await centre.tap('借币')
  const activation = phone.screen('html-common-mcb_transaction-borrow_mcb')
  await activation.tap('立即激活')
  await activation.tap('确认并开通')
  expect(phone.toasts).toEqual(['请先勾选 《金币用户服务合同》 以及 《金币借取协议》'])
  await activation.tap('勾选代表同意')
  phone.replies.activate_account = { msg: '激活成功' }
  await activation.tap('确认并开通')
  await activation.tap('知道了')
  expect(phone.open).toEqual([page('index'), page('borrow_mcb_index')].map((path) => path.replaceAll('/', '-')))
})

test.each([
  [0, 'mcb_change', '金币交易账户'],
  [1, 'mcb_change_out', '原账户'],
])('with old %s coins go through %s to the %s', async (old, action, target) => {
  const phone = testPhone({ replies: { [action]: { msg: '转入成功' }, mcb_trade_account: {} } })
  const accounts = await phone.visit('html/common/dawn_circle/all_bill')
  const transfer = await phone.visit(page('mcb_change'), { old })
  await transfer.type('请输入转入数量', '-5')
  await transfer.tap('确定转入')
  expect(phone.toasts).toEqual(['请输入正确的转入数量'])
  await transfer.type('请输入转入数量', '150')
  await transfer.tap('确定转入')
  expect(transfer.text).toContain(`确定将150个金币转至${target}吗？`)
  await transfer.tap('确定')
  await phone.pass(1000)
  expect(transfer.text).toContain(`￥ 150转入${target}`)
  await phone.pay(transfer)
  await transfer.tap('知道了')
  expect(phone.requests.at(-2)).toMatchObject({ to: `mcb/McbTrade/${action}`, fields: { coin_num: '150' } })
  expect([transfer.isOpen, accounts.isOpen, phone.events.at(-1)?.event]).toEqual([false, true, 'reload'])
})

test('the notice can be accepted after six seconds, and is remembered then', async () => {
  const phone = testPhone({ replies: { read_agreement: { err_code: 1, msg: '稍后再试' }, 'McbTrade/index': snapshot } })
  const notice = await phone.visit(page('read_agreement'))
  for (const [seconds, button] of [
    [1, '我已仔细阅读5s'],
    [4, '我已仔细阅读1s'],
    [1, '我已仔细阅读'],
  ] as const) {
    await phone.pass(seconds * 1000)
    expect([notice.buttons.at(-1), (notice.target(button) as HTMLButtonElement).disabled]).toEqual([
      button,
      button !== '我已仔细阅读',
    ])
  }
  await notice.tap('我已仔细阅读')
  expect([phone.toasts, phone.stored('is_read_mcb')]).toEqual([['稍后再试'], null])
  phone.replies.read_agreement = {}
  await notice.tap('我已仔细阅读')
  expect([phone.stored('is_read_mcb'), phone.open]).toEqual(['1', ['html-common-mcb_transaction-index']])
})
