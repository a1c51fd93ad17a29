/** How many coins were traded, and how many the platform gave away. */
import { daysAgo } from '../basics/times'
import { type Movement, purses } from '../world/coins'
import { daysSoFar, monthsOf } from './growth'
import { figures } from './officers'

/**
 * Gathered anew on each call, so movements added since the last one are counted.
 */
const movements = () => [...purses.values()].flatMap((purse) => purse.movements)

/** How many coins moved in each span of time. */
function coinsBy(keys: string[], moved: Movement[]) {
  // The map keeps the order of the keys, so the sums come out in that order, with 0 where nothing
  // moved.
  const sums = new Map(keys.map((key) => [key, 0]))
  for (const { coin_num, create_time } of moved) {
    // The first key's length decides whether days or months are compared, so all keys must be
    // equally long.
    const key = create_time.slice(0, keys[0].length)
    // Signs are dropped: -30 adds 30, so coins going out don't cancel those coming in.
    if (sums.has(key)) sums.set(key, sums.get(key)! + Math.abs(coin_num))
  }
  return [...sums.values()]
}

function given(isMeant: (movement: Movement) => boolean) {
  const rewards = movements().filter((movement) => movement.coin_num > 0 && !movement.other && isMeant(movement))
  // Each span is summed by itself, because today also lies in the month and the keys differ in
  // length.
  const [day_coin_num, yes_day_coin_num, month_coin_num] = [
    daysAgo(0).slice(0, 10),
    daysAgo(1).slice(0, 10),
    daysAgo(0).slice(0, 7),
  ].map((time) => coinsBy([time], rewards)[0])
  return { data: { day_coin_num, yes_day_coin_num, month_coin_num } }
}

const [BOUGHT, SOLD, FOR_VIDEOS] = ['买入', '卖出', '视频打赏']
const NO_REWARDS = [BOUGHT, SOLD, '转入']

export const calls = figures({
  'new_lanqi/mcb/Mcb/jy_tu'({ year }) {
    // Compared with `source_name` letter by letter. `year` moves only the monthly lists; the daily
    // ones stay with the current month.
    const [bought, sold] = [BOUGHT, SOLD].map((name) => movements().filter(({ source_name }) => source_name === name))
    return {
      jy_coin_months_buy_lst: coinsBy(monthsOf(year), bought),
      jy_coin_months_sell_lst: coinsBy(monthsOf(year), sold),
      jy_coin_days_buy_lst: coinsBy(daysSoFar(), bought),
      jy_coin_days_sell_lst: coinsBy(daysSoFar(), sold),
    }
  },
  'new_lanqi/mcb/Mcb/jl_coin_count': () => given(({ source_name }) => source_name === FOR_VIDEOS),
  'new_lanqi/user/UserOffice/mc_coin_record': () =>
    given(({ source_name }) => source_name !== FOR_VIDEOS && !NO_REWARDS.includes(source_name)),
})
