/** Coins for a broadcaster: asked for, said into the room, and paid once the room has passed them on. */
import { usePage } from '../../common/page'
import { isLogin, renewalEnds } from '../../common/server/session'
import { settings } from '../../common/shared/settings'
import { tellMoneyMoved } from '../../common/sums'
import { RESULT_UNKNOWN } from '../../wallet/payment_words'
import type { Line } from './live_room'

/** In ms, until the page's other call may be done. */
const PAUSE = 300
/** So long, in ms, the room may take to pass a gift on. */
const PATIENCE = 5000

export function useSettling(live_video_id: number | string, settled: (line: Line) => void) {
  const { after, ask, startWaiting, toast } = usePage()
  let last = Promise.resolve()
  /** Gifts that the room has been told of, and what says that it has passed one on. */
  const onTheirWay: Promise<void>[] = []
  const passed: (() => void)[] = []

  async function settle(line: Line) {
    while (isLogin()) {
      let isDropped = false
      const fields = { coin_sum: line.coin, live_video_id }
      const failed = (why: unknown) => {
        isDropped = why === 'dropped'
      }
      const reply = await ask(`${settings.new_lanqi}mcb/Mcb/live_reward`, fields, {
        wait: true,
        lost: RESULT_UNKNOWN,
        failed,
      })
      if (reply === null) {
        // Held back by another call, or by a session that is being renewed: the server hasn't taken it.
        await (isDropped ? new Promise<void>((done) => after(PAUSE, done)) : renewalEnds())
        continue
      }
      if (!reply || reply.ok) tellMoneyMoved()
      if (reply?.ok) settled(line)
      else if (reply) toast(reply.msg)
      return
    }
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
