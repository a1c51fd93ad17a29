/** What waits until a connection has brought everything that the member missed, or has failed. */
import type { Page } from '../../../common/page'
import type { ToHub } from '../../events'
import type { Shown } from './shown'

/** How long a connection may take for that, in ms. */
const PATIENCE = 10_000

export type Settling = ReturnType<typeof createSettling>

export function createSettling(page: Page, { shown }: Shown) {
  let isSettled = false
  const waiting: (() => void)[] = []
  /** A hub that was opened for another page acts on no event before. */
  let isDeaf = !page.view.isShown

  function settle() {
    if (isSettled) return
    isSettled = true
    isDeaf = false
    if (shown.state === 'waiting') shown.state = 'missed'
    for (const act of waiting.splice(0)) act()
  }
  // When the hub starts over before, whatever waits to go out is told as lost.
  page.ended.addEventListener('abort', settle)

  /** Runs at once, or when the connection is settled. */
  const onceSettled = (act: () => void) => void (isSettled ? act() : waiting.push(act))
  let callOff = () => {}

  return {
    settle,
    onceSettled,
    isSettled: () => isSettled,
    /** A new connection is on its way. */
    unsettle() {
      isSettled = false
      callOff()
      callOff = page.after(PATIENCE, settle)
    },
    /** What other pages ask for. */
    hear<E extends keyof ToHub>(event: E, act: (payload: ToHub[E]) => void) {
      page.on(event, (payload) => (isDeaf ? onceSettled(() => act(payload)) : act(payload)))
    },
  }
}
