/** A finger that swipes to the right over a page closes it: `<Page @touchstart.passive="press" @touchend="lift">`. */
import { phone } from '../../platform/current'

/** So far to the side, and twice as far as up or down. */
const FAR = 70

export function useSwipeBack() {
  let start: Touch | undefined
  return {
    press: ({ touches }: TouchEvent) => {
      start = touches.length === 1 ? touches[0] : undefined
    },
    lift: ({ changedTouches: [end] }: TouchEvent) => {
      if (!start || !end) return
      const [x, y] = [end.clientX - start.clientX, end.clientY - start.clientY]
      start = undefined
      if (x > FAR && x > 2 * Math.abs(y)) phone.pages.back()
    },
  }
}
