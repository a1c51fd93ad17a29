/** Messages on their way: what rooms send, what the server acknowledges, what arrives. */
import { watch } from 'vue'
import { hasCode, isAboutSession, renewsSession } from '../../common/server/reply'
import { getStorage } from '../../common/shared/storage'
import { tellMoneyMoved } from '../../common/sums'
import { entriesIn, numbersIn } from '../directory'
import type { ToHub } from '../events'
import {
  type ChatRecord,
  type Conversation,
  FRIEND_FIELDS,
  GROUP_FIELDS,
  isKind,
  KIND,
  kindOf,
  type Outgoing,
  pick,
} from '../records'
import { ACCEPTED, answerRequest, REFUSED } from '../requests'
import { FRIEND, GROUP, keyOf, type Side, sideOf } from '../sides'
import { type Frame, isDone } from './frames'
import type { Hub } from './hub'
import { openRoom } from './open_room'

/** What a received request for a rating says, whatever was sent. */
const RATE_ME = '评分请求：客服对您发出了服务评价请求，您的肯定是我们最大的动力，点击评价'

/** Who hears what became of a request for a rating. */
const RATING_PAGES = ['html-common-chat-p_friend', 'html-common-chat-p_friend_jjr']

/** What goes out in place of a card, which the server has itself. */
const CARD = '发送名片'

/**
 * An arrival without an open room raises a row's count, say from 3 to 4. With a room open the
 * count stays at 3, until `change_data` hands the message back and raises it to 4.
 */
const oneMore = (unread: number) => unread + 1

/**
 * Handlers are registered here and run later, which is why they may use `isInGroup` and
 * `askFriends`, constants that get their values further down. Calling one of those during setup,
 * above its declaration, would throw.
 */
export function relayMessages(hub: Hub, ring: () => void) {
  const { acts, hear, outbox, page, say, send, tell } = hub

  const tellRoom = (side: Side, content_type: string | number, d: object) =>
    tell(side.room.id, 'send_msg', { content_type, d: d as ChatRecord })

  // ---------------------------------------------------------------- out

  hear('send_msg', ({ d }) => outbox.send(d))
  // The card travels as its `ftk` with fixed words for content. The details that a row or room can
  // show go beside the message as the second argument.
  hear('send_card', ({ datas, d: card }) => {
    const message = { content_type: KIND.card, b_card: card.ftk, content: CARD, is_self: 1 }
    const whom = pick(datas, sideOf(datas) === GROUP ? GROUP_FIELDS : FRIEND_FIELDS)
    outbox.send({ ...message, ...whom }, pick(card, 'mark_name true_name nick_name avatar_img area mobile'))
  })

  // The order of the checks matters: taking a packet or transfer is settled first, then a renewed
  // session, then failure, and what remains is stored as sent. The friends' room hears `send_over`
  // before all this, whatever the reply says.
  acts.send_msg = (reply) => {
    tell(FRIEND.room.id, 'send_over', undefined)
    // A reply that matches no waiting message ends here, so nothing is stored or shown for it.
    const message = outbox.answered(reply)
    if (!message) return
    const { act: _act, ...plain } = message
    const takes = isKind(message, KIND.takePacket, KIND.takeTransfer)

    const isAccepted = isDone(reply)
    const isRating = isKind(message, KIND.ratingRequest, KIND.rating)
    // The rating pages hear of a rating request whether it succeeded or not, and of other messages
    // when the reply has code 1.
    if (isKind(message, KIND.ratingRequest) || hasCode(reply, 1))
      for (const id of RATING_PAGES) page.fire(id, 'score', { d: reply })
    // Who comes too late finds the packet taken as well.
    if (takes && (isAccepted || hasCode(reply, 2))) {
      say(reply.msg)
      tellMoneyMoved()
      return keepTaken({ ...plain, create_time: reply.create_time })
    }
    // Kinds not named here go out again once the session is renewed. Texts, packets, transfers and
    // takings fall through to the checks below instead. A card gets its fixed words back as
    // content, while its details return to the second argument, as in `send_card`.
    if (renewsSession(reply) && !isKind(message, KIND.text, KIND.packet, KIND.transfer) && !takes)
      return hub.onceRenewed(() =>
        outbox.send(isKind(plain, KIND.card) ? { ...plain, content: CARD } : plain, plain.content),
      )
    if (!isAccepted) {
      // When the reply is about the session, the waiting texts are given up together with this
      // message. If A failed and B and C are taken out, the calls run C, B, A, which leaves A in
      // front.
      const others = isAboutSession(reply) ? outbox.takeTexts() : []
      // Each goes before what is in the field: the oldest last.
      for (const one of [message, ...others].reverse()) hub.tellLost(one, reply.msg)
      return
    }
    if (isRating) say(reply.msg)
    // Time and id come from the reply, so the stored record carries the server's values.
    keepSent({ ...plain, create_time: reply.create_time, msg_id: reply.id }, reply)
    if (isKind(message, KIND.packet, KIND.transfer)) tellMoneyMoved()
  }

  /** In a group the record says whose packet it is, in a conversation of two it was the friend's. */
  function keepTaken(message: Outgoing & { create_time: string }) {
    const side = sideOf(message)
    // The record goes under the kind one below that of the taking message, marked as taken by
    // `is_get: 1`. For a group the spread of `false` adds nothing, so `is_self` stays as it was.
    const taken = { ...message, content_type: kindOf(message) - 1, is_get: 1, ...(side === FRIEND && { is_self: 0 }) }
    hub.talks.replaceGrant(side, keyOf(message), taken)
    tellRoom(side, taken.content_type, taken)
  }

  function keepSent(message: Outgoing & { create_time: string }, reply: Frame) {
    const side = sideOf(message)
    const key = keyOf(message)
    // Nothing writes this list back, so the push below relies on `messages` handing out the stored
    // list itself.
    const messages = hub.talks.messages(side, key)
    hub.talks.addTime(side, key, message)
    // A rating marks the conversation as rated and returns, adding no record and leaving the row
    // alone.
    if (message.score_id) {
      hub.talks.markRated(side, key, message.score_id)
      return tellRoom(side, '15', pick(message, 'content_type platform_id avatar_img create_time is_self score_id ftk'))
    }
    // A sent packet or transfer takes its `grant_id` from the reply's data and starts as not
    // taken. A card keeps its own details unless the reply brings content.
    messages.push({
      ...(pick(message, `content_type content create_time is_self msg_id ${side.own}`) as ChatRecord),
      ...(isKind(message, KIND.packet, KIND.transfer) && { grant_id: reply.data, is_get: 0 }),
      ...(isKind(message, KIND.card) && { b_card: message.b_card, content: reply.content ?? message.content }),
    })
    hub.talks.writeRow(side, message)
    tellRoom(side, '1', message)
  }

  // ---------------------------------------------------------------- in

  /** Lets the open room of this kind show what has arrived. Without one the member hasn't seen it. */
  function arrive(side: Side, row: Conversation) {
    if (!openRoom(side)) return hub.talks.writeRow(side, row, oneMore)
    // A room that shows another conversation gives it back by `change_data`, and then it counts.
    hub.talks.writeRow(side, row, (unread) => unread)
    tell(side.room.id, 'get_one_msg', { change_data: { ...row, un_read: 0 } })
  }

  acts.recv_msg = (frame) => {
    const side = sideOf(frame)
    // A group message is filed under the group, others under their sender. An empty `gtk` counts
    // as none.
    const key: string = frame.gtk || frame.stk
    const messages = hub.talks.messages(side, key)
    const { act: _act, ...received } = frame
    const message = { ...received, msg_id: frame.id, is_self: 0 } as unknown as ChatRecord
    if (isKind(message, KIND.ratingRequest)) message.content = RATE_ME
    // A message that is already known stops here, before the ring, so a second delivery neither
    // sounds nor counts twice.
    if (!hub.talks.unknown(side, key, [message]).length) return
    ring()
    hub.talks.addTime(side, key, message)
    // There is no return here: after the answer is noted and the matching directory asked for, the
    // message itself is still handled below.
    if (frame.is_refresh) {
      answerRequest(hub.tk, frame, ACCEPTED)
      if (frame.gtk) send({ act: 'groups' })
      else askFriends()
    }

    if (isKind(message, KIND.line)) return answerRequest(hub.tk, frame, REFUSED)
    if (isKind(message, KIND.request)) {
      // A missing or unreadable count is taken as 0, so the first request makes it 1.
      hub.setRequests((Number(getStorage('chat_count')) || 0) + 1)
      askFriends()
      return send({ act: 'groups' })
    }
    if (!isKind(message, KIND.ratingRequest) && !frame.gtk && !frame.ftk) return
    // Whoever is brought into a group hears of it only there.
    if (side === GROUP && !frame.is_refresh && !isInGroup(key)) send({ act: 'groups' })
    const grant = isKind(message, KIND.packet, KIND.transfer) && { is_get: 0 }
    // Groups keep the whole message, friends just these fields. The row below gets its key set
    // explicitly, because a friend's key may have come from `stk`.
    const fields = `content_type content create_time msg_id is_self grant_id score_id ${FRIEND.own}`
    messages.push({ ...(side === GROUP ? message : (pick(message, fields) as ChatRecord)), ...grant })
    arrive(side, { ...(message as Conversation), [side.key]: key })
  }

  const isInGroup = (key: string) => entriesIn(hub.shown.groups).some(({ gtk }) => gtk === key)
  const askFriends = () => send({ act: 'chat_friends', fids: numbersIn(hub.shown.friends, 'fid', '') })

  // ---------------------------------------------------------------- rooms

  for (const [event, side] of [
    ['open_fchat', FRIEND],
    ['open_gchat', GROUP],
  ] as const) {
    hear(event, ({ datas }) => {
      const key = keyOf(datas)
      // What stands between messages is no last message.
      if (datas.content && !isKind(datas, KIND.line, KIND.time)) hub.talks.writeRow(side, datas)
      else hub.talks.changeRow(side, key, (row) => ({ ...row, un_read: 0 }))
      hub.refresh()
      tellGrant(datas)
    })
  }
  hear('coins_asked', ({ datas }) => tellGrant(datas))
  function tellGrant(whom: Conversation) {
    // Looks in the outbox for a grant meant for the same conversation. Without one the room hears
    // nothing.
    const d = outbox.grantFor((message) => keyOf(message) === keyOf(whom))
    if (d) tell(sideOf(whom).room.id, 'coins_sent', { d })
  }

  hear('change_data', ({ change_data }) => {
    hub.talks.writeRow(sideOf(change_data), change_data, oneMore)
    hub.refresh()
  })

  hear('get_code', ({ datas }) => {
    const asker = sideOf(datas).room.id
    // On failure the asking room gets `send_over` and the member sees the server's words. On
    // success the original `datas` come back with the code added.
    const answered = (reply: Frame) => {
      if (!isDone(reply)) {
        tell(asker, 'send_over', undefined)
        return say(reply.msg)
      }
      tell(asker, 'get_code', { datas: { ...datas, code: reply.data } })
    }
    send({ act: 'get_code' }, { asker, answered })
  })

  // ---------------------------------------------------------------- several messages to somebody else

  hear('trans_msg', (event) => {
    // The server's words are shown either way, but copies are kept only on success.
    const answered = (reply: Frame) => {
      say(reply.msg)
      if (isDone(reply)) keepCopies(event, reply)
    }
    send({ act: 'trans_msg', ...event.d }, { title: '转发消息', answered })
  })
  function keepCopies({ all_data, d }: ToHub['trans_msg'], reply: Frame) {
    // The two lists run in parallel. With `ids` "7,9" and `ids2` "21,22", record 7 is copied with
    // `msg_id` 21 and record 9 with 22, in the order of `ids`. A missing list becomes one empty
    // id.
    const [ids, newIds] = [reply.ids, reply.ids2].map((list) => `${list ?? ''}`.split(','))
    const copies = ids.flatMap((id, place) =>
      all_data
        .filter(({ msg_id }) => `${msg_id}` === id)
        .map((record) => ({ ...record, msg_id: newIds[place], is_self: 1 })),
    )
    // The last copy supplies what the row shows. If no record matched, neither the row nor the
    // messages change.
    const last = copies.at(-1)
    if (!last) return
    const side = sideOf(d)
    const { content, content_type, platform_id } = last as Conversation
    hub.talks.writeRow(side, { ...reply, content, content_type, platform_id, is_self: 1, [side.key]: keyOf(d) })
    hub.talks.messages(side, keyOf(d)).push(...copies)
  }

  /** Pages that forward something list everybody; what comes later is told as well. */
  function tellAll() {
    const all = { gdata: hub.shown.groups, fdata: hub.shown.friends }
    for (const id of ['html-common-chat-forward', 'html-common-chat-all_forward']) tell(id, 'get_all', all)
  }
  // One filled directory is enough to tell the pages. If both are empty, the answer waits until
  // the hub has settled.
  const isKnown = () => [hub.shown.friends, hub.shown.groups].some((directory) => entriesIn<unknown>(directory).length)
  /** That there is nobody is only known when the server has said so. */
  const tellKnown = () => (isKnown() ? tellAll() : hub.onceSettled(tellAll))
  hear('get_all', tellKnown)
  watch(() => [hub.shown.groups, hub.shown.friends], tellKnown)
}
