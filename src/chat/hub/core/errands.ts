/**
 * What the hub has asked about friends, requests and groups, until the server has answered. An answer only names its
 * act: of several questions with the same act it belongs to the oldest.
 */
import type { Page } from '../../../common/page'
import { delStorage, getStorage, setStorage } from '../../../common/shared/storage'
import { phone } from '../../../platform/current'
import { LOST, SILENCE } from '../../lost'
import type { Connection } from '../server/connection'
import { type Frame, isDone } from '../server/frames'
import type { Shown } from './shown'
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

/** Whether the phone's list of friends may be out of date when the answer is lost. */
const mattersToFriends = ({ title, frame }: Sent) => !!title || frame.fids === 0

export function createErrands(page: Page, connection: Connection, kept: Shown, { tell }: Words) {
  let sent: Sent[] = []
  /** The key that is set until such an answer has come. It outlasts the hub and the app. */
  const doubt = () => `friends_in_doubt_${kept.tk}`

  return {
    /** False when the connection is down. */
    send(frame: Frame, errand: Errand) {
      if (!connection.send(frame)) return false
      const own = { ...errand, frame }
      sent.push(own)
      if (mattersToFriends(own)) setStorage(doubt(), 1)
      if (errand.title || errand.answered) page.after(SILENCE, () => sent.includes(own) && connection.connectNow())
      return true
    },
    /** The errand that the server has answered, if it was one. */
    answered(reply: Frame) {
      const errand = sent.find(({ frame }) => frame.act === reply.act)
      sent = sent.filter((one) => one !== errand)
      if (errand && mattersToFriends(errand) && isDone(reply) && !sent.some(mattersToFriends)) delStorage(doubt())
      return errand
    },

    /** Whether something that changes anything has no answer yet: then the connection stays open. */
    isOwed: () => sent.some(({ title }) => title),
    all: () => [...sent],
    /** The connection has closed: those of `errands` that have no answer yet won't get one. */
    lose(errands: Sent[]) {
      const lost = errands.filter((errand) => sent.includes(errand))
      sent = sent.filter((errand) => !lost.includes(errand))
      for (const { asker, title } of lost) if (asker) tell(asker, 'is_not_send', { msg: title ? '' : LOST })
      const titles = lost.flatMap(({ title }) => title ?? [])
      if (!titles.length) return
      void phone.dialogs.alert({
        text: `连接断开，不确定是否成功：${titles.join('、')}。请在重新连接后查看，不要重复提交`,
      })
    },
    /** Whether all friends have to be fetched anew. */
    isInDoubt: () => !!getStorage(doubt()),
  }
}
