/** Where a member is on a page: how far down, and on which control. It outlasts the page's reload. */

/** Contents that come later than this no longer move the page. */
const PATIENCE = 4000

const nameOf = (element: Element) =>
  element.getAttribute('aria-label') ?? element.getAttribute('placeholder') ?? element.textContent?.trim()

/**
 * Remembers the place in a page's box, and gives what finds it again in the next one, which may fill only bit by bit.
 */
export function placeIn(before: HTMLElement | null): (box: HTMLElement, ended: AbortSignal) => void {
  const scrollTop = before?.scrollTop ?? 0
  const focused =
    before?.contains(document.activeElement) && before !== document.activeElement && document.activeElement
  const name = focused && nameOf(focused)

  return (box, ended) => {
    let isFocused = !focused

    function find() {
      if (!isFocused) {
        const same = [...box.querySelectorAll<HTMLElement>((focused as Element).localName)]
        const control = same.find((element) => nameOf(element) === name)
        isFocused = !!control
        control?.focus({ preventScroll: true })
      }
      box.scrollTop = scrollTop
      if (isFocused && Math.abs(box.scrollTop - scrollTop) < 2) stop()
    }
    function stop() {
      clearTimeout(late)
      sizes?.disconnect()
      for (const event of MOVES) box.removeEventListener(event, stop)
      ended.removeEventListener('abort', stop)
    }
    const late = setTimeout(stop, PATIENCE)
    const sizes = typeof ResizeObserver === 'undefined' ? undefined : new ResizeObserver(find)
    for (const event of MOVES) box.addEventListener(event, stop, { passive: true })
    ended.addEventListener('abort', stop)
    find()
    for (const child of box.children) sizes?.observe(child)
  }
}

/** From then on the member decides. */
const MOVES = ['pointerdown', 'wheel', 'keydown']
