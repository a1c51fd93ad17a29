import { type Component, h } from 'vue'
import { type Page, usePage } from '../common/page'

/**
 * Makes pages of one component that differ only in its props: `const order = family(OrderForm)`, then
 * `export const buy = order({ title: '买入', ... })`. Props that need the page are a function of it.
 *
 * In two steps, else TypeScript widens the texts in a function's record.
 */
// biome-ignore lint/suspicious/noExplicitAny: only the props of the component matter
export function family<P extends object>(component: abstract new (...args: any) => { $props: P }) {
  return (options: P | ((page: Page) => P)): Component => ({
    setup() {
      const props = typeof options === 'function' ? options(usePage()) : options
      // Copied at every drawing, so that getters among them are read anew.
      return () => h(component as unknown as Component, { ...props })
    },
  })
}
