/*
 * Plays the pages of the cash accounts on a test phone, from the hub with its total to the single
 * accounts and the payout form. Most replies come from `accounts`, and a test changes them midway
 * to stand for money that has moved. The event `draw_money` then makes the hub ask again, or
 * closes an account page and goes on to its opener. A dash in place of a sum means that no balance
 * is known, which is not the same as 0.00.
 */
import { expect, test, vi } from 'vitest'
import { testPhone } from '../../testing'

const amounts = (usable_assets: string, unusable_assets = '0.00') => ({ usable_assets, unusable_assets })
/**
 * The hub's total leaves out `assets`: 10.10 + 0.20 + 0.45 = 10.75 over the other five, with 1.10
 * + 2.20 = 3.30 frozen.
 */
const accounts = {
  assets: amounts('500.00'),
  adapay_assets: amounts('10.10', '1.10'),
  qnpay_assets: amounts('0.20', '2.20'),
  qnpay_rep_assets: amounts('0.00'),
  qnpay_kfb_assets: amounts('0.45'),
  qnpay_rec_assets: amounts('0.00'),
}
const cash = 'html/common/money/'

test('the hub adds up five accounts to the cent, hands them on, and asks again after a withdrawal', async () => {
  const phone = testPhone({ replies: { 'UserAssets/index': accounts } })
  const hub = await phone.visit(`${cash}index`)
  expect(hub.text).toContain('现金总资产10.75元')
  expect(hub.text).toContain('冻结金额：3.30元')
  await hub.tap('查看详情')
  await hub.tap('考证服务费账户') // within 1700 ms: nothing
  expect(phone.open).toEqual(['html-common-money-index', 'html-common-money-new_money'])
  const former = phone.screen('html-common-money-new_money')
  expect(former.text).toContain('500.00')

  // Now 10.10 + 100.20 + 0.45 = 110.75.
  phone.replies['UserAssets/index'] = { ...accounts, qnpay_assets: amounts('100.20') }
  // Going back from the former account is enough to send `draw_money` to the hub.
  phone.phone.back()
  await phone.pass()
  expect(phone.events).toEqual([{ to: 'html-common-money-index', event: 'draw_money' }])
  expect(hub.text).toContain('110.75')
  await hub.tap('转账')
  expect(phone.toasts).toEqual(['敬请期待!'])
})

/**
 * Only one account is named, so the others count as empty and the total is 12.00.
 */
const later = { qnpay_assets: amounts('12.00') }
test.each([
  ['reads what has come in overnight', () => later, '12.00元'],
  [
    'reads it also when the session has run out',
    ({ public_tk }: Record<string, string>) => (public_tk === 'old' ? { err_code: 300 } : later),
    '12.00元',
  ],
  ['still reads the older sums while there is no network', 'lost' as const, '10.75元'],
])('who comes back to the hub in the morning %s', async (_what, answer, total) => {
  vi.setSystemTime('2027-01-07T23:00+08:00')
  const phone = testPhone({
    store: { is_login: '1', public_tk: 'old', my_data: '{"id":1,"mobile":"13800000001"}' },
    secrets: { login_credential: 'secret1' },
    replies: {
      'UserAssets/index': accounts,
      'NewLogin/initialData': { a: '' },
      'NewLogin/doLogin': { public_tk: 'new', data: { id: 1, mobile: '13800000001' } },
    },
  })
  const hub = await phone.visit(`${cash}index`)
  phone.replies['UserAssets/index'] = answer
  // Eight hours asleep, from 23:00 to the next morning. The hub was read before that, so 10.75 is
  // what it falls back on when the line is dead, without a toast.
  phone.device.wake(8 * 3_600_000)
  await phone.pass(50)
  expect([hub.text.includes(`现金总资产${total}`), phone.toasts]).toEqual([true, []])
})

test('an account that the server leaves out counts as empty', async () => {
  const phone = testPhone({
    replies: { 'UserAssets/index': { assets: amounts('1.00'), qnpay_assets: amounts('7.50'), adapay_assets: [] } },
  })
  // An empty array stands for no account here, and the 1.00 in `assets` is not part of the total.
  expect((await phone.visit(`${cash}index`)).text).toContain('现金总资产7.50元')
})

test('a hub whose call is refused says why and shows no sums, and can be asked again', async () => {
  const phone = testPhone({ replies: { 'UserAssets/index': { err_code: 1, msg: '稍后再试' } } })
  const hub = await phone.visit(`${cash}index`)
  // One toast gives the reason, and the total is a dash rather than a zero.
  expect([phone.toasts, hub.text.includes('现金总资产—')]).toEqual([['稍后再试'], true])
  phone.replies['UserAssets/index'] = accounts
  await hub.tap('没有收到数据，点击重试')
  expect(hub.text).toContain('现金总资产10.75元')
})

test('an account whose balance is refused shows that in its place, and says nothing more', async () => {
  const phone = testPhone({ replies: { 'UserAssets/index': { err_code: 1, msg: '稍后再试' } } })
  // Nothing is handed over here, so the page has to fetch its balance itself. `balanceOf` does so
  // silently, which is why no toast comes.
  const account = await phone.visit(`${cash}exam_fwf`)
  expect([account.text.includes('可用金额（元）—'), phone.toasts]).toEqual([true, []])
  phone.replies['UserAssets/index'] = accounts
  await account.tap('没有收到数据，点击重试')
  expect(account.text).toContain('可用金额（元）10.10')
})

test('an account shows what it was handed, then where the money comes from, and goes when a withdrawal was applied for', async () => {
  const phone = testPhone({ replies: { 'QNPayDeal/qnpay_bill': { yxg_available_overage: '607.50' } } })
  await phone.blankPage('hub')
  // No reply for `UserAssets/index` is laid down: 0.20 and 2.20 can only come from `all_data`.
  const page = await phone.visit(`${cash}cash_assets/qnpay_deal`, { all_data: accounts }, { opener: 'hub' })
  expect(page.text).toContain('总金额（元）0.20冻结金额（元） 2.20')
  expect(page.text).toContain('优先股可用金额(元)607.50')
  await page.tap('线下提现')
  expect(phone.phone.pages.find('html-common-money-cash_assets-apply_draw')?.extras).toEqual({
    type: 2,
    money: '0.20',
    type_name: '交易服务费账户提现',
  })
  // Word of a withdrawal closes the page, and the opener hears it too.
  await page.fire('draw_money')
  expect(page.isOpen).toBe(false)
  expect(phone.events).toEqual([{ to: 'hub', event: 'draw_money' }])
})

test('after a payout every open balance is asked for again, in place', async () => {
  const card = { id: 5, bank_name: '建设银行', card_id: '6217001210015678' }
  const phone = testPhone({
    replies: { 'UserAssets/index': accounts, adapay_bank_card_index: { data: [card] }, 'AdaPayDraw/draw': {} },
  })
  const hub = await phone.visit(`${cash}index`)
  const account = await phone.visit(`${cash}service_assets`, { all_data: accounts })
  const form = await phone.visit(`${cash}adapay_draw`, { old: 1 })
  await form.type('金额', '10')
  await form.tap('确定提现')
  // A payout of 10 leaves 0.10 of 10.10, so the hub comes to 0.10 + 0.20 + 0.45 = 0.75.
  phone.replies['UserAssets/index'] = { ...accounts, adapay_assets: amounts('0.10') }
  await phone.pay(form)
  const [total, balance] = ['现金总资产0.75元', '0.10']
  expect([hub.text, account.text, form.text]).toEqual(
    [total, `（元）${balance}`, `￥${balance}`].map((sum) => expect.stringContaining(sum)),
  )
  expect(form.field('金额').value).toBe('')
  // After money has moved the old sum may be wrong, so a lost call leaves a dash, unlike after a
  // night's sleep.
  phone.replies['UserAssets/index'] = 'lost'
  await hub.fire('draw_money')
  expect(hub.text).toContain('现金总资产—')
})

test('who has no fund account has nothing there, and nothing to ask for again', async () => {
  const phone = testPhone({ replies: { 'McbTrade/index_new': { assert_data: [] } } })
  const page = await phone.visit(`${cash}cash_assets/qnpay_rec`, { all_data: accounts })
  // An empty list is a proper answer: it shows 0.00 and offers no retry.
  expect([page.text.includes('总金额（元）0.00'), page.text.includes('点击重试')]).toEqual([true, false])
})

test('the total of the recharge account leaves out what borrowed coins were sold for', async () => {
  const phone = testPhone({
    replies: { 'McbTrade/index_new': { assert_data: { ...amounts('10.5', '2.25'), bond: '100', mcb_sale: '30' } } },
  })
  const page = await phone.visit(`${cash}cash_assets/qnpay_rec`, { all_data: accounts })
  // 10.5 + 2.25 + 100 = 112.75; the 30 of `mcb_sale` stays out.
  expect(page.text).toContain('总金额（元）112.75')
})
