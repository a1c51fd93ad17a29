/**
 * Messages on their way to somebody. Each stands here from the moment it is sent until the server has answered it, or
 * the connection is lost.
 */
import type { Page } from '../../../common/page'
import { giveUp, settle } from '../../../common/shared/unanswered'
import { tellMoneyMoved } from '../../../common/sums'
import { SILENCE, UNSURE, UNSURE_TAKEN } from '../../lost'
import { isKind, KIND, type Outgoing } from '../../records'
import { expectReceipt, tellLostCoins } from '../../room/unanswered'
import { sideOf } from '../../sides'
import type { Connection } from '../server/connection'
import type { Frame } from '../server/frames'
import type { Words } from './words'

const isGrant = (message: Outgoing) => isKind(message, KIND.packet, KIND.transfer)
const takes = (message: Outgoing) => isKind(message, KIND.takePacket, KIND.takeTransfer)

export function createOutbox(page: Page, connection: Connection, { roomOf, tell, tellLost }: Words) {
  /** By their `app_msg_id`. */
  const sent = new Map<number, Outgoing>()
  let nextNumber = 0

  function take(number: number) {
    const message = sent.get(number)
    sent.delete(number)
    settle(message?.unanswered)
    return message
  }

  return {
    /** `content` is what the phone keeps, where that isn't what goes out. */
    send(message: Outgoing, content = message.content) {
      const number = nextNumber++
      const { unanswered = expectReceipt(roomOf(message), message), ...own } = message
      const frame = { ...own, app_msg_id: number, act: 'send_msg' }
      const kept = { ...frame, content, unanswered }
      if (!connection.send(frame)) {
        settle(unanswered)
        return tellLost(kept)
      }
      sent.set(number, kept)
      page.after(SILENCE, () => sent.has(number) && connection.connectNow())
    },
    /** The message that the server has answered, unless that was lost before. */
    answered: ({ app_msg_id }: Frame) => take(Number(app_msg_id)),
    /** Takes out all texts: when the session has run out, the server refuses them all. */
    takeTexts: () => [...sent].flatMap(([number, message]) => (isKind(message, KIND.text) && take(number)) || []),

    /** The packet or transfer that is on its way in a conversation. */
    grantFor: (isHere: (message: Outgoing) => boolean) =>
      [...sent.values()].find((message) => isGrant(message) && isHere(message)),
    isOwed: () => sent.size > 0,
    /** Its numbers, for `lose`. */
    all: () => [...sent.keys()],
    /** The connection has closed without an answer to these. They may have arrived: the member decides what to do. */
    lose(numbers: number[]) {
      const lost = numbers.flatMap((number) => sent.get(number) ?? [])
      for (const number of numbers) sent.delete(number)
      for (const { unanswered } of lost) giveUp(unanswered)
      // Each text is put in front of what is in the field: begin with the newest, so that they stand in their order.
      for (const message of lost.reverse())
        if (!isGrant(message)) tellLost(message, takes(message) ? UNSURE_TAKEN : UNSURE)
      if (lost.some(takes)) tellMoneyMoved()
      for (const grant of lost.filter(isGrant)) {
        tell(sideOf(grant).room.id, 'coins_sent', {})
        tellLostCoins(roomOf(grant))
      }
    },
  }
}
