/**
 * What is on its way to the server and has no answer yet. Texts and coins stand in the store until then, also when the app
 * ends.
 */
import { ref } from 'vue'
import { LOST, SILENCE, UNSURE } from '../../chat/lost'
import { expectCoins, expectText, isOnItsWay, tellLostCoins } from '../../chat/room/unanswered'
import type { Page } from '../../common/page'
import { isAboutSession } from '../../common/server/reply'
import { giveUp, isKept, settle } from '../../common/shared/unanswered'
import { tellMoneyMoved } from '../../common/sums'
import { phone } from '../../platform/current'
import type { LongList } from '../../platform/host'
import { type Frame, isRefused, type Line } from './connection'
import { isFile, isMessage, isPaying, isTaking, isText } from './kinds'

/** What the server answers within so many ms isn't shown as being on its way. */
const SLOW = 500

type Room = Pick<LongList<unknown>, 'key'>

export function createOutbox(page: Page, room: Room, line: Line) {
  /** Oldest first. */
  let sent: Frame[] = []
  /** Where they stand in the store. */
  const expected = new Map<Frame, string>()

  /** Shown to the member, who would otherwise send it again. */
  const isSending = ref(isOnItsWay(room))
  function showSending(isSlow = isSending.value) {
    isSending.value = isSlow && (sent.length > 0 || isOnItsWay(room))
  }

  function takeOut(frames: Frame[], end: typeof settle) {
    sent = sent.filter((frame) => !frames.includes(frame))
    for (const frame of frames) {
      end(expected.get(frame))
      expected.delete(frame)
    }
    showSending()
  }

  return {
    isSending,
    showSending,
    isOwed: () => sent.length > 0,
    hasSent: (act: string) => sent.some((frame) => frame.act === act),
    send(frame: Frame) {
      sent.push(frame)
      if (isPaying(frame)) expected.set(frame, expectCoins(room))
      if (isText(frame)) expected.set(frame, expectText(room, frame.content))
      page.after(SLOW, () => sent.includes(frame) && showSending(true))
      page.after(SILENCE, () => sent.includes(frame) && line.cut())
      // Texts and coins have to be in the store first. Files wait as long, so that they keep their place among the
      // texts.
      if (!expected.has(frame) && !isMessage(frame)) return line.send(frame)
      void isKept().then(() => sent.includes(frame) && line.send(frame))
      return true
    },
    /** Keeps a text in the store until `back` has ended and it can be sent. */
    async holdBack(text: string, back: Promise<void>) {
      const kept = expectText(room, text)
      page.after(SLOW, () => showSending(true))
      await back
      settle(kept)
      showSending()
    },
    /** The frame that the server has answered, if there is one, and all that it refuses with this reply. */
    answered(reply: Frame) {
      const answered = sent.find(({ act }) => act === reply.act)
      /** When the session has run out, the server refuses all other messages that were sent in it, too. */
      const isOver = !!answered && isAboutSession(reply)
      const ended = sent.filter((frame) => frame === answered || (isOver && isMessage(frame)))
      takeOut(ended, settle)
      return { answered, refused: isRefused(reply) ? ended : [] }
    },
    /** The connection has broken off. Gives what had no answer yet. */
    lose() {
      const lost = sent
      takeOut(lost, giveUp)
      return lost
    },
  }
}

/**
 * Tells the member, even when the page has closed, what may or may not have arrived: they decide whether to send it
 * again.
 */
export function tellLost(lost: Frame[], room: Room) {
  if (lost.some(isTaking)) tellMoneyMoved()
  if (lost.some(isPaying)) tellLostCoins(room)
  else if (lost.length) phone.dialogs.toast(wordsFor(lost))
}
function wordsFor(lost: Frame[]) {
  if (lost.some(isFile)) return '连接断开，不确定图片或语音是否已发出'
  if (lost.some(isText)) return UNSURE
  return lost.some(isTaking) ? '连接断开，正在查看是否已领取' : LOST
}
