/*
 * Drives the password keypad on a small page of its own and checks what is sent, what the member
 * reads and when the pad goes away. A test sets up phone and page, shows one of the pads, lets the
 * clock run until it takes digits, then types six of them. For most pads that leads to a request
 * for a challenge and then a payment carrying a proof made from it; the tests upset either step
 * with refusals, lost answers, a renewed session or an early close.
 */
import { afterEach, expect, test, vi } from 'vitest'
import type { Page } from '../../common/page'
import { addPage, testPhone } from '../../testing'
import { keypad } from './keypad'
import * as pads from './pads'

const challenge = btoa(`${'048'.repeat(128)}101234567`)
/**
 * The three addresses that hand out a challenge, one of them under the name `a`. They all give the
 * same one, so a test needs to name only the replies it cares about.
 */
const challenges = {
  'DrawPay/getCode': { code: challenge },
  'AdaPayDraw/getCode': { code: challenge },
  'NewMyFunds/initialData': { a: challenge },
}

/** One that stayed open would hear the keys of the next test. */
let closeLast = () => {}
// An arrow around closeLast, since `visit` replaces the function for every test.
afterEach(() => closeLast())

/** A page with a keypad. */
async function visit(
  replies: object = {},
  more: (page: Page) => void = () => {},
  start: Parameters<typeof testPhone>[0] = {},
) {
  // A test's own replies come after the challenges and so can replace them.
  const phone = testPhone({ replies: { ...challenges, ...replies }, ...start })
  let pad = {} as ReturnType<typeof keypad>
  // Counts how often the page is set up: 1 after the visit, 2 once it has been started anew.
  const starts = vi.fn()
  addPage('paying', (page) => {
    starts()
    // Runs before the keypad is made, so handlers a test registers, such as its own for the back
    // key, are in place first.
    more(page)
    pad = keypad(page)
    return '付款'
  })
  const page = await phone.visit('paying')
  closeLast = () => pad.close()
  const typeIn = async (digits = '135790') => {
    for (const digit of digits) await page.tap(digit)
  }
  /** Six digits, and everything that follows. */
  const pay = async () => {
    await typeIn()
    await phone.pass(1000)
  }
  return {
    phone,
    page,
    // A function rather than the pad itself: a page that starts anew makes another keypad, and a
    // stored one would be the old one.
    pad: () => pad,
    typeIn,
    pay,
    starts,
    // Drops public_tk and uuid, which go along with requests and say nothing about the payment, so
    // the remaining fields can be compared exactly.
    sent: () =>
      phone.requests.map(({ base, to, fields: { public_tk: _, uuid: __, ...fields } }) => ({
        to: `${base}/${to}`,
        fields,
      })),
  }
}

/**
 * The two codes are made from password and challenge; the tests check that both are there, not
 * their values.
 */
const proof = { old_code: expect.any(String), need_code: expect.any(String) }
const done = vi.fn()

// In the row for coins the caller brings an old_code of its own. It is spread after the proof in
// the expectation, so 'own' must win over the computed code.
test.each<[string, () => pads.Pad, string, object]>([
  ['toBankCard', () => pads.toBankCard(200, 9), 'sappUrl3/tavoapp/DrawPay/draw', { card_id: '9', money: '200' }],
  [
    'toSettlementCard',
    () => pads.toSettlementCard(200, 9),
    'sappUrl3/tavoapp/AdaPayDraw/draw',
    { c_id: '9', money: '200' },
  ],
  [
    'coins',
    () => pads.coins({}, 'http://new_lanqi.test/mcb_change', { coin_num: 100, old_code: 'own' }, done),
    'new_lanqi/mcb_change',
    { old_code: 'own', coin_num: '100' },
  ],
  ['gift', () => pads.gift(5, done), 'sappUrl/tavoapp/NewMyFunds/verifyPassword', {}],
  [
    'sharesForCoins',
    () => pads.sharesForCoins({ id: 4, all_stock_number: 10 }, done),
    'sappUrl/tavoapp/MyStockInfoList/exchangeCoin',
    { id: '4', all_stock_number: '10' },
  ],
  ['coinsForShares', () => pads.coinsForShares(30, done), 'sappUrl/tavoapp/MyMcBi/exchangeYXG', { num: '30' }],
  [
    'coinsForTicket',
    () => pads.coinsForTicket(8, done),
    'sappUrl/tavoapp/ConferenceEntranceRoll/exchangeRoll',
    { roll_id: '8' },
  ],
])('%s sends its payment once, with a proof of the password', async (_name, kind, to, fields) => {
  // The reply is filed under the last part of the address, such as `draw`. An empty object is
  // enough to count as a yes.
  const { phone, pad, pay, sent } = await visit({ [to.split('/').at(-1) ?? '']: {} })
  pad().show(kind())
  // Showing the pad a second time must not lead to a second payment.
  pad().show(kind())
  await phone.pass(1500)
  await pay()
  const payments = sent().filter(({ to }) => !/getCode|initialData/.test(to))
  expect(payments).toEqual([{ to, fields: { ...proof, ...fields } }])
})

test('a fee is paid with the digits as typed, and the pad stays for the caller to close', async () => {
  const { phone, page, pad, pay, sent } = await visit({ balancePay: {} })
  pad().show(pads.fee(200, 'http://sappurl.test/balancePay', { id: 3 }, done, '考试费'))
  await phone.pass(1000)
  await pay()
  // No challenge is asked for here: the list holds one request, and the password in it is plain
  // digits. The exam fee's title is still on the page afterwards, as closing is left to the
  // caller.
  expect(sent()).toEqual([{ to: 'sappUrl/balancePay', fields: { id: '3', password: '135790' } }])
  expect(page.text).toContain('考试费')
})

test('the digits of a chat go to the room, and an empty address gives the proof back', async () => {
  const room = vi.fn()
  const chat = await visit()
  chat.pad().show(pads.chatCoins(5, room))
  await chat.phone.pass(1500)
  await chat.pay()
  // The callback gets the digits, no request is made, and the pad has closed by itself.
  expect([room.mock.calls, chat.sent(), chat.page.text]).toEqual([[['135790']], [], '付款'])

  const market = vi.fn()
  const coin = await visit()
  coin.pad().show(pads.coins({}, '', { kept: 1 }, market))
  await coin.phone.pass(1000)
  await coin.pay()
  // With no address to send to, the proof is merged with the caller's own fields and handed back.
  expect(market).toHaveBeenCalledWith({ ...proof, kept: 1 })
  expect(coin.page.text).toBe('付款')
})

test('every opening shows each digit once; six are enough, and can be taken back', async () => {
  const { phone, page, pad, typeIn, sent } = await visit()
  pad().show(pads.toBankCard(1, 9))
  await phone.pass(1500)
  // Sorted before comparing, so the keys may stand in any order as long as no digit is missing or
  // doubled.
  expect(page.buttons.filter((name) => /^\d$/.test(name)).sort()).toEqual([...'0123456789'])
  const dots = () => page.text.split('●').length - 1
  await typeIn('12')
  await page.tap('删除')
  expect(dots()).toBe(1)
  await page.tap('c')
  await page.tap('删除')
  expect(dots()).toBe(0)
  // The seventh digit is dropped. Once six are in, the clear key does nothing either, so six dots
  // remain.
  await typeIn('1234567')
  await page.tap('c')
  expect(dots()).toBe(6)
  pad().close()
  // The six digits were already complete, yet closing the pad before the clock moves on keeps even
  // the challenge from being asked for.
  await phone.pass(5000)
  expect(sent()).toEqual([])
})

test('a pad closed while the challenge is on its way never pays', async () => {
  // setTimeout passes its third argument to `done`, so the challenge arrives 100 ms late.
  const { phone, pad, pay, sent } = await visit({
    'DrawPay/getCode': () => new Promise((done) => setTimeout(done, 100, { code: challenge })),
  })
  pad().show(pads.toBankCard(1, 9))
  await phone.pass(1500)
  await pay()
  pad().close()
  await phone.pass(1000)
  // The challenge was asked for, but the payment that would have used it is never sent.
  expect(sent().map(({ to }) => to)).toEqual(['sappUrl3/tavoapp/DrawPay/getCode'])
})

test('a wrong password is told, and a new one pays with a new challenge', async () => {
  const { phone, page, pad, pay, sent, starts } = await visit({
    'DrawPay/draw': { err_code: 2, msg: '支付密码错误' },
  })
  // The page that shows the member's money stands open, to receive the event expected below.
  await phone.blankPage('html-common-money-index')
  pad().show(pads.toBankCard(1, 9))
  await phone.pass(1500)
  await pay()
  expect(page.text).toContain('密码输入错误，请重新输入！')
  await phone.dialogs.tap('知道了')
  phone.replies['DrawPay/draw'] = { msg: '提现成功' }
  await page.tap('c')
  await pay()
  expect(phone.dialogs.text).toContain('提现成功')
  // Two challenges and two payments: a challenge is not used again after a wrong password.
  expect(sent()).toHaveLength(4)
  expect(phone.events).toEqual([{ to: 'html-common-money-index', event: 'draw_money' }])
  // After the success the pad is gone and the page has been set up a second time.
  expect([page.text, starts.mock.calls.length]).toEqual(['付款', 2])
})

const bankCard = () => pads.toBankCard(1, 9)
const examFee = () => pads.fee(200, 'http://sappurl.test/balancePay', {}, done)

test.each<[string, (page: Page) => pads.Pad]>([
  ['DrawPay/draw', bankCard],
  ['exchangeYXG', ({ notice }) => pads.coinsForShares(30, ({ msg }) => notice(msg))],
])('when %s says yes without a word, the box says so', async (call, kind) => {
  // One kind of pad needs the page to show its own box, but the page exists only after the visit;
  // `more` catches it here.
  let own = {} as Page
  const { phone, page, pad, pay } = await visit({ [call]: { msg: '' } }, (page) => {
    own = page
  })
  pad().show(kind(own))
  await phone.pass(1500)
  await pay()
  expect(phone.dialogs.text + page.text).toContain('操作成功')
})

// The rows cover a refusal of the payment, of the challenge and of the check, and a lost
// challenge. The third column is what the pad then shows.
test.each([
  ['DrawPay/draw', { err_code: 2, msg: '支付密码错误' }, '密码输入错误，请重新输入！', bankCard],
  ['DrawPay/getCode', { err_code: 1, msg: '今日已输错5次' }, '今日已输错5次', bankCard],
  ['DrawPay/getCode', 'lost', '请输入支付密码', bankCard],
  ['NewMyFunds/initialData', { err_code: 1, msg: '系统维护中' }, '系统维护中', () => pads.gift(5, done)],
  ['balancePay', { err_code: 1, msg: '支付密码错误' }, '请输入支付密码', examFee],
])('after %s has brought %o the next digit begins a new password', async (call, answer, prompt, kind) => {
  const { phone, page, pad, typeIn, pay } = await visit({ [call]: answer })
  pad().show(kind())
  await phone.pass(1500)
  await pay()
  expect(page.text).toContain(prompt)
  await typeIn('1')
  // Two pieces mean one dot: the digit just typed stands alone and the earlier six are gone.
  expect(page.text.split('●')).toHaveLength(2)
  const asked = phone.requests.length
  await typeIn('35790')
  await phone.pass(1000)
  // With five more digits the new password is complete, and it must lead to at least one further
  // request.
  expect(phone.requests.length).toBeGreaterThan(asked)
})

test('a keyboard types the password, but not under a box', async () => {
  const { phone, page, pad } = await visit({ 'DrawPay/draw': { err_code: 2, msg: '支付密码错误' } })
  const press = async (keys: string[]) => {
    // Sent to the element that has the focus and left to bubble, as real key presses do.
    for (const key of keys) document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }))
    await phone.pass()
    return page.text.split('●').length - 1
  }
  expect(await press(['1'])).toBe(0)
  pad().show(bankCard())
  await phone.pass(1500)
  expect(page.buttons.filter((name) => !/^\d$/.test(name))).toEqual(['关闭', '清空', '删除'])
  // 1 and 2 make two dots, `a` is ignored, Backspace leaves one, and 3 and 4 bring it to three.
  expect(await press(['1', '2', 'a', 'Backspace', '3', '4'])).toBe(3)
  await press(['5', '6', '7'])
  await phone.pass(1000)
  // While the box about the wrong password is open the keys go unheard, so the six old dots stay.
  // Once it is dismissed, 1 and 2 begin a new password.
  expect(await press(['1', '2'])).toBe(6)
  await phone.dialogs.tap('知道了')
  expect(await press(['1', '2'])).toBe(2)
})

test.each(['lost', 'timeout'] as const)(
  'after a lost reply (%s) nobody says that the payment failed: it is unknown, and the page asks for its data again',
  async (answer) => {
    const again = vi.fn()
    const { phone, page, pad, pay, starts } = await visit({ 'DrawPay/draw': answer }, ({ onAskAgain }) =>
      onAskAgain(again),
    )
    pad().show(pads.toBankCard(1, 9))
    await phone.pass(1500)
    await pay()
    expect(phone.dialogs.text).toContain('结果未知')
    expect(phone.toasts).toEqual([])
    // The pad closes, but the page is not set up again; it is asked once to fetch its data, which
    // may show whether the payment went through.
    expect([page.text, starts.mock.calls.length, again.mock.calls.length]).toEqual(['付款', 1, 1])
  },
)

// Here the answer is lost before any payment has been sent, so the member can be told for certain
// that nothing was submitted. The six digits stay, unlike after a lost payment, where the pad
// closes.
test.each([
  ['gift', 'verifyPassword', () => pads.gift(5, done)],
  ['coins', 'verifyPassword', () => pads.coins({}, 'http://new_lanqi.test/verifyPassword', {}, done)],
  ['a withdrawal', 'DrawPay/getCode', bankCard],
])('a password that %s could not check can be sent again', async (_name, call, kind) => {
  const { phone, page, pad, pay, starts } = await visit({ [call]: 'lost' })
  pad().show(kind())
  await phone.pass(1500)
  await pay()
  expect([phone.toasts, phone.dialogs.text, page.text.split('●').length - 1, starts.mock.calls.length]).toEqual([
    ['网络中断，没有提交，请重试'],
    '网络中断，没有提交，请重试',
    6,
    1,
  ])
})

test('a refusal of a red packet is told in the pad, which is empty again', async () => {
  const taken = vi.fn()
  const { phone, page, pad, pay } = await visit({ exchangeYXG: { err_code: 5, msg: '密码错误' } })
  pad().show(pads.coinsForShares(30, taken))
  await phone.pass(1500)
  // The heading of this pad must not borrow the words of a red packet, a sum in yuan or a fee.
  expect(page.text).not.toMatch(/红包|￥|手续费/)
  await pay()
  expect(page.text).toContain('密码错误')
  expect(page.text).not.toContain('●')
  phone.replies.exchangeYXG = { msg: 'ok' }
  await pay()
  // The refusal before did not reach the callback; it is called for the success alone.
  expect(taken).toHaveBeenCalledTimes(1)
  expect(page.text).toBe('付款')
  expect(phone.events).toEqual([{ to: 'index', event: 'close_mask' }])
})

test.each(['DrawPay/getCode', 'DrawPay/draw'])(
  'when the session is renewed instead of %s, the pad is empty, and the member reads that nothing was paid',
  async (call) => {
    // The first call takes this answer, which makes the session be renewed; later calls find the
    // list empty and get the good one.
    const answers: object[] = [{ err_code: 300, msg: '' }]
    const { phone, page, pad, pay } = await visit(
      {
        'DrawPay/draw': { msg: '提现成功' },
        // For `DrawPay/draw` this key replaces the line above it. The good answer holds a code as
        // well as a message, so it serves as challenge or as payment.
        [call]: () => answers.shift() ?? { code: challenge, msg: '提现成功' },
        'NewLogin/doLogin': { public_tk: 't-2', data: { id: 1, mobile: '13800000001' } },
      },
      undefined,
      {
        store: { public_tk: 't-1', is_login: '1', client_id: '1', my_data: '{"id":1,"mobile":"13800000001"}' },
        secrets: { login_credential: 'secret1' },
      },
    )
    pad().show(pads.toBankCard(1, 9))
    await phone.pass(1500)
    await pay()
    expect([phone.dialogs.text, page.text.includes('●')]).toEqual([expect.stringContaining('没有提交'), false])
    // The digits have to be typed again, since renewing the session has emptied the pad.
    await pay()
    expect(phone.dialogs.text).toContain('提现成功')
  },
)

test.each([
  ['coins', () => pads.coins({}, '', {}, done)],
  ['coinsForShares', () => pads.coinsForShares(30, done)],
])("the back key closes the pad of %s; then it is the page's own again", async (_name, kind) => {
  const own = vi.fn(() => true)
  const { phone, page, pad } = await visit({}, ({ onBack }) => onBack(own))
  pad().show(kind())
  await phone.pass(1500)
  phone.phone.back()
  // The first press belongs to the pad, so the page's own handler has not been called yet. The
  // second finds no pad and reaches it.
  expect([page.text, own.mock.calls.length]).toEqual(['付款', 0])
  phone.phone.back()
  expect(own).toHaveBeenCalledTimes(1)
})
