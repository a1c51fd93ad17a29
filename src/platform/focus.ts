/** Only the page on top can be used. The others keep their focus for later. */
import type { PageView } from './host'

type Page = Pick<PageView, 'element' | 'lastFocus' | 'endWait'>

/** Screen readers take so long, in ms, to notice what can be used again: of a focus that comes sooner they never hear. */
const UNNOTICED = 200
/** The same after something has gone. */
const GONE_UNNOTICED = 100

const CONTROLS = 'button, a, input, textarea'

let isByFinger = false
/** Fields that the member has done with: the last key there led on. A box can also come while something is typed. */
const left = new WeakSet<EventTarget>()

/** Hears whether the member taps or presses keys: that decides when the focus comes back. */
export function watchHands(signal?: AbortSignal) {
  const hear = (kind: string, isFinger: boolean) =>
    addEventListener(
      kind,
      () => {
        isByFinger = isFinger
      },
      { capture: true, signal },
    )
  hear('pointerdown', true)
  hear('mousedown', true) // screen readers tap without a finger
  hear('keydown', false)
  addEventListener(
    'keydown',
    ({ key, target }) => {
      if (!target) return
      if (key === 'Enter' || key === 'Tab') left.add(target)
      else left.delete(target)
    },
    { capture: true, signal },
  )
}

/** A refused password is replaced by the next one, which would land behind it where nobody sees either. */
function focusOn(part?: HTMLElement) {
  part?.focus({ preventScroll: true })
  if (isByFinger || !(part instanceof HTMLInputElement) || part.type !== 'password') return
  if (left.delete(part)) part.select()
}

/** Lets a page be used or not, and gives the focus back to where it was. */
export function reach(page: Page, canBeUsed: boolean) {
  const { element } = page
  const focused = document.activeElement
  if (element.hasAttribute('inert') === !canBeUsed) return
  element.toggleAttribute('inert', !canBeUsed)
  if (canBeUsed) return giveBack(page)
  page.endWait?.()
  // What still waits for its focus goes on waiting.
  if (focused instanceof HTMLElement && element.contains(focused)) page.lastFocus = focused
  // Whatever stands over it now would lie unseen behind what fills the whole screen.
  if (document.fullscreenElement && element.contains(document.fullscreenElement))
    document.exitFullscreen().catch(() => {})
}

/**
 * Gives the focus back to a page, or to this part of it, unless something else there has it by then. After a tap at
 * once, for iPhones open the keyboard only within it; else a moment later, or with the next key, which is meant for it.
 */
export function giveBack(page: Page, part = page.lastFocus) {
  page.endWait?.()
  page.lastFocus = part
  if (page.element.hasAttribute('inert')) return
  function give() {
    page.endWait?.()
    if (!isTaken()) focusOn(page.lastFocus)
    // It may have gone meanwhile, or been hidden.
    if (!page.element.contains(document.activeElement)) focusLater(page)
    page.lastFocus = undefined
  }
  if (isByFinger) return give()
  const timer = setTimeout(give, UNNOTICED)
  addEventListener('keydown', give, true)
  page.endWait = () => {
    clearTimeout(timer)
    removeEventListener('keydown', give, true)
    page.endWait = undefined
  }
}

const isTaken = () => !!document.activeElement?.closest('[data-page-id]:not([inert])')

/**
 * The focus for a page that can be used, or for a box that stands over it, unless something has it already. After the
 * paint: it makes the browser lay the page out once more.
 */
export function focusLater(page: Page) {
  const { element } = page
  requestAnimationFrame(() =>
    setTimeout(() => {
      if (!isTaken() && !page.endWait && !element.hasAttribute('inert'))
        (
          element.querySelector<HTMLElement>('[aria-modal]:not([inert])') ??
          element.querySelector<HTMLElement>(':scope > [tabindex]')
        )?.focus({ preventScroll: true })
    }),
  )
}

/** What has the focus, or gets it once this page can be used again. */
export function focusOf({ element, lastFocus }: Page): HTMLElement | undefined {
  const focused = document.activeElement
  if (element.hasAttribute('inert') || !(focused instanceof HTMLElement) || focused === document.body) return lastFocus
  return focused
}

/** Gives the focus to a part of this page: now, or once the page can be used again. */
export function giveFocus(page: Page, part?: HTMLElement) {
  if (page.element.hasAttribute('inert') || page.endWait) page.lastFocus = part
  else focusOn(part)
}

/**
 * Before a part of a list goes: if the focus is in it, the next one gets it, or else the one before. It would be lost, and
 * with it the place of whoever gets about by keys and ears.
 */
export function passFocusOn(page: Page, part: HTMLElement) {
  if (!part.contains(focusOf(page) ?? null)) return
  const all = [...(part.parentElement?.children ?? [])]
  const place = all.indexOf(part)
  const near = [...all.slice(place + 1), ...all.slice(0, place).reverse()]
  setTimeout(() => {
    const heir = near.find(({ isConnected }) => isConnected)
    const control = heir?.matches(CONTROLS) ? heir : heir?.querySelector(CONTROLS)
    if (control instanceof HTMLElement && !focusOf(page)?.isConnected) giveFocus(page, control)
  }, GONE_UNNOTICED)
}
