import { phone } from '../../platform/current'
import { passFocusOn } from '../../platform/focus'

/** `v-neighbour` on what can be taken away from among its like: it leaves the focus to the one beside it. */
export const vNeighbour = {
  beforeUnmount(part: HTMLElement) {
    const page = phone.pages.find(part.closest<HTMLElement>('[data-page-id]')?.dataset.pageId ?? '')
    if (page) passFocusOn(page, part)
  },
}
