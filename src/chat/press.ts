import { usePage } from '../common/page'

/** How long a finger has to rest, in ms, and how far it may move meanwhile, in px. */
const LONG = 500
const STILL = 10

/** Attributes for what can be held down and has no tap of its own: keys get there, and Enter holds it. */
export const HOLDABLE = { tabindex: 0, 'data-holdable': '' }

/**
 * Listeners for `v-bind` that call `act` when something is held down, or clicked with the mouse's second button.
 * Lifting the finger then doesn't count as a tap, neither there nor on what `act` has shown under the finger.
 */
export function usePress(act: (target: Element) => void) {
  const { after, ended, view } = usePage()
  let stop = () => {}
  let start = { x: 0, y: 0 }
  let isHeld = false

  view.element.addEventListener('pointerdown', () => (isHeld = false), { capture: true, signal: ended })
  view.element.addEventListener(
    'click',
    (event) => {
      // A key or a screen reader taps without a finger.
      if (isHeld && event.detail) event.stopPropagation()
      isHeld = false
    },
    { capture: true, signal: ended },
  )

  return {
    onPointerdown({ button, clientX, clientY, target }: PointerEvent) {
      start = { x: clientX, y: clientY }
      if (!button)
        stop = after(LONG, () => {
          isHeld = true
          act(target as Element)
        })
    },
    onPointermove({ clientX, clientY }: PointerEvent) {
      if (Math.hypot(clientX - start.x, clientY - start.y) > STILL) stop()
    },
    onKeydown(event: KeyboardEvent) {
      const held = event.target as Element
      if (event.key !== 'Enter' || event.repeat || !held.matches('[data-holdable]')) return
      event.preventDefault() // or it would tap what `act` gives the focus to
      act(held)
    },
    onPointerup: () => stop(),
    onPointercancel: () => stop(),
    onContextmenu(event: Event) {
      event.preventDefault()
      stop()
      if (!isHeld) act(event.target as Element)
      // The finger that asked for it is still down.
      if ((event as PointerEvent).pointerType === 'touch') isHeld = true
    },
  }
}
