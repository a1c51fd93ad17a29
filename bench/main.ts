/** Measures the built app and tells which goals it meets. */
import { chromium } from '@playwright/test'
import { measureMessages, measureRoom } from './conversation'
import { type Launch, measureFirstVisit } from './first_visit'
import { measureMemory } from './memory'
import { measureOpening } from './opening'
import { serve } from './server'
import { measureSignIn } from './signing_in'
import { measureStart } from './starting'

/**
 * One line of the result. Apart from `isMet` everything is finished text, so the verdict is worked
 * out from the raw numbers before they are rounded for show. `yardstick` is empty where a figure
 * is held against a fixed goal alone.
 */
interface Figure {
  what: string
  goal: string
  figure: string
  yardstick: string
  isMet: boolean
}

const SLOW = 4
const ms = (time: number) => `${time.toFixed(0)} ms`
const noStep = 'no step of 50 ms'
/**
 * The observer reports only tasks of 50 ms and more, so 0 means that none came, and the checks
 * below can read a step as true or false.
 */
const longest = (step: number) => (step ? `a step of ${ms(step)}` : noStep)
/**
 * Counts in millions of bytes, not in powers of two: 1,500,000 becomes "1.50 MB".
 */
const mb = (bytes: number) => `${(bytes / 1_000_000).toFixed(2)} MB`

/** `bare` is the folder of the small app that the first visit is compared with. */
export async function measure(folder: string, bare: string, launch: Launch): Promise<Figure[]> {
  const server = await serve(folder)
  const figures: Figure[] = []
  const add = (what: string, goal: string, figure: string, yardstick: string, isMet: boolean) =>
    figures.push({ what, goal, figure, yardstick, isMet })

  const bareServer = await serve(bare)
  const visit = await measureFirstVisit(launch, { app: server.address, bare: `${bareServer.address}bench/bare/` }, SLOW)
  bareServer.stop()
  const browser = await chromium.launch(launch) // until now no other browser took time from the visits
  const bareApp = `${ms(visit.bare)}, a bare app with the same controls`
  // The ratio is to the bare app: 1200 ms beside 1000 ms reads "1200 ms (1.20 x)".
  const compared = (time: number) => `${ms(time)} (${(time / visit.bare).toFixed(2)} x)`
  add('first visit: first tab drawn', '1 x yardstick', compared(visit.first), bareApp, visit.first <= visit.bare)
  add('first visit: all five tabs running', '2 x yardstick', compared(visit.all), bareApp, visit.all <= 2 * visit.bare)

  // Each row holds the slowdown of the processor, the highest ratio allowed and a note for the
  // label. Where plain HTML takes 100 ms, the page may take 110 ms at full speed and 180 ms
  // slowed.
  for (const [slow, most, note] of [
    [1, 1.1, ''],
    [SLOW, 1.8, ', slowed'],
  ] as const) {
    const { page, next, plain } = await measureOpening(browser, server.address, slow)
    add(
      `open a page of 30 rows${note}`,
      `${most} x yardstick`,
      `${ms(page)} (${(page / plain).toFixed(2)} x)`,
      `${ms(plain)}, as plain HTML`,
      page <= most * plain,
    )
    // Held against the first page of the same run instead of plain HTML: after 200 ms for the
    // first, the next may take 220 ms.
    add(
      `open the next page from there${note}`,
      'no slower, within 10 %',
      ms(next),
      `${ms(page)}, the first page`,
      next <= 1.1 * page,
    )
  }

  const signIn = await measureSignIn(browser, server, SLOW)
  add(
    'session ended, until the sign-in page can be used, slowed',
    ms(50),
    ms(signIn.page),
    `${ms(signIn.plain)}, as plain HTML`,
    signIn.page <= 50,
  )

  // The two awaits run one after the other. Started together, both phones would share the
  // processor and spoil each other's times.
  const [empty, full] = [
    await measureStart(browser, server.address, 0),
    await measureStart(browser, server.address, 20),
  ]
  add('start with 20 MB in the store', ms(600), ms(full), `${ms(empty)}, with an empty store`, full <= 600)

  const messages = await measureMessages(browser, server)
  add(
    `${messages.count} messages at once`,
    `all in order, ${noStep}`,
    `${messages.areInOrder ? 'in order' : 'NOT in order'}, ${ms(messages.time)}, ${longest(messages.step)}`,
    '',
    messages.areInOrder && !messages.step,
  )

  const short = await measureRoom(browser, server, 10)
  // `measureRoom` gives undefined while the room isn't built. Then the long run is skipped as
  // well, and the three figures below are absent from the result instead of counting as missed.
  const long = short && (await measureRoom(browser, server, 100_000))
  if (long) {
    const { open, scroll, message } = long.steps
    add(
      'open a conversation of 100,000 records',
      noStep,
      `${ms(long.open)}, ${longest(open)}`,
      `${ms(short.open)}, one of 10`,
      !open,
    )
    add('scroll through it', noStep, longest(scroll), '', !scroll)
    add(
      'a new message there',
      `no slower, within 5 ms, ${noStep}`,
      `${ms(long.message)}, ${longest(message)}`,
      `${ms(short.message)}, in one of 10`,
      long.message <= short.message + 5 && !message,
    )
  }

  const { page, left, closed } = await measureMemory(browser, server.address)
  add('one more open page', mb(1_500_000), mb(page), '', page <= 1_500_000)
  // Both values are differences between two readings and can fall below zero, when the browser
  // gave back more than the pages took. That counts as met.
  add(
    `left after ${closed} pages were opened and closed`,
    'no node, less than one page',
    `${left.nodes} nodes, ${mb(left.bytes)}`,
    `${mb(page)}, one page`,
    left.nodes <= 0 && left.bytes < page,
  )

  await browser.close()
  server.stop()
  return figures
}
