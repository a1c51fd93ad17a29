/*
 * Opens the pages about the member on a test phone and checks what they show, open and tell other
 * pages. Most tests go through `open`, which prepares storage and replies; later changes to the
 * store or the replies take effect only when an event or a showing makes the page read them again.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

/**
 * Three separate storage entries. `my_data` is a JSON string, and `more` comes last in it, so that
 * a test can override a default such as `is_real_name`.
 */
const member = (more: object) => ({
  is_login: '1',
  public_tk: 't-1',
  my_data: JSON.stringify({ id: 1, nick_name: '山高水长啊', true_name: '王芳', is_real_name: '1', ...more }),
})
const verified = member({})

async function open(start: Parameters<typeof testPhone>[0] = {}, path = 'html/common/new_my') {
  // The caller's replies follow `unReadCount` and may replace it; the '' entry comes last, so a
  // test that needs another one sets it after opening.
  const phone = testPhone({ ...start, replies: { unReadCount: { data: 3 }, ...start.replies, '': {} } })
  // Whatever the path, the page gets the same id, so `opened` can leave it out by name.
  const page = await phone.visit(path, {}, { id: 'html-common-my' })
  return { phone, page, opened: () => phone.open.filter((id) => id !== 'html-common-my') }
}

// Each row gives the start, the entry tapped, the toast and the page opened; undefined means that
// none is expected. A guest on a slow network hears of the network at the portrait, but of the
// missing login at the settings. The last row shows that `is_login` decides who is signed in: an
// empty `public_tk` does not turn the member away.
test.each([
  ['a guest', {}, '我的资产', '尚未登录', 'html-common-login-login.html'],
  ['a guest', {}, '设置', '尚未登录', 'html-common-login-login.html'],
  ['a guest', {}, '关于我们', undefined, 'html-setting-about'],
  ['a guest on a slow network', { network: '2g' as const }, '更换头像', '网络繁忙，请稍后重试', undefined],
  ['a guest on a slow network', { network: '2g' as const }, '设置', '尚未登录', 'html-common-login-login.html'],
  [
    'who has no verified name',
    { store: member({ is_real_name: 0 }) },
    '每日签到',
    '尚未实名，请先实名',
    'html-common-realName-index.html',
  ],
  [
    'a member',
    { store: { ...verified, public_tk: '' } },
    '每日签到',
    undefined,
    'html-common-my_messages-sign_in-new_index',
  ],
])('%s with %j taps %s', async (_, start, entry, words, id) => {
  const { phone, page, opened } = await open(start)
  await page.tap(entry)
  expect(phone.toasts).toEqual(words ? [words] : [])
  expect(opened()).toEqual(id ? [id] : [])
})

test('a chosen name is shown in part until the real one is verified', async () => {
  const { phone, page } = await open({ store: member({ is_real_name: 0 }) })
  // The chosen name has five characters: four are kept and two dots follow.
  expect(page.has('山高水长..')).toBe(true)
  phone.phone.store.set('my_data', verified.my_data)
  // The page holds its own copy of the record, so writing to the store changes nothing on screen
  // until this event reads it again.
  await page.fire('_refresh')
  expect(page.has('王芳')).toBe(true)
})

test('the shell hears how many messages are unread, each time the tab is shown', async () => {
  const { phone, page } = await open({ store: verified })
  // A refused answer counts as 0, so the badge is cleared instead of keeping the old 3.
  phone.replies.unReadCount = { err_code: 1 }
  phone.phone.pages.show(phone.phone.pages.find('html-common-my')!)
  await phone.pass()
  expect(phone.events.map(({ to, event, payload }) => [to, event, payload])).toEqual([
    ['index', 'setBadge2', { num: 3 }],
    ['index', 'setBadge2', { num: 0 }],
  ])
  expect(page.text).toContain('我的消息')
})

test('who comes back in the morning sees what is unread by then, also when the session has run out', async () => {
  // Taken from the end: 3 on opening, the refusal 300 after waking, and 58 once the login has been
  // renewed.
  const answers = [{ data: 58 }, { err_code: 300 }, { data: 3 }]
  const { phone, page } = await open({
    store: member({ mobile: '13800000001' }),
    secrets: { login_credential: 'secret1' },
    replies: {
      unReadCount: () => answers.pop() ?? {},
      'NewLogin/initialData': { a: '' },
      'NewLogin/doLogin': { public_tk: 'new', data: { id: 1 } },
    },
  })
  // Eight hours in milliseconds, long enough for the page to count again by itself.
  phone.device.wake(8 * 3_600_000)
  await phone.pass(50)
  expect(page.text).toContain('58')
})

// Addresses are relative to html/common: "../" climbs out of it and ".html" is dropped. One with a
// scheme such as javascript: opens nothing, so no page with the id "a" is found.
test.each([
  ['digital_assets', { url: 'money/bank_card', _id: 'a', data: { type_id: 1 } }, 'html/common/money/bank_card'],
  ['my_assets', { url: '../vbqw/index.html', _id: 'a' }, 'html/vbqw/index'],
  ['openWindow', { url: 'javascript:alert(1)', _id: 'a' }, undefined],
])('on %s with %j the tab opens %s', async (event, payload, path) => {
  const { phone, page } = await open()
  await page.fire(event, payload)
  expect(phone.phone.pages.find('a')?.path).toBe(path)
})

test('a new portrait goes to the page that crops it', async () => {
  const { phone, page } = await open({ store: verified })
  phone.device.pictures = [new Blob(['large'], { type: 'image/png' })]
  await page.tap('更换头像')
  await phone.dialogs.tap('从手机相册选择')
  // The name is 1 because the page raises its counter before handing it over; the file name
  // differs from run to run, hence the pattern.
  expect(phone.phone.pages.find('html-common-tailoring')?.extras).toEqual({
    _files: { name: 1, path: expect.stringMatching(/^_doc\/\w{6}\.jpg$/) },
  })
})

test('the roles say since when', async () => {
  const phone = testPhone({
    store: member({ mobile: '13800000001' }),
    replies: { lcs_service: { identify: { id1: { id: '1', level: 1, t_time: '2026-01-02' }, id2: { id: 0 } } } },
  })
  const page = await phone.visit('html/common/power')
  // The middle four digits of the mobile number are hidden.
  expect(page.text).toContain('138****0001')
  expect(page.has('我是客服')).toBe(false)
  await page.tap('我是客户')
  expect(page.text).toContain('您在2026-01-02已成为合格投资人')
})

test('the earlier page counts what waits in the customer service, and tells a guest nothing about a portrait', async () => {
  const { phone, page } = await open({ store: verified }, 'html/common/my')
  // Set after opening, so the 3 can come only from a request that the "back" event causes.
  phone.replies[''] = { count: '3' }
  await page.fire('back')
  expect(page.text).toContain('客户服务3')
  phone.phone.store.delete('is_login')
  // Whether the member is signed in is read once when the page is set up, so the deleted entry
  // needs a reload to be noticed.
  await page.fire('reload')
  await page.tap('更换头像')
  expect([phone.toasts, phone.open, phone.dialogs.text]).toEqual([[], ['html-common-my'], ''])
})
