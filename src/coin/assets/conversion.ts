/*
 * Opens the stock conversion page for the warrant passed as `one`, and reloads the warrant list
 * whether that is done or refused.
 */
import { family } from '../../ui/family'
import StockConversion from './StockConversion.vue'
import type { Warrant } from './warrants'

const conversion = family(StockConversion)

/** A warrant's stock becomes a right to income. */
export const warrantConversion = conversion(({ extras, fire }) => {
  const tellList = () => fire('html-common-dawn_circle-warrant_list', 'reload')
  return { stock: extras<{ one: Warrant }>().one, done: tellList, refused: tellList }
})
