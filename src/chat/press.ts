import { usePage } from '../common/page'

/** So long a finger rests, in ms, and so little it moves, in px. */
const LONG = 500
const STILL = 10

/**
 * Listeners for `v-bind` that call `act` when something is held down, or clicked with the mouse's second button. The tap that
 * ends it is none.
 */
export function usePress(act: (target: Element) => void) {
  const { after } = usePage()
  let stop = () => {}
  let start = { x: 0, y: 0 }
  let isHeld = false

  return {
    onPointerdown({ button, clientX, clientY, target }: PointerEvent) {
      isHeld = false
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
    onPointerup: () => stop(),
    onPointercancel: () => stop(),
    onContextmenu(event: Event) {
      event.preventDefault()
      stop()
      if (!isHeld) act(event.target as Element)
    },
    /** In the capture phase, or the message would hear of it first. */
    onClickCapture(event: Event) {
      if (isHeld) event.stopPropagation()
      isHeld = false
    },
  }
}
