/** The boards that can be looked up by date, and what there is to say about them. */
import { orDash } from '../../common/text/amounts'
import { family } from '../../ui/family'
import DatedBoard from './DatedBoard.vue'
import RulesPage from './RulesPage.vue'
import initiatorRules from './rules_initiators.svg'
import plannerRules from './rules_planners.svg'

const board = family(DatedBoard)

const coins = ({ coin_num }: { coin_num?: number | string }) => `获得沐辰币奖励：${orDash(coin_num)}枚`
const PAST = ['昨日榜', '上周榜', '上月榜']

export const initiators = board(({ openPage }) => ({
  title: '明星发起人',
  link: { text: '奖励明细', tap: () => openPage('html/common/lcs_star/fqr_star_reward') },
  periods: [
    { name: '日榜', path: 'video/StarFQR/index' },
    { name: '周榜', path: 'video/StarFQR/zb' },
    { name: '月榜', path: 'video/StarFQR/yb' },
  ],
  measure: ({ count }) => `新增客服部合伙人数：${orDash(count)}`,
}))

export const initiatorRewards = board(({ openPage }) => ({
  title: '明星发起人奖励榜单',
  link: { text: '奖励说明', tap: () => openPage('html/common/lcs_star/fqr_explain') },
  periods: ['day', 'week', 'month'].map((length, i) => ({
    name: PAST[i],
    path: `mcb/FQR/count_mx_fqr_${length}_list`,
  })),
  measure: coins,
}))

/** What the choice of boards hands over: a title, and the call of each period. An empty one hides its period. */
interface Chosen {
  type_name: string
  rurl: string
  zurl: string
  yurl: string
}

export const plannerRewards = board(({ extras }) => {
  const { rurl, type_name, yurl, zurl } = extras<Chosen>()
  const periods = [rurl, zurl, yurl].map((path, i) => ({ name: PAST[i], path }))
  return { title: type_name, periods: periods.filter(({ path }) => path), measure: coins }
})

const rules = family(RulesPage)

export const initiatorRulesPage = rules({
  picture: initiatorRules,
  text: '日榜、周榜、月榜按新增客服部合伙人数排名，每期结束后按名次发放沐辰币。名次和奖励数量以奖励明细公布的为准。',
})
export const plannerRulesPage = rules({
  picture: plannerRules,
  text: '人气、红包、集赞和直播各榜单每期结束后按名次发放沐辰币，互动多的理财师每天另有奖励。名次和奖励数量以奖励明细公布的为准。',
})
