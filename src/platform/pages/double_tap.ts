/** So long after a tap, in ms, and so near to it, in px, another one is its second half. */
const SOON = 350
const NEAR = 30

/**
 * The second half of a double tap isn't meant for the page that the first one has opened. Whoever opens a page says so by
 * calling what this gives.
 */
export function ignoreSecondTaps(pages: HTMLElement) {
  let last: MouseEvent | undefined
  let opening: MouseEvent | undefined
  const isSecond = (tap: MouseEvent) =>
    opening &&
    tap.isTrusted &&
    tap.detail > 0 && // not by a key
    tap.timeStamp - opening.timeStamp < SOON &&
    Math.hypot(tap.clientX - opening.clientX, tap.clientY - opening.clientY) < NEAR
  pages.addEventListener(
    'click',
    (tap) => {
      if (isSecond(tap)) {
        tap.preventDefault()
        tap.stopPropagation()
      }
      last = tap
    },
    { capture: true },
  )
  return () => {
    opening = last
  }
}
