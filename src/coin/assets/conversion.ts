import { family } from '../../ui/family'
import StockConversion from './StockConversion.vue'
import type { Warrant } from './warrants'

const conversion = family(StockConversion)

/** A warrant's stock becomes a right to income. */
export const warrantConversion = conversion(({ extras, fire }) => ({
  stock: extras<{ one: Warrant }>().one,
  done: () => fire('html-common-dawn_circle-warrant_list', 'reload'),
}))
