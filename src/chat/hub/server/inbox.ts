/** What the server says, handled one message after another. */
import type { Page } from '../../../common/page'
import { SILENCE } from '../../lost'
import type { Frame } from './frames'

/** How long messages are handled without a pause, in ms. */
const SLICE = 12

export function createInbox(page: Page, handle: (frame: Frame) => Promise<void>) {
  const frames: Frame[] = []
  /** Messages that arrive before the server has told what the member missed. They are newer than that, and wait. */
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
  /**
   * A pause in which the member can use the phone. There is none once they leave: what isn't stored by then is lost.
   */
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
    /** The server is about to tell what the member missed: until then messages that arrive wait. */
    holdLive() {
      early ??= []
      page.after(SILENCE, release)
    },
    /** The numbers of a conversation's messages that wait in that way. */
    earlyIn: (key: string) =>
      new Set((early ?? []).filter(({ id, gtk, stk }) => id && (gtk || stk) === key).map(({ id }) => `${id}`)),
    breathe,
    /**
     * Does something when everything that has come is handled. For a connection that has closed: nothing more will
     * come.
     */
    afterLast: (act: () => void) =>
      void handling.then(() => {
        release()
        act()
      }),
  }
}
