/*
 * Checks in a real browser that the app can be used with a screen reader, by keys alone and with
 * text twice as large. The first test runs axe-core over one page of each family, the second works
 * through dialogs with the keyboard and the third measures whether enlarged parts still fit. Each
 * test drives the `member` page, and the pages of the app open on top of one another within that
 * one document.
 */
import { createRequire } from 'node:module'
import type { Locator } from '@playwright/test'
import type axe from 'axe-core'
import { expect, front, open, test } from './phone'

/** One page of each family, and of what stands beside them. */
const PAGES: [family: string, path: string, extras?: object][] = [
  ['tiles and rows that lead on', 'html/common/new_my'],
  ['a list', 'html/common/notice/list'],
  ['a list with a search', 'html/common/chat/search/search'],
  ['lists under tabs', 'html/common/tavo_news/list'],
  ['a list of figures', 'html/common/money/bill'],
  ['a ranking', 'html/common/lcs_star/star'],
  ['a record', 'html/common/complaint/details', { data_id: 1 }],
  ['a form', 'html/common/realName/index'],
  ['a menu', 'html/common/setting'],
  ['a text', 'html/common/service/board_of_directors'],
  ['an article', 'html/common/notice/details', { index: 1 }],
  ['charts', 'html/common/mobile_office/statistics'],
  ['a chat', 'html/common/new_msg'],
]

// The checker's own code is no part of the app, whose policy would keep it out.
test.use({ bypassCSP: true, viewport: { width: 360, height: 640 } })

test('a screen reader can use every family of pages', async ({ member }) => {
  // Loaded once, the checker stays for the whole loop, as the pages open without a new document.
  await member.addScriptTag({ path: createRequire(import.meta.url).resolve('axe-core') })
  // Faults of all families are gathered and compared once at the end, so a single run names them
  // all.
  const found: string[] = []
  for (const [family, path, extras = {}] of PAGES) {
    const isOpen = await member.evaluate(([path, extras]) => window.pageHost.open(path, 'checked', extras), [
      path,
      extras,
    ] as const)
    // The family is compared along with the result, so a failure tells which page didn't open.
    expect([family, isOpen]).toEqual([family, true])
    // The checker judges the elements that stand there at that moment, so the content must have
    // replaced the loading sign first.
    await expect(front(member).getByLabel('正在加载')).toHaveCount(0)
    const faults = await member.evaluate(async () => {
      const { violations } = await (window as unknown as { axe: typeof axe }).axe.run('[data-page-id=checked]', {
        resultTypes: ['violations'],
      })
      return violations.map(({ id, impact, nodes }) => ({ id, impact, where: nodes.map(({ html }) => html) }))
    })
    // Faults of lesser impact, minor or moderate, don't fail the test.
    for (const { id, impact, where } of faults)
      if (impact === 'serious' || impact === 'critical') found.push(`${family}: ${id} ${where.join(' ')}`)
    // Frees the id `checked`, which the next family uses again.
    await member.evaluate(() => window.pageHost.close('checked'))
  }
  expect(found).toEqual([])
})

test('boxes that a page draws hold the focus by keys alone, and give it back; a ticket is paid for by key', async ({
  member,
}) => {
  const keys = member.keyboard
  // Matches a dialog only while the focus is on it or inside it, so checking its name also proves
  // that the focus hasn't left.
  const box = member.locator('[role=dialog]:focus-within, [role=dialog]:focus')
  const focused = member.locator(':focus')
  /** Goes on with Tab, as far as there. */
  const reach = (name: string) =>
    expect(async () => {
      // Each new attempt of `toPass` presses Tab once more, so a control three stops away takes
      // three attempts. The short timeout keeps a wrong stop from holding up the next press.
      await keys.press('Tab')
      await expect(focused).toHaveAccessibleName(name, { timeout: 50 })
    }).toPass({ intervals: [0] })
  const boxes: [path: string, opener: string, box: string, extras?: object][] = [
    ['html/common/my_messages/sign_in/index', '签到规则', '签到规则'],
    ['html/common/dawn_circle/warrant_list', '权益', '数字权证权益', { type_id: 1 }],
    ['html/common/ticket/app_ticket_detail', '兑换入场券', '兑换入场券', { item: { id: 2, title: '发布会入场券' } }],
  ]
  // The ticket has to stay last in the list: the steps after the loop go on from its page.
  for (const [path, opener, name, extras] of boxes) {
    await open(member, path, extras)
    await reach(opener)
    await keys.press('Enter')
    await expect(box).toHaveAccessibleName(name)
    // The name is checked after every press, so a focus that slips out for one step and comes back
    // is noticed too.
    for (const way of ['Tab', 'Tab', 'Tab', 'Shift+Tab', 'Shift+Tab']) {
      await keys.press(way)
      await expect(box).toHaveAccessibleName(name)
    }
    await keys.press('Escape')
    await expect(focused).toHaveAccessibleName(opener)
  }

  // Escape has given the focus back to the ticket's opener, so Enter opens the same box again.
  await keys.press('Enter')
  await reach('确定兑换')
  await keys.press('Enter')
  await expect(box).toHaveAccessibleName('请输入支付密码')
  await keys.type('12345')
  await expect(box.getByRole('status')).toHaveText('已输入5位')
  // The sixth digit completes the password and pays without a further key.
  await keys.type('6')
  await expect(member.getByRole('status').filter({ hasText: '兑换成功' })).toBeVisible()
  await expect(front(member).getByRole('heading', { name: '数字资产' })).toBeVisible()
})

test('with text twice as large, keys, tabs, wheels and records are whole', async ({ member }) => {
  const devtools = await member.context().newCDPSession(member)
  // Browsers start from 16 px, so 32 doubles text whose size follows the standard font size.
  await devtools.send('Page.setFontSizes', { fontSizes: { standard: 32 } })
  /** Once its page has slid in, it lies within the screen, and its text within it. */
  const isWhole = (part: Locator) =>
    expect(async () => {
      // The first value is how far the right edge lies beyond the screen, the second how much
      // content is taller than its box. An edge at 360.4 on a screen of 360 gives 0.4 and passes,
      // while 361 fails. Retrying covers the time in which the page still slides in.
      const [beside, below] = await part.evaluate((it) => [
        it.getBoundingClientRect().right - innerWidth,
        it.scrollHeight - it.clientHeight,
      ])
      expect(beside).toBeLessThan(1)
      expect(below).toBeLessThan(4)
    }).toPass({ timeout: 60_000 })
  await isWhole(member.getByRole('tab', { name: '我的', exact: true }))

  await open(member, 'html/common/money/password/set_password')
  await isWhole(front(member).getByRole('button', { name: '完成' }))

  await open(member, 'html/common/service_system/newly_added/details', { data_id: 5 })
  // Finds a record's time by its form, such as 2026-12-31 09:00, whatever the date is.
  await isWhole(front(member).getByText(/^\d{4}-.*:\d\d$/))

  await open(member, 'html/common/realName/index')
  await front(member).getByLabel('常驻地址').press('Enter')
  // Looked for in the whole document, not just in the front page as the field was.
  await isWhole(member.getByRole('listbox', { name: '区' }))
})
