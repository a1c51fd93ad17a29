/**
 * Slides that lie one below the other on a track, each as high as their window: a finger moves them, and it goes on by
 * one at most. The track follows the finger without being drawn anew. Wheel and keys move it, too, and the space bar taps.
 */
import { onMounted, type Ref, watch } from 'vue'
import { usePage } from '../../common/page'

/** So much of its height a slide has to be moved. */
const ENOUGH = 1 / 4
/** In px: less is a tap. */
const TAP = 8
/** In ms: so late a browser may still make a click of a touch. */
const CLICK = 400
/** In ms: a wheel that turns on after a shorter pause is still the same turn. */
const PAUSE = 200
const KEYS: Record<string, number> = { ArrowDown: 1, PageDown: 1, ArrowUp: -1, PageUp: -1 }

export function usePager(
  track: Readonly<Ref<HTMLElement | null>>,
  place: Ref<number>,
  {
    count,
    isHeld,
    settled,
    tap,
  }: { count: () => number; isHeld: () => boolean; settled: () => void; tap: () => unknown },
) {
  let start: number | undefined
  let way = 0
  let furthest = 0
  /** When a touch ended that was more than a tap. */
  let moved = Number.NEGATIVE_INFINITY

  function move(follows = false) {
    if (!track.value) return
    track.value.style.transition = follows ? 'none' : ''
    track.value.style.transform = `translate3d(0, calc(${-100 * place.value}% + ${way}px), 0)`
  }
  onMounted(move)
  watch(place, () => move(), { flush: 'post' })

  function go(step: number) {
    way = 0
    place.value = Math.max(0, Math.min(place.value + step, count() - 1))
    move()
    settled()
  }

  const { ended, view } = usePage()
  // A slide that goes takes the focus with it: then no element of the page hears a key.
  addEventListener(
    'keydown',
    (event) => {
      const { key, repeat } = event
      const control = (event.target as Element).closest?.('button, input, textarea, [role=tab]')
      if (isHeld() || view.element.hasAttribute('inert') || control?.matches('input, textarea')) return
      if (KEYS[key]) go(KEYS[key])
      if (key !== ' ' || repeat || control) return
      event.preventDefault()
      tap()
    },
    { signal: ended },
  )
  let turned = Number.NEGATIVE_INFINITY

  return {
    next: () => go(1),
    wheel({ deltaY, timeStamp }: WheelEvent) {
      const isNew = timeStamp - turned > PAUSE
      turned = timeStamp
      if (isNew && deltaY && !isHeld()) go(Math.sign(deltaY))
    },
    press({ touches }: TouchEvent) {
      // A second finger ends the movement of the first.
      if (start !== undefined && touches.length > 1) go(0)
      start = touches.length === 1 ? touches[0].clientY : undefined
      way = 0
      furthest = 0
    },
    follow({ touches }: TouchEvent) {
      if (start === undefined || isHeld()) return
      const moved = touches[0].clientY - start
      furthest = Math.max(furthest, Math.abs(moved))
      // Nothing lies above the first one.
      way = place.value ? moved : Math.min(moved, 0)
      move(true)
    },
    lift({ currentTarget }: TouchEvent) {
      if (start === undefined) return
      const enough = Math.floor((currentTarget as HTMLElement).clientHeight * ENOUGH)
      const step = way < -enough ? 1 : way > enough ? -1 : 0
      start = undefined
      if (furthest > TAP) moved = performance.now()
      go(step)
    },
    /** Whether a click belongs to a touch that was more than a tap. */
    hasMoved: () => performance.now() - moved < CLICK,
  }
}
