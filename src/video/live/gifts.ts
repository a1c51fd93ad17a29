/** Coins for a broadcaster: asked for, said into the room, and paid once the room has passed them on. */
import { silent } from '../../common/change'
import { usePage } from '../../common/page'
import { settings } from '../../common/shared/settings'
import { tellMoneyMoved } from '../../common/sums'
import { RESULT_UNKNOWN } from '../../wallet/payment_words'
import type { Line } from './live_room'

/** So long, in ms, the room may take to pass a gift on. */
const PATIENCE = 5000

export function useSettling(live_video_id: number | string, settled: (line: Line) => void) {
  const { after, change, startWaiting } = usePage()
  let last = Promise.resolve()
  /** Gifts that the room has been told of, and what says that it has passed one on. */
  const onTheirWay: Promise<void>[] = []
  const passed: (() => void)[] = []

  async function settle(line: Line) {
    const fields = { coin_sum: line.coin, live_video_id }
    const how = { refresh: tellMoneyMoved, done: silent, lost: RESULT_UNKNOWN, insists: true, waiting: false } as const
    if (await change(`${settings.new_lanqi}mcb/Mcb/live_reward`, fields, how)) settled(line)
  }

  return {
    /** One after another, whatever else the page is asking. */
    settle(line: Line) {
      last = last.then(() => settle(line))
      passed.shift()?.()
    },
    /** A gift was said into the room, which passes it on to its sender, too. */
    expect() {
      onTheirWay.push(
        new Promise<void>((done) => {
          passed.push(done)
          after(PATIENCE, done)
        }),
      )
    },
    /** Ends once all are paid: a gift that everybody has seen isn't left without that. */
    async allPaid() {
      const done = onTheirWay.length ? startWaiting() : undefined
      await Promise.all(onTheirWay)
      await last
      done?.()
    },
  }
}
