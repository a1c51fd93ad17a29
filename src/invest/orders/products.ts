/** What can be bought: preferred stock, and a right to income before others. */
import { exact, inYuan, whole } from '../../common/text/amounts'
import type { Entry } from '../../ui/menus/block'

export interface Product {
  id: number | string
  project_name: string
  annual_interest_rate: number | string
  duration: string
  min_invest_amount: number | string
  max_invest_amount: number | string
  /** What one tap on plus or minus changes. */
  buy_proportion: number | string
  stock_price: number | string
  /** Shares that come on top, in percent. */
  give_proportion?: number | string
}

interface Kind {
  /** Of each share, in cents. */
  monthly: number
  /** Number of the agreement that buyers sign. */
  agreement: number
  note?: string
  /** What buyers get once nothing can be given back any more, and where it stands then. */
  brings: string
  see: Entry
}

const KINDS: Record<string, Kind> = {
  1: {
    monthly: 0.56,
    agreement: 4,
    brings: '数字权证',
    see: { text: '查看权证', to: 'html/common/dawn_circle/index', extras: { type: 'all' } },
  },
  2: {
    monthly: 0.8,
    agreement: 6,
    note: '注：收益权购买与优先股比例为1:1',
    brings: '优先收益权',
    see: {
      text: '查看收益权',
      to: 'html/common/stock/see_stock',
      extras: { _id: 1, type_name: '购买优先收益权' },
    },
  },
}

export const kindOf = (id: Product['id']): Kind | undefined => KINDS[id]

/** What an amount buys, and what that brings each month. */
export function bought({ id, stock_price, give_proportion }: Product, amount: number) {
  const gift = Math.max(0, Number(give_proportion) || 0)
  const shares = exact((amount / (whole(stock_price) || 1)) * (1 + gift / 100))
  return { shares, monthly: inYuan(Math.round(exact(shares * (kindOf(id)?.monthly ?? 0)))) }
}
