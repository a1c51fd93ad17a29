/** Only the page on top can be used. The others keep their focus for later. */
import type { PageView } from './host'

type Page = Pick<PageView, 'element' | 'lastFocus'>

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
  page.lastFocus?.focus({ preventScroll: true })
  // It may have gone meanwhile, or been hidden.
  if (!element.contains(document.activeElement)) focusLater(page)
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
          element.querySelector<HTMLElement>('[aria-modal]:not([inert])') ??
          element.querySelector<HTMLElement>(':scope > [tabindex]')
        )?.focus({ preventScroll: true })
    }),
  )
}

/** What has the focus, or gets it once this page can be used again. */
export function focusOf({ element, lastFocus }: Page): HTMLElement | undefined {
  if (element.hasAttribute('inert')) return lastFocus
  const focused = document.activeElement
  return focused instanceof HTMLElement && focused !== document.body ? focused : undefined
}

/** Gives the focus to a part of this page: now, or once the page can be used again. */
export function giveFocus(page: Page, part?: HTMLElement) {
  if (page.element.hasAttribute('inert')) page.lastFocus = part
  else part?.focus({ preventScroll: true })
}
