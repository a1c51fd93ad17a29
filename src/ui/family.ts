import { type Component, h } from 'vue'
import { type Page, usePage } from '../common/page'

/**
 * Makes pages of one component that differ only in its props: `const order = family(OrderForm)`, then
 * `export const buy = order({ title: '买入', ... })`. Props that need the page are a function of it; where they change
 * while the page is open, that gives a function in turn: `order((page) => { ...; return () => ({ ... }) })`.
 *
 * In two steps, else TypeScript widens the texts that a function gives.
 */
// biome-ignore lint/suspicious/noExplicitAny: only the props of the component matter
export function family<P extends object>(component: abstract new (...args: any) => { $props: P }) {
  return (options: P | ((page: Page) => P | (() => P))): Component => ({
    setup() {
      const props = typeof options === 'function' ? options(usePage()) : options
      return () => h(component as unknown as Component, typeof props === 'function' ? props() : props)
    },
  })
}
