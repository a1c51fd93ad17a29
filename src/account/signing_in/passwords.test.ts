/*
 * Checks the pages that change or reset a password: what they send, what they keep on the device
 * and how they recover from refusals and lost answers. A change updates the stored credential,
 * which later renewals use; a reset goes from captcha and SMS to a second page, which receives a
 * token and a challenge. Replies are canned, delayed or dropped, and time moves only through
 * `phone.pass`, so a test can act in the middle of a request.
 */
import { expect, test, vi } from 'vitest'
import { fromGbkBase64 } from '../../common/text/gbk'
import { lateReply, testPhone } from '../../testing'

const CHANGE = 'html/common/login/change_pw'
const OLDER = 'html/common/security/change_password'
const FORGET = 'html/common/login/forget_pw'
const RESET = 'html/common/login/set_new_pw'
const CHALLENGE = btoa('123'.repeat(131))

test('changes the password in the encoding that the server reads; the next renewal knows the new one', async () => {
  const phone = testPhone({
    store: { public_tk: 't-1' },
    secrets: { login_credential: 'before1' },
    replies: { editPassword: {} },
  })
  const page = await phone.visit(CHANGE)
  await page.type('请输入旧密码', 'before1')
  await page.type('请输入新密码', 'after_2')
  await page.type('请确认新密码', 'after_2')
  await page.tap('确认')

  const [{ to, fields }] = phone.requests
  expect(to).toContain('NewLogin/editPassword')
  // The three passwords travel as Base64 of their GBK bytes, so they are decoded before the
  // comparison.
  expect(
    [fields.old_password, fields.user_password, fields.repassword].map((sent) => fromGbkBase64(`${sent}`)),
  ).toEqual(['before1', 'after_2', 'after_2'])
  expect(phone.toasts).toEqual(['修改成功'])
  expect(page.isOpen).toBe(false)
  // Without this replacement the next renewal would still try 'before1'.
  expect(phone.device.secrets.get('login_credential')).toBe('after_2')
  expect(phone.stored('public_tk')).toBe('t-1')
})

test('who signed in through WeChat has no password to renew with, also after changing it', async () => {
  const phone = testPhone({ replies: { 'Login/editPassword': {} } })
  const page = await phone.visit(OLDER)
  // Setting `value` from a script fires no event, so the page hears of the text only through the
  // one dispatched by hand.
  for (const input of page.element.querySelectorAll('input')) {
    input.value = 'after_2'
    input.dispatchEvent(new Event('input'))
  }
  await page.tap('确认修改')
  // This older page sends the passwords as they were typed, unlike `CHANGE`, where they have to be
  // decoded.
  expect(phone.requests[0].fields).toMatchObject({ old_password: 'after_2', repassword: 'after_2' })
  // No credential was stored at the start, and a successful change must not create one.
  expect([phone.toasts, phone.device.secrets.size]).toEqual([['修改成功'], 0])
})

// Fields are judged from top to bottom, and the first fault decides. An empty old password is
// reported before the '<' in the second field, and the blank in 'be fore' before the two empty
// fields after it.
test.each([
  ['没填完呢', ['before1', '', 'after_2']],
  ['没填完呢', ['', 'a<b', 'after_2']],
  ['密码不可包含非法字符！', ['be fore', '', '']],
  ['密码格式错误！', ['before1', 'short', 'short']],
  ['两次输入的密码不一致！', ['before1', 'after_2', 'after_3']],
])('says "%s" for %j and sends nothing', async (words, [old, next, again]) => {
  const phone = testPhone()
  const page = await phone.visit(CHANGE)
  await page.type('请输入旧密码', old)
  await page.type('请输入新密码', next)
  await page.type('请确认新密码', again)
  await page.tap('确认')
  expect(phone.dialogs.text).toContain(words)
  expect(phone.requests).toEqual([])
})

test('takes no second tap while it works, and every outcome frees the button', async () => {
  // Used up one per request: a lost answer, a refusal, then success. A surplus request would shift
  // the order and show up in the checks.
  const answers = ['lost', { err_code: 1, msg: '旧密码错误' }, { err_code: 0 }]
  // Each answer takes a second, which leaves time for a tap while the request is under way.
  const phone = testPhone({
    replies: { editPassword: () => new Promise((done) => setTimeout(() => done(answers.shift() ?? {}), 1000)) },
  })
  const page = await phone.visit(CHANGE)
  for (const name of ['请输入旧密码', '请输入新密码', '请确认新密码']) await page.type(name, 'secret1')

  await page.tap('确认')
  expect(page.buttons).toContain('修改中')
  // The button has changed its name but can still be tapped; the count below proves that this
  // sends nothing.
  await page.tap('修改中')
  await phone.pass(1000)
  expect(phone.requests).toHaveLength(1)

  await phone.insist(page, '确认')
  await phone.pass(1000)
  // After the refusal the button has its first name again, so a third attempt is possible.
  expect([phone.dialogs.text.includes('旧密码错误'), page.buttons]).toEqual([true, ['返回', '确认']])
  await phone.dialogs.tap('知道了')
  expect(phone.requests).toHaveLength(2)

  await page.tap('确认')
  await phone.pass(1000)
  expect(page.isOpen).toBe(false)
})

test('the app may end before the answer: the new password is noted until then, and forgotten after a refusal', async () => {
  const [late, answer] = lateReply()
  const phone = testPhone({ replies: { editPassword: late }, secrets: { login_credential: 'secret1' } })
  const page = await phone.visit(CHANGE)
  await page.type('请输入旧密码', 'secret1')
  for (const name of ['请输入新密码', '请确认新密码']) await page.type(name, 'secret2')
  await page.tap('确认')
  const inDoubt = () => phone.device.secrets.get('login_in_doubt')
  // Noted before any answer: if the app ended now, the server might already have taken the new
  // password while the device knew only the old one.
  expect(inDoubt()).toContain('secret2')
  answer({ err_code: 1, msg: '旧密码错误' })
  await phone.pass()
  // The refusal settles the doubt: 'secret1' still holds, so the note has to go.
  expect(inDoubt()).toBeUndefined()
})

test('a forgotten password: captcha, SMS, new password, and back to where it began', async () => {
  const phone = testPhone({
    replies: {
      // A request for another captcha hands back the `stoken` of the former one, which is how the
      // reply tells the second from the first.
      getCaptcha: ({ stoken }) => ({ stoken: stoken ? 'second' : 'first', url: '/captcha.png' }),
      findPasswordSms: { msg: '已发送' },
      getTkBySms: { msg: '验证成功', tk: 'reset-1', stoken: CHALLENGE },
      resetPassword: { err_code: 1, msg: '请稍后再试' },
    },
  })
  const page = await phone.visit(FORGET)
  await page.type('手机号', '13800000000')
  await page.tap('发送验证码')
  expect(phone.toasts).toEqual(['请完善信息'])
  await phone.pass(3500)

  await page.tap('换一张图形验证码')
  await page.type('请输入运算结果', '12')
  page.target('发送验证码').focus()
  await page.tap('发送验证码')
  expect(phone.requests.at(-1)).toMatchObject({
    base: 'common_url',
    fields: { mobile: '13800000000', captcha: '12', stoken: 'second' },
  })
  await phone.pass(1000)
  const sent = phone.requests.length
  // During the countdown the button shows the seconds and sends nothing, yet it must keep the
  // focus.
  await page.tap('119s')
  expect(phone.requests).toHaveLength(sent)
  // Keys go on from there to the field for the code.
  expect(document.activeElement).toBe(page.target('119s'))
  // With the second that has already passed this makes 120, the whole countdown.
  await phone.pass(119_000)
  expect(page.buttons).toContain('发送验证码')

  await page.type('请输入验证码', '654321')
  await page.tap('找回密码')
  const next = phone.screen('html-common-login-set_new_pw')
  // The page for the phone number has closed itself, so the new one stands alone.
  expect(phone.open).toEqual(['html-common-login-set_new_pw'])

  await next.type('请输入新密码', 'after_2')
  await next.type('请确认新密码', 'after_2')
  await next.tap('确认')
  const { fields } = phone.requests.at(-1)!
  expect(fields).toMatchObject({
    tk: 'reset-1',
    old_code: expect.any(String),
    need_code: expect.any(String),
    old_code2: expect.any(String),
  })
  // Only proofs go out, never the new password itself, under whatever field name.
  expect(JSON.stringify(fields)).not.toContain('after_2')
  expect(phone.toasts.at(-1)).toBe('请稍后再试')
  expect(next.isOpen).toBe(true)
})

test('the code of an SMS is not used up while the page that follows cannot be loaded', async () => {
  // `doMock` isn't hoisted and affects only later imports, so the page that follows fails to load
  // when the tap asks for it.
  vi.doMock('./passwords', () => Promise.reject(new Error('offline')))
  const phone = testPhone({ replies: { getCaptcha: {}, getTkBySms: 'lost' } })
  const page = await phone.visit(FORGET)
  for (const name of ['手机号', '请输入运算结果', '请输入验证码']) await page.type(name, '123456')
  await page.tap('找回密码')
  vi.doUnmock('./passwords')
  // The single request is the one for the captcha. The code wasn't sent, so it is still good for
  // the second tap.
  expect([phone.toasts, phone.requests.length]).toEqual([['网络繁忙，请稍后重试'], 1])
  await phone.pass(3500)
  await page.tap('找回密码')
  // This time the code did go out and the answer was lost, so it may be used up and a new one is
  // needed.
  expect([phone.toasts.at(-1), phone.requests.length]).toEqual(['网络中断，请重新获取验证码', 2])
})

test('without a valid challenge the new password is not sent in any form', async () => {
  const phone = testPhone({ replies: { resetPassword: { err_code: 1, msg: '参数错误' } } })
  const page = await phone.visit(RESET, { tk: 'reset-1', stoken: 'too short' })
  await page.type('请输入新密码', 'after_2')
  await page.type('请确认新密码', 'after_2')
  await page.tap('确认')
  // Not even `tk` goes along: without a proof the request holds nothing but the two general
  // fields.
  expect(Object.keys(phone.requests[0].fields).sort()).toEqual(['public_tk', 'uuid'])
})

test('a tap on the label of a password reaches its field', async () => {
  const phone = testPhone()
  const page = await phone.visit(CHANGE)
  await phone.pass(1000)
  // The second label belongs to the second field, so index 1 has to reach the new password.
  page.element.querySelectorAll('label')[1].click()
  expect(document.activeElement).toBe(page.field('请输入新密码'))
})
