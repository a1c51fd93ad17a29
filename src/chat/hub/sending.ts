/** Messages that rooms and other pages send, and what the server says to them. */
import { hasCode, isAboutSession, renewsSession } from '../../common/server/reply'
import { tellMoneyMoved } from '../../common/sums'
import { type ChatRecord, FRIEND_FIELDS, GROUP_FIELDS, isKind, KIND, kindOf, type Outgoing, pick } from '../records'
import { endLostCoins } from '../room/unanswered'
import { FRIEND, GROUP, keyOf, type Side, sideOf } from '../sides'
import type { Hub } from './core/hub'
import { type Frame, isDone } from './server/frames'

/** Who hears what became of a request for a rating. */
const RATING_PAGES = ['html-common-chat-p_friend', 'html-common-chat-p_friend_jjr']

/** What is sent as the content of a card: the server adds the card itself. */
const CARD = '发送名片'

export function sendMessages(hub: Hub) {
  const { acts, hear, outbox, page, say, tell } = hub

  const tellRoom = (side: Side, content_type: string | number, d: object) =>
    tell(side.room.id, 'send_msg', { content_type, d: d as ChatRecord })

  // Only once the missed messages are stored: they are older, and have to stand before it.
  const send = (...message: Parameters<typeof outbox.send>) => hub.onceSettled(() => outbox.send(...message))
  hear('send_msg', ({ d }) => send(d))
  hear('send_card', ({ datas, d: card }) => {
    const message = { content_type: KIND.card, b_card: card.ftk, content: CARD, is_self: 1 }
    const whom = pick(datas, sideOf(datas) === GROUP ? GROUP_FIELDS : FRIEND_FIELDS)
    send({ ...message, ...whom }, pick(card, 'mark_name true_name nick_name avatar_img area mobile'))
  })

  acts.send_msg = (reply) => {
    tell(FRIEND.room.id, 'send_over', undefined)
    const message = outbox.answered(reply)
    if (!message) return
    const { act: _act, ...plain } = message
    const takes = isKind(message, KIND.takePacket, KIND.takeTransfer)

    const isAccepted = isDone(reply)
    const isRating = isKind(message, KIND.ratingRequest, KIND.rating)
    if (isKind(message, KIND.ratingRequest) || hasCode(reply, 1))
      for (const id of RATING_PAGES) page.fire(id, 'score', { d: reply })
    // Code 2 says that the packet was taken before: it is shown as taken, too.
    if (takes && (isAccepted || hasCode(reply, 2))) {
      say(reply.msg)
      tellMoneyMoved()
      return keepTaken({ ...plain, create_time: reply.create_time })
    }
    if (renewsSession(reply) && !isKind(message, KIND.text, KIND.packet, KIND.transfer) && !takes)
      return hub.onceRenewed(() =>
        outbox.send(isKind(plain, KIND.card) ? { ...plain, content: CARD } : plain, plain.content),
      )
    if (!isAccepted) {
      const others = isAboutSession(reply) ? outbox.takeTexts() : []
      // Each text is put in front of what is in the field: begin with the newest, so that they stand in their order.
      for (const one of [message, ...others].reverse()) hub.tellLost(one, reply.msg)
      return
    }
    if (isRating) say(reply.msg)
    keepSent({ ...plain, create_time: reply.create_time, msg_id: reply.id }, reply)
    if (!isKind(message, KIND.packet, KIND.transfer)) return
    endLostCoins(hub.talks.messages(sideOf(message), keyOf(message)))
    tellMoneyMoved()
  }

  /** In a group the record says whose packet it was; with a friend it was always the friend's. */
  function keepTaken(message: Outgoing & { create_time: string }) {
    const side = sideOf(message)
    // It is stored as the packet or transfer that it took, whose kind has the number before its own.
    const taken = { ...message, content_type: kindOf(message) - 1, is_get: 1, ...(side === FRIEND && { is_self: 0 }) }
    hub.talks.replaceGrant(side, keyOf(message), taken)
    tellRoom(side, taken.content_type, taken)
  }

  function keepSent(message: Outgoing & { create_time: string }, reply: Frame) {
    const side = sideOf(message)
    const key = keyOf(message)
    const messages = hub.talks.messages(side, key)
    hub.talks.addTime(side, key, message)
    if (message.score_id) {
      hub.talks.markRated(side, key, message.score_id)
      return tellRoom(side, '15', pick(message, 'content_type platform_id avatar_img create_time is_self score_id ftk'))
    }
    messages.push({
      ...(pick(message, `content_type content create_time is_self msg_id ${side.own}`) as ChatRecord),
      ...(isKind(message, KIND.packet, KIND.transfer) && { grant_id: reply.data, is_get: 0 }),
      ...(isKind(message, KIND.card) && { b_card: message.b_card, content: reply.content ?? message.content }),
    })
    hub.talks.writeRow(side, message)
    tellRoom(side, '1', message)
  }
}
