/** The built app on a phone's screen in Chromium, and a clock for what the member sees. */
import type { Browser, Page } from '@playwright/test'

declare global {
  interface Window {
    /** What a tap on the bench's button does. */
    tapped: () => unknown
    /** When the finger was last lifted. */
    lifted: number
    /** The moment that the present try waits for. */
    measured: Promise<number>
    /** Ends when a frame has been painted that shows what is looked for in the page on top, and gives that moment. */
    painted: (find: (top: Element) => unknown) => Promise<number>
  }
}

/** Runs in the page, before the app. */
export function installClock() {
  addEventListener('pointerup', ({ timeStamp }) => Object.assign(window, { lifted: timeStamp }), true)
  window.painted = (find) =>
    new Promise((done, fail) => {
      const late = setTimeout(() => fail(new Error(`In 30 s no page came in which ${find}`)), 30_000)
      const look = () => {
        const top = [...document.querySelectorAll('#pages > :not([inert])')].at(-1)
        if (!top || !find(top)) return requestAnimationFrame(look)
        // The next task runs after this frame has been laid out and painted.
        const { port1, port2 } = new MessageChannel()
        port1.onmessage = () => done(performance.now())
        clearTimeout(late)
        port2.postMessage(0)
      }
      requestAnimationFrame(look)
    })
}

/** Puts a button over the app, which stands for any entry that opens something. */
function addButton() {
  const button = document.createElement('button')
  button.style.cssText = 'position: fixed; inset: 0 0 auto; height: 40px; z-index: 1000000; opacity: 0'
  button.onclick = () => window.tapped()
  document.body.append(button)
}

export const BUTTON = { x: 200, y: 20 }

export type Phone = Awaited<ReturnType<typeof startPhone>>

export const SCREEN = { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true, locale: 'zh-CN' }

/** Opens the app and leaves the first run behind, on the disk too. */
export async function passGuide(page: Page, address: string) {
  await page.goto(address)
  await page.waitForFunction(() => window.pageHost)
  await page.evaluate(() => {
    const { close, fire, store } = window.pageHost
    store.set('guide1', 'true')
    fire('index', 'guide')
    close('guide')
    return store.saved()
  })
  await page.getByRole('tab').first().waitFor()
}

/** A fresh phone that has the first run behind it. `slow` slows the processor so many times. */
export async function startPhone(browser: Browser, address: string, slow = 1) {
  const context = await browser.newContext(SCREEN)
  const page = await context.newPage()
  await page.addInitScript(installClock)
  await passGuide(page, address)
  await page.evaluate(addButton)
  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slow })

  return {
    page,
    devtools,
    /** Touches the screen for as long as a finger does, once the app takes the tap for one that is meant. */
    async tap(place: { x: number; y: number }) {
      await pause(page, 950)
      await devtools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [place] })
      await pause(page, 60 + Math.random() * 16) // lifted at any moment between two frames
      await devtools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
    },
    end: () => context.close(),
  }
}

export const pause = (page: Page, ms: number) => page.waitForTimeout(ms)

export function median(values: number[]) {
  const sorted = [...values].sort((a, b) => a - b)
  return sorted[sorted.length >> 1]
}
