/**
 * How soon a member's first visit shows something: empty cache, a new browser process, a phone network and processor.
 * Beside it the same controls in a bare Vue app, on the same network.
 */
import { cp, mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium, type Page } from '@playwright/test'
import { installClock, median, passGuide, SCREEN } from './phone'

export type Launch = Parameters<typeof chromium.launch>[0]

interface Addresses {
  app: string
  bare: string
}

const TRIES = 9
const NETWORK = { offline: false, latency: 40, downloadThroughput: 9_000_000 / 8, uploadThroughput: 9_000_000 / 8 }
/** What a browser keeps of the code that it has loaded once. */
const CACHES = ['Default/Cache', 'Default/Code Cache', 'ShaderCache', 'GrShaderCache', 'GraphiteDawnCache']

export async function measureFirstVisit(launch: Launch, { app, bare }: Addresses, slow: number) {
  const folder = await mkdtemp(join(tmpdir(), 'member-phone-visit-'))
  const profile = join(folder, 'member')
  const times = { first: [] as number[], all: [] as number[], bare: [] as number[] }

  /** A visit in a browser process of its own, which knows what the member has stored and none of the code. */
  async function visit<T>(address: string, measure: (page: Page) => Promise<T>) {
    const copy = join(folder, 'visit')
    await cp(profile, copy, { recursive: true })
    const context = await chromium.launchPersistentContext(copy, { ...launch, ...SCREEN })
    const [page] = context.pages()
    const devtools = await context.newCDPSession(page)
    await devtools.send('Network.emulateNetworkConditions', NETWORK)
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: slow })
    await page.addInitScript(installClock)
    await page.goto(address, { waitUntil: 'commit' })
    const measured = await measure(page)
    await context.close()
    await rm(copy, { recursive: true })
    return measured
  }

  const member = await chromium.launchPersistentContext(profile, { ...launch, ...SCREEN })
  await passGuide(member.pages()[0], app)
  await member.close()
  for (const cache of CACHES) await rm(join(profile, cache), { recursive: true, force: true })

  for (let i = 0; i < TRIES; i++) {
    const { first, all } = await visit(app, firstTabs)
    times.first.push(first)
    times.all.push(all)
    times.bare.push(await visit(bare, (page) => page.evaluate(() => window.painted((top) => top.textContent))))
  }
  await rm(folder, { recursive: true })
  return { first: median(times.first), all: median(times.all), bare: median(times.bare) }
}

/** When the first tab stands there with the bar under it, and when all five have drawn. */
const firstTabs = (page: Page) =>
  page.evaluate(async () => {
    const drawn = () => document.querySelectorAll('[data-page-id^=html-common]:not([data-loading]) > * > *').length
    const first = await window.painted((top) => top.matches('[data-page-id=html-common-experience]') && drawn())
    return { first, all: await window.painted(() => drawn() === 5) }
  })
