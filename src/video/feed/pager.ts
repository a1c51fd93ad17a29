/**
 * Slides that lie one below the other, each as high as their window: a finger moves them, and it goes on by one at
 * most.
 */
import { type Ref, ref } from 'vue'

/** So much of its height a slide has to be moved. */
const ENOUGH = 1 / 4

export function usePager(
  place: Ref<number>,
  { count, isHeld, settled }: { count: () => number; isHeld: () => boolean; settled: () => void },
) {
  /** How far the finger has moved the slides, in px. */
  const way = ref(0)
  const follows = ref(false)
  let start: number | undefined
  let furthest = 0

  function press({ touches }: TouchEvent) {
    start = touches.length === 1 ? touches[0].clientY : undefined
    way.value = 0
    furthest = 0
  }
  function move({ touches }: TouchEvent) {
    if (start === undefined || isHeld()) return
    const moved = touches[0].clientY - start
    furthest = Math.max(furthest, Math.abs(moved))
    // Nothing lies above the first one.
    way.value = place.value ? moved : Math.min(moved, 0)
    follows.value = true
  }
  function lift({ currentTarget }: TouchEvent) {
    if (start === undefined) return
    const enough = Math.floor((currentTarget as HTMLElement).clientHeight * ENOUGH)
    const step = way.value < -enough ? 1 : way.value > enough ? -1 : 0
    place.value = Math.max(0, Math.min(place.value + step, count() - 1))
    way.value = 0
    start = undefined
    follows.value = false
    settled()
  }

  return {
    way,
    follows,
    press,
    move,
    lift,
    /** Whether the last touch was more than a tap. With a mouse a click follows all the same. */
    hasMoved: () => furthest > 8,
  }
}
