/** Packets that somebody has sent, until the member takes them. */
import { shallowRef } from 'vue'
import type { Page } from '../../common/page'
import { tellMoneyMoved } from '../../common/sums'
import type { Frame } from './connection'
import type { Conversation, Message } from './conversation'

/** Lines that tell who took one: they may have its number as well. */
const NEWS = [12, 14]

/** `keepsNews`: whether the answer is a line for the conversation, too. Default: always. */
export function useTaking<R extends Message>(
  page: Page,
  talk: Conversation<R>,
  keepsNews: (frame: Frame) => boolean = () => true,
) {
  const { acts, keep, messages, sendOnce, stored, unknown } = talk
  /** The one that covers the room. */
  const closed = shallowRef<R>()

  /** Marks it on the screen and in the store. What the member has taken stays so. */
  function mark({ source_id }: Partial<R>, is_get: string) {
    const isIt = (record?: R) =>
      !!record && `${record.source_id}` === `${source_id}` && !NEWS.includes(Number(record.content_type))
    const change = (record: R) => (`${record.is_get}` === '1' ? record : { ...record, is_get })
    const place = stored.findLastIndex(isIt)
    const packet = stored.at(place)
    if (place >= 0 && packet) stored.replace(place, change(packet))
    messages.change(isIt, change)
    if (isIt(closed.value)) closed.value = undefined
  }

  /** `act` asks for it, and the server says by the same with "recv_" before it that somebody else has one of the member's. */
  function hear(act: string) {
    acts[act] = (frame, asked) => {
      page.toast(`成功领取${frame.coin}枚沐辰币`)
      mark({ source_id: asked?.grant_id } as Partial<R>, '1')
      if (keepsNews(frame)) keep('notice', frame as unknown as R)
      tellMoneyMoved()
    }
    acts[`recv_${act}`] = (frame) => keep('notice', ...unknown([frame as unknown as R]))
  }

  return {
    closed,
    hear,
    mark,
    take: (act = 'rob_redbag') => sendOnce({ act, grant_id: closed.value?.source_id }),
  }
}
