/** How long it takes to open a page, beside the same page written as plain HTML after the same call. */
import type { Browser } from '@playwright/test'
import { BUTTON, median, type Phone, startPhone } from './phone'
import { DETAILS, LAST_ROW, LIST_CALL } from './server'

/**
 * An odd number, so the median is a time that was really measured: the eighth of 15 in order.
 */
const TRIES = 15

export async function measureOpening(browser: Browser, address: string, slow: number) {
  const phone = await startPhone(browser, address, slow)
  const times = { page: [] as number[], next: [] as number[], plain: [] as number[] }
  await openList(phone) // its code loads when a finger touches an entry: that isn't measured
  const html = await readHtml(phone)
  // Taps a row of the list, so the list must still be open here. This untimed round also loads the
  // code of the details.
  await openDetails(phone)
  await closeAll(phone)
  // The three ways take turns within each try, so a machine that grows slower or faster meanwhile
  // affects them alike.
  for (let i = 0; i < TRIES; i++) {
    times.page.push(await openList(phone))
    times.next.push(await openDetails(phone))
    await closeAll(phone)
    times.plain.push(await writePlain(phone, html))
    // The next try waits for the same last row in the page on top. A copy left standing would
    // satisfy it at once, before any tap.
    await closeAll(phone)
  }
  await phone.end()
  return { page: median(times.page), next: median(times.next), plain: median(times.plain) }
}

async function openList({ page, tap }: Phone) {
  // The wait begins before the tap, so no frame is missed. It is kept on `window` and not
  // returned, because `evaluate` would otherwise wait for a promise that only the later tap can
  // fulfil.
  await page.evaluate((last) => {
    window.tapped = () => window.pageHost.open('html/common/notice/list', 'list')
    window.measured = window.painted((top) => top.textContent?.includes(last))
  }, LAST_ROW)
  await tap(BUTTON)
  return sinceLifted(page)
}

/** Taps the first row of the list. */
async function openDetails({ page, tap }: Phone) {
  const place = await page.evaluate((end) => {
    window.measured = window.painted((top) => top.textContent?.includes(end))
    // A touch needs a point on the screen, so the middle of the row is taken: a row at x 10 that
    // is 370 wide is tapped at 195.
    const row = document.querySelector('[data-page-id=list] main button')?.getBoundingClientRect()
    return row && { x: row.x + row.width / 2, y: row.y + row.height / 2 }
  }, DETAILS)
  if (!place) throw new Error('The list has no row to tap.')
  await tap(place)
  return sinceLifted(page)
}

interface Html {
  before: string
  row: string
  after: string
}

/** The list as it stands there, as text: what surrounds the rows, and one of them. */
const readHtml = ({ page }: Phone): Promise<Html> =>
  page.evaluate(() => {
    // Works on a copy, so the list on the screen keeps its rows.
    const copy = document.querySelector('[data-page-id=list]')?.cloneNode(true) as HTMLElement
    const rows = [...copy.querySelectorAll('main .row')]
    // The second row serves as the pattern, and its own title and time become placeholders. The
    // texts must match what the server sends for it, or each plain row would repeat them.
    const row = rows[1].outerHTML.replace(/第 2 条公告/, '{title}').replace(/2026-12-31 09:00/, '{time}')
    rows[0].before('{rows}')
    for (const one of rows) one.remove()
    const [before, after] = copy.innerHTML.split('{rows}')
    return { before, row, after }
  })

async function writePlain({ page, tap }: Phone, html: Html) {
  await page.evaluate(
    ([{ before, row, after }, last, call]) => {
      window.tapped = async () => {
        const response = await fetch(`sapp${call}`, {
          method: 'POST',
          body: new URLSearchParams({ page: '1', public_tk: '', uuid: '' }),
          cache: 'no-store',
        })
        const { data } = await response.json()
        const rows = data.map((it: Record<string, string>) =>
          row.replace('{title}', it.news_title).replace('{time}', it.update_time),
        )
        const plain = document.createElement('div')
        plain.dataset.pageId = 'plain'
        plain.style.zIndex = '1000'
        plain.innerHTML = before + rows.join('') + after
        // `painted` looks at the last child of `pages` that isn't inert, so the copy has to be
        // appended at the end to be found.
        document.getElementById('pages')?.append(plain)
      }
      window.measured = window.painted((top) => top.textContent?.includes(last))
    },
    [html, LAST_ROW, LIST_CALL] as const,
  )
  await tap(BUTTON)
  return sinceLifted(page)
}

/**
 * Both moments are on the page's own clock: painted at 5230 and lifted at 5180 gives 50 ms.
 * `lifted` is read after the wait, when the tap has set it.
 */
const sinceLifted = (page: Phone['page']) => page.evaluate(async () => (await window.measured) - window.lifted)

async function closeAll({ page }: Phone) {
  await page.evaluate(() => {
    document.querySelector('[data-page-id=plain]')?.remove()
    // Goes from the last page to the first, so the details close before the list beneath them. The
    // plain copy was never opened through `pageHost` and is removed by hand above.
    for (const { id } of window.pageHost.pages().toReversed()) if (/list|details/.test(id)) window.pageHost.close(id)
  })
}
