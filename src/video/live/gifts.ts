/** Coins for a broadcaster: asked for, said into the room, and paid once the room has passed them on. */
import { silent } from '../../common/change'
import { usePage } from '../../common/page'
import type { Reply } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { tellMoneyMoved } from '../../common/sums'
import { RESULT_UNKNOWN } from '../../wallet/payment_words'
import type { Line } from './live_room'
import { usePassing } from './passing'

export function useSettling(live_video_id: number | string, settled: (line: Line) => void) {
  const { change, showAlert, startWaiting, toast } = usePage()
  const passing = usePassing()
  /** Gifts that the room has been told of, and has neither passed on nor lost. */
  const onTheirWay = new Set<Promise<unknown>>()
  let last = Promise.resolve()

  async function pay(line: Line) {
    function refresh(reply?: Reply) {
      tellMoneyMoved()
      if (!reply) void showAlert(RESULT_UNKNOWN)
    }
    // The next gift of as many coins is another one, which everybody has seen: it isn't asked about, as a repetition is.
    const anew = { repeatable: true, lost: '' }
    const how = { refresh, done: silent, insists: true, waiting: false, ...anew } as const
    const fields = { coin_sum: line.coin, live_video_id }
    if (await change(`${settings.new_lanqi}mcb/Mcb/live_reward`, fields, how)) settled(line)
  }

  return {
    /** The room has passed a gift on. They are paid one after another, whatever else the page is asking. */
    settle(line: Line) {
      // Its sender knows it as not given.
      if (passing.hear(line)) last = last.then(() => pay(line))
    },
    /** A gift was said into the room. */
    expect(line: Line) {
      const outcome: Promise<void> = passing.expect(line).then((hasPassed) => {
        onTheirWay.delete(outcome)
        if (!hasPassed) toast('礼物没有送出，沐辰币没有扣除，请重新赠送')
      })
      onTheirWay.add(outcome)
    },
    /** Ends once all are paid: a gift that everybody has seen isn't left without that. */
    async allPaid() {
      const done = startWaiting()
      await Promise.all(onTheirWay)
      await last
      done()
    },
  }
}
