/*
 * Plays the security pages on a simulated phone: the change of the bound number by either proof,
 * the choice of safety questions and the e-mail address. Much of it concerns answers that get
 * lost, where a page must find out what happened or let the member try again. The checks read
 * requests, toasts, dialogs, storage and open pages, so they cover the number forms, the menus and
 * the mailbox together with the session behind them.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const store = { public_tk: 'T1', is_login: '1', client_id: '7', my_data: '{"id":7}', first_new_allf: '1', vbqw_tk: 'V' }
const challenge = btoa(`${'048'.repeat(128)}101234567`)
const secrets = { login_credential: 'secret1' }

test('the old number proves the member, the new one ends the session and closes what belonged to it', async () => {
  const phone = testPhone({
    store,
    secrets,
    replies: { getCurrentSms: { msg: '已发送' }, oldPhoneVerify: {}, getSms: {}, resetPhone: { msg: '修改成功' } },
  })
  for (const id of ['html-common-my', 'html-common-setting', 'html-common-security-index']) await phone.blankPage(id)
  const old = await phone.visit('html/common/security/phone_number')
  // Seven digits are too few: the tap gives a toast and sends nothing.
  await old.type('请输入旧电话号码', '1380000')
  await old.tap('获取验证码')
  expect([phone.toasts, phone.requests]).toEqual([['请检查号码'], []])
  await phone.pass(3500)

  await old.type('请输入旧电话号码', '13800000001')
  await old.tap('获取验证码')
  // The button is read once a second. It counts down from 3s to 0s and offers the code again on
  // the fourth reading.
  const labels = ['3s']
  for (let second = 0; second < 4; second++) {
    await phone.pass(1000)
    labels.push(old.buttons[1])
  }
  expect(labels).toEqual(['3s', '2s', '1s', '0s', '获取验证码'])
  await old.type('请输入验证码', '111111')
  await old.tap('提交')
  await phone.pass(1000)
  expect(old.isOpen).toBe(false)

  const next = phone.screen('html-common-security-sure_num')
  // Invisible direction marks, the country code and hyphens all have to go before sending, which
  // leaves 13900000009.
  await next.type('请输入新电话号码', '\u202d+86 139-0000-0009\u202c') // as contacts copy it
  await next.tap('获取验证码')
  // The code that proved the old number travels as `sms` with type 2, because the first page
  // handed it on as `_oldVer`.
  expect(phone.requests.at(-1)?.fields).toMatchObject({ mobile: '13900000009', type: '2', sms: '111111' })
  await next.type('请输入验证码', '222 222')
  await next.tap('确认修改')
  expect(phone.requests.at(-1)?.fields).toMatchObject({ mobile: '13900000009', sms: '222222' })
  // Ending the session removes the token, the member's record and `client_id`, while these four
  // keys remain.
  expect(phone.phone.store.keys().sort()).toEqual(['first_new_allf', 'uuid', 'vbqw_left', 'vbqw_tk'])
  expect(phone.device.secrets.size).toBe(0)
  expect(phone.events).toContainEqual({ to: 'html-common-my', event: 'open_login', payload: undefined })
  // The pages beneath close at 100, 200, 300 and 400 milliseconds and the form itself at 500, so
  // this is the earliest moment at which only `html-common-my` is left.
  await phone.pass(500)
  expect(phone.open).toEqual(['html-common-my'])
})

test.each([
  ['at once', { a: challenge }],
  ['as soon as the server can be reached', 'lost' as const],
])('a new number whose answer was lost is known to have arrived %s', async (when, start) => {
  const [old, mobile] = ['13800000001', '13900000009']
  const data = { id: 7, mobile }
  // The change itself is lost, the next call meets an ended session, and a further one is refused
  // because the server no longer knows the proof. That last refusal must not reach the member as a
  // failure.
  const answers = ['lost' as const, { err_code: 300 }, { err_code: 1, msg: '请先验证身份' }]
  const phone = testPhone({
    store: { ...store, my_data: JSON.stringify({ id: 7, mobile: old }) },
    secrets,
    replies: {
      resetPhone: () => answers.shift() as object,
      'NewLogin/initialData': start,
      // Only the new number can sign in, so a successful sign-in shows that the change has
      // arrived. The record it returns carries the number that `hasArrived` compares.
      doLogin: ({ user_name }) => (user_name === mobile ? { data, public_tk: 'T2' } : { err_code: 1, msg: '账号错误' }),
    },
  })
  const page = await phone.visit('html/common/security/sure_num', { _oldVer: '111111' })
  await page.type('请输入新电话号码', mobile)
  await page.type('请输入验证码', '222222')
  await page.tap('确认修改')
  expect(phone.dialogs.text).toContain('结果未知')
  // In the second case signing in was impossible at first, so the doubt lasts until the member
  // sends again with the server within reach.
  if (when !== 'at once') {
    phone.replies['NewLogin/initialData'] = { a: challenge }
    await phone.insist(page, '确认修改')
  } else await phone.dialogs.tap('知道了')
  expect(phone.dialogs.text).toContain('手机号已修改')
  // `tell` looks for the new number before it shows a refusal, so neither message may turn up as a
  // toast.
  expect(phone.toasts.join()).not.toMatch(/没有提交|验证身份/)
  await phone.pass(500)
  expect([phone.open, phone.stored('public_tk')]).toEqual([[], null])
})

// The answer goes out as typed, and once more without outer spaces if that differs. In the second
// row '文三路小学 ' fails and '文三路小学' succeeds; in the third there is nothing to trim, so one request
// is enough.
test.each([
  ['文三路小学 ', '文三路小学 ', ['文三路小学 ']],
  ['文三路小学', '文三路小学 ', ['文三路小学 ', '文三路小学']],
  ['文三路小学', '文二路小学', ['文二路小学']],
  ['文三路小学', ' 文二路小学', [' 文二路小学', '文二路小学']],
])('saved as "%s", the answer "%s" is tried as %j, and a wrong one told once', async (saved, typed, tried) => {
  const phone = testPhone({
    replies: {
      getSetQuestion: { data: { id: 3, title: '您的小学？' } },
      changePhone: ({ answer }) => (answer === saved ? { msg: '验证成功' } : { err_code: 1, msg: '答案不正确' }),
      getSms: {},
    },
  })
  const page = await phone.visit('html/common/security/change_num')
  await page.type('请填写答案', typed)
  await page.tap('提交')
  // The first request fetched the question, hence the slice.
  expect(phone.requests.slice(1).map(({ fields }) => fields.answer)).toEqual(tried)
  const isRight = tried.at(-1) === saved
  // Exactly one toast is expected even after two tries, so the first refusal stays silent.
  expect(phone.toasts).toEqual([isRight ? '验证成功' : '答案不正确'])
  if (!isRight) return
  const next = phone.screen('html-common-security-sure_num')
  await next.type('请输入新电话号码', '13900000009')
  await next.tap('获取验证码')
  // The variant that the server accepted is passed on, not the one typed, with type 1 and the id
  // of its question.
  expect(phone.requests.at(-1)?.fields).toMatchObject({ type: '1', answer: saved, id: '3' })
})

test('without a question the way leads to where they are chosen', async () => {
  const phone = testPhone({
    replies: { getSetQuestion: { err_code: 1, msg: '请先设置安全问题' }, 'Question/index': {} },
  })
  await phone.visit('html/common/security/change_num', {}, { id: 'proof' })
  await phone.pass(1000)
  // The page opened as `proof` has closed, so going back doesn't lead to a proof that can't be
  // given.
  expect(phone.open).toEqual(['html-commom-security-safety_problem'])
})

test('a success without a word holds up no refusal that follows', async () => {
  const phone = testPhone({ replies: { getCurrentSms: {}, oldPhoneVerify: { err_code: 1, msg: '验证码错误' } } })
  const page = await phone.visit('html/common/security/phone_number')
  await page.type('请输入旧电话号码', '13800000001')
  await page.tap('获取验证码')
  await page.type('请输入验证码', '111111')
  await page.tap('提交')
  expect(phone.toasts).toEqual(['验证码错误'])
})

test('a question that was lost can be asked for again', async () => {
  const phone = testPhone({ replies: { getSetQuestion: 'timeout' } })
  const page = await phone.visit('html/common/security/change_num')
  // The answer is replaced after the page has opened, so the question can only come from the
  // retry.
  phone.replies.getSetQuestion = { data: { id: 3, title: '您的小学？' } }
  await page.tap('没有收到问题，点击重试')
  expect(page.text).toContain('问题:您的小学？')
  expect(page.text).not.toContain('没有收到')
})

test('no question stands in two places, and answers are sent in the order of the screen', async () => {
  const titles = ['母亲', '小学', '老师', '宠物', '城市']
  const data = titles.map((title, place) => ({ id: place + 1, title }))
  const phone = testPhone({ replies: { 'SafeQuestion/index': { data }, safeSet: {} } })
  const page = await phone.visit('html/common/security/safety_problem')
  await phone.pass(1)
  await page.tap('问题1:')
  // Three of the five questions already stand on the screen, which leaves two to offer.
  expect(phone.dialogs.buttons).toEqual(['宠物', '城市', '取消'])
  await phone.dialogs.tap('宠物')
  await page.tap('问题1:')
  // With 宠物 in the first place, 母亲 is free again. The offers start after the present choice and
  // wrap round, so 城市 comes before 母亲.
  expect(phone.dialogs.buttons).toEqual(['城市', '母亲', '取消'])
  await phone.dialogs.tap('取消')

  await page.tap('提交')
  expect(phone.toasts).toEqual(['请检查信息是否完整'])
  // The read-only text areas are left out, so `place` counts only the fields for answers.
  for (const [place, input] of page.element
    .querySelectorAll<HTMLTextAreaElement>('textarea:not([readonly])')
    .entries()) {
    // Line breaks and outer spaces are dropped on sending: the first field arrives as 答案0.
    input.value = ` 答\n案${place} \n`
    input.dispatchEvent(new Event('input'))
  }
  await phone.pass()
  await page.tap('提交')
  // The first place sends id 4, the question chosen there, and the third keeps its original id 3:
  // the order is that of the screen, not of the ids.
  expect(phone.requests.at(-1)?.fields).toMatchObject({
    'data[0][id]': '4',
    'data[0][answer]': '答案0',
    'data[2][id]': '3',
    'data[2][answer]': '答案2',
  })
  expect(page.isOpen).toBe(false)
})

// The refused ones each break one rule: a domain part of a single character, a domain without a
// dot, a capital letter, and a dot at the start.
test.each([
  ['wang.fang-1@mail.example.com', true],
  ['wang@x.com', false],
  ['wang@example', false],
  ['Wang@example.com', false],
  ['.wang@example.com', false],
])('the e-mail address %s is accepted: %s', async (email, isRight) => {
  const phone = testPhone({ replies: { editPersonInfo: { msg: '已保存' } } })
  const centre = await phone.visit('html/common/security/index')
  const page = await phone.visit('html/common/security/mailbox', {}, { opener: 'html-common-security-index' })
  await page.type('请填写邮箱', email)
  await page.tap('提交')
  expect(phone.toasts).toEqual([isRight ? '已保存' : '请检查邮箱格式'])
  await phone.pass()
  // A refused address is neither stored nor lets the page close.
  expect([phone.stored('email'), page.isOpen]).toEqual([isRight ? email : null, !isRight])
  expect(centre.text.includes(email)).toBe(isRight)
})

test('an e-mail address whose answer was lost is simply sent again: no page could tell whether it has arrived', async () => {
  const phone = testPhone({ replies: { editPersonInfo: 'lost' } })
  const page = await phone.visit('html/common/security/mailbox')
  await page.type('请填写邮箱', 'wang.fang@example.com')
  await page.tap('提交')
  await phone.pass(1000)
  phone.replies.editPersonInfo = { msg: '已保存' }
  await page.tap('提交')
  expect([phone.toasts.at(-1), page.isOpen]).toEqual(['已保存', false])
})

test('who signs in next sees nothing of the e-mail address that a member has saved', async () => {
  const phone = testPhone({ store: { client_id: '1' }, replies: { editPersonInfo: {} } })
  const page = await phone.visit('html/common/security/mailbox')
  await page.type('请填写邮箱', 'wang.fang@example.com')
  await page.tap('提交')
  // Only the member changes; the address stays in storage. The centre has to hide it because the
  // owner kept beside it is '1' and no longer matches.
  phone.phone.store.set('client_id', '2')
  const centre = await phone.visit('html/common/security/index')
  expect(centre.text).not.toContain('wang.fang')
})
