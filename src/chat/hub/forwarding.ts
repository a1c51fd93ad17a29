/** Several messages of a conversation go to somebody else. */
import { watch } from 'vue'
import { entriesIn } from '../directory'
import type { ToHub } from '../events'
import type { Conversation } from '../records'
import { keyOf, sideOf } from '../sides'
import type { Hub } from './core/hub'
import { type Frame, isDone } from './server/frames'

export function forwardMessages(hub: Hub) {
  const { hear, say, send, tell } = hub

  hear('trans_msg', (event) => {
    const answered = (reply: Frame) => {
      say(reply.msg)
      if (isDone(reply)) keepCopies(event, reply)
    }
    send({ act: 'trans_msg', ...event.d }, { title: '转发消息', answered })
  })
  function keepCopies({ all_data, d }: ToHub['trans_msg'], reply: Frame) {
    const [ids, newIds] = [reply.ids, reply.ids2].map((list) => `${list ?? ''}`.split(','))
    const copies = ids.flatMap((id, place) =>
      all_data
        .filter(({ msg_id }) => `${msg_id}` === id)
        .map((record) => ({ ...record, msg_id: newIds[place], is_self: 1 })),
    )
    const last = copies.at(-1)
    if (!last) return
    const side = sideOf(d)
    const { content, content_type, platform_id } = last as Conversation
    hub.talks.writeRow(side, { ...reply, content, content_type, platform_id, is_self: 1, [side.key]: keyOf(d) })
    hub.talks.messages(side, keyOf(d)).push(...copies)
  }

  /** Tells the pages that forward something all friends and groups, and again when more have come. */
  function tellAll() {
    const all = { gdata: hub.shown.groups, fdata: hub.shown.friends }
    for (const id of ['html-common-chat-forward', 'html-common-chat-all_forward']) tell(id, 'get_all', all)
  }
  const isKnown = () => [hub.shown.friends, hub.shown.groups].some((directory) => entriesIn<unknown>(directory).length)
  /** An empty list may only mean that the server hasn't answered yet. */
  const tellKnown = () => (isKnown() ? tellAll() : hub.onceSettled(tellAll))
  hear('get_all', tellKnown)
  watch(() => [hub.shown.groups, hub.shown.friends], tellKnown)
}
