/** No bar of a browser is as high as that, every keyboard is higher. */
const LOWEST = 120

/**
 * The phone's keyboard takes the lower part of the screen: pages end above it, and the field being typed in moves into
 * what is left. Most browsers make the window smaller; Safari lays the keyboard over it and pushes it up instead.
 */
export function bindKeyboard() {
  const root = document.documentElement
  const seen = window.visualViewport
  let whole = { width: innerWidth, height: innerHeight }

  function follow() {
    const isTyping = !!document.activeElement?.matches('input, textarea')
    if (!isTyping || innerWidth !== whole.width || innerHeight > whole.height)
      whole = { width: innerWidth, height: innerHeight }
    const isZoomed = !seen || seen.scale > 1.01
    const [above, height] = isZoomed ? [0, innerHeight] : [seen.offsetTop, seen.height]
    const isOpen = isTyping && height < whole.height - LOWEST
    root.toggleAttribute('data-keyboard', isOpen)
    root.style.setProperty('--above', `${above}px`)
    root.style.setProperty('--covered', `${Math.max(0, innerHeight - above - height)}px`)
    return isOpen
  }
  function makeRoom() {
    if (follow()) document.activeElement?.scrollIntoView({ block: 'nearest' })
  }
  addEventListener('resize', makeRoom)
  seen?.addEventListener('resize', makeRoom)
  seen?.addEventListener('scroll', follow)
}
