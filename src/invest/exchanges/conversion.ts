/*
 * Fits the conversion screen to a lot that was handed over. Success makes the list of warrants
 * reload and leads back to the holdings; a refusal only reports the lots as changed.
 */
import StockConversion from '../../coin/assets/StockConversion.vue'
import { family } from '../../ui/family'
import { backToHoldings, type Grant, type Holding, tellLotsChanged } from '../holdings/holding'

const conversion = family(StockConversion)

/** A lot of preferred stock becomes a right to income. */
export const stockConversion = conversion((page) => {
  const { d, one } = page.extras<{ d: Holding; one: Grant }>()
  return {
    stock: { ...one, company_name: d.company_name },
    done() {
      page.fire('html-common-dawn_circle-warrant_list', 'reload')
      backToHoldings(page)
    },
    refused: () => tellLotsChanged(page),
  }
})
