import { phone } from '../../platform/current'
import { focusOf, giveFocus, passFocusOn } from '../../platform/focus'

const pageOf = (part: HTMLElement) =>
  phone.pages.find(part.closest<HTMLElement>('[data-page-id]')?.dataset.pageId ?? '')

/** `v-neighbour` on what can be taken away from among its like: it leaves the focus to the one beside it. */
export const vNeighbour = {
  beforeUnmount(part: HTMLElement) {
    const page = pageOf(part)
    if (page) passFocusOn(page, part)
  },
}

/** `v-heir` on the text that comes in place of a tapped button: it takes over the focus, so that it is read out. */
export const vHeir = {
  mounted(part: HTMLElement) {
    part.tabIndex = -1
    const page = pageOf(part)
    if (page && focusOf(page)?.isConnected === false) giveFocus(page, part)
  },
}
