import { onScopeDispose } from 'vue'

/** How far a list is pulled beyond its start, in px, before it counts. */
const FAR = 50
/** Scrolling that goes on after a shorter pause is still the same pull. */
const PAUSE = 200

/** Calls `act` when the member pulls a list down at its start and lets go; with a wheel, when it is turned on there. */
export function onPullAtStart(list: () => HTMLElement | null, act: () => unknown) {
  const life = new AbortController()
  onScopeDispose(() => life.abort())
  let from: number | undefined
  let distance = 0
  let lastTurn = 0

  /** Its scroll position counts back from the newest message. */
  const isAtStart = ({ scrollTop, scrollHeight, clientHeight }: HTMLElement) =>
    scrollHeight - clientHeight + scrollTop < 2

  return {
    listen() {
      const element = list()
      if (!element) return
      const hear = <K extends keyof HTMLElementEventMap>(name: K, heard: (event: HTMLElementEventMap[K]) => void) =>
        element.addEventListener(name, heard, { passive: true, signal: life.signal })
      hear('touchstart', () => {
        from = undefined
        distance = 0
      })
      hear('touchmove', ({ touches: [{ clientY }] }) => {
        if (!isAtStart(element)) from = undefined
        else from ??= clientY
        distance = from === undefined ? 0 : clientY - from
      })
      hear('touchend', () => {
        if (distance > FAR) act()
        distance = 0
      })
      hear('wheel', ({ deltaY, timeStamp }) => {
        const isNew = timeStamp - lastTurn > PAUSE
        lastTurn = timeStamp
        if (isNew && deltaY < 0 && isAtStart(element)) act()
      })
    },
  }
}
