import { phone } from '../platform/current'
import type { Page } from './page'

/** Whether another page lies over this one, such as the sign-in. A box or a waiting dialog doesn't count. */
export function isCovered({ view }: Page) {
  const pages = phone.pages.all()
  return pages.slice(pages.findIndex(({ id }) => id === view.id) + 1).some(({ isShown }) => isShown)
}

/** Runs whenever another page has come over this one, whoever opened it. */
export function whenCovered(page: Page, act: () => unknown) {
  const { element } = page.view
  const watching = new MutationObserver(() => element.hasAttribute('inert') && isCovered(page) && act())
  watching.observe(element, { attributeFilter: ['inert'] })
  page.ended.addEventListener('abort', () => watching.disconnect())
}
