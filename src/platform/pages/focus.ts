/** Only the page on top can be used. The others keep their focus for later. */

interface Page {
  readonly element: HTMLElement
  lastFocus?: HTMLElement
}

/** Lets a page be used or not, and gives the focus back to where it was. */
export function reach(page: Page, canBeUsed: boolean) {
  const { element } = page
  const focused = document.activeElement
  if (element.hasAttribute('inert') === !canBeUsed) return
  element.toggleAttribute('inert', !canBeUsed)
  if (!canBeUsed) {
    page.lastFocus = focused instanceof HTMLElement && element.contains(focused) ? focused : undefined
    // Whatever stands over it now would lie unseen behind what fills the whole screen.
    if (document.fullscreenElement && element.contains(document.fullscreenElement))
      document.exitFullscreen().catch(() => {})
    return
  }
  if (page.lastFocus?.isConnected) page.lastFocus.focus({ preventScroll: true })
  else focusLater(page)
  page.lastFocus = undefined
}

/**
 * The focus for a page that can be used, or for a box that stands over it, unless something has it already. After the
 * paint: it makes the browser lay the page out once more.
 */
export function focusLater({ element }: Page) {
  requestAnimationFrame(() =>
    setTimeout(() => {
      const isTaken = document.activeElement?.closest('[data-page-id]:not([inert])')
      if (!isTaken && !element.hasAttribute('inert'))
        (
          element.querySelector<HTMLElement>('[aria-modal]') ??
          element.querySelector<HTMLElement>(':scope > [tabindex]')
        )?.focus({ preventScroll: true })
    }),
  )
}
