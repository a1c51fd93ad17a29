/** The member's own orders: today's and former ones, to buy and to sell, and what became of each. */
import type { ChangeOptions } from '../../common/change'
import type { Page } from '../../common/page'
import { entriesOf } from '../../common/server/reply'
import { type Toned, toned } from '../../platform/tone'
import { recordPage } from '../../ui/details/record_page'
import { listPage } from '../../ui/list_pages/list_page'
import { refusalOr } from '../../ui/lists/list'
import { line } from '../../ui/look/rows'
import { moveMoney } from '../../wallet/move_money'
import { type Figure, inMarket, market, measured, totalOf } from './market'

interface CoinOrder {
  id: number | string
  all_coin_num: Figure
  unit_prise: Figure
  /** What has been traded so far comes to this much. */
  cur_prise: Figure
  current_coin_num: Figure
  /** 0 waits for somebody, 1 in part, 2 wholly done. */
  status: number | string
  /** 0 when it was cancelled. */
  is_able: number | string
  /** 1 for the member's own coins or money. */
  buy_type: number | string
  create_time: string
  list: Fill[]
}

interface Fill {
  coin_num: Figure
  unit_prise: Figure
  total_prise: Figure
  create_time: string
}

const SIDES = {
  buy: {
    /** "挂买", "买入" */
    verb: '买',
    done: '买入',
    list: 'buy_list',
    cancel: { action: 'cancel_buy_order_redis', key: 'buy_id' },
    detail: 'pay_detail',
    history: 'pay_history_list',
    /** By `buy_type`, from 1. */
    kinds: ['自己买入', '售币款买入'],
  },
  sell: {
    verb: '卖',
    done: '卖出',
    list: 'sell_list',
    cancel: { action: 'cancel_sell_order_redis', key: 'sell_id' },
    detail: 'mcb_sell_detail',
    history: 'sell_history_list',
    kinds: ['自己卖出', '借币卖出'],
  },
}
type Side = keyof typeof SIDES

/** What the foot of every list of the market says. */
export const foot = { more: '点击加载更多', end: '暂无更多数据', empty: refusalOr('暂无数据'), button: true }

export const isCancelled = (it: { is_able: number | string }) => `${it.is_able}` === '0'
/** Nothing, or only a part of it, has been traded, and the rest still waits. */
export const isOpen = (it: { is_able: number | string; status: number | string }) => !isCancelled(it) && +it.status < 2

/** By `status`. */
const states = (done: string): Toned[] => [
  toned(`待匹配${done}`, '#F05458'),
  toned(`部分${done}`, '#99f00d'),
  toned(`全部${done}`, '#00f024'),
]
const cancelled = toned('已取消', '#2288EC')
const stateOf = (it: CoinOrder, done: string) => (isCancelled(it) ? cancelled : states(done)[+it.status])

/** Cancels what still waits of an order, after a question. `done` shows what became of it, also when it was traded before. */
export async function cancelOrder(page: Page, side: Side, id: unknown, done: ChangeOptions['changed']) {
  const { action, key } = SIDES[side].cancel
  if (!(await page.showConfirm('要取消这条订单吗？', { title: '提示', yes: '确认' }))) return
  await moveMoney(page, market(action), { [key]: id }, done, { rereads: true, what: '撤销订单' })
}

const orderList = (side: Side, when: 'today' | 'history') =>
  listPage<CoinOrder>((page) => {
    const { ask, openPage, startOver } = page
    const { verb, done, list, detail, history } = SIDES[side]
    const isToday = when === 'today'
    const type = isToday ? 1 : 2

    function figures({ status, all_coin_num, unit_prise, cur_prise }: CoinOrder) {
      const waits = `${status}` === '0'
      const word = waits ? `挂${verb}` : done
      const total = isToday && waits ? totalOf(unit_prise, all_coin_num) : cur_prise
      return [
        line(`${word}数量:`, measured(all_coin_num, '个')),
        line(`${word}单价:`, measured(unit_prise, '元')),
        line(`${isToday && !waits ? '当前' : ''}${word}总金额:`, measured(total, '元')),
      ]
    }

    return {
      title: `${isToday ? '当日' : '历史'}${done}`,
      link: isToday ? { text: `历史${done}`, tap: () => openPage(inMarket(history)) } : undefined,
      ask: (p) => ask(market(list), { type, p, buy_type: 1 }, { wait: true }),
      reloadsOn: ['reload'],
      row: (it) => ({
        figures: figures(it),
        lines: [line('状态:', stateOf(it, done)), line('下单时间:', it.create_time)],
        buttons: [
          isToday && isOpen(it) && { text: '撤销', tone: 'grey', tap: () => cancelOrder(page, side, it.id, startOver) },
          { text: '详情', tap: () => openPage(inMarket(detail), { d: it }) },
        ],
      }),
      foot,
    }
  })

export const boughtToday = orderList('buy', 'today')
export const boughtBefore = orderList('buy', 'history')
export const soldToday = orderList('sell', 'today')
export const soldBefore = orderList('sell', 'history')

/** The order as it was when the list was loaded. */
const orderDetail = (side: Side) =>
  recordPage<CoinOrder>(({ extras }) => {
    const { verb, done, kinds } = SIDES[side]
    return {
      title: `${done}详情`,
      load: () => extras<{ d: CoinOrder }>().d,
      blocks(it) {
        const waits = `${it.status}` === '0'
        const total = waits ? totalOf(it.unit_prise, it.all_coin_num) : it.cur_prise
        return [
          {
            lines: [
              line('类型:', kinds[+it.buy_type - 1]),
              line('状态:', stateOf(it, done)),
              line('MVT(金币数):', measured(it.all_coin_num, '个')),
              line(`${waits ? `挂${verb}` : done}单价:`, measured(it.unit_prise, '元')),
              line(`${waits ? `挂${verb}` : `当前${done}`}总金额:`, measured(total, '元')),
              line('下单时间:', it.create_time),
            ],
          },
          fills(
            `${done}记录`,
            `当前${done}数:${measured(it.current_coin_num, '(个)')}`,
            entriesOf<Fill>(it.list).map((fill) => ({
              ...fill,
              count: `当前${done}:${measured(fill.coin_num, '(个)')}`,
            })),
          ),
        ]
      },
    }
  })

interface ShownFill {
  count: string
  total_prise: Figure
  unit_prise: Figure
  create_time: string
}

/** What was traded for an order, one block for each time. */
export const fills = (heading: string, total: string, entries: ShownFill[]) => ({
  heading,
  total,
  empty: '暂无数据',
  rows: entries.map(({ count, total_prise, unit_prise, create_time }) => ({
    figures: [line('数量:', count), line('金额:', measured(total_prise, '(元)'))],
    lines: [line('单价:', measured(unit_prise, '(元)')), create_time],
  })),
})

export const boughtOrder = orderDetail('buy')
export const soldOrder = orderDetail('sell')
