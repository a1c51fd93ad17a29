import { phone } from '../platform/current'
import type { Page } from './page'

/** Whether another page lies over this one, such as the sign-in. A box or a waiting dialog doesn't count. */
export function isCovered({ view }: Page) {
  const pages = phone.pages.all()
  return pages.slice(pages.findIndex(({ id }) => id === view.id) + 1).some(({ isShown }) => isShown)
}

/**
 * Runs whenever the member sees this page again: the page that lay over it has gone, or they come back from another app,
 * such as one that pays.
 */
export function whenSeenAgain(page: Page, act: () => unknown) {
  const { element } = page.view
  let wasCovered = false
  function look() {
    const isBack = wasCovered && !isCovered(page)
    wasCovered = isCovered(page)
    if (isBack) act()
  }
  const watching = new MutationObserver(look)
  if (element.parentElement) watching.observe(element.parentElement, { childList: true }) // all open pages
  page.ended.addEventListener('abort', () => watching.disconnect())
  document.addEventListener('visibilitychange', () => !document.hidden && !isCovered(page) && act(), {
    signal: page.ended,
  })
}

/** Runs whenever another page has come over this one, whoever opened it. */
export function whenCovered(page: Page, act: () => unknown) {
  const { element } = page.view
  const watching = new MutationObserver(() => element.hasAttribute('inert') && isCovered(page) && act())
  watching.observe(element, { attributeFilter: ['inert'] })
  page.ended.addEventListener('abort', () => watching.disconnect())
}
