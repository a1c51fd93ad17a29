/*
 * Drives the coin and warrant pages through a simulated phone: `testPhone` takes canned server
 * replies, `visit` opens a page, and taps and typing work on what it shows. A reply is looked up
 * by the name of its call, so a test changes the server's mind by assigning to `phone.replies`
 * between two steps. An `err_code` such as 1 stands for a refusal and `'lost'` for an answer that
 * never arrives. The results are read from the page's text and from what the phone recorded:
 * toasts, dialogs, requests, events and open pages.
 */
import { expect, test } from 'vitest'
import { type TestPhone, testPhone } from '../../testing'

const page = (name: string) => `html/common/dawn_circle/${name}`
const holdings = { 'MyMcBi/NewIndex': { mc_y_coin: 860, mc_j_coin: 3400, zs_coin: 12 } }
const warrants = { 'DigitalWarrants/all_list': { one_num: 12000, two_num: 0 } }

test('the hub shows all that there is, and asks again when a page that may have changed it closes', async () => {
  const phone = testPhone({ replies: { ...holdings, ...warrants } })
  const hub = await phone.visit(page('index'), { type: 'all' })
  expect(hub.text).toContain('860银币(个)3400金币(个)12钻石币(个)')
  expect([hub.has('数字权证Ⅰ类:12000股'), hub.has('数字权证Ⅱ类:0股')]).toEqual([true, true])
  await hub.tap('兑换金融资产')
  expect(phone.toasts).toEqual(['敬请期待'])

  // Both calls are refused now, but the page treats them differently: the warrants keep their
  // earlier 12000, while the coin amounts turn into a dash.
  phone.replies['MyMcBi/NewIndex'] = { err_code: 1, msg: '稍后再试' }
  phone.replies['DigitalWarrants/all_list'] = { err_code: 1, msg: '' }
  await phone.pass(3500)
  await hub.fire('back')
  expect([phone.toasts.at(-1), hub.has('数字权证Ⅰ类:12000股')]).toEqual(['稍后再试', true])
  expect(hub.text).toContain('—金币(个)')
  // Only the coin call gets its good answer back, so the 3400 after the tap must come from a new
  // request.
  phone.replies['MyMcBi/NewIndex'] = holdings['MyMcBi/NewIndex']
  await hub.tap('没有收到数据，点击重试')
  expect(hub.text).toContain('3400金币(个)')
})

/**
 * Ids of open pages: the path with dashes in place of slashes.
 */
const INTO = {
  centre: 'html-common-mcb_transaction-index',
  notice: 'html-common-mcb_transaction-read_agreement',
}
// After the name, each row gives the stored flag, the answer to `is_read`, the page that opens and
// the flag stored afterwards. The first row would lead to the notice if its answer counted, so
// reaching the centre proves that the stored flag wins. A lost answer opens nothing and stores
// nothing.
test.each([
  ['is known to have read the notice', '1', { err_code: 1 }, INTO.centre, '1'],
  ['has read it elsewhere', '', { err_code: 0 }, INTO.centre, '1'],
  ['has not read it', '', { err_code: '1' }, INTO.notice, null],
  ['gets no answer', '', 'lost' as const, undefined, null],
])('into the market: who %s', async (_who, is_read_mcb, is_read, opened, remembered) => {
  // An empty flag leaves the key out of the store altogether, which is why `stored` gives null
  // when nothing was remembered.
  const phone = testPhone({
    store: is_read_mcb ? { is_read_mcb } : {},
    replies: {
      mcb_trade_account: { mcb_data: [], old_mcb_data: { coin_num: '3200' } },
      password_verify: { err_code: 2, msg: '支付密码错误' },
      is_read,
      'McbTrade/index': {},
    },
  })
  const accounts = await phone.visit(page('all_bill'))
  expect(accounts.text).toContain('原账户金币总数3200')
  expect(accounts.text).toContain('交易账户金币总数0')
  await accounts.tap('金币交易')
  await phone.pay(accounts)
  // A wrong password opens nothing: the one open page is the accounts page itself, so a page that
  // follows it stands at index 1.
  expect([phone.toasts, phone.open.length]).toEqual([['支付密码错误'], 1])
  phone.replies.password_verify = {}
  await accounts.tap('金币交易')
  await phone.pay(accounts)
  expect([phone.open[1], phone.stored('is_read_mcb')]).toEqual([opened, remembered])
})

test('the back key closes the keypad first, then tells the hub', async () => {
  const phone = testPhone({ replies: { ...holdings, ...warrants, mcb_trade_account: {} } })
  await phone.visit(page('index'))
  const accounts = await phone.visit(page('all_bill'))
  await accounts.tap('金币交易')
  await phone.pass(1000)
  phone.phone.back()
  await phone.pass()
  // The first back only takes the keypad away. The second closes the page and sends the hub the
  // same `back` event that the first test fires by hand.
  expect([phone.events, accounts.has('请输入支付密码')]).toEqual([[], false])
  phone.phone.back()
  await phone.pass()
  expect([phone.events, accounts.isOpen]).toEqual([
    [{ to: 'html-common-dawn_circle-index', event: 'back', payload: {} }],
    false,
  ])
})

/**
 * `more` is spread last, so a test can replace the time or the amount too.
 */
const movement = (coin_num: number, more = {}) => ({ coin_num, create_time: '2026-12-31 10:42:07', ...more })

test('a page of a ledger that was refused or lost is asked for again, and a later refusal ends it', async () => {
  // Six rows leave the ledger open for more, whereas the single row in the next test ends it at
  // once.
  const six = Array.from({ length: 6 }, () => movement(5, { source_name: '红包', remark: '恭喜发财' }))
  // Opening the page uses up the first answer and the four taps the rest: refused, six rows, lost,
  // six rows, refused. The page number moves on only after rows have arrived, so the requests
  // carry none, none, 2, 2, 3, and 12 rows are shown. The last refusal is told as the end of the
  // list, not in the server's words.
  const answers = [{ err_code: 1, msg: '稍后再试' }, { data: six }, 'lost', { data: six }, { err_code: 1, msg: '没有' }]
  const phone = testPhone({ replies: { NewDetailed: () => answers.shift()! } })
  const ledger = await phone.visit(page('billing_details'), { is_frozen: 1 })
  for (let i = 0; i < 4; i++) {
    await ledger.tap('上拉显示更多')
    await phone.pass(3500)
  }
  expect(phone.requests.map(({ fields: { page, is_frozen } }) => [page, is_frozen])).toEqual(
    [undefined, undefined, '2', '2', '3'].map((page) => [page, '1']),
  )
  expect(phone.toasts).toEqual(['稍后再试', 'error', '没有更多数据了'])
  expect(ledger.text.match(/红包2026-12-31 10:42恭喜发财\+5/g)).toHaveLength(12)
})

// A `coin_type` of 7 gets no name, and an amount of 0 gets no plus sign, so `10:420` is the time
// 10:42 followed by 0. In the share ledger the sign turns round: -1000 coins are +1000 shares.
test.each([
  [
    'billing_details1',
    'mcb/Mcb/index',
    movement(-30, { coin_type: '2', remark: '发出' }),
    '银币2026-12-31 10:42发出-30',
  ],
  ['billing_details1', 'mcb/Mcb/index', movement(0, { coin_type: 7 }), '2026-12-31 10:420'],
  ['preferred_stock_details', 'exchangeDetailed', movement(-1000), '消耗沐辰币-1000兑换股权数+10002026-12-31 10:42'],
])('%s writes a movement out', async (name, call, entry, shown) => {
  const phone = testPhone({ replies: { [call]: { data: [entry] } } })
  const ledger = await phone.visit(page(name))
  expect(ledger.text).toContain(shown)
  expect(phone.toasts).toEqual(['没有更多数据了'])
})

test('coins become shares with the payment password, and both pages below show it', async () => {
  // The refusal comes first and leaves the keypad open, so the second `pay` follows without
  // another tap on the button.
  const answers = [{ err_code: 1, msg: '必须是1000的整数倍' }, { msg: '兑换成功' }]
  const phone = testPhone({
    replies: {
      ...holdings,
      ...warrants,
      initialization: { mc_coin: 3200, sum: '-3,000' },
      exchangeYXG: () => answers.shift()!,
    },
  })
  await phone.visit(page('index'))
  const exchange = await phone.visit(
    page('convertible_preferred_stock'),
    {},
    { opener: page('index').replaceAll('/', '-') },
  )
  expect(exchange.text).toContain('可兑换3200股')
  // The total loses its sign and its comma: `'-3,000'` is shown as 3000, and the number -5000
  // further down as 5000.
  expect(exchange.text).toContain('已兑总数3000(股)')
  await exchange.type('数量', '2000')
  await exchange.tap('确认兑换')
  await phone.pay(exchange)
  expect(exchange.text).toContain('必须是1000的整数倍')
  await phone.pay(exchange)
  await phone.dialogs.tap('知道了')
  expect(phone.requests.findLast(({ to }) => to.endsWith('exchangeYXG'))?.fields.num).toBe('2000')
  // This has to be in place before the success page is finished, because that tap makes the form
  // below ask for its totals again.
  phone.replies.initialization = { mc_coin: 1200, sum: -5000 }
  await phone.screen('html-common-dawn_circle-convertible_success').tap('完成')
  expect(exchange.text).toContain('已兑总数5000(股)')
})

test('a gift goes out as typed; its success tells the two pages below the form', async () => {
  const phone = testPhone({
    replies: { ...holdings, ...warrants, giveFriend: { err_code: 1, msg: '姓名与电话不匹配' } },
  })
  // A blank page stands in as the hub's opener, so that the `reload` event has somewhere to go.
  await phone.blankPage('assets')
  await phone.visit(page('index'), {}, { opener: 'assets' })
  const gift = await phone.visit(page('gift_coin_friends'), {}, { opener: page('index').replaceAll('/', '-') })
  await gift.tap('完成')
  // The form doesn't check for empty fields itself: they are sent as they are, and the server's
  // refusal is what the member sees.
  expect(phone.requests.at(-1)?.fields).toMatchObject({ true_name: '', mobile: '', coin: '' })
  expect(phone.toasts).toEqual(['姓名与电话不匹配'])
  phone.replies.giveFriend = 'lost'
  await gift.type('请输入赠送数量', '30')
  await gift.tap('完成')
  // With the outcome unknown the form stays open and keeps the typed 30.
  expect([phone.dialogs.text.includes('结果未知'), gift.field('请输入赠送数量').value]).toEqual([true, '30'])
  await phone.dialogs.tap('知道了')
  phone.replies.giveFriend = {}
  await phone.insist(gift, '完成')
  await phone.screen('html-common-dawn_circle-gift_icon_success').tap('完成')
  expect(phone.events.map(({ to, event }) => `${event} ${to}`)).toEqual([
    'reload assets',
    'reload_icon html-common-dawn_circle-index',
  ])
})

const warrant = (stock_type: number, more = {}) => ({
  id: 41,
  get_time: '2026-01-05',
  all_stock_number: 8000,
  stock_type,
  company_name: '砚汀仪器',
  pay_amount: '12.5',
  ...more,
})

test('each class of warrants has its own rights, and only the first can be converted', async () => {
  const rows = [warrant(1, { certificate_no: 'QZ1' }), warrant(2)]
  const phone = testPhone({ replies: { 'DigitalWarrants/list': { data: rows } } })
  const list = await phone.visit(page('warrant_list'), { type_id: 1 })
  // Each label is found once for two rows: only the first warrant has a certificate number, and
  // only class 1 offers the conversion.
  expect(list.text.match(/权证编号|备注|转换优先收益权/g)).toEqual(['权证编号', '转换优先收益权'])
  // The selector takes the last action in each `.acts` block; index 1 is the second block.
  list.element.querySelectorAll<HTMLElement>('.acts > :last-child')[1].click()
  await phone.pass(300)
  expect([list.text.includes('Ⅱ类数字权证则共有5大权益'), list.has('赎回权')]).toEqual([true, false])
  await list.tap('兑换权')
  expect(phone.dialogs.text).toContain('存续期满，可以兑换金币')
})

test('a conversion needs the agreement and a yes, and the list begins anew', async () => {
  const phone = testPhone({
    replies: { 'DigitalWarrants/list': { data: [warrant(1)] }, ajax_redeem: { msg: '转换成功' } },
  })
  await phone.visit(page('warrant_list'), { type_id: 1 })
  const form = await phone.visit(page('stock_transfer'), { one: warrant(1) })
  expect(form.text).toContain('优先股8000(股)转换为“两个中心”优先收益权12(股)')
  await form.tap('确认转换')
  expect(phone.toasts).toEqual(['请先勾选《投资风险提示》以及《收益权购买协议》'])
  await form.tap('勾选即同意')
  await form.tap('确认转换')
  await phone.dialogs.tap('确认')
  expect(phone.requests.at(-1)).toMatchObject({ base: 'sappUrl3', fields: { id: '41' } })
  await phone.dialogs.tap('知道了')
  // Closing the dialog closes the form, and the latest request is then the list's, no longer the
  // conversion.
  expect([form.isOpen, phone.requests.at(-1)?.to]).toEqual([false, 'tavoapp/DigitalWarrants/list'])
})

type Screen = Awaited<ReturnType<TestPhone['visit']>>
/**
 * Each entry holds a page, the call whose answer gets lost, and the steps that lead up to sending
 * it.
 */
const lost: [path: string, call: string, send: (form: Screen, phone: TestPhone) => Promise<unknown>][] = [
  [
    'html/common/mcb_transaction/mcb_change',
    'mcb_change',
    async (form, phone) => {
      await form.type('请输入转入数量', '300')
      await form.tap('确定转入')
      await form.tap('确定')
      await phone.pay(form)
    },
  ],
  [
    page('convertible_preferred_stock'),
    'exchangeYXG',
    async (form, phone) => {
      await form.type('数量', '1000')
      await form.tap('确认兑换')
      await phone.pay(form)
    },
  ],
  [
    page('stock_transfer'),
    'ajax_redeem',
    async (form, phone) => {
      await form.tap('勾选即同意')
      await form.tap('确认转换')
      await phone.dialogs.tap('确认')
    },
  ],
]
test.each(lost)(
  '%s: when the answer is lost, nobody says that it failed, and nothing goes out again',
  async (path, call, send) => {
    const phone = testPhone({ replies: { initialization: {}, [call]: 'lost' } })
    const form = await phone.visit(path, { old: 0, one: warrant(1) })
    await send(form, phone)
    expect(phone.dialogs.text).toContain('结果未知')
    // A minute passes so that a repeat on a timer would show up as a second request. The empty
    // toasts prove that no failure was announced.
    await phone.pass(60_000)
    expect([phone.requests.filter(({ to }) => to.endsWith(call)).length, phone.toasts]).toEqual([1, []])
  },
)
