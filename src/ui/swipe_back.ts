import { usePage } from '../common/page'
import { phone } from '../platform/current'

/** So far to the right, in px, and twice as far as up or down, is a swipe. */
const FAR = 70

/** A finger that swipes to the right over the page does what the back key does. */
export function useSwipeBack() {
  const { ended, view } = usePage()
  let start: { x: number; y: number } | undefined

  /** Who marks text, or holds what follows the finger itself, swipes nothing. */
  const isFree = (target: Element) =>
    !target.closest('input, textarea') && getComputedStyle(target).touchAction !== 'none'

  const hear = (name: 'touchstart' | 'touchend', act: (event: TouchEvent) => void) =>
    view.element.addEventListener(name, act, { passive: true, signal: ended })
  hear('touchstart', ({ target, touches }) => {
    const [{ clientX: x, clientY: y }] = touches
    start = touches.length === 1 && isFree(target as Element) ? { x, y } : undefined
  })
  hear('touchend', ({ changedTouches: [end] }) => {
    if (start && end.clientX - start.x > Math.max(FAR, 2 * Math.abs(end.clientY - start.y))) phone.pages.back()
    start = undefined
  })
}
