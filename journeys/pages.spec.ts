/*
 * Drives the app by touch, key and script, and checks how its pages stack, close, take taps, fit
 * the screen and keep their place. Journeys open pages through window.pageHost and then compare
 * the ids left on the stack with those expected. Pages drawn by the server run in a child frame,
 * so the helpers pass around a function that looks the frame up anew, not the frame itself. The
 * app answers in its own time, which is why outcomes are mostly polled.
 */
import type { Frame, Locator, Page } from '@playwright/test'
import { actFor, back, expect, finger, front, home, open, tap, test } from './phone'

const ledger = 'html/common/money/bill'
const notices = 'html/common/notice/list'
const webNotice = 'html/common/chat/chat_notice/iframe'
/**
 * The ids run from the lowest page up, so the last one is on top. An empty array means that
 * nothing has been opened above the first six.
 */
const stacked = (phone: Page) =>
  phone.evaluate(() =>
    window.pageHost
      .pages()
      .slice(6) // above the shell and its tabs
      .map(({ id }) => id),
  )

/** Opens a page that the local server draws, by itself or as a notice. */
async function openServerPage(phone: Page, isNotice = false) {
  // The app's own settings name the origin of these pages, so the journey asks the running app for
  // it instead of assuming the app's address.
  const origin = await phone.evaluate(async () => (await (await fetch('settings.json')).json()).phone.pages)
  const url = `${origin}/sapp/any/Page/index`
  // A notice gets the address inside its data, while a page by itself is opened by the address.
  // Both take the id 'web', by which the journeys close it or fire events at it.
  if (isNotice) await open(phone, webNotice, { datas: { content: { title: '通知', url } } }, 'web')
  else await open(phone, url, { id: 5 }, 'web')
  // Entry 0 is the main frame, so 1 is the first child. It is undefined until the app has put the
  // frame in, hence the optional call in the poll.
  const frame = () => phone.frames()[1]
  await expect.poll(() => frame()?.url()).toContain('/Page/index')
  // The address changes before the document has loaded. A location.assign before the load event
  // would replace the history entry instead of adding one, and going back would skip a page.
  await frame().waitForLoadState()
  return frame
}

/** Follows a link in it. */
async function leadOn(frame: () => Frame, next: string) {
  await frame().evaluate((path) => void location.assign(path), `/sapp/any/Page/${next}`)
  await expect.poll(() => frame().url()).toContain(next)
  await frame().waitForLoadState()
}

/** So many ms from one tap to the next, however long the app takes for the first. */
async function tapOn(control: Locator, pause: number, times = 2) {
  // This `tap` hides the imported one: it takes a point and a date, and is handed out after a
  // second's rest.
  const tap = await finger(control.page())
  const { x, y } = (await control.boundingBox())!
  // All taps start together and each waits for its own date: 7 taps with a pause of 330 fall at 0,
  // 330 and so on up to 1980 ms. The point is measured once, so later taps hit whatever lies there
  // by then.
  await Promise.all(Array.from({ length: times }, (_, i) => tap(x + 20, y + 20, i * pause)))
}

test('the back arrow always counts, however soon after the last', async ({ member }) => {
  for (const id of ['one', 'two', 'three']) await open(member, ledger, {}, id)
  const arrow = front(member).getByRole('button', { name: '返回' })
  await expect(arrow).toBeVisible()
  // The second tap lands on the arrow of the page beneath, and has to count as well: three pages
  // less two leave 'one'.
  await tapOn(arrow, 150)
  await expect.poll(() => stacked(member)).toEqual(['one'])
})

// Each row holds a slowdown and its pairs of pause in ms and number of taps. Where the number is
// left out, tapOn makes two.
for (const [slow, pauses] of [
  [1, [[300], [450], [600], [800], [330, 7]]],
  [6, [[450], [800]]],
] as const) {
  test(`whoever taps on one spot again means what lay there, with a processor ${slow} times slower`, async ({
    member,
  }) => {
    const devtools = await member.context().newCDPSession(member)
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: slow })
    for (const [pause, times] of pauses) {
      await open(member, 'html/common/money/index')
      const entry = front(member).getByRole('button', { name: '考证服务费账户' })
      await expect(entry).toBeVisible()
      await tapOn(entry, pause, times)
      await member.waitForTimeout(1000) // a wrong page would come meanwhile
      // Exactly two ids: the first tap opened one page, and the later ones neither opened it twice
      // nor pressed anything on it.
      await expect.poll(() => stacked(member)).toEqual(['html-common-money-index', 'html-common-money-service_assets'])
      await home(member)
    }
  })
}

/**
 * Moves the history that the app shares with its frames, so one step may go back within a frame.
 */
const pressButton = (phone: Page) => phone.evaluate(() => history.back())

test('back goes through the history of a server page, by button and key, and works at once when that has closed', async ({
  member,
}) => {
  await open(member, notices, {}, 'below')
  const frame = await openServerPage(member)
  for (const next of ['second', 'third', 'fourth']) await leadOn(frame, next)
  await pressButton(member)
  await expect.poll(() => frame().url()).toContain('third')
  await frame().waitForLoadState()
  await back(member)
  await expect.poll(() => frame().url()).toContain('second')
  // The frame stands at 'second', with entries before and after it. Once it is closed, these must
  // not swallow the press that is meant for 'below'.
  await member.evaluate(() => window.pageHost.close('web'))
  await pressButton(member)
  await expect.poll(() => stacked(member)).toEqual([])
})

for (const [how, goBack] of [
  ['arrow', (phone: Page) => tap(phone, '返回')],
  ['key', back],
  ['button', pressButton],
] as const)
  test(`the back ${how} closes a notice at once, whatever links were followed`, async ({ member }) => {
    await open(member, notices, {}, 'below')
    const frame = await openServerPage(member, true)
    for (const next of ['second', 'third']) await leadOn(frame, next)
    await goBack(member)
    await expect.poll(() => stacked(member)).toEqual(['below'])
    // The two links left entries in the history, yet a single press has to close the next page.
    await pressButton(member)
    await expect.poll(() => stacked(member)).toEqual([])
  })

test('the page of another site stands below its name, and the arrow closes it', async ({ member, server }) => {
  // The same server under another host name, which makes it another origin for the browser.
  const strange = server.address.replace('127.0.0.1', 'third.localhost')
  await open(member, strange, {}, 'strange')
  await expect(front(member).getByRole('heading')).toHaveText(new URL(strange).host)
  await tap(member, '返回')
  await expect.poll(() => stacked(member)).toEqual([])
})

test('a page of the server hears the events that are fired at it', async ({ member }) => {
  const frame = await openServerPage(member)
  // The frame writes what it hears into its title, where the journey can read it. The text is
  // compared whole, so the order of the keys counts too.
  await frame().evaluate(() => {
    addEventListener('message', ({ data }) => {
      document.title = JSON.stringify(data)
    })
  })
  await member.evaluate(() => window.pageHost.fire('web', 'paid', { order: 7 }))
  const title = () => frame().title()
  await expect.poll(title).toBe(JSON.stringify({ type: 'event', event: 'paid', payload: { order: 7 } }))
})

test('a toast covers neither a box nor what can be chosen', async ({ member }) => {
  await open(member, 'html/common/money/add_card')
  await front(member).getByRole('button', { name: '添加银行卡' }).tap()
  const box = member.getByRole('alertdialog').locator('section')
  await expect(box).toBeVisible()
  await member.evaluate(() => void window.pageHost.open('no/such/page', 'none'))
  const toast = await member.getByRole('status').filter({ hasText: '跳转失败' }).boundingBox()
  // The toast's lower edge, its y plus its height, has to lie above the upper edge of the box.
  expect((toast?.y ?? 0) + (toast?.height ?? 0)).toBeLessThan((await box.boundingBox())?.y ?? 0)
})

test('with the keyboard open, the field being typed in and the main button can be seen', async ({ member }) => {
  await open(member, 'html/common/money/add_card')
  const field = front(member).getByRole('textbox').last()
  await field.tap()
  // The smaller viewport stands in for the room that a keyboard leaves.
  await member.setViewportSize({ width: 390, height: 340 })
  await expect(front(member).getByRole('button', { name: '添加银行卡' })).toBeInViewport({ ratio: 1 })
  // Asks what lies 5 px below the field's upper edge. If something covers the field there, or the
  // point is outside the viewport, the answer is false.
  await expect
    .poll(() =>
      field.evaluate((input) => input.contains(document.elementFromPoint(200, input.getBoundingClientRect().y + 5))),
    )
    .toBe(true)
})

test('a link that is pasted into a form breaks there, and widens no line', async ({ member }) => {
  await open(member, 'html/common/complaint/add')
  const field = front(member).getByPlaceholder('举报的内容')
  const { width } = (await field.boundingBox())!
  // The 80 letters at the end offer no place for a break, so a field that grew with its content
  // would show it.
  await field.fill(`请看 https://www.example.com/${'abcdefghij'.repeat(8)}`)
  expect((await field.boundingBox())?.width).toBeCloseTo(width, 0)
})

test('a reloaded page is where it was', async ({ member }) => {
  await actFor(member, 'T208001')
  await open(member, 'html/vbqw/legalPerson/executive/member', {}, 'staff')
  // So low a screen makes the list scroll, without which there would be no place to lose.
  await member.setViewportSize({ width: 390, height: 350 })
  const department = front(member).getByRole('button', { name: '研发部' })
  for (const loaded of [department, front(member).getByRole('button', { name: '选择代理人' })])
    await expect(loaded).toBeVisible()
  const place = () =>
    member.evaluate(() => [
      document.querySelector('[data-page-id=staff] > div')?.scrollTop,
      document.activeElement?.textContent,
    ])
  await department.focus()
  const before = await place()
  // Guards the test itself: at 0, a page that forgot its place would pass too.
  expect(before[0]).toBeGreaterThan(100)
  const former = await department.elementHandle()
  await member.evaluate(() => window.pageHost.fire('staff', 'loading'))
  // The old row has to leave the document first, or the poll would be content with the page as it
  // was before reloading.
  await member.waitForFunction((row) => !row?.isConnected, former)
  await expect.poll(place).toEqual(before)
})
