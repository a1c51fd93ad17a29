import { HOLDABLE, usePress } from '../chat/press'

/**
 * For a list whose rows can be held down: `const { holding, vHeld } = useHeldRows(remove)`, then `v-bind="holding"` around
 * the list and `v-held="it"` on each row. The row itself knows its record: an open menu takes it out of its place.
 */
export function useHeldRows<R extends object>(act: (row: R) => unknown) {
  const records = new WeakMap<Element, R>()
  function keep(row: Element, { value }: { value?: R }) {
    if (!value) return
    records.set(row, value)
    const main = row.querySelector('div.main') // a row with a tap of its own has a button there
    for (const [name, text] of Object.entries(HOLDABLE)) main?.setAttribute(name, `${text}`)
  }
  return {
    vHeld: { mounted: keep, updated: keep },
    holding: usePress((target) => {
      for (let element: Element | null = target; element; element = element.parentElement) {
        const held = records.get(element)
        if (held) return act(held)
      }
    }),
  }
}
