import type { Frame, Page } from '@playwright/test'
import { expect, front, home, open, tap, test } from './phone'

const ledger = 'html/common/money/bill'
const notices = 'html/common/notice/list'
const webNotice = 'html/common/chat/chat_notice/iframe'
const stacked = (phone: Page) =>
  phone.evaluate(() =>
    window.pageHost
      .pages()
      .slice(6) // above the shell and its tabs
      .map(({ id }) => id),
  )

/** Opens a page that the local server draws, by itself or as a notice. */
async function openServerPage(phone: Page, isNotice = false) {
  const origin = await phone.evaluate(async () => (await (await fetch('settings.json')).json()).phone.pages)
  const url = `${origin}/sapp/any/Page/index`
  if (isNotice) await open(phone, webNotice, { datas: { content: { title: '通知', url } } }, 'web')
  else await open(phone, url, { id: 5 }, 'web')
  const frame = () => phone.frames()[1]
  await expect.poll(() => frame()?.url()).toContain('/Page/index')
  await frame().waitForLoadState()
  return frame
}

/** Follows a link in it. */
async function leadOn(frame: () => Frame, next: string) {
  await frame().evaluate((path) => void location.assign(path), `/sapp/any/Page/${next}`)
  await expect.poll(() => frame().url()).toContain(next)
  await frame().waitForLoadState()
}

/** So many ms from one finger to the next, however long the app takes for the first. */
async function tapOn(phone: Page, x: number, y: number, pause: number, times = 2) {
  const taps: Promise<void>[] = []
  while (taps.length < times) {
    if (taps.length) await phone.waitForTimeout(pause)
    taps.push(phone.touchscreen.tap(x, y))
  }
  await Promise.all(taps)
}

test('the back arrow always counts, however soon after the last', async ({ member }) => {
  for (const id of ['one', 'two', 'three']) await open(member, ledger, {}, id)
  const arrow = front(member).getByRole('button', { name: '返回' })
  await expect(arrow).toBeVisible()
  await member.waitForTimeout(500) // somebody has seen it
  const { x, y } = (await arrow.boundingBox()) as { x: number; y: number }
  await tapOn(member, x + 20, y + 20, 150)
  await expect.poll(() => stacked(member)).toEqual(['one'])
})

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
      await member.waitForTimeout(1000) // the last try is forgotten
      const { x, y } = (await entry.boundingBox()) as { x: number; y: number }
      await tapOn(member, x + 60, y + 25, pause, times)
      await member.waitForTimeout(1000)
      expect(await stacked(member)).toEqual(['html-common-money-index', 'html-common-money-service_assets'])
      await home(member)
    }
  })
}

test('the back button goes through the history of a web page, and works at once when that has closed', async ({
  member,
}) => {
  await open(member, notices, {}, 'below')
  const frame = await openServerPage(member)
  const back = () => member.evaluate(() => history.back())
  for (const next of ['second', 'third']) await leadOn(frame, next)
  await back()
  await expect.poll(() => frame().url()).toContain('second')
  await member.evaluate(() => window.pageHost.close('web'))
  await back()
  await expect.poll(() => stacked(member)).toEqual([])
})

test('the back arrow over a notice goes through its history, too', async ({ member }) => {
  const frame = await openServerPage(member, true)
  for (const next of ['second', 'third']) await leadOn(frame, next)
  for (const last of ['second', 'index']) {
    await tap(member, '返回')
    await expect.poll(() => frame().url()).toContain(last)
    await frame().waitForLoadState()
  }
  await tap(member, '返回')
  await expect.poll(() => stacked(member)).toEqual([])
})

test('a page of the server hears the events that are fired at it', async ({ member }) => {
  const frame = await openServerPage(member)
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
  expect((toast?.y ?? 0) + (toast?.height ?? 0)).toBeLessThan((await box.boundingBox())?.y ?? 0)
})

test('with the keyboard open, the field being typed in and the main button can be seen', async ({ member }) => {
  await open(member, 'html/common/money/add_card')
  const field = front(member).getByRole('textbox').last()
  await field.tap()
  await member.setViewportSize({ width: 390, height: 340 })
  await expect(front(member).getByRole('button', { name: '添加银行卡' })).toBeInViewport({ ratio: 1 })
  await expect
    .poll(() =>
      field.evaluate((input) => input.contains(document.elementFromPoint(200, input.getBoundingClientRect().y + 5))),
    )
    .toBe(true)
})

test('a reloaded page is where it was', async ({ member }) => {
  await open(member, ledger)
  await member.setViewportSize({ width: 390, height: 500 })
  await expect(
    front(member)
      .getByRole('button', { name: /服务费/ })
      .last(),
  ).toBeVisible()
  const place = () =>
    member.evaluate(() => [
      document.querySelector('[data-page-id=html-common-money-bill] > div')?.scrollTop,
      document.activeElement?.textContent,
    ])
  await front(member)
    .getByRole('button', { name: /服务费/ })
    .last()
    .focus()
  await member.waitForTimeout(300)
  const before = await place()
  expect(before[0]).toBeGreaterThan(100)
  await member.evaluate(() => window.pageHost.fire('html-common-money-bill', 'reload'))
  await member.waitForTimeout(300)
  await expect.poll(place).toEqual(before)
})
