/*
 * Walks through the five tabs of the main menu, as a member and as a guest, with and without a
 * network, and then follows one member through a spoken question, a check-in and a message. The
 * table `ways` drives the walks: `tapAll` taps an entry, lets a callback judge the outcome while
 * the opened page is still there, and then closes whatever lies above the tab. The two walks
 * differ in that callback, and member and guest in how they begin and which entries they skip.
 */
import type { Page } from '@playwright/test'
import { enter, expect, front, test } from './phone'
import { humming, playOn, speak } from './talks/talking'

test.use({
  launchOptions: humming,
  contextOptions: { reducedMotion: 'reduce' }, // slides wait for the finger
})

/**
 * What can be tapped on each tab ('' for the first of its list), and the page that it leads to or what the member is told.
 * `for members`: guests are asked to sign in. `only members`, `only guests`: others don't see it.
 */
type Way = [name: string, outcome: string, who?: 'for members' | 'only members' | 'only guests']
/**
 * Within a tab the entries are tapped from top to bottom, and what one tap changes on the tab is
 * still there for the next. So the order counts: 朵朵 has to stay before 问一问, 提建议 and 关闭.
 */
const ways: Record<string, Way[]> = {
  首页: [
    ['更多>', 'html-common-notice-list'],
    ['横幅', '/mcshop/app/Index/index'],
    ['会员单位商城', 'webpage-mcshop-index-index'],
    ['敬请期待', '敬请期待'],
    ['财富商城', 'webpage-cfshop-news_info-news_info'],
    ['关于假期服务时间的通知', 'html-common-notice-details'],
  ],
  服务: [
    ['企业展示', 'html-common-my_company-index', 'for members'],
    ['注册企业', 'html-vbqw-register-index', 'for members'],
    ['我的企业', 'html-common-my_company-all_company', 'for members'],
    ['董事会', 'html-common-service-board_of_directors'],
    ['监事会', 'html-common-service-board_of_supervisors'],
    ['管理层', 'html-common-service-management'],
    ['查看详情', '敬请期待!'],
    ['朵朵', ''],
    ['问一问', 'webpage-robot-index'],
    ['提建议', 'webpage-robot-suggest'],
    ['关闭', ''],
  ],
  铃果: [
    ['汇谈', 'html-common-new_msg'],
    ['娱乐互动', '功能暂未开放，敬请期待'],
    ['常见问题', '功能暂未开放，敬请期待'],
    ['预测未来', '功能暂未开放，敬请期待'],
    ['铃果', ''],
    ['问一问', 'webpage-robot-index'],
    ['提建议', 'webpage-robot-suggest'],
    ['关闭', ''],
  ],
  体验: [
    ['加入理事会', 'webpage-tavoapp-PageAddCouncil-index', 'for members'],
    ['', 'html-common-lcs_star-video'],
    ['禾禾', ''],
    ['问一问', 'webpage-robot-index'],
    ['提建议', 'webpage-robot-suggest'],
    ['关闭', ''],
  ],
  我的: [
    ['设置', 'html-common-setting', 'for members'],
    ['点击登录或注册', 'html-common-login-login', 'only guests'],
    ['个人中心', 'html-common-edit', 'only members'],
    ['我的身份', 'html-common-power', 'only members'],
    ['我的资产', 'html-common-my_assets', 'for members'],
    ['每日签到', 'html-common-my_messages-sign_in-new_index', 'for members'],
    ['客户服务', 'html-common-service_system-index', 'for members'],
    ['会议管理', 'webpage-tavoapp-PageMeeting-index', 'for members'],
    ['我的消息', 'html-common-my_messages-index', 'for members'],
    ['移动办公', 'html-common-mobile_office-index', 'for members'],
    ['分享', 'html-share-index'],
    ['举报', 'html-common-complaint-index', 'for members'],
    ['关于我们', 'html-setting-about'],
  ],
}

/** What lies on the screen, lowest first. */
const shown = (phone: Page) =>
  phone.evaluate(() =>
    window.pageHost
      .pages()
      .filter(({ shown }) => shown)
      .map(({ id }) => id),
  )
/**
 * Falls back to an empty id when no page is shown, so that callers can compare ids without a check
 * for undefined.
 */
const top = async (phone: Page) => (await shown(phone)).at(-1) ?? ''
const words = (phone: Page, text = '') => phone.getByRole('status').filter({ hasText: text }).last()

/** Taps everything, one tab after the other, because each rests for a moment after it has opened a page. */
async function tapAll(phone: Page, hidden: Way[2], see: (way: Way, tab: string) => Promise<unknown>) {
  // The longest list sets the number of rounds: 我的 has 13 entries, so there are 13 rounds, and 首页
  // with its 6 drops out after the sixth.
  const most = Math.max(...Object.values(ways).map(({ length }) => length))
  // Holds one timer per tab. In the first round there is none yet, and awaiting undefined passes
  // at once.
  const rested: Record<string, Promise<unknown>> = {}
  for (let i = 0; i < most; i++) {
    // Picks the i-th entry of each tab, so round 0 taps 更多>, 企业展示, 汇谈, 加入理事会 and 设置. While one tab
    // rests the others are tapped, which saves most of the waiting.
    for (const [name, { [i]: way }] of Object.entries(ways)) {
      if (!way || way[2] === hidden) continue
      await phone.getByRole('tablist', { name: '主菜单' }).getByRole('tab', { name }).tap()
      // Taken before the tap, as the page to come back to: the loop below closes pages until this
      // id is on top again.
      const tab = await top(phone)
      await rested[name]
      // An entry without a name is looked for inside list items only; otherwise the first button
      // of the whole page would be tapped. Exact matching is switched off for it, because it has
      // no name to match.
      const place = way[0] ? front(phone) : front(phone).getByRole('listitem')
      await place.getByRole('button', { name: way[0], exact: !!way[0] }).first().tap()
      // The rest is counted from the tap, so the time spent on other tabs is part of the 1600 ms.
      rested[name] = new Promise((go) => setTimeout(go, 1600))
      await see(way, tab)
      // One tap can leave several pages, such as a sign-in page above the one that asked for it.
      // The top is read again after each close, so they go one by one from above.
      for (let page = await top(phone); page !== tab; page = await top(phone))
        await phone.evaluate((id) => window.pageHost.close(id), page)
    }
  }
}

/**
 * A member goes through `enter`; a guest only accepts the terms and starts, without signing in.
 */
async function begin(phone: Page, isGuest: boolean) {
  if (!isGuest) return enter(phone)
  await phone.getByRole('button', { name: '同意', exact: true }).tap()
  await phone.getByRole('button', { name: '开始体验' }).tap()
}

// The third value names the entries to skip, so a member skips those for guests. `as const` keeps
// the literal types that `tapAll` asks for.
for (const [who, isGuest, hidden] of [
  ['a member', false, 'only guests'],
  ['a guest', true, 'only members'],
] as const) {
  test(`all that the tabs offer ${who} leads where it says`, async ({ phone }) => {
    await begin(phone, isGuest)
    await tapAll(phone, hidden, async ([, outcome, whose]) => {
      // Tells page ids and paths from messages: `\w` covers ASCII only, so html-common-setting and
      // /mcshop/app/Index/index are pages, while 敬请期待 is a text to be read in a status.
      const isPage = /^[\w/-]+$/.test(outcome)
      // Has to come before the other cases, since these entries carry the outcome for members,
      // which a guest doesn't get to see.
      if (isGuest && whose === 'for members') await expect.poll(() => top(phone)).toContain('html-common-login-login')
      // What opens for everybody may still ask a guest to sign in.
      else if (isPage) await expect.poll(async () => `${(await shown(phone)).slice(-2)}`).toContain(outcome)
      else if (outcome) await expect(words(phone, outcome)).toBeVisible()
    })
  })

  test(`without a network ${who} is told why nothing opens`, async ({ phone, context }) => {
    await begin(phone, isGuest)
    // The list must have arrived before the network goes, as the nameless entry needs a list item
    // to tap. Being attached is enough; the list needn't be visible yet.
    await expect(phone.locator('[data-page-id=html-common-experience] [role=listitem]').first()).toBeAttached()
    await context.setOffline(true)
    await tapAll(phone, hidden, async ([, outcome], tab) => {
      // Either sign will do: another page on top of the tab, or a status that says something.
      // Polling gives both time to appear.
      if (outcome) await expect.poll(async () => (await top(phone)) !== tab || words(phone).isVisible()).toBe(true)
    })
    await context.setOffline(false)
  })
}

test('a member asks the assistant aloud, checks in and reads a message', async ({ member }) => {
  const button = (name: string | RegExp) => front(member).getByRole('button', { name }).first()
  const show = (name: string) => member.getByRole('tablist', { name: '主菜单' }).getByRole('tab', { name }).tap()
  const back = () => member.keyboard.press('Escape')

  await show('铃果')
  // Has to run before the answer sounds, because it only changes sounds that start later. The
  // answer then goes on, and 停止 is still there when it is looked for.
  await playOn(member)
  await speak(member)
  await expect(front(member)).toContainText('沐辰币怎么得到？')
  await expect(front(member)).toContainText('每日签到就能领')
  await expect(button('停止')).toBeVisible()

  await show('我的')
  await button('每日签到').tap()
  await button('我是明星').tap()
  // One digit stands between the words, so the amount itself is left open.
  await expect(member.getByRole('dialog')).toContainText(/成功领取\d枚沐辰币/)
  await member.getByRole('button', { name: '确定' }).tap()
  await expect(front(member).getByRole('img', { name: '已签到' })).toBeVisible()
  await back()

  // The badge counts 4 before the message is read and must show 3 after it, so reading takes off
  // exactly one.
  await expect(member.locator('#bage2')).toHaveText('4')
  await member.waitForTimeout(1000) // a page opens one other a second
  await button('我的消息').tap()
  await member.getByRole('tab', { name: '未读消息' }).tap()
  await button('考试成绩已公布').tap()
  await expect(front(member)).toContainText('初级理财师考试成绩已经公布')
  // The first step back leaves the message, the second the list, and the tab with the badge is in
  // front again.
  await back()
  await back()
  await expect(member.locator('#bage2')).toHaveText('3')
})
