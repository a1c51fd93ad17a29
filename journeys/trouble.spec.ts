/*
 * Puts the app through sessions that expire or end, a server that stops, a page without its data
 * and settings that never arrive, and checks that the member is told and can go on. Most tests use
 * the ledger: its entry 股息 on the front page proves that data has come through. The last test
 * reads response headers without opening the app.
 */
import type { Page } from '@playwright/test'
import { expect, front, open, signIn, test } from './phone'

const ledger = 'html/common/money/bill'
const entry = '股息'
const notices = 'html/common/notice/list'
const told = (phone: Page, text: string) => expect(phone.getByRole('status').filter({ hasText: text })).toBeVisible()

test('a session that has run out is renewed in the background', async ({ member, server }) => {
  await server.session('expire')
  await open(member, ledger)
  // The first load fails on the old session; the retry works without the test signing in.
  await front(member).getByRole('button', { name: '点击重试' }).tap()
  await expect(front(member)).toContainText(entry)
})

test('a session that was ended leads to one sign-in page, however many pages hear of it', async ({
  member,
  server,
}) => {
  await server.session('end')
  // Two ledgers under ids of their own are opened together, so both run into the ended session.
  await Promise.all([open(member, ledger, {}, 'one'), open(member, ledger, {}, 'two')])
  await expect(member.getByText('您的账号已在其他设备登录，请重新登录').first()).toBeVisible()
  // The message may appear twice, but there must be a single password field.
  await expect(member.getByPlaceholder('请输密码')).toHaveCount(1)
  await signIn(member)
  await expect(front(member)).toContainText(entry)
})

test('without the server the app can still be used, and goes on when the server is back', async ({
  member,
  server,
}) => {
  await open(member, ledger)
  await expect(front(member)).toContainText(entry)
  await server.stop()
  await front(member).getByRole('button', { name: '上拉显示更多' }).tap()
  await told(member, 'error')
  await member.goBack()
  await member.getByRole('tab', { name: '首页' }).tap()
  await open(member, notices) // its code isn't there yet
  await told(member, '网络繁忙，请稍后重试')

  await server.start()
  // The same page that failed to load must open now, so the earlier failure mustn't stick.
  await open(member, notices)
  await expect(front(member)).toContainText('系统维护公告')
})

test('a page that breaks says so and leaves the others as they were', async ({ member }) => {
  await open(member, ledger)
  await open(member, 'html/common/money/bank_card_detail') // without the card
  await told(member, '跳转失败，请联系管理员')
  // The ledger has to be in front again and still react: its entry opens the details with the
  // amount.
  await front(member).getByRole('button', { name: entry }).tap()
  await expect(front(member)).toContainText('300.00')
})

test('settings that never come lead to a screen that tries again', async ({ page, server }) => {
  // Runs before the page's own scripts, so they get a timeout that fires on the event `late` and
  // not by the clock.
  await page.addInitScript(() => {
    AbortSignal.timeout = () => {
      const late = new AbortController()
      addEventListener('late', () => late.abort())
      return late.signal
    }
  })
  const asked = page.waitForRequest('**/settings.json')
  // A handler that does nothing leaves the request hanging without an answer or an error.
  await page.route('**/settings.json', () => {})
  await page.goto(server.address)
  // The listener for `late` is added only when the app asks for its timeout; an event sent earlier
  // would be lost.
  await asked
  await page.evaluate(() => dispatchEvent(new Event('late')))
  await expect(page.getByText('没有连接到服务器')).toBeVisible()
  // Without this the retry would hang as well.
  await page.unrouteAll()
  await page.getByRole('button', { name: '重试' }).tap()
  await expect(page.getByText('用户协议与隐私条款')).toBeVisible()
})

test("nothing that the server answers runs under the app's own address, and no foreign page frames the app", async ({
  request,
  server,
}) => {
  const policy = async (path: string) => (await request.get(server.address + path)).headers()['content-security-policy']
  expect(await policy('')).toContain("frame-ancestors 'none'")
  // A sandboxed document gets an origin of its own unless the policy grants it the real one, which
  // keeps it apart from the app's storage.
  expect(await policy('sapp/any/Call/do')).toContain('sandbox')
})
