/** So far to the side, in px, and twice as far as up or down, is a swipe. */
const FAR = 70

/**
 * Calls `act` when a finger has swiped over an element: with 1 to the right, with -1 to the left. Who marks text, or
 * holds what follows the finger itself, swipes nothing.
 */
export function hearSwipes(element: HTMLElement, act: (way: number) => unknown, signal?: AbortSignal) {
  let start: Touch | undefined
  let way = { x: 0, y: 0 }

  const isFree = (target: Element) =>
    !target.closest('input, textarea') && getComputedStyle(target).touchAction !== 'none'

  const hear = (name: 'touchstart' | 'touchmove' | 'touchend', listener: (event: TouchEvent) => void) =>
    element.addEventListener(name, listener, { passive: true, signal })
  hear('touchstart', ({ target, touches }) => {
    start = touches.length === 1 && isFree(target as Element) ? touches[0] : undefined
    way = { x: 0, y: 0 }
  })
  // What can itself be swiped keeps its movements to itself.
  hear('touchmove', ({ touches }) => {
    if (start) way = { x: touches[0].clientX - start.clientX, y: touches[0].clientY - start.clientY }
  })
  hear('touchend', () => {
    if (start && Math.abs(way.x) > Math.max(FAR, 2 * Math.abs(way.y))) act(Math.sign(way.x))
    start = undefined
  })
}
