/**
 * How soon a member can sign in again after the server has ended the session, beside the same page written as plain
 * HTML after the same reply.
 */
import type { Browser, Page } from '@playwright/test'
import { median, pause, startPhone } from './phone'
import { LAST_ROW, LIST_CALL, type serve } from './server'

const TRIES = 15

export async function measureSignIn(browser: Browser, server: Awaited<ReturnType<typeof serve>>, slow: number) {
  const { page, end } = await startPhone(browser, server.address, slow)
  const times = { page: [] as number[], plain: [] as number[] }
  for (let i = 0; i <= TRIES; i++) {
    await page.evaluate(async (last) => {
      window.pageHost.open('html/common/notice/list', 'list')
      await window.painted((top) => top.textContent?.includes(last))
    }, LAST_ROW)
    await pause(page, 100)
    server.endSessions(true)

    const usable = await page.evaluate(() => {
      const more = [...document.querySelectorAll<HTMLElement>('[data-page-id=list] button')].findLast((button) =>
        button.textContent?.includes('上拉显示更多'),
      )
      more?.click()
      return window.painted((top) => top.querySelector('input[type=password]'))
    })
    const afterReply = usable - (await replyEnd(page))
    const plain = (await writePlain(page)) - (await replyEnd(page))
    if (i) times.page.push(afterReply) // the first time loads the code
    if (i) times.plain.push(plain)

    server.endSessions(false)
    await page.evaluate(() => {
      document.querySelector('[data-page-id=plain]')?.remove()
      for (const { id } of window.pageHost.pages().toReversed()) if (/login|list/.test(id)) window.pageHost.close(id)
    })
    await pause(page, 600) // the tabs hear of it half a second later
  }
  await end()
  return { page: median(times.page), plain: median(times.plain) }
}

/** When the last byte of the latest reply came. */
const replyEnd = (page: Page) =>
  page.evaluate((call) => {
    const reply = performance
      .getEntriesByType('resource')
      .findLast(({ name }) => name.endsWith(call)) as PerformanceResourceTiming
    performance.clearResourceTimings()
    return reply.responseEnd
  }, LIST_CALL)

/** Writes the sign-in page that stands there once more, as plain HTML. */
const writePlain = (page: Page) =>
  page.evaluate(async (call) => {
    const html = document.querySelector('[data-page-id=html-common-login-login]')?.innerHTML ?? ''
    const copy = document.createElement('div')
    copy.dataset.pageId = 'plain'
    copy.style.zIndex = '1000'
    const painted = window.painted(() => copy.isConnected)
    const response = await fetch(`sapp${call}`, {
      method: 'POST',
      body: new URLSearchParams({ page: '1' }),
      cache: 'no-store',
    })
    await response.json()
    copy.innerHTML = html
    document.getElementById('pages')?.append(copy)
    return painted
  }, LIST_CALL)
