/** What the server says, handled one message after another. */
import type { Page } from '../../../common/page'
import { SILENCE } from '../../lost'
import type { Frame } from './frames'

/** So long messages are handled without a pause, in ms. */
const SLICE = 12

export function createInbox(page: Page, handle: (frame: Frame) => Promise<void>) {
  const frames: Frame[] = []
  /** What is said before the server has told what the member missed: it was said after that. */
  let early: Frame[] | undefined
  let isHandling = false
  /** Ends when every message that has come is done with. */
  let handling = Promise.resolve()

  function handleAll() {
    if (!isHandling) handling = handleEach()
  }
  async function handleEach() {
    isHandling = true
    await breathe()
    let began = performance.now()
    for (let next = frames.shift(); next; next = frames.shift()) {
      if (early && next.act === 'recv_msg') {
        early.push(next)
        continue
      }
      await handle(next)
      if (next.act === 'all_msg') release()
      if (performance.now() - began < SLICE) continue
      await breathe()
      began = performance.now()
    }
    isHandling = false
  }

  function release() {
    if (!early) return
    frames.unshift(...early)
    early = undefined
    handleAll()
  }

  let goOn = () => {}
  /** The member is closing the app, or comes back to one that the browser has kept. */
  let isEnding = false
  /** Lets the member use the phone. One who leaves isn't waited for: what isn't stored now comes no second time. */
  const breathe = () =>
    new Promise<void>((done) => {
      goOn = done
      if (isEnding || page.ended.aborted) done()
      else page.after(0, done)
    })
  page.ended.addEventListener('abort', () => {
    release()
    goOn()
  })
  for (const event of ['pagehide', 'pageshow'])
    addEventListener(
      event,
      () => {
        isEnding = event === 'pagehide'
        if (isEnding) release()
        goOn()
      },
      { signal: page.ended },
    )

  return {
    receive(frame: Frame) {
      frames.push(frame)
      handleAll()
    },
    /** The server is about to tell what the member missed: what is said live waits for that. */
    holdLive() {
      early ??= []
      page.after(SILENCE, release)
    },
    /** The numbers of what this conversation has said live, and still waits for what was said before. */
    earlyIn: (key: string) =>
      new Set((early ?? []).filter(({ id, gtk, stk }) => id && (gtk || stk) === key).map(({ id }) => `${id}`)),
    breathe,
    /** Does something when all that has come is done with; nothing more will. */
    afterLast: (act: () => void) =>
      void handling.then(() => {
        release()
        act()
      }),
  }
}
