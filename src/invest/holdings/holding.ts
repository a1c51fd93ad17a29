/** Shares that a member holds in a company, of one kind. Lists hand the whole record on to the pages about it. */
import type { Page } from '../../common/page'
import { settings } from '../../common/shared/settings'

export interface Holding {
  company_name: string
  all_stock: number | string
  /** `INCOME_RIGHT`, or any kind of shares. */
  type: string
  /** In words; `BOUGHT` and `GIVEN` can do more than others. */
  type_name: string
  /** 10: frozen. */
  is_abnormal: number | string
  /** Nothing or 0: there is none. */
  agreement_id?: number | string
  is_dividend: number | string
  stock_record: Grant[]
  dividend_record: Dividend[]
  /** What the server finds all of them by. */
  stock_where: unknown
  dividend_where: unknown
}

/** One lot of them. */
export interface Grant {
  id: number | string
  give_time: string
  all_stock_number: number | string
  /** 1: it can become coins. */
  is_convert: number | string
  /** 1: it can become a digital warrant. */
  exchange_warrant: number | string
  /** Where it came from. */
  zsg_type_name?: string
  /** Shares of the income right that it can become. */
  pay_amount: number | string
  /** Known only here: it has become something else since the server told about it, so that nothing more can be made of it. */
  isExchanged?: boolean
}

export interface Dividend {
  dividend_money: number | string
  /** After tax. */
  available_overage: number | string
  distribution_month: string
  create_time: string
}

export const INCOME_RIGHT = 'yxsyq'
export const BOUGHT = '购买优先股'
export const GIVEN = '赠送股'

/** What a holding hands on to the pages about it. */
export interface Held {
  datas: Holding
  type: string
  /** The kind that the member chose. */
  dh_id: number | string
}

/** The same, after the one at a place was exchanged. */
export const withExchanged = (grants: readonly Grant[], place: number | string | undefined) =>
  grants.map((grant, index) => (`${index}` === `${place}` ? { ...grant, isExchanged: true } : grant))

export const HOLDINGS = 'html-common-stock-see_stock'

/** They show the lots of one holding: all, and the first ones. */
const WITH_LOTS = ['html-common-stock-stock_list', 'html-common-stock-detail']

/** Back to the list of holdings, which shows what has become of them. */
export function backToHoldings({ fire }: Page) {
  fire(HOLDINGS, 'reload')
  for (const page of WITH_LOTS) fire(page, 'close')
}

/** Something may have become of a lot on another phone. */
export const LOTS_CHANGED = 'lots_changed'
export function tellLotsChanged({ fire }: Page) {
  for (const page of WITH_LOTS) fire(page, LOTS_CHANGED)
}

export const holdingsCall = (action: string) => `${settings.sappUrl}/tavoapp/NowMyStockInfoList/${action}`
