/*
 * Drives the payment password pages on a simulated phone: a test gives `testPhone` its replies,
 * and often a store, visits a page, taps or types, and compares what went out with what the member
 * saw. Requests, toasts and events add up on the phone, so a late expectation also covers the
 * steps before it. The keypad pages and the menu come first, then the retrieval form with its SMS
 * code.
 */
import { expect, test } from 'vitest'
import { fromGbkBase64 } from '../../common/text/gbk'
import { lateReply, testPhone } from '../../testing'

const folder = 'html/common/money/password'
const challenge = btoa(`${'048'.repeat(128)}101234567`)
const store = {
  public_tk: 'T7',
  is_login: '1',
  client_id: '7',
  my_data: '{}',
  first_new_allf: '1',
  vbqw_tk: 'A',
  mczj_tk: 'B',
  chat_count: '3',
}

type Screen = Awaited<ReturnType<ReturnType<typeof testPhone>['visit']>>
const typeIn = async (page: Screen, digits: string) => {
  for (const digit of digits) await page.tap(digit)
}
/**
 * Splitting yields one piece more than there are dots: six dots give seven pieces, an empty entry
 * one, and so 0.
 */
const dots = (page: Screen) => page.text.split('●').length - 1

/** What was sent, without what every call carries; digits that travel with the session's token are opened. */
const sent = ({ requests }: ReturnType<typeof testPhone>) =>
  requests.map(({ base, to, fields: { public_tk: _, uuid: __, ...fields } }) => ({
    to: `${base}/${to}`,
    fields: Object.fromEntries(
      Object.entries(fields).map(([name, value]) => [
        name,
        name.includes('password') ? fromGbkBase64(`${value}`) : value,
      ]),
    ),
  }))

const proof = { old_code: expect.any(String), need_code: expect.any(String), old_code2: expect.any(String) }
/**
 * The page appends `&&&` and the stored `public_tk`, which is T7 in `store`: another value there
 * breaks this and the passwords expected further down.
 */
const joined = { password: '102030&&&T7', again_password: '102030&&&T7' }

// `old` is typed ahead of the new password, and only `modify` needs one. The event differs because
// `setPassword` hands `login` to `passwordChange`, while the other two keep its default.
test.each([
  ['set_password', '', 'sappUrl/tavoapp/NewMyFunds/createPayPassword', proof, 'login'],
  ['get_password', '', 'sappUrl/tavoapp/MyFunds/createPassword', joined, 'reload'],
  ['modify', '999999', 'sappUrl/tavoapp/MyFunds/passwordChange', joined, 'reload'],
])('%s sends two equal entries of six digits once, and closes', async (name, old, to, fields, event) => {
  const phone = testPhone({
    store,
    replies: { initialData: { a: challenge }, verificationPassword: {}, [to.replace('sappUrl/', '')]: { msg: '好了' } },
  })
  await phone.blankPage('opening')
  const page = await phone.visit(`${folder}/${name}`, {}, { opener: 'opening' })
  await typeIn(page, `${old}10203`)
  await page.tap('完成')
  expect(phone.toasts).toEqual(['请输入完整位数！'])
  // After the five digits above, the 0 completes 102030, 102031 fills the repeat, and the last 1
  // is a seventh digit that must change nothing.
  await typeIn(page, '01020311')
  expect(dots(page)).toBe(6)
  await phone.pass(3500)
  await page.tap('完成')
  expect(phone.toasts.at(-1)).toBe('两次密码不一样！')
  await page.tap('x')
  await page.tap('0')
  await phone.pass(3500)
  // Nothing is awaited between the clicks, so the second lands while the first is still being
  // handled: one call must come of both.
  page.target('完成').click()
  page.target('完成').click()
  await phone.pass()
  expect(sent(phone).filter((call) => call.to === to)).toEqual([{ to, fields }])
  expect([phone.toasts.at(-1), phone.open, phone.events]).toEqual([
    '好了',
    ['opening'],
    [{ to: 'opening', event, payload: undefined }],
  ])
})

test('after two different entries the next digit begins the repeat anew', async () => {
  const phone = testPhone({ store, replies: { createPassword: {} } })
  const page = await phone.visit(`${folder}/get_password`)
  await typeIn(page, '102030102031')
  await page.tap('完成')
  // The unequal 102031 still stands, so this 1 starts the repeat over, and the seventh digit is
  // ignored. The first entry must have been kept, or seven digits couldn't complete both.
  await typeIn(page, '1020301')
  await page.tap('完成')
  expect(sent(phone).map(({ fields }) => fields)).toEqual([joined])
})

test('when nobody knows whether a password has changed, the page asks anew for the one that holds', async () => {
  const phone = testPhone({ store, replies: { verificationPassword: {}, passwordChange: 'lost' } })
  const page = await phone.visit(`${folder}/modify`)
  // The old password, which the empty reply accepts, then the new one twice. The lost answer makes
  // `changed` run without a reply, which reloads the page to its first question.
  await typeIn(page, '999999102030102030')
  await page.tap('完成')
  expect(phone.dialogs.text).toContain('结果未知')
  expect([dots(page), page.has('请输入原支付密码，用于身份验证')]).toEqual([0, true])
})

test.each([{ err_code: 1, msg: '原支付密码错误' }, 'lost' as const])(
  'a wrong old password is typed again (%j); no key works while it is checked',
  async (answer) => {
    const [late, reply] = lateReply()
    const phone = testPhone({ store, replies: { verificationPassword: late } })
    const page = await phone.visit(`${folder}/modify`)
    // The sixth digit starts the check, which hangs until `reply` is called. The 2 and the x after
    // it must do nothing: six dots remain, and 111111 is what was sent.
    await typeIn(page, '1111112')
    await page.tap('x')
    expect(dots(page)).toBe(6)
    reply(answer)
    await phone.pass()
    expect([dots(page), page.has('设置新密码')]).toEqual([0, false])
    await typeIn(page, '222222')
    reply({})
    await phone.pass()
    expect([dots(page), page.has('设置新密码')]).toEqual([0, true])
    expect(sent(phone).map(({ fields }) => fields.password)).toEqual(['111111&&&T7', '222222&&&T7'])
  },
)

test('a password set from the menu signs the member out', async () => {
  const phone = testPhone({
    store,
    replies: { passwordStart: { err_code: 1, msg: '未设置' }, initialData: { a: challenge }, createPayPassword: {} },
  })
  for (const id of ['html-common-my', 'html-common-service', 'html-common-new_msg', 'html-common-lingguo'])
    await phone.blankPage(id)
  const menu = await phone.visit(`${folder}/index`)
  expect(menu.has('找回支付密码')).toBe(false)
  await menu.tap('设置支付密码')
  await phone.pass(1000)
  const page = phone.screen('html-common-money-password-set_password')
  await typeIn(page, '102030102030')
  await page.tap('完成')
  // Seven of the eight values in `store` go with the session; `chat_count` stays.
  expect(phone.phone.store.keys().sort()).toEqual(['chat_count', 'uuid'])
  // The menu comes first because its `login` listener is what calls `signOut`.
  expect(phone.events.map(({ to, event }) => `${to} ${event}`)).toEqual([
    'html-common-money-password-index login',
    'html-common-my reload',
    'html-common-service exit',
    'html-common-new_msg reload',
    'html-common-lingguo reload',
  ])
  // The login page opens before the set page closes itself: the menu directly beneath it shows
  // that the set page is gone.
  expect(phone.open.slice(-2)).toEqual(['html-common-money-password-index', 'html-common-login-login.html'])
  expect(menu.has('找回支付密码')).toBe(true) // for who signs in again
})

/**
 * `time` is how many seconds ago the last code went out: 20 leaves 60 - 20 = 40 to wait, and with
 * 0 the button works at once.
 */
const mobile = { data: '13800000001', mobile: '138****0001', time: 0 }

test('a code can be asked for again 60 seconds after the last one, also when that was before the page opened', async () => {
  const phone = testPhone({
    replies: { getMobile: { ...mobile, time: 20 }, sendSms: { err_code: 1, msg: '稍后再试' } },
  })
  const page = await phone.visit(`${folder}/retrieve`)
  expect(page.buttons).toContain('40s')
  await page.tap('40s')
  await phone.pass(39_999)
  expect([page.buttons.includes('1s'), phone.requests.length]).toEqual([true, 1])
  await phone.pass(1)
  await page.tap('获取验证码')
  // A refused SMS starts the full 60 seconds too.
  expect([page.buttons.includes('60s'), phone.requests.length]).toEqual([true, 2])
})

test('the code of an SMS whose answer was lost is not called wrong: another one can be asked for at once', async () => {
  const phone = testPhone({ replies: { getMobile: { ...mobile, time: 20 }, sendSms: 'lost' } })
  const page = await phone.visit(`${folder}/retrieve`)
  for (const name of ['请输入验证码', '请输入密码', '请确认密码']) await page.type(name, '123456')
  await page.tap('提交') // with the code of an earlier visit
  // The button would read 40s if the wait still ran: the submission before, without a challenge
  // from this visit, has to end it.
  await page.tap('获取验证码')
  await phone.pass(3500)
  await page.tap('提交')
  expect([phone.toasts, page.has('获取验证码')]).toEqual([
    ['请重新获取验证码', '网络中断，请重新获取验证码', '请重新获取验证码'],
    true,
  ])
  expect(phone.requests.map(({ to }) => to.split('/').at(-1))).toEqual(['getMobile', 'sendSms'])
})

test('nobody gets a code without a number', async () => {
  const phone = testPhone({ replies: { getMobile: { ...mobile, data: '1380000000' } } })
  const page = await phone.visit(`${folder}/retrieve`)
  await page.tap('获取验证码')
  expect([phone.toasts, page.has('获取验证码'), phone.requests.length]).toEqual([['无效的电话号码！'], true, 1])
})

// No SMS is asked for in these cases, yet the toast is about the field: the fields are checked
// before the missing challenge. The one request fetches the number.
test.each([
  ['12345', '102030', '102030', '请填写验证码'],
  ['123456', '102030', '102031', '请检查密码'],
  ['123456', '10203', '10203', '请检查密码'],
  ['123456', 'abcdef', 'abcdef', '请检查密码'],
])('a password is not retrieved with code %s, password %s and repeat %s', async (sms, password, repeat, told) => {
  const phone = testPhone({ replies: { getMobile: mobile } })
  const page = await phone.visit(`${folder}/retrieve`)
  await page.type('请输入验证码', sms)
  await page.type('请输入密码', password)
  await page.type('请确认密码', repeat)
  await page.tap('提交')
  expect([phone.toasts, phone.requests.length]).toEqual([[told], 1])
})

test('a retrieved password is proved by the challenge that came with the SMS', async () => {
  const phone = testPhone({
    replies: { getMobile: mobile, sendSms: { stoken: challenge, msg: '已发送' }, resetPwd: { msg: '已重置' } },
  })
  await phone.blankPage('opening')
  const page = await phone.visit(`${folder}/retrieve`, {}, { opener: 'opening' })
  await page.tap('获取验证码')
  await page.type('请输入验证码', '123456')
  await page.type('请输入密码', '102030')
  await page.type('请确认密码', '102030')
  await page.tap('提交')
  expect(sent(phone).at(-1)).toEqual({ to: 'sappUrl/tavoapp/NewMyFunds/resetPwd', fields: { ...proof, sms: '123456' } })
  expect([phone.events.map(({ event }) => event), phone.open]).toEqual([
    ['login'],
    ['opening', 'html-common-money-password-retrieve'],
  ])
  // The opener has heard `login` already, but the page itself closes only within the second after
  // its success.
  await phone.pass(1000)
  expect(phone.open).toEqual(['opening'])
})
