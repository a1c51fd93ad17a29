/** What open pages need, and what closed ones leave behind. */
import type { Browser } from '@playwright/test'
import { type Phone, pause, startPhone } from './phone'
import { LAST_ROW } from './server'

const OPEN = 20
const CLOSED = 300
/** Until then what the browser itself keeps for the code has come to rest. */
const WARM = 600
/** What the browser counts differs from one collection to the next: the least of so many holds. */
const COLLECTIONS = 8

export async function measureMemory(browser: Browser, address: string) {
  const phone = await startPhone(browser, address)
  await openPages(phone, WARM, { closes: true })
  await openPages(phone, OPEN)
  const open = await readMemory(phone)
  await closePages(phone, OPEN)
  // Only now: where many pages were open, the browser keeps room for as many.
  const before = await readMemory(phone)
  await openPages(phone, CLOSED, { closes: true })
  const after = await readMemory(phone)
  await phone.end()
  return {
    page: (open.bytes - before.bytes) / OPEN,
    left: { bytes: after.bytes - before.bytes, nodes: after.nodes - before.nodes },
    closed: CLOSED,
  }
}

function openPages({ page }: Phone, count: number, { closes = false } = {}) {
  return page.evaluate(
    async ([count, closes, last]) => {
      for (let i = 0; i < count; i++) {
        window.pageHost.open('html/common/notice/list', `list${i}`)
        await window.painted((top) => top.textContent?.includes(last))
        if (closes) window.pageHost.close(`list${i}`)
      }
    },
    [count, closes, LAST_ROW] as const,
  )
}

const closePages = ({ page }: Phone, count: number) =>
  page.evaluate((count) => {
    for (let i = 0; i < count; i++) window.pageHost.close(`list${i}`)
  }, count)

/** Script objects and what the browser keeps for the document, after everything unused has been collected. */
async function readMemory({ page, devtools }: Phone) {
  await pause(page, 4000) // toasts of the last page are gone
  await page.evaluate(() => performance.clearResourceTimings())
  await devtools.send('Runtime.discardConsoleEntries')
  const sizes: number[] = []
  for (let i = 0; i < COLLECTIONS; i++) {
    await devtools.send('HeapProfiler.collectGarbage')
    const heap = (await devtools.send('Runtime.getHeapUsage')) as { usedSize: number; embedderHeapUsedSize: number }
    sizes.push(heap.usedSize + heap.embedderHeapUsedSize)
  }
  const { nodes } = await devtools.send('Memory.getDOMCounters')
  return { bytes: Math.min(...sizes), nodes }
}
