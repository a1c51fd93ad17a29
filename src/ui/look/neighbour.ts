import { nextTick } from 'vue'
import { phone } from '../../platform/current'
import { focusOf, giveFocus } from '../../platform/focus'

const CONTROLS = 'button, a, input, textarea'

/**
 * Before a part of a list goes: if the focus is in it, the next one gets it, or else the one before. It would be lost, and
 * with it the place of whoever gets about by keys and ears.
 */
async function passFocusOn(part: HTMLElement) {
  const view = phone.pages.find(part.closest<HTMLElement>('[data-page-id]')?.dataset.pageId ?? '')
  const focused = view && focusOf(view)
  if (!focused || !part.contains(focused)) return
  const all = [...(part.parentElement?.children ?? [])]
  const place = all.indexOf(part)
  const near = [...all.slice(place + 1), ...all.slice(0, place).reverse()]
  await nextTick()
  const heir = near.find(({ isConnected }) => isConnected)
  const control = heir?.matches(CONTROLS) ? heir : heir?.querySelector(CONTROLS)
  if (control instanceof HTMLElement) giveFocus(view, control)
}

/** `v-neighbour` on what can be taken away from among its like, by a button within. */
export const vNeighbour = { beforeUnmount: passFocusOn }
