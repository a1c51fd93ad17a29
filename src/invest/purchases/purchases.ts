/** What the member has bought, by kind, as the server keeps it apart from the orders. */
import { pictureUrl } from '../../common/pictures/picture_address'
import { entriesOf } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { orDash, whole } from '../../common/text/amounts'
import { dayOf } from '../../common/text/dates'
import { recordPage } from '../../ui/details/record_page'
import { tabsPage } from '../../ui/list_pages/tabs_page'
import { noMore } from '../../ui/lists/list'
import { line } from '../../ui/look/rows'
import receipt from '../../ui/pictures/receipt.svg'
import preferred from '../orders/pictures/preferred.svg'

/**
 * One purchase, in the list as well as in the details. Numbers may come as text, so they have to
 * be converted before anything is added up.
 */
export interface Purchase {
  id: number | string
  project_name: string
  project_img?: string
  pay_time: string
  /** When the organisation decided on it. */
  create_time: string
  /**
   * Without the gift: the total that a buyer sees is this plus `gift_stock_number`.
   */
  pay_stock_number: number | string
  gift_stock_number: number | string
  /** A picture that shows the payment. */
  pay_credential?: string
  /** Of a ticket. */
  uptime?: string
  stock_price?: number | string
  company_intro?: string
}

/** The number of a kind is its place, from 1 on. */
const KINDS = ['优先股', '优先收益权', '债转股', '路演券']
/**
 * These follow from the places in `KINDS`, so a kind that is moved or put in between needs them
 * changed too.
 */
const [STOCK, TICKET] = [1, 4]

export const purchaseCall = (action: string) => `${settings.sappUrl}/tavoapp/MyOrder/${action}`
/**
 * The drawn picture stands in wherever no address comes out.
 */
export const pictureOf = ({ project_img }: Purchase) => pictureUrl(project_img) || preferred

/**
 * The list behind each tab. A tap hands the purchase's id and kind on to the page with its
 * details, which reads them under the same names.
 */
export const purchases = tabsPage<Purchase>(({ ask, openPage }) => ({
  title: '我的购买',
  tabs: KINDS,
  reopens: true,
  list: (tab) => {
    // Tabs count from 0 and kinds from 1: 路演券 is tab 3, so type 4, and opens the ticket page.
    const type = tab + 1
    const detail = type === TICKET ? 'roadshow_ticket' : 'preferred_stock'
    return {
      // The first page is asked for without a page number; later ones name theirs.
      ask: (page) => ask(purchaseCall('index'), page === 1 ? { type } : { type, page }, { wait: true }),
      says: ({ last }) => last && noMore,
      foot: { end: '' },
      row: (it) => ({ picture: pictureOf(it), title: it.project_name, lines: [it.pay_time] }),
      tap: ({ id: pro_id }) => openPage(`html/common/my_purchase/${detail}`, { pro_id, type }),
    }
  },
}))

/** What was decided on by the tenth pays from the next month on, the rest a month later. */
export function firstIncome(create_time: string) {
  // Text that holds no date ends up as NaN here, and so as an empty string below.
  const [year, month, day] = dayOf(create_time).split('-').map(Number)
  // `Date` counts months from 0 and carries over what is too much: 2019-11-20 gives month 10 + 2 =
  // 12, which is January 2020.
  const date = new Date(year, month - 1 + (day > 10 ? 2 : 1), day)
  // Read in local time, as the date was made; a UTC text could name the day before.
  return Number.isNaN(+date) ? '' : [date.getFullYear(), date.getMonth() + 1, date.getDate()].join('-')
}

const nothing = () => {}

/** Shares of one kind; usually it is one purchase. */
export const purchasedShares = recordPage<Purchase[]>(({ ask, extras }) => {
  // The server calls them `id` and `type_id` here, unlike the page that opens this one.
  const { pro_id: id, type: type_id } = extras<{ pro_id: number | string; type: number | string }>()
  const facts = (it: Purchase) => {
    // The kind may arrive as text, which would never equal the number `STOCK`.
    const isStock = +type_id === STOCK
    const fact = (name: string, value: string) => line(isStock ? `${name}：` : name, value)
    const times = [fact('支付时间', dayOf(it.pay_time)), fact('审核时间', dayOf(it.create_time))]
    const income = line('首次收益时间', firstIncome(it.create_time))
    const count = fact('购买股份', `${orDash(it.pay_stock_number)}(股)`)
    // Other kinds show no total, and the decision comes before the payment. `toReversed` makes a
    // copy and leaves `times` as it is.
    if (!isStock) return [count, income, ...times.toReversed()]
    // Without `whole`, "100" and "20" would join to "10020" instead of making 120.
    const all = whole(it.pay_stock_number) + whole(it.gift_stock_number)
    return [count, fact('总股份', `${all}(股)`), ...times, income]
  }
  return {
    title: '我的购买',
    load: () => ask(purchaseCall('show'), { id, type_id }),
    read({ data }) {
      const all = entriesOf<Purchase>(data)
      // An empty list is truthy, so having no purchase is told as `undefined`.
      return all.length ? all : undefined
    },
    blocks: (all) =>
      all.flatMap((it) => [
        { rows: [{ picture: pictureOf(it), title: it.project_name }] },
        { lines: facts(it) },
        { entries: [{ text: +type_id === STOCK ? '查看股权' : '查看收益权', icon: 'description-o', tap: nothing }] },
        { heading: '支付凭证', pictures: [pictureUrl(it.pay_credential) || receipt] },
      ]),
  }
})
