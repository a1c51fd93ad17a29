/*
 * Checks registration and the binding of WeChat to an account. In both, a captcha leads to an SMS,
 * whose answer brings the challenge that the final request depends on. The tests fill in fields by
 * their visible names, change the canned replies on the way and look at the last request: which
 * fields it has tells whether a password was involved, and the number of requests tells whether
 * anything was sent at all.
 */
import { beforeEach, expect, test } from 'vitest'
import { type TestPhone, testPhone } from '../../testing'

const challenge = btoa(`${'048'.repeat(128)}101234567`)
const known = { getCaptcha: { stoken: 'C1', url: 'captcha.svg' } }

/**
 * Fills the fields in the order of the keys, one at a time, since typing a phone number can itself
 * start a request.
 */
async function fill(page: Awaited<ReturnType<TestPhone['visit']>>, typed: Record<string, string>) {
  for (const [name, text] of Object.entries(typed)) await page.type(name, text)
}

test('registers with the proof of the last SMS, without blanks, and signs nobody in', async () => {
  // The SMS answer carries an error code and a challenge together; the registration further down
  // must still work with that challenge.
  const phone = testPhone({
    replies: {
      ...known,
      newGetSms: { err_code: 2, msg: '验证码已发送', stoken: challenge },
      newRegister: { msg: '注册成功' },
    },
  })
  const page = await phone.visit('html/common/login/register')
  // The blanks in the number must be gone in what is sent: '139 0000 0009' arrives as 13900000009.
  await fill(page, { 请输入电话号码: '139 0000 0009', 请输入六位以上密码: 'secret1', 请输确认密码: 'secret1' })
  await page.tap('注册')
  expect(phone.toasts).toEqual(['请先获取短信验证码'])

  await page.type('请输入运算结果', '12')
  await page.tap('获取验证码')
  expect(phone.requests.at(-1)?.fields).toMatchObject({ mobile: '13900000009', captcha: '12', stoken: 'C1' })
  await phone.dialogs.tap('知道了')
  await phone.pass(1000)
  expect(page.target('119s').getAttribute('aria-disabled')).toBe(null) // this SMS was sent before

  await fill(page, { 请输入电话号码: '139 0000 0009', 请输入验证码: '654321' })
  await page.tap('注册')
  const { fields } = phone.requests.at(-1)!
  expect(fields).toMatchObject({ mobile: '13900000009', sms: '654321', captcha: '12', old_code2: expect.any(String) })
  // The password must not appear under any field name, so the whole request is searched as text.
  expect(JSON.stringify(fields)).not.toContain('secret1')
  expect(phone.dialogs.text).toContain('注册成功')
  await phone.dialogs.tap('知道了')
  expect([page.isOpen, phone.stored('public_tk'), phone.device.secrets.size]).toEqual([false, null, 0])
})

test.each([
  ['没填完呢', { 请输确认密码: '' }],
  ['包含非法字符！', { 请输入六位以上密码: "it's me" }],
  // Without its blank nobody could sign in with it.
  ['包含非法字符！', { 请输入六位以上密码: 'secret 1' }],
  ['密码格式错误！', { 请输入六位以上密码: 'short' }],
  ['两次输入的密码不一致！', { 请输确认密码: 'secret2' }],
  ['验证码不能为空！', { 请输入验证码: ' ' }],
])('a registration is refused with "%s"', async (told, typed) => {
  const phone = testPhone({ replies: { ...known, newGetSms: { stoken: challenge } } })
  const page = await phone.visit('html/common/login/register')
  await fill(page, { 请输入电话号码: '13900000009', 请输入运算结果: '12' })
  await page.tap('获取验证码')
  const rest = { 请输入六位以上密码: 'secret1', 请输确认密码: 'secret1', 请输入验证码: '654321' }
  // `typed` comes last and overrides `rest`, so each case spoils one field of a form that is
  // otherwise complete.
  await fill(page, { ...rest, ...typed })
  await page.tap('注册')
  expect(phone.dialogs.text).toContain(told)
  // The captcha and the SMS; a third request would be the registration that should have been
  // refused.
  expect(phone.requests).toHaveLength(2)
})

const TEL = 'html/common/login/tel'
const asksPassword = ({ element }: { element: Element }) => !!element.querySelector('[type=password]')
/**
 * `mobile` collides with the typed number on purpose: the request must carry the typed one. The
 * list in `privilege` has to arrive flattened, as 'privilege[0]'.
 */
const userInfo = { openid: 'o-1', mobile: 'of WeChat', privilege: ['a'] }
let phone: TestPhone

// Runs before every test of the file, also those above, which hide this `phone` behind a constant
// of their own.
beforeEach(() => {
  phone = testPhone({
    replies: {
      ...known,
      // Only 13800000001 has an account; any other number gets the answer for a new one.
      isRegister: ({ mobile }) => (mobile === '13800000001' ? { msg: '已注册' } : { err_code: 1, msg: '未注册' }),
      getSmsByWx: { msg: '已发送', stoken: challenge },
      wxBind: { msg: '绑定成功' },
    },
  })
})

test('binds WeChat to an account that exists, without a password', async () => {
  const page = await phone.visit(TEL, { userInfo })
  await fill(page, { 请输入电话号码: '13800000001', 请输入运算结果: '12' })
  await page.tap('获取验证码')
  await page.type('请输入验证码', '654321')
  await page.tap('提交')
  const { fields } = phone.requests.at(-1)!
  expect(fields).toMatchObject({
    openid: 'o-1',
    mobile: '13800000001',
    'privilege[0]': 'a',
    old_code: expect.any(String),
  })
  // An account that exists sends `old_code` alone; `need_code` belongs to a new number, as a later
  // test shows.
  expect(fields).not.toHaveProperty('need_code')
  await phone.dialogs.tap('知道了')
  expect([page.isOpen, phone.stored('is_login')]).toEqual([false, null])
})

test.each([
  ['html/common/login/register', '注册'],
  [TEL, '提交'],
])('on %s the code of an SMS whose answer was lost proves nothing', async (path, button) => {
  phone.replies.newGetSms = { stoken: challenge }
  const page = await phone.visit(path, { userInfo })
  await fill(page, { 请输入电话号码: '13800000001', 请输入运算结果: '12', 请输入验证码: '654321' })
  await page.tap('获取验证码')
  // Lets the countdown run out, so that the button for another SMS is back under its usual name.
  await phone.pass(120_000)
  // The first SMS brought a usable challenge. The lost second answer has to void it, because the
  // server may have sent a newer code meanwhile.
  Object.assign(phone.replies, { newGetSms: 'lost', getSmsByWx: 'lost' })
  await page.tap('获取验证码')
  const asked = phone.requests.length
  await phone.pass(3500)
  await page.tap(button)
  // One toast comes from the lost answer, the other from the button, which refuses without sending
  // anything.
  expect(phone.toasts.slice(-2)).toEqual(Array(2).fill('网络中断，请重新获取验证码'))
  expect([page.has('获取验证码'), phone.requests.length]).toEqual([true, asked])
})

test('a new number needs a password; when its answer is lost, it is asked for again', async () => {
  // The question about the number is asked while it is typed and fails here, so the page can't
  // know yet that a password is needed.
  phone.replies.isRegister = 'timeout'
  const page = await phone.visit(TEL, { userInfo })
  await fill(page, { 请输入电话号码: '13900000009', 请输入运算结果: '12' })
  await page.tap('获取验证码')
  await page.type('请输入验证码', '654321')
  expect(asksPassword(page)).toBe(false)
  phone.replies.isRegister = { err_code: 1, msg: '未注册' }
  // This tap repeats the question. The answer now says that the number is new, so the password
  // fields appear, still empty, and the form counts as incomplete.
  await page.tap('提交')
  expect(phone.dialogs.text).toContain('没填完呢')
  await phone.dialogs.tap('知道了')

  await fill(page, { 请输入六位以上密码: 'secret1', 请输确认密码: 'secret1' })
  await page.tap('提交')
  const { fields } = phone.requests.at(-1)!
  expect(fields).toMatchObject({ need_code: expect.any(String), old_code2: expect.any(String) })
  expect(Object.keys(fields)).not.toContain('user_password')
})

test('what the server said of another number does not count', async () => {
  const page = await phone.visit(TEL, { userInfo })
  await fill(page, { 请输入电话号码: '13800000001', 请输入运算结果: '12', 请输入验证码: '654321' })
  // The former number is already known to have an account. If that answer were kept for the new
  // number, the binding would go out without a password.
  phone.replies.isRegister = 'timeout'
  await page.type('请输入电话号码', '13900000009')
  phone.replies.isRegister = { err_code: 1, msg: '未注册' }
  await page.tap('提交')
  await phone.dialogs.tap('知道了')
  expect([asksPassword(page), phone.requests.at(-1)?.to]).toEqual([true, 'tavoapp/NewLogin/isRegister'])
})
