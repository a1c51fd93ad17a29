import { onScopeDispose } from 'vue'
import { usePage } from '../../common/page'

/** Counts as start or end: what a finger can't tell from it. */
const NEAR = 8
/** How far a finger moves on, where nothing is left to scroll, before it is a pull. */
const FAR = 30
/** Scrolling that goes on after a shorter pause is still the same pull. */
const PAUSE = 200

type Inner = () => HTMLElement | null

/** Keys that scroll. */
const SCROLLING = /^(Arrow|Page|Home|End| )/

/**
 * Calls `act` when the member pulls at the end of what scrolls around an element, with finger, wheel, keys or scroll
 * bar. Once for each pull, however far it goes on; never because the page is short, scrolls by itself, or has a text
 * field that scrolls.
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
  /** A mouse button is down, such as on the scroll bar. */
  let isPressed = false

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

  /** A field that scrolls, or what lies beside the rows, isn't pulled at. */
  function isWithin({ target, type }: Event) {
    const within = inner()
    const box = within && scrollerOf(within)
    return !box || (type === 'scroll' ? box === target : box.contains(target as Node))
  }
  const listen = <K extends keyof HTMLElementEventMap>(name: K, listener: (event: HTMLElementEventMap[K]) => void) =>
    element.addEventListener(name, listener, { passive: true, capture: true, signal: life.signal })
  const hear: typeof listen = (name, listener) => listen(name, (event) => isWithin(event) && listener(event))

  hear('touchstart', ({ touches }) => {
    finger = touches[0].clientY
    isSpent = false
  })
  hear('touchmove', (event) => {
    lastMove = event.timeStamp
    const { touches } = event
    if (finger !== undefined && way * (finger - touches[0].clientY) > FAR) pull()
  })
  for (const end of ['touchend', 'touchcancel'] as const) {
    hear(end, () => {
      finger = undefined
    })
  }
  hear('wheel', (event) => {
    notice(event)
    if (way * event.deltaY > 0) pull()
  })
  hear('pointerdown', ({ pointerType }) => {
    isPressed = pointerType === 'mouse'
  })
  for (const name of ['pointerup', 'pointermove'] as const) {
    listen(name, ({ buttons }) => {
      isPressed &&= buttons > 0
    })
  }
  hear('keydown', (event) => {
    if (SCROLLING.test(event.key) && !(event.target as Element).closest('input, textarea')) notice(event)
  })
  hear('scroll', (event) => {
    const { scrollTop } = event.target as HTMLElement
    // What nobody moved scrolls by itself.
    const isByHand = isPressed || finger !== undefined || event.timeStamp - lastMove < PAUSE
    if (isByHand) notice(event)
    if (isByHand && way * (scrollTop - lastTop) > 0) pull()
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
