import { orDash } from '../../common/text/amounts'
import { listPage } from '../../ui/list_pages/list_page'
import { type Answer, noMore } from '../../ui/lists/list'
import { type Reward, rewardsOf } from './check_in'

/** Nothing is said of the first page, whatever came of it. */
export const saysOfRewards = ({ page, last, refused, msg }: Answer<Reward>) =>
  page > 1 && last && (refused ? msg : noMore)

/** What the check-ins have earned. */
export const rewards = listPage<Reward>((page) => ({
  title: '奖励记录',
  ask: rewardsOf(page),
  says: saysOfRewards,
  row: (it) => ({ title: `时间:${it.create_time ?? ''}`, side: `奖励:${orDash(it.coin_num)}(个)` }),
  reloadsOn: ['reload'],
  foot: { empty: '暂无奖励' },
}))
