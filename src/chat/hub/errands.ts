/** What else the server has to answer, about friends, requests and groups: what is alike in the order in which it was sent. */
import type { Page } from '../../common/page'
import { phone } from '../../platform/current'
import { LOST, SILENCE } from '../lost'
import type { Connection } from './connection'
import type { Frame } from './frames'
import type { Words } from './words'

/** What goes with a message to the server that it answers. */
export interface Errand {
  /** The page that waits for the answer: it is told when that is lost. */
  asker?: string
  /** What it changes, in the member's words. When the answer is lost, nobody knows whether it has. */
  title?: string
  /** Takes the answer, in place of what the hub's `acts` have for it. */
  answered?: (reply: Frame) => unknown
}

interface Sent extends Errand {
  frame: Frame
}

export function createErrands(page: Page, connection: Connection, { tell }: Words) {
  let sent: Sent[] = []
  /** Something may have changed at the server without an answer. */
  let isInDoubt = false

  return {
    /** False when the connection is down. */
    send(frame: Frame, errand: Errand) {
      if (!connection.send(frame)) return false
      const own = { ...errand, frame }
      sent.push(own)
      if (errand.title || errand.answered) page.after(SILENCE, () => sent.includes(own) && connection.connectNow())
      return true
    },
    /** The errand that the server has answered, if it was one. */
    answered({ act }: Frame) {
      const errand = sent.find(({ frame }) => frame.act === act)
      sent = sent.filter((one) => one !== errand)
      return errand
    },

    /** The connection lives until nobody has to wonder what became of something. */
    isOwed: () => sent.some(({ title }) => title),
    all: () => sent,
    /** Of these, what wasn't answered when the connection closed. */
    lose(errands: Sent[]) {
      const lost = errands.filter((errand) => sent.includes(errand))
      sent = sent.filter((errand) => !lost.includes(errand))
      for (const { asker, title } of lost) if (asker) tell(asker, 'is_not_send', { msg: title ? '' : LOST })
      const titles = lost.flatMap(({ title }) => title ?? [])
      isInDoubt ||= titles.length > 0 || lost.some(({ frame }) => frame.fids === 0)
      if (!titles.length) return
      void phone.dialogs.alert({
        text: `连接断开，不确定是否成功：${titles.join('、')}。请在重新连接后查看，不要重复提交`,
      })
    },
    /** Whether all friends have to be fetched anew. Says so once. */
    takeDoubt() {
      const was = isInDoubt
      isInDoubt = false
      return was
    },
  }
}
