/** How soon a member can sign in again after the server has ended the session, beside the same page written as plain HTML after the same reply. */
import type { Browser } from '@playwright/test'
import { median, pause, startPhone } from './phone'
import { LIST_CALL, type serve } from './server'

const TRIES = 15

export async function measureSignIn(browser: Browser, server: Awaited<ReturnType<typeof serve>>, slow: number) {
  const { page, end } = await startPhone(browser, server.address, slow)
  server.endSessions(true)
  const times = { app: [] as number[], plain: [] as number[] }
  for (let i = 0; i <= TRIES; i++) {
    const { app, plain } = await page.evaluate(async (call) => {
      const isUsable = (top: Element) => top.querySelector('input[type=password]')
      /** From the last byte of the reply on. */
      async function sinceReply(usable: Promise<number>) {
        const end = await usable
        const reply = performance.getEntriesByType('resource').findLast(({ name }) => name.endsWith(call)) as PerformanceResourceTiming
        performance.clearResourceTimings()
        return end - reply.responseEnd
      }

      window.pageHost.open('html/common/notice/list', 'list')
      const app = await sinceReply(window.painted(isUsable))
      const html = document.querySelector('[data-page-id=html-common-login-login]')?.innerHTML ?? ''
      for (const { id } of window.pageHost.pages().toReversed()) if (/login|list/.test(id)) window.pageHost.close(id)

      const copy = document.createElement('div')
      copy.dataset.pageId = 'plain'
      copy.style.zIndex = '1000'
      void fetch(`sapp${call}`, { method: 'POST', body: new URLSearchParams({ page: '1' }), cache: 'no-store' })
        .then((response) => response.json())
        .then(() => {
          copy.innerHTML = html
          document.getElementById('pages')?.append(copy)
        })
      const plain = await sinceReply(window.painted(isUsable))
      copy.remove()
      return { app, plain }
    }, LIST_CALL)
    if (i) times.app.push(app) // the first time loads the code
    if (i) times.plain.push(plain)
    await pause(page, 600) // the tabs hear of it half a second later
  }
  server.endSessions(false)
  await end()
  return { page: median(times.app), plain: median(times.plain) }
}
