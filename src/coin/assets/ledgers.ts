/** What came into a purse and what left it, and which coins became shares. */
import type { Page } from '../../common/page'
import type { Asked } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { orDash, toCents } from '../../common/text/amounts'
import { minuteOf } from '../../common/text/dates'
import type { Fields } from '../../common/text/form_body'
import { toned } from '../../platform/tone'
import { listPage } from '../../ui/list_pages/list_page'
import { noMore, refusalOr } from '../../ui/lists/list'
import { line, type Row } from '../../ui/look/rows'
import { coinPicture, myCoins } from '../coins'

interface Movement {
  coin_num: number | string
  create_time: string
  remark?: string
  /** What it was, in the purses outside the market. */
  source_name?: string
}

const FULL_PAGE = 6

const ledger = (title: string, write: (page: Page) => { ask: (page: number) => Asked; row: (it: Movement) => Row }) =>
  listPage<Movement>((page) => ({
    title,
    fullPage: FULL_PAGE,
    // Nothing is known of a ledger whose first page was refused.
    ends: ({ refused, rows, total }) => (refused ? total > 0 : rows.length < FULL_PAGE),
    says: ({ refused, last, msg }) => (last ? noMore : refused && msg),
    foot: { empty: refusalOr(noMore) },
    ...write(page),
  }))

/** A movement of gold or silver coins. */
function movement(kind: 'gold' | 'silver' | undefined, title: string | undefined, it: Movement): Row {
  const coins = toCents(it.coin_num)
  const picture = kind && coins ? coinPicture(`${kind}_${coins > 0 ? 'income' : 'expenditure'}`) : undefined
  return {
    round: !!picture,
    picture,
    title,
    lines: [minuteOf(it.create_time), it.remark],
    side: coins > 0 ? toned(`+${it.coin_num}`, 'red') : toned(orDash(it.coin_num), 'green'),
  }
}

/** Gold coins of the original account, or silver ones. */
export const coinLedger = ledger('账单明细', ({ ask, extras }) => {
  const { is_frozen } = extras()
  return {
    ask: (page) => ask(myCoins('NewDetailed'), { ...(page > 1 && { page }), is_frozen } as Fields),
    row: (it: Movement & { is_frozen?: number | string }) =>
      movement(`${it.is_frozen}` === '1' ? 'silver' : 'gold', it.source_name, it),
  }
})

/** By `coin_type`. */
const KINDS: Record<string, { kind: 'gold' | 'silver'; name: string }> = {
  1: { kind: 'gold', name: '金币' },
  2: { kind: 'silver', name: '银币' },
}

/** Coins of the account that trades. */
export const tradingLedger = ledger('账单明细', ({ ask }) => ({
  ask: (p) => ask(`${settings.new_lanqi}mcb/Mcb/index`, { p }),
  row(it: Movement & { coin_type?: number | string }) {
    const { kind, name } = KINDS[`${it.coin_type}`] ?? {}
    return movement(kind, name, it)
  },
}))

/** One share for each coin. */
export const shareLedger = ledger('兑换明细', ({ ask }) => ({
  ask: (page) => ask(myCoins('exchangeDetailed'), page > 1 ? { page } : {}),
  row: (it) => ({
    figures: [
      line('消耗沐辰币', toned(orDash(it.coin_num), 'red')),
      line('兑换股权数', toned(`+${-toCents(it.coin_num) / 100 || 0}`, 'blue')),
    ],
    lines: [minuteOf(it.create_time)],
  }),
}))
