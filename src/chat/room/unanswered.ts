/**
 * What a room has sent and has no answer yet, also from before a restart. Texts come back into their field, and coins
 * go out a second time only if the member says that they mean it.
 */
import { meansAgain } from '../../common/doubts'
import type { Page } from '../../common/page'
import { doubtsAbout, endDoubt, expectAnswer, isUntold, onItsWay } from '../../common/shared/unanswered'
import type { LongList } from '../../platform/host'
import { tellUnknown } from '../coins/unknown'
import { UNSURE } from '../lost'
import { isKind, KIND, type Outgoing } from '../records'
import { putBack } from './draft'

/** A room is named by the key under which its messages are stored. */
type Room = Pick<LongList<unknown>, 'key'>
const texts = ({ key }: Room) => `text ${key}`
const coins = ({ key }: Room) => `coins ${key}`

/** Call these in the same step in which something is sent. */
export const expectText = (room: Room, text: string) => expectAnswer(texts(room), { text })
export const expectCoins = (room: Room) => expectAnswer(coins(room), { what: '红包/转账' })
/**
 * Call it once the server has taken coins: the member meant them though the ones before may have arrived. After a refusal,
 * such as of a wrong password, `mayPay` still has to ask.
 */
export const endLostCoins = (room: Room) => void endDoubt(coins(room))
/** The same for any message of the main chat. Pictures, cards and the like aren't kept. */
export function expectReceipt(room: Room, message: Pick<Outgoing, 'content' | 'content_type'>) {
  if (isKind(message, KIND.text)) return expectText(room, message.content)
  return isKind(message, KIND.packet, KIND.transfer) ? expectCoins(room) : undefined
}

export const textsOnTheirWay = (room: Room) => onItsWay(texts(room)).length
export const isOnItsWay = (room: Room) => textsOnTheirWay(room) + onItsWay(coins(room)).length > 0

/**
 * Puts texts whose answer won't come any more back into the field, before what is typed there. True when there were
 * any.
 */
export function takeBackTexts(room: Room, draft: { value: string }) {
  const lost = endDoubt(texts(room))
  for (const { text } of lost.reverse()) putBack(draft, text)
  return lost.length > 0
}

/** Tells the member, once for each packet or transfer, that it may or may not have arrived. */
export const tellLostCoins = (room: Room) => isUntold(coins(room)) && tellUnknown()

/** For a room that opens: tells what was lost while it was closed. */
export function tellLosses({ toast }: Pick<Page, 'toast'>, room: Room, draft: { value: string }) {
  if (takeBackTexts(room, draft)) toast(UNSURE)
  tellLostCoins(room)
}

/**
 * Whether coins may go out: not while others are on their way, and if the last ones may or may not have arrived, only
 * when the member says that they mean it.
 */
export async function mayPay(page: Pick<Page, 'showConfirm' | 'toast'>, room: Room) {
  if (onItsWay(coins(room)).length) return page.toast('沐辰币正在发送，请稍候')
  const doubts = doubtsAbout(coins(room))
  return !doubts.length || meansAgain(page, doubts)
}
