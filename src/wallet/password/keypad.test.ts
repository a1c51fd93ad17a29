import { expect, test, vi } from 'vitest'
import type { Page } from '../../common/page'
import { addPage, testPhone } from '../../testing'
import { keypad } from './keypad'
import type { members } from './keypad_members'

const challenge = btoa(`${'048'.repeat(128)}101234567`)
const challenges = {
  'DrawPay/getCode': { code: challenge },
  'AdaPayDraw/getCode': { code: challenge },
  'NewMyFunds/initialData': { a: challenge },
}

/** A page with a keypad of one member. */
async function visit<M extends keyof typeof members>(
  member: M,
  replies: object = {},
  more: (page: Page) => void = () => {},
) {
  const phone = testPhone({ replies: { ...challenges, ...replies } })
  let pad = {} as ReturnType<typeof keypad<M>>
  const starts = vi.fn()
  addPage('paying', (page) => {
    starts()
    more(page)
    pad = keypad(page, member)
    return '付款'
  })
  const page = await phone.visit('paying')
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
    pad: () => pad,
    typeIn,
    pay,
    starts,
    sent: () =>
      phone.requests.map(({ base, to, fields: { public_tk: _, uuid: __, ...fields } }) => ({
        to: `${base}/${to}`,
        fields,
      })),
  }
}

const proof = { old_code: expect.any(String), need_code: expect.any(String) }
const done = vi.fn()

test.each([
  ['money', [200, ''], 'sappUrl3/tavoapp/DrawPay/draw', { ...proof, card_id: '9', money: '200' }],
  ['new_draw', [200, '', 1], 'sappUrl3/tavoapp/AdaPayDraw/draw', { ...proof, c_id: '9', money: '200' }],
  ['new_draw', [200, ''], 'sappUrl3/tavoapp/DrawPay/draw', { ...proof, card_id: '9', money: '200' }],
  [
    'money1',
    [200, 'http://sappurl.test/balancePay', { id: 3 }, done],
    'sappUrl/balancePay',
    { id: '3', password: '135790' },
  ],
  [
    'mcb_keybord',
    [-1, 'http://new_lanqi.test/mcb_change', { coin_num: 100, old_code: 'own' }, done],
    'new_lanqi/mcb_change',
    { ...proof, old_code: 'own', coin_num: '100' },
  ],
  ['redBag', [5, done], 'sappUrl/tavoapp/NewMyFunds/verifyPassword', proof],
  [
    'stock',
    [0, { id: 4, all_stock_number: 10 }, done, 1],
    'sappUrl/tavoapp/MyStockInfoList/exchangeCoin',
    { ...proof, id: '4', all_stock_number: '10' },
  ],
  ['yxg', [0, 30, done, 1], 'sappUrl/tavoapp/MyMcBi/exchangeYXG', { ...proof, num: '30' }],
  ['dzq', [0, 8, done, 1], 'sappUrl/tavoapp/ConferenceEntranceRoll/exchangeRoll', { ...proof, roll_id: '8' }],
] as const)('%s sends its payment once', async (member, given, to, fields) => {
  const { phone, pad, pay, sent } = await visit(member, { [to.split('/').at(-1) ?? '']: {} })
  pad().card_id = 9
  ;(pad().boxShow as (...all: unknown[]) => void)(...given)
  ;(pad().boxShow as (...all: unknown[]) => void)(...given)
  await phone.pass(1500)
  await pay()
  const payments = sent().filter(({ to }) => !/getCode|initialData/.test(to))
  expect(payments).toEqual([{ to, fields }])
})

test('the digits of a chat go to the room, and an empty address gives the proof back', async () => {
  const room = vi.fn()
  const chat = await visit('redBag')
  chat.pad().boxShow(5, room, 0, true)
  await chat.phone.pass(1500)
  await chat.pay()
  expect([room.mock.calls, chat.sent(), chat.page.text]).toEqual([[['135790']], [], '付款'])

  const market = vi.fn()
  const coin = await visit('mcb_keybord')
  coin.pad().boxShow(-1, '', { kept: 1 }, market)
  await coin.phone.pass(1000)
  await coin.pay()
  expect(market).toHaveBeenCalledWith({ ...proof, kept: 1 })
  expect(coin.page.text).toBe('付款')
})

test('every opening shows each digit once; six are enough, and can be taken back', async () => {
  const { phone, page, pad, typeIn, sent } = await visit('money')
  pad().boxShow(1, '')
  await phone.pass(1500)
  expect(page.buttons.filter((name) => /^\d$/.test(name)).sort()).toEqual([...'0123456789'])
  const dots = () => page.text.split('●').length - 1
  await typeIn('12')
  await page.tap('删除')
  expect(dots()).toBe(1)
  await page.tap('c')
  await page.tap('删除')
  expect(dots()).toBe(0)
  await typeIn('1234567')
  await page.tap('c')
  expect(dots()).toBe(6)
  pad().boxClose()
  await phone.pass(5000)
  expect(sent()).toEqual([])
})

test('a pad closed while the challenge is on its way never pays', async () => {
  const { phone, pad, pay, sent } = await visit('money', {
    'DrawPay/getCode': () => new Promise((done) => setTimeout(done, 100, { code: challenge })),
  })
  pad().boxShow(1, '')
  await phone.pass(1500)
  await pay()
  pad().boxClose()
  await phone.pass(1000)
  expect(sent().map(({ to }) => to)).toEqual(['sappUrl3/tavoapp/DrawPay/getCode'])
})

test('a wrong password is told, and a new one pays with a new challenge', async () => {
  const { phone, page, pad, pay, sent, starts } = await visit('money', {
    'DrawPay/draw': { err_code: 2, msg: '支付密码错误' },
  })
  await phone.blankPage('html-common-money-index')
  pad().boxShow(1, '')
  await phone.pass(1500)
  await pay()
  expect(page.text).toContain('密码输入错误，请重新输入！')
  await phone.dialogs.tap('知道了')
  phone.replies['DrawPay/draw'] = { msg: '提现成功' }
  await page.tap('c')
  await pay()
  expect(phone.dialogs.text).toContain('提现成功')
  expect(sent()).toHaveLength(4)
  expect(phone.events).toEqual([{ to: 'html-common-money-index', event: 'draw_money' }])
  expect([page.text, starts.mock.calls.length]).toEqual(['付款', 2])
})

test.each(['lost', 'timeout'] as const)(
  'after a lost reply (%s) nobody says that the payment failed: it is unknown, and the page starts over',
  async (answer) => {
    const { phone, page, pad, pay, starts } = await visit('new_draw', { 'DrawPay/draw': answer })
    pad().boxShow(1, '')
    await phone.pass(1500)
    await pay()
    expect(phone.dialogs.text).toContain('支付结果未知')
    expect(phone.toasts).toEqual([])
    expect([page.text, starts.mock.calls.length]).toEqual(['付款', 2])
  },
)

test.each([
  ['redBag', [5, done]],
  ['mcb_keybord', [-1, 'http://new_lanqi.test/verifyPassword', {}, done]],
] as const)('a password that %s could not check can be sent again', async (member, given) => {
  const { phone, page, pad, pay, starts } = await visit(member, { verifyPassword: 'lost' })
  ;(pad().boxShow as (...all: unknown[]) => void)(...given)
  await phone.pass(1500)
  await pay()
  expect([phone.toasts, phone.dialogs.text, page.text.split('●').length - 1, starts.mock.calls.length]).toEqual([
    ['error'],
    'error',
    6,
    1,
  ])
})

test('a refusal of a red packet is told in the pad, which is empty again', async () => {
  const taken = vi.fn()
  const { phone, page, pad, pay } = await visit('yxg', { exchangeYXG: { err_code: 5, msg: '密码错误' } })
  pad().boxShow(0, 30, taken, 1)
  await phone.pass(1500)
  expect(page.text).not.toMatch(/红包|￥|手续费/)
  await pay()
  expect(page.text).toContain('密码错误')
  expect(page.text).not.toContain('●')
  phone.replies.exchangeYXG = { msg: 'ok' }
  await pay()
  expect(taken).toHaveBeenCalledTimes(1)
  expect(page.text).toBe('付款')
  expect(phone.events).toEqual([{ to: 'index', event: 'close_mask' }])
})

test('the back key closes a withdrawal pad, then the page, whatever the page did with it before', async () => {
  const { phone, page, pad } = await visit('money', {}, ({ onBack }) => onBack(() => true))
  pad().boxShow(1, '')
  await phone.pass(1500)
  phone.phone.back()
  expect(page.text).toBe('付款')
  phone.phone.back()
  expect(phone.open).toEqual([])
})
