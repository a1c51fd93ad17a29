/** The coin market, where gold coins are bought and sold for yuan. */
import { settings } from '../../common/shared/settings'
import { exact, orDash, toCents } from '../../common/text/amounts'

/** A call of the market: `market('buy_list')`. */
export const market = (action: string) => `${settings.new_lanqi}mcb/McbTrade/${action}`

/** The path of one of its pages. The first, `index`, is entered through `market_door.ts`. */
export const inMarket = (page: string) => `html/common/mcb_transaction/${page}`

/** What the server sends as a number or its text. */
export type Figure = string | number | undefined

/** "300个", "0.36元"; "—个" where the server left it out. */
export const measured = (figure: Figure, unit: string) => `${orDash(figure)}${unit}`

/** What stands in a number field. Only digits and one point make a number; anything else counts as empty. */
export const numberIn = (typed: string) => (/^(\d+\.?\d*|\.\d+)$/.test(typed) ? Number(typed) : 0)

const TWO_DECIMALS = new Intl.NumberFormat('en', {
  useGrouping: false,
  minimumFractionDigits: 2,
  maximumFractionDigits: 2,
})

/** What so many coins come to at this price, in yuan with two decimals. */
export function totalOf(price: Figure, count: Figure) {
  const total = exact((Number(price) * toCents(count)) / 100)
  return Number.isNaN(total) ? '—' : TWO_DECIMALS.format(total)
}
