/*
 * Drives the sign-in page on a test phone with prepared replies and checks what it sends, stores,
 * tells and closes. Most tests start from signInPage, which opens the page over its wrapper and
 * fills in a valid number and password. They then change replies or the device before the next
 * tap, so the order of these lines decides which answer the page meets. The tests of a page that
 * fails to load and of an ended session set up their own phone.
 */
import { expect, test } from 'vitest'
import { pages } from '../../pages'
import { testPhone } from '../../testing'

const challenge = btoa(`${'048'.repeat(128)}101234567`)
const reply = { public_tk: 'T1', data: { id: 7, mobile: '13800000001', avatar_img: '', friends_tk: 'F7' } }
const known = { 'NewLogin/initialData': { a: challenge }, 'NewLogin/doLogin': reply }
const captcha = { 'NewLogin/getCaptcha': { stoken: 'C1', url: 'captcha.svg' } }

/** The sign-in page over its wrapper, which a page opened that needs a member. */
async function signInPage(replies: object = {}) {
  // Replies given by a test come last and so replace the usual ones of the same name.
  const phone = testPhone({ replies: { ...known, ...captcha, ...replies } })
  await phone.blankPage('asking')
  await phone.visit('html/common/login/login_fic', {}, { opener: 'asking' })
  const page = phone.screen('html-common-login-login')
  // The spaces are deliberate: the request is expected to carry 13800000001.
  await page.type('请输入电话号码', ' 138 0000 0001 ')
  await page.type('请输密码', 'secret1')
  return { phone, page }
}
/**
 * The last part of each address, in the order sent: 'tavoapp/NewLogin/smsLogin' gives 'smsLogin'.
 */
const sent = (phone: ReturnType<typeof testPhone>) => phone.requests.map(({ to }) => to.split('/').pop())

test('signs in by password and tells everybody who shows something of the member', async () => {
  const { phone, page } = await signInPage()
  // Opened before the tap so that somebody is there to get loginSuccess.
  await phone.blankPage('html-common-my')
  await page.tap('登录')
  expect(phone.requests.at(-1)?.fields).toMatchObject({
    user_name: '13800000001',
    old_code: expect.any(String),
    need_code: expect.any(String),
  })
  // The store holds text, so the id 7 comes back as '7'.
  expect([phone.stored('public_tk'), phone.stored('client_id'), phone.stored('is_login')]).toEqual(['T1', '7', '1'])
  expect(phone.device.secrets.get('login_credential')).toBe('secret1')
  expect(phone.toasts).toEqual(['登录成功'])
  // The comparison covers order and number too: an extra event would fail it.
  expect(phone.events).toEqual([
    { to: 'html-common-my', event: 'loginSuccess' },
    { to: 'asking', event: 'reload' },
    { to: 'html-common-login-login_fic', event: 'close' },
  ])
  expect(phone.open).toEqual(['asking', 'html-common-my'])
})

test('who has signed in finds no other sign-in page below', async () => {
  const { phone, page } = await signInPage()
  // Its id ends in '.html', unlike that of the first sign-in page, so two of them are open when
  // the button is tapped.
  await phone.visit('html/common/login/login', {}, { id: 'html-common-login-login.html' })
  await page.tap('登录')
  expect(phone.open).toEqual(['asking'])
})

// Passwords of 5 and of 13 characters are refused, one too short and one too long; 'secret1' with
// its 7 passes elsewhere.
test.each([
  ['密码格式不正确', '请输密码', '12345'],
  ['密码格式不正确', '请输密码', '1234567890123'],
  ['手机号格式不正确', '请输入电话号码', '12'],
])('refuses with "%s" and sends nothing', async (told, field, typed) => {
  const { phone, page } = await signInPage()
  await page.type(field, typed)
  await page.tap('登录')
  // No request at all: the checks come even before initialData is asked for.
  expect([phone.toasts, phone.requests]).toEqual([[told], []])
})

test('a sign-in that brings no data is none', async () => {
  // The code 0 alone doesn't make a success: without data nothing is stored and the page stays.
  const { phone, page } = await signInPage({ 'NewLogin/doLogin': { err_code: 0, msg: '' } })
  await page.tap('登录')
  expect([phone.stored('is_login'), page.isOpen]).toEqual([null, true])
  expect(phone.dialogs.text).toContain('请求错误')
})

test('the next member on the phone finds no file of the former one', async () => {
  const { phone, page } = await signInPage()
  // Only the PDF has to go; the video is no file of the member and stays.
  for (const path of ['_downloads/cert.pdf', '_downloads/video/1.mp4']) phone.device.contents.set(path, new Blob(['x']))
  await page.tap('登录')
  expect([...phone.device.contents.keys()]).toEqual(['_downloads/video/1.mp4'])
})

test('a sign-in page whose code does not come can be asked for again', async () => {
  const path = 'html/common/login/login'
  // The real loader is kept aside because the table is shared with the other tests here. It goes
  // back before the retry, which would otherwise fail again.
  const { [path]: screen } = pages
  const phone = testPhone()
  pages[path] = () => Promise.reject(new Error('offline'))
  const page = await phone.visit('html/common/login/login_fic')
  pages[path] = screen
  await page.tap('点击重试')
  expect(phone.open.at(-1)).toBe('html-common-login-login')
})

test('after a lost connection the button works again', async () => {
  const { phone, page } = await signInPage({ 'NewLogin/initialData': 'timeout' })
  await page.tap('登录')
  // Only the second tap meets this challenge; the first one ran into the timeout.
  phone.replies['NewLogin/initialData'] = { a: challenge }
  await page.tap('登录')
  expect(phone.stored('public_tk')).toBe('T1')
})

test('asks for captcha and SMS code when the server wants them, and signs in with the proof of the last code', async () => {
  const { phone, page } = await signInPage({
    'NewLogin/doLogin': { err_code: 10, msg: '请完成短信验证' },
    'NewLogin/getLoginSms': { msg: '已发送', stoken: challenge },
    'NewLogin/smsLogin': reply,
  })
  await page.tap('登录')
  await phone.dialogs.tap('知道了')
  await page.tap('发送验证码')
  // Tapped before the captcha is solved, the button only tells what is missing. The list of calls
  // at the end shows that nothing was sent for it.
  expect(phone.toasts).toEqual(['请将电话号码和图形计算结果填写完整'])
  await page.type('请输入计算结果', '12')
  await page.tap('发送验证码')
  await phone.pass(1000)
  // After 1000 ms the button shows the countdown instead of its text.
  expect(page.buttons).toContain('119s')
  await page.type('短信验证码', '4711')
  await page.tap('登录')
  expect(phone.requests.at(-1)).toMatchObject({
    to: 'tavoapp/NewLogin/smsLogin',
    fields: { sms: '4711', captcha: '12' },
  })
  // The captcha is fetched only after doLogin has asked for more, and getLoginSms appears once
  // although its button was tapped twice.
  expect(sent(phone)).toEqual(['initialData', 'doLogin', 'getCaptcha', 'getLoginSms', 'smsLogin'])
  expect(phone.stored('is_login')).toBe('1')
})

test('a code that a lost sign-in may have used up is not called wrong', async () => {
  const { phone, page } = await signInPage({
    'NewLogin/doLogin': { err_code: 10, msg: '请完成短信验证' },
    'NewLogin/getLoginSms': { msg: '已发送', stoken: challenge },
    'NewLogin/smsLogin': 'lost',
  })
  await page.tap('登录')
  await phone.dialogs.tap('知道了')
  await page.type('请输入计算结果', '12')
  await page.tap('发送验证码')
  await page.type('短信验证码', '4711')
  await page.tap('登录')
  // The button for a new code is back at once, with no countdown left to wait for.
  expect([phone.toasts.at(-1), page.buttons.includes('发送验证码')]).toEqual(['网络中断，请重新获取验证码', true])
  await page.tap('登录')
  // The second tap on the sign-in button doesn't send the old code again, so the count stays at 1.
  expect(sent(phone).filter((call) => call === 'smsLogin')).toHaveLength(1)
})

test('starts from scratch when the server says so', async () => {
  const { phone, page } = await signInPage({ 'NewLogin/doLogin': { err_code: 101, msg: '请重试' } })
  await page.tap('登录')
  await phone.dialogs.tap('知道了')
  expect(page.field('请输入电话号码').value).toBe('')
})

test('WeChat signs in without a password to keep, and refuses an answer to another request', async () => {
  const { phone, page } = await signInPage({ 'NewLogin/wxLodin': reply })
  const { authorize } = phone.device
  // The state differs from the random one that the request carried, so this answer must be dropped
  // although it has a userInfo.
  phone.phone.authorize = async () => ({ state: 'another', userInfo: { openid: 'o-2' } })
  await page.tap('微信登录')
  expect([phone.requests, phone.toasts]).toEqual([[], ['微信登录失败，请重试']])
  phone.phone.authorize = authorize
  // A password left from before must not outlive a WeChat sign-in: the size of 0 below shows that
  // it was removed.
  phone.device.secrets.set('login_credential', 'of somebody else')
  await page.tap('微信登录')
  expect([phone.stored('is_login'), phone.device.secrets.size]).toEqual(['1', 0])
})

test('left by the back key it only closes its wrapper', async () => {
  const { phone } = await signInPage()
  phone.phone.back()
  await phone.pass()
  expect(phone.open).toEqual(['asking'])
  // No reload goes to the page that asked, since nobody has signed in.
  expect(phone.events.map(({ event }) => event)).toEqual(['close'])
})

// The store starts with client_id '7'. Id 7 therefore keeps pages and company, and id 8 loses
// both. Leaving without signing in closes the pages but keeps the company.
test.each([
  ['the same member signs in again', 7, ['asking', 'balances'], 'V'],
  ['somebody else signs in', 8, [], null],
  ['the sign-in page is left', undefined, [], 'V'],
])('after a session has ended, what becomes of its pages and company when %s', async (_what, id, open, company) => {
  const replies = { ...known, ...captcha, '/ended': { err_code: 100, msg: '请重新登录' } }
  const phone = testPhone({ store: { public_tk: 'T0', client_id: '7', is_login: '1', vbqw_tk: 'V' }, replies })
  await phone.blankPage('asking')
  const balances = await phone.blankPage('balances')
  // Not awaited: the sign-in page that this answer brings up has yet to be dealt with.
  void balances.ask('http://sappurl.test/ended')
  await phone.pass()
  // The 0 is never used to sign in: without an id the test takes the back key instead.
  replies['NewLogin/doLogin'] = { ...reply, data: { ...reply.data, id: id ?? 0 } }
  const page = phone.screen('html-common-login-login')
  if (id) {
    await page.type('请输入电话号码', '13800000001')
    await page.type('请输密码', 'secret1')
    await page.tap('登录')
  } else phone.phone.back()
  await phone.pass()
  expect([phone.open, phone.stored('vbqw_tk')]).toEqual([open, company])
})
