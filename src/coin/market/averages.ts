import { replyWith } from '../../common/server/reply'
import { dayOf } from '../../common/text/dates'
import { listPage } from '../../ui/list_pages/list_page'
import { line } from '../../ui/look/rows'
import { type Figure, measured } from './market'

export interface DailyAverage {
  /** In yuan. */
  prise: Figure
  prise_time: string
}

/** The average prices of the last days, as the trading centre has them. */
export const averages = listPage<DailyAverage>(({ extras }) => ({
  title: '均价记录',
  above: () => ['仅展示近30日均价'],
  ask: async () => replyWith(extras().d),
  fullPage: Number.POSITIVE_INFINITY,
  reloadsOn: ['reload'],
  row: (it) => ({
    figures: [line('时间:', dayOf(it.prise_time)), line('均价:', measured(it.prise, '(元)'))],
  }),
  foot: { end: '', empty: '暂无数据' },
}))
