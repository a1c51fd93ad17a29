import { readonly, ref } from 'vue'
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

/** In ms. Whoever only fetches a code from another app is back sooner. */
const LONG = 10 * 60_000

/** Runs when the member comes back to the app after a long time, such as in the morning: what stands there may be old. */
export const whenBackAfterLong = ({ ended }: Page, act: () => unknown) =>
  phone.onWaking((_over, away) => away > LONG && act(), ended)

/** Runs whenever another page has come over this one, whoever opened it. */
export const whenCovered = (page: Page, act: () => unknown) =>
  whenReachChanges(page, (isInReach) => !isInReach && isCovered(page) && act())

/** Whether neither another page nor a dialog lies over this one. Otherwise whatever moves by itself has to rest. */
export function useInReach(page: Page) {
  const isInReach = ref(!page.view.element.hasAttribute('inert'))
  whenReachChanges(page, (next) => {
    isInReach.value = next
  })
  return readonly(isInReach)
}

function whenReachChanges({ ended, view: { element } }: Page, act: (isInReach: boolean) => unknown) {
  const watching = new MutationObserver(() => act(!element.hasAttribute('inert')))
  watching.observe(element, { attributeFilter: ['inert'] })
  ended.addEventListener('abort', () => watching.disconnect())
}
