/** Sales of borrowed coins: until they have sold, until the coins are back, and afterwards. */
import { entriesOf, type Reply } from '../../common/server/reply'
import { toned } from '../../platform/tone'
import { recordPage } from '../../ui/details/record_page'
import { listPage } from '../../ui/list_pages/list_page'
import { tabsPage } from '../../ui/list_pages/tabs_page'
import { refusalOr } from '../../ui/lists/list'
import { type Line, line, type Maybe } from '../../ui/look/rows'
import { type Figure, inMarket, market, measured } from './market'
import { cancelOrder, fills, foot, isOpen } from './orders'

export interface BorrowOrder {
  /** The sale that the coins were borrowed for. */
  sell_id: number | string
  all_coin_num: Figure
  unit_prise: Figure
  total_prise: Figure
  current_coin_num: Figure
  /** What came in; once all is repaid, what is left of it. */
  sell_money: Figure
  back_coin_num: Figure
  not_coin_num: Figure
  /** 2 when all have sold. */
  status: number | string
  /** 2 when only the orders to repay are left to look at. */
  is_back: number | string
  create_time: string
}

interface PastLoan extends BorrowOrder {
  start_time: string
  end_time: string
  /** Its state in words. */
  type: string
}

/**
 * The order is fixed: a tab's index plus 1 goes to the server as `type`, so 待卖出 asks for 1 and 已还币
 * for 4, and the rows below test the index itself.
 */
const TABS = ['待卖出', '待还币', '还币中', '已还币']

export const loans = tabsPage<BorrowOrder>((page) => {
  const { ask, openPage, showAlert, startOver } = page

  function repay(d: BorrowOrder) {
    // This has to come before the test of `status`: a loan with 2 in both fields opens its list of
    // repay orders, not `liquidation`.
    if (`${d.is_back}` === '2') return openPage(inMarket('liquidation_list'), { d })
    if (`${d.status}` === '2') return openPage(inMarket('liquidation'), { d })
    return showAlert('尚未卖完无需还币')
  }

  /** What a row says of the sale, and of the coins that go back. */
  function figures(tab: number, it: BorrowOrder): Maybe<Line>[] {
    const sold = tab ? '卖出' : '挂卖'
    // What a tab doesn't show stands as `false`, which `Maybe` allows. Tab 0 gets four lines, tabs
    // 1 and 3 get five, and tab 2 gets six.
    return [
      line('借币数量:', measured(it.all_coin_num, '（个）')),
      line(`${sold}单价:`, measured(it.unit_prise, '元/个')),
      line(`${sold}总金额:`, measured(it.total_prise, '元')),
      tab ? line('当前售币额:', measured(it.sell_money, '元')) : line('当前卖出:', measured(it.current_coin_num, '个')),
      tab === 1 && line('已还数量:', measured(it.back_coin_num, '个')),
      tab === 2 && line('当前已还币:', measured(it.back_coin_num, '个')),
      tab === 2 && line('剩余需还:', toned(measured(it.not_coin_num, '个'), 'gold')),
      tab === 3 && line('借币利润:', measured(it.sell_money, '元')),
    ]
  }

  return {
    title: '借币明细',
    link: { text: '历史记录', tap: () => openPage(inMarket('borrow_history_list')) },
    tabs: TABS,
    reloadsOn: ['reload'],
    list: (tab) => ({
      // From the second page on `t` goes along: page 2 of the first tab sends type 1, p 2,
      // buy_type 2 and t 1.
      ask: (p) => ask(market('borrow_list'), { type: tab + 1, p, buy_type: 2, ...(p > 1 && { t: 1 }) }, { wait: true }),
      foot: { ...foot, empty: refusalOr(foot.end) },
      // Buttons follow the tab: a sale can be cancelled in tab 0, repaid in 1, looked at and
      // repaid further in 2, and only looked at in 3.
      row: (it) => ({
        badge: tab === 3 && toned('已还清', 'red'),
        figures: figures(tab, it),
        lines: [line('借币时间:', it.create_time)],
        buttons: [
          tab > 1 && {
            text: '查看详情>',
            tone: 'grey',
            // The whole row goes along, since `repayments` takes `sell_id` from it.
            tap: () => openPage(inMarket('liquidation_list'), { d: it }),
          },
          tab === 0 && { text: '撤销', tone: 'grey', tap: () => cancelOrder(page, 'sell', it.sell_id, startOver) },
          (tab === 1 || tab === 2) && { text: tab === 1 ? '还币' : '继续还币', tap: () => repay(it) },
        ],
      }),
    }),
  }
})

export const formerLoans = listPage<PastLoan>(({ ask }) => ({
  title: '历史记录',
  ask: (p) => ask(market('borrow_list'), { type: 5, p }, { wait: true }),
  reloadsOn: ['reload'],
  row(it) {
    // Proceeds and dates show only once all have sold; before that the state is the only line
    // under the figures.
    const isSold = `${it.status}` === '2'
    return {
      figures: [
        line('借币数量:', measured(it.all_coin_num, '（个）')),
        line('卖出单价:', measured(it.unit_prise, '元/个')),
        line('卖出总金额:', measured(it.total_prise, '元')),
      ],
      lines: [
        isSold && line('当前获得:', measured(it.sell_money, '元')),
        isSold && line('生效时间:', it.start_time),
        isSold && line('截止时间:', it.end_time),
        line('当前状态:', it.type),
      ],
    }
  },
  foot: { ...foot, empty: refusalOr(foot.end) },
}))

/**
 * An order to buy coins back. `repaidOrder` shows the same row in full, so `detail_data` has to
 * come with the list.
 */
interface RepayOrder {
  id: number | string
  /** Its state in words. */
  types: string
  all_coin_num: Figure
  unit_prise: Figure
  current_coin_num: Figure
  rest_coin_num: Figure
  status: number | string
  is_able: number | string
  time: string
  detail_data: { coin_num: Figure; total_prise: Figure; time: string }[]
}

/**
 * With status 0 the price is that of an order still waiting, 挂买; with any other status it is 买入.
 */
const priceOf = ({ status, unit_prise }: RepayOrder) =>
  line(`${`${status}` === '0' ? '挂买' : '买入'}单价:`, measured(unit_prise, '(元)'))

/** The orders that buy back the coins of one loan. */
export const repayments = listPage<RepayOrder>((page) => {
  const { ask, extras, fire, openPage, startOver } = page
  // The page has to be opened with a loan as `d`; without one this line throws.
  const { sell_id } = extras<{ d: BorrowOrder }>().d
  /** The loan stands elsewhere now, and leads to another page. */
  function cancelled(reply?: Reply) {
    // `loans` listens for this through `reloadsOn`, while the list here starts over with the
    // reply.
    fire('html-common-mcb_transaction-borrow_list', 'reload')
    startOver(reply)
  }
  return {
    title: '还币详情',
    // The answer holds all orders at once: no page number is sent, and no number of rows reaches a
    // full page of infinity.
    ask: () => ask(market('borrow_list_detail'), { sell_id }, { wait: true }),
    fullPage: Number.POSITIVE_INFINITY,
    reloadsOn: ['reload'],
    row: (it) => ({
      figures: [
        line('本次还币:', measured(it.all_coin_num, '(个)')),
        priceOf(it),
        line('剩余还币数:', measured(it.rest_coin_num, '(个)')),
      ],
      lines: [line('状态:', it.types)],
      buttons: [
        isOpen(it) && { text: '撤销', tone: 'grey', tap: () => cancelOrder(page, 'buy', it.id, cancelled) },
        { text: '详情>', tap: () => openPage(inMarket('liquidation_detail'), { d: it }) },
      ],
    }),
    foot: { end: '', empty: foot.empty },
  }
})

export const repaidOrder = recordPage<RepayOrder>(({ extras }) => ({
  title: '还币详情',
  // Nothing is asked here: the figures are those of the row that was tapped.
  load: () => extras<{ d: RepayOrder }>().d,
  // Single purchases carry no unit price, so each gets the order's `unit_prise`; `coin_num` and
  // `time` are turned into the `count` and `create_time` that `fills` is given.
  blocks: (it) => [
    {
      lines: [
        line('状态:', it.types),
        line('还币总数:', measured(it.all_coin_num, '个')),
        line('当前还币数:', measured(it.current_coin_num, '个')),
        line('剩余还币数:', measured(it.rest_coin_num, '个')),
        priceOf(it),
        line('下单时间:', it.time),
      ],
    },
    fills(
      '还币记录',
      `当前还币数:${measured(it.current_coin_num, '(个)')}`,
      entriesOf<RepayOrder['detail_data'][number]>(it.detail_data).map(({ coin_num, total_prise, time }) => ({
        count: `当前还币:${measured(coin_num, '(个)')}`,
        total_prise,
        unit_prise: it.unit_prise,
        create_time: time,
      })),
    ),
  ],
}))
