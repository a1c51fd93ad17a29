import { onScopeDispose } from 'vue'
import { usePage } from '../../common/page'

/** Counts as start or end: what a finger can't tell from it. */
const NEAR = 8
/** How far a finger moves on, where nothing is left to scroll, before it is a pull. */
const FAR = 30
/** Scrolling that goes on after a shorter pause is still the same pull. */
const PAUSE = 200

type Inner = () => HTMLElement | null

/**
 * Calls `act` when the member pulls at the end of what scrolls around an element, with finger, wheel, keys or scroll
 * bar. Once for each pull, however far it goes on; never because the page is short.
 */
export const onPullAtEnd = (inner: Inner, act: () => unknown) => onPull(1, inner, act)
/** The same at the start, where older rows come. A `Conversation` keeps the position when they do. */
export const onPullAtStart = (inner: Inner, act: () => unknown) => onPull(-1, inner, act)

/** `way` is 1 towards the end, -1 towards the start. */
function onPull(way: 1 | -1, inner: Inner, act: () => unknown) {
  const { element } = usePage().view
  const life = new AbortController()
  onScopeDispose(() => life.abort())
  let isSpent = false
  let lastMove = Number.NEGATIVE_INFINITY
  let lastTop = 0
  let finger: number | undefined

  function pull() {
    const within = inner()
    if (isSpent || !within || !isAtLimit(way, within)) return
    isSpent = true
    act()
  }

  /** Whether this movement begins a new pull. */
  function notice({ timeStamp }: Event) {
    if (finger === undefined && timeStamp - lastMove > PAUSE) isSpent = false
    lastMove = timeStamp
  }

  const hear = <K extends keyof HTMLElementEventMap>(name: K, listener: (event: HTMLElementEventMap[K]) => void) =>
    element.addEventListener(name, listener, { passive: true, capture: true, signal: life.signal })

  hear('touchstart', ({ touches }) => {
    finger = touches[0].clientY
    isSpent = false
  })
  hear('touchmove', ({ touches }) => {
    if (finger !== undefined && way * (finger - touches[0].clientY) > FAR) pull()
  })
  for (const end of ['touchend', 'touchcancel'] as const) {
    hear(end, (event) => {
      finger = undefined
      lastMove = event.timeStamp
    })
  }
  hear('wheel', (event) => {
    notice(event)
    if (way * event.deltaY > 0) pull()
  })
  hear('scroll', (event) => {
    const { scrollTop } = event.target as HTMLElement
    notice(event)
    if (way * (scrollTop - lastTop) > 0) pull()
    lastTop = scrollTop
  })
}

/** What scrolls around an element. */
export function scrollerOf(inner: HTMLElement) {
  let box = inner.parentElement
  while (box && !/auto|scroll/.test(getComputedStyle(box).overflowY)) box = box.parentElement
  return box
}

/** Whether an element is shown and what scrolls around it can go no further. */
function isAtLimit(way: 1 | -1, inner: HTMLElement): boolean {
  const box = scrollerOf(inner)
  if (!inner.getClientRects().length) return false
  if (!box) return true
  const room = box.scrollHeight - box.clientHeight
  // What scrolls from its end counts down from 0.
  const top = getComputedStyle(box).flexDirection === 'column-reverse' ? room + box.scrollTop : box.scrollTop
  return (way > 0 ? room - top : top) < NEAR
}
