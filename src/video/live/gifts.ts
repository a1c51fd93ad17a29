/** Coins for a broadcaster: asked for, said into the room, and paid whenever the room passes them on. */
import { tellUnknown } from '../../chat/coins/unknown'
import { silent } from '../../common/change'
import { usePage } from '../../common/page'
import type { Reply } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { tellMoneyMoved } from '../../common/sums'
import { phone } from '../../platform/current'
import { LAST_MOMENT } from './leaving'
import type { Line } from './live_room'

/** In ms: so long who has left waits for what the room may still pass on. */
const LAST_WAIT = 10_000 - LAST_MOMENT

/** In ms: who stays is told after so long. Should the room pass it on later, it is still paid. */
const PATIENCE = 10_000

/** What was said into a room, and not passed on yet, from all pages of a phone. */
const onTheirWay = new WeakMap<object, Set<Line>>()

const take = (gifts: Set<Line>, { coin }: Line) => {
  const found = [...gifts].find((gift) => Number(gift.coin) === Number(coin))
  if (found) gifts.delete(found)
  return found
}

export function useSettling(live_video_id: number | string, settled: (line: Line) => void) {
  const { after, change, ended } = usePage()
  const all = onTheirWay.get(phone) ?? new Set()
  onTheirWay.set(phone, all)
  /** From a page that was left just now: that one still pays for them, and they are heard here as well. */
  const former = new Set(all)
  const own = new Set<Line>()
  let last = Promise.resolve()

  async function pay(line: Line) {
    const changed = (reply?: Reply) => (reply ? tellMoneyMoved() : tellUnknown())
    // The next gift of as many coins is another one, which everybody has seen: it isn't asked about, as a repetition is.
    const anew = { repeatable: true, lost: '' }
    // The page may have closed.
    const tell = (text: string) => phone.dialogs.toast(text)
    const how = { changed, tell, done: silent, insists: true, waiting: false, ...anew } as const
    const fields = { coin_sum: line.coin, live_video_id }
    if (await change(`${settings.new_lanqi}mcb/Mcb/live_reward`, fields, how)) settled(line)
  }

  function tellLost(gifts: Line[]) {
    for (const gift of gifts) {
      own.delete(gift)
      all.delete(gift)
    }
    phone.dialogs.toast('直播间没有回应，礼物可能没有送出，沐辰币没有扣除', 5000)
  }

  return {
    /** The room has passed a gift on. They are paid one after another, whatever else the page is asking. */
    settle(line: Line) {
      const gift = take(own, line)
      if (gift) all.delete(gift)
      if (gift || !take(former, line)) last = last.then(() => pay(line))
    },
    /** A gift was said into the room. `silent`: it hasn't been passed on for long. */
    expect(line: Line, silent: () => void) {
      own.add(line)
      all.add(line)
      after(PATIENCE, () => {
        if (!own.has(line)) return
        tellLost([line])
        silent()
      })
    },
    /** For the line to the room: it stays for these when the page closes. */
    farewell: { isOwed: () => own.size > 0, patience: LAST_WAIT },
    /** The line has broken. While the member is there the next one may bring them. */
    left() {
      if (ended.aborted && own.size) tellLost([...own])
    },
  }
}
