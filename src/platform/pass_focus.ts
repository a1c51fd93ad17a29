import { phone } from './current'
import { focusOf, giveFocus } from './focus'

const CONTROLS = 'button, a, input, textarea'
/** Screen readers take so long, in ms, to notice that something has gone: of a focus that moves sooner they say nothing. */
const UNNOTICED = 100

/**
 * Before a part of a list goes: if the focus is in it, the next one gets it, or else the one before. It would be lost, and
 * with it the place of whoever gets about by keys and ears.
 */
export function passFocusOn(part: HTMLElement) {
  const view = phone.pages.find(part.closest<HTMLElement>('[data-page-id]')?.dataset.pageId ?? '')
  const focused = view && focusOf(view)
  if (!focused || !part.contains(focused)) return
  const all = [...(part.parentElement?.children ?? [])]
  const place = all.indexOf(part)
  const near = [...all.slice(place + 1), ...all.slice(0, place).reverse()]
  setTimeout(() => {
    const heir = near.find(({ isConnected }) => isConnected)
    const control = heir?.matches(CONTROLS) ? heir : heir?.querySelector(CONTROLS)
    if (control instanceof HTMLElement && !focusOf(view)?.isConnected) giveFocus(view, control)
  }, UNNOTICED)
}
