/** What rooms of friends and groups need of the hub beside messages. */
import { type Conversation, isKind, KIND } from '../records'
import { FRIEND, GROUP, keyOf, type Side, sideOf } from '../sides'
import type { Hub } from './core/hub'
import { type Frame, isDone } from './server/frames'

export function serveRooms(hub: Hub) {
  const { hear, outbox, say, send, tell } = hub

  /** Whom the rooms were opened for last. */
  const opened = new Map<Side, string>()

  for (const [event, closed, side] of [
    ['open_fchat', 'close_fchat', FRIEND],
    ['open_gchat', 'close_gchat', GROUP],
  ] as const) {
    hear(closed, () => hub.talks.forgetDeleted(side, opened.get(side) ?? '') && hub.refresh())
    hear(event, ({ datas }) => {
      const key = keyOf(datas)
      // Times and lines between messages don't count as the last message.
      if (datas.content && !isKind(datas, KIND.line, KIND.time)) hub.talks.writeRow(side, datas)
      else hub.talks.changeRow(side, key, (row) => ({ ...row, un_read: 0 }))
      hub.refresh()
      welcome(datas)
    })
  }
  hear('coins_asked', ({ datas }) => welcome(datas))
  /** The room hears of coins that are on their way there. */
  function welcome(whom: Conversation) {
    opened.set(sideOf(whom), keyOf(whom))
    const d = outbox.grantFor((message) => keyOf(message) === keyOf(whom))
    if (d) tell(sideOf(whom).room.id, 'coins_sent', { d })
  }

  hear('get_code', ({ datas }) => {
    const asker = sideOf(datas).room.id
    const answered = (reply: Frame) => {
      if (!isDone(reply)) {
        tell(asker, 'send_over', undefined)
        return say(reply.msg)
      }
      tell(asker, 'get_code', { datas: { ...datas, code: reply.data } })
    }
    send({ act: 'get_code' }, { asker, answered })
  })
}
