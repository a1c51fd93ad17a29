/** How long a start takes when a lot is stored. */
import type { Browser } from '@playwright/test'
import { median, startPhone } from './phone'

const TRIES = 9
const KEYS = 500
const TEXT = '你好，会议改到三点。See you then. '

/** The first tab stands there, in ms from the start, with so many megabytes in the store. */
export async function measureStart(browser: Browser, address: string, megabytes: number) {
  const { page, end } = await startPhone(browser, address)
  const repeats = (megabytes * 1_000_000) / KEYS / (2 * TEXT.length) // a character takes two bytes
  await page.evaluate(
    async ([text, keys]) => {
      for (let i = 0; i < keys; i++) window.pageHost.store.set(`bench_${i}`, text)
      await window.pageHost.store.saved()
    },
    [TEXT.repeat(repeats), KEYS] as const,
  )
  const times: number[] = []
  for (let i = 0; i < TRIES; i++) {
    await page.reload({ waitUntil: 'commit' })
    times.push(
      await page.evaluate(() =>
        window.painted(() => document.querySelector('[data-page-id=html-common-experience]')?.textContent),
      ),
    )
  }
  await end()
  return median(times)
}
