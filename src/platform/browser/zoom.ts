/** Whether the member has enlarged the whole app with two fingers. */
const isZoomed = () => (window.visualViewport?.scale ?? 1) > 1.01

/** Such as a signature, or the bar of letters. */
function followsFinger(target: EventTarget | null) {
  for (let place = target as Element | null; place; place = place.parentElement)
    if (getComputedStyle(place).touchAction === 'none') return true
  return false
}

/** One finger moves what is seen of an enlarged app: rows, tabs and pictures that can be swiped don't take it for theirs. */
export const freeZoomed = () =>
  addEventListener('touchmove', (move) => isZoomed() && !followsFinger(move.target) && move.stopPropagation(), {
    capture: true,
    passive: true,
  })
