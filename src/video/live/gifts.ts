/**
 * Coins for a broadcaster: confirmed by the member, said into the room, and paid once the room has passed them on. Nothing
 * else that a room says is ever paid.
 */
import { tellUnknown } from '../../chat/coins/unknown'
import { silent } from '../../common/change'
import { meansAgain } from '../../common/doubts'
import { usePage } from '../../common/page'
import type { Reply } from '../../common/server/reply'
import { member } from '../../common/server/session'
import { settings } from '../../common/shared/settings'
import {
  doubtsAbout,
  expectAnswer,
  giveUp,
  isKept,
  onItsWay,
  settle,
  type Unanswered,
} from '../../common/shared/unanswered'
import { tellMoneyMoved } from '../../common/sums'
import { phone } from '../../platform/current'
import { LAST_MOMENT } from './leaving'
import type { Line } from './live_room'

/** In ms: so long who has left waits for what the room may still pass on. */
const LAST_WAIT = 10_000 - LAST_MOMENT

/** In ms: who stays is told after so long. Should the room pass it on later, it is still paid. */
const PATIENCE = 10_000

interface Gift {
  line: Line
  /** The member who has confirmed it. */
  by: unknown
  /** Earlier payments that may have arrived: the member meant this one all the same. */
  doubts: Unanswered[]
  /** The member has been told that it may be lost. */
  isGivenUp?: true
}

export function useSettling(live_video_id: number | string, settled: (line: Line) => void) {
  const page = usePage()
  const { after, change, ended, toast } = page
  const about = `gift in ${live_video_id}`
  /** What was confirmed on this page and not passed on yet. */
  const confirmed = new Set<Gift>()
  const awaited = () => [...confirmed].filter(({ isGivenUp }) => !isGivenUp)
  let last = Promise.resolve()

  async function pay({ by, doubts, line }: Gift) {
    if (by !== member()?.id) return // somebody else has signed in while it waited for the ones before it
    const payment = expectAnswer(about, { what: `赠送${line.content}` })
    await isKept()
    let isAnswered = true
    function changed(reply?: Reply) {
      if (reply) return tellMoneyMoved()
      isAnswered = false
      giveUp(payment)
      tellUnknown()
    }
    // Everybody has seen the gift: whether it is meant was asked before.
    const isMeant = { repeatable: true, lost: '' }
    // The page may have closed.
    const tell = (text: string) => phone.dialogs.toast(text)
    const how = { changed, tell, done: silent, insists: true, waiting: false, ...isMeant } as const
    const fields = { coin_sum: line.coin, live_video_id }
    const reply = await change(`${settings.new_lanqi}mcb/Mcb/live_reward`, fields, how)
    if (isAnswered) settle(payment)
    if (!reply) return
    for (const { id } of doubts) settle(id)
    settled(line)
  }

  function tellLost(gifts: Gift[], more = '') {
    for (const gift of gifts) gift.isGivenUp = true
    phone.dialogs.toast(`直播间没有回应，礼物可能没有送出，沐辰币没有扣除${more}`, 5000)
  }

  return {
    /**
     * The room has passed on a gift of the member's. They are paid one after another, whatever else the page is asking.
     */
    settle({ coin }: Line) {
      const isThis = ({ by, line }: Gift) => by === member()?.id && line.coin === coin
      const gift = awaited().find(isThis) ?? [...confirmed].find(isThis)
      if (!gift) return
      confirmed.delete(gift)
      last = last.then(() => pay(gift))
    },
    /** Whether another gift may be said into the room: if the coins for one before may have left, the member is asked. */
    async isMeant() {
      if (onItsWay(about).length) return toast('上一份礼物正在支付，请稍候')
      const doubts = doubtsAbout(about)
      return !doubts.length || meansAgain(page, doubts)
    },
    /** A gift that the member has confirmed was said into the room. `silent`: it hasn't been passed on for long. */
    expect(line: Line, silent: () => void) {
      const gift: Gift = { line, by: member()?.id, doubts: doubtsAbout(about) }
      confirmed.add(gift)
      after(PATIENCE, () => {
        if (!confirmed.has(gift)) return
        tellLost([gift], '。之后送出时才会扣除')
        silent()
      })
    },
    /** For the line to the room: it stays for these when the page closes. */
    farewell: { isOwed: () => awaited().length > 0, patience: LAST_WAIT },
    /** The line has broken. While the member is there the next one may bring them. */
    left() {
      if (ended.aborted && awaited().length) tellLost(awaited())
    },
  }
}
