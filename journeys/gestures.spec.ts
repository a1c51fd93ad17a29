/*
 * Draws a finger over a half-filled complaint form with raw touch events, and checks that its text
 * outlives a swipe to the right and a long pull down. The same finger then moves the page at
 * double zoom, where the offsets of the visual viewport tell whether it followed. `swipe` paces
 * the finger and waits afterwards, so that leaving the page would show in the next check.
 */
import { chromiumSandbox, findChromium } from '../tools/chromium.js'
import { expect, front, open, test } from './phone'

// Browsers on phones begin anew when a page is pulled down; this one has to be told.
test.use({ launchOptions: { executablePath: findChromium(), chromiumSandbox, args: ['--pull-to-refresh=1'] } })

test('whoever swipes or pulls over a half-filled form keeps it, and moves a zoomed one', async ({ member }) => {
  const devtools = await member.context().newCDPSession(member)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: { x: number; y: number }[]) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints })
  async function swipe(right: number, down: number) {
    // The start leaves room for the way: 150 to the left goes from 190 to 40, and 250 up from 400
    // to 150.
    const from = { x: right < 0 ? 190 : 20, y: down < 0 ? 400 : 150 }
    await touch('touchStart', [from])
    for (let step = 1; step <= 20; step++) {
      await touch('touchMove', [{ x: from.x + (right * step) / 20, y: from.y + (down * step) / 20 }])
      await member.waitForTimeout(16) // a finger isn't faster
    }
    await touch('touchEnd', [])
    await member.waitForTimeout(1000) // the browser would leave the page meanwhile
  }

  await open(member, 'html/common/notice/list', {}, 'below')
  await open(member, 'html/common/complaint/add')
  const field = front(member).locator('textarea').first()
  await field.fill('客服三天没有回复')
  await swipe(300, 0)
  await swipe(0, 500)
  await expect(field).toHaveValue('客服三天没有回复')

  await devtools.send('Emulation.setPageScaleFactor', { pageScaleFactor: 2 })
  const place = () => member.evaluate(() => [visualViewport?.offsetLeft, visualViewport?.offsetTop])
  await swipe(-150, 0)
  await swipe(0, -250)
  // A finger going left and up moves the view right and down, so both offsets grow; the swipe back
  // to the right must lessen the first.
  const [left, top] = await place()
  expect([left && left > 50, top && top > 50]).toEqual([true, true])
  await swipe(150, 0)
  expect((await place())[0]).toBeLessThan(left ?? 0)
  await expect(field).toHaveValue('客服三天没有回复')
})
