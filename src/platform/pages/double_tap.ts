import { shield } from '../shield'

/** So long after a tap, in ms, and so near to it, in px, another one is its second half. */
const SOON = 350
const NEAR = 30

/**
 * The second half of a double tap isn't meant for the page that the first one has opened. Whoever opens a page says so by
 * calling what this gives.
 */
export function ignoreSecondTaps(pages: HTMLElement) {
  let last: MouseEvent | undefined
  pages.addEventListener(
    'click',
    (tap) => {
      last = tap
    },
    { capture: true },
  )
  return () => {
    // A key taps nowhere.
    if (!last?.isTrusted || !last.detail) return
    const rest = last.timeStamp + SOON - performance.now()
    if (rest <= 0) return
    const { left, top } = pages.getBoundingClientRect()
    Object.assign(shield(pages, rest).style, {
      inset: `${last.clientY - top - NEAR}px auto auto ${last.clientX - left - NEAR}px`,
      width: `${2 * NEAR}px`,
      height: `${2 * NEAR}px`,
    })
  }
}
