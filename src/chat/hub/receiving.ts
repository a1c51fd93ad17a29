/** Messages of others that arrive while the hub is connected. */
import { getStorage } from '../../common/shared/storage'
import { entriesIn } from '../directory'
import { type ChatRecord, type Conversation, isKind, KIND, pick } from '../records'
import { ACCEPTED, answerRequest, REFUSED } from '../requests'
import { FRIEND, GROUP, type Side, sideOf } from '../sides'
import type { Hub } from './core/hub'
import { openRoom } from './open_room'
import { askFriends } from './social/friends'
import { askGroups } from './social/groups'

/** What a received request for a rating says, whatever was sent. */
const RATE_ME = '评分请求：客服对您发出了服务评价请求，您的肯定是我们最大的动力，点击评价'

const oneMore = (unread: number) => unread + 1

export function receiveMessages(hub: Hub, ring: () => void) {
  const { acts, hear, tell } = hub

  /** Lets the open room of this kind show what has arrived. Without one the member hasn't seen it. */
  function arrive(side: Side, row: Conversation) {
    if (!openRoom(side)) return hub.talks.writeRow(side, row, oneMore)
    // A room that shows another conversation gives it back by `change_data`, and then it counts.
    hub.talks.writeRow(side, row, (unread) => unread)
    tell(side.room.id, 'get_one_msg', { change_data: { ...row, un_read: 0 } })
  }

  hear('change_data', ({ change_data }) => {
    hub.talks.writeRow(sideOf(change_data), change_data, oneMore)
    hub.refresh()
  })

  acts.recv_msg = (frame) => {
    const side = sideOf(frame)
    const key: string = frame.gtk || frame.stk
    const messages = hub.talks.messages(side, key)
    const { act: _act, ...received } = frame
    const message = { ...received, msg_id: frame.id, is_self: 0 } as unknown as ChatRecord
    if (isKind(message, KIND.ratingRequest)) message.content = RATE_ME
    if (!hub.talks.unknown(side, key, [message]).length) return
    ring()
    hub.talks.addTime(side, key, message)
    if (frame.is_refresh) {
      answerRequest(hub.tk, frame, ACCEPTED)
      if (frame.gtk) askGroups(hub)
      else askFriends(hub)
    }

    if (isKind(message, KIND.line)) return answerRequest(hub.tk, frame, REFUSED)
    if (isKind(message, KIND.request)) {
      hub.setRequests((Number(getStorage('chat_count')) || 0) + 1)
      askFriends(hub)
      return askGroups(hub)
    }
    if (!isKind(message, KIND.ratingRequest) && !frame.gtk && !frame.ftk) return
    // A member whom somebody has added to a group learns of it only by its first message.
    if (side === GROUP && !frame.is_refresh && !isInGroup(key)) askGroups(hub)
    const grant = isKind(message, KIND.packet, KIND.transfer) && { is_get: 0 }
    const fields = `content_type content create_time msg_id is_self grant_id score_id ${FRIEND.own}`
    messages.push({ ...(side === GROUP ? message : (pick(message, fields) as ChatRecord)), ...grant })
    arrive(side, { ...(message as Conversation), [side.key]: key })
  }

  const isInGroup = (key: string) => entriesIn(hub.shown.groups).some(({ gtk }) => gtk === key)
}
