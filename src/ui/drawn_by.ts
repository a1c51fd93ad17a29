import { type Component, h } from 'vue'
import { type Page, usePage } from '../common/page'

/** A page that is written down as data: `screen` draws what `write` gives for it, as its prop `page`. */
export const drawnBy = <D>(screen: unknown, write: (page: Page) => D): Component => ({
  setup() {
    const page = write(usePage())
    return () => h(screen as Component, { page })
  },
})
