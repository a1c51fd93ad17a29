/**
 * One conversation over a line of its own: what the server says, what the phone keeps, what goes out. Nothing shows before
 * the server has it. What differs from chat to chat stands in a `Manner`.
 */
import { LOST } from '../../chat/lost'
import { endLostCoins } from '../../chat/room/unanswered'
import type { Page } from '../../common/page'
import { entriesOf, hasCode, isAboutSession, renewsSession, UNREADABLE } from '../../common/server/reply'
import { tellMoneyMoved } from '../../common/sums'
import { phone } from '../../platform/current'
import { actIn, connect, type Frame, isRefused } from './connection'
import { useField } from './field'
import { createInbox } from './inbox'
import { isFile, isPaying, TALK_KIND, type Written } from './kinds'
import type { Manner, Message } from './manner'
import { createOutbox, tellLost } from './outbox'
import { keepWaitingFiles } from './waiting_files'

/** What the server says by itself. All else answers the member. */
const PUSHED = /^(recv|need|one)_/

export type Conversation<R extends Message = Message> = ReturnType<typeof useConversation<R>>

export function useConversation<R extends Message>(page: Page, manner: Manner<R>) {
  const { stored, to, tellsAll = false, offline = LOST } = manner
  /** By the phone, because the member has to learn what became of a message even when the page has closed. */
  const toast = (text: string) => phone.dialogs.toast(text)

  /**
   * The page may close while it waits for an answer, and the member open it again: the new one is told to read the
   * store.
   */
  function tellNext() {
    if (page.ended.aborted) page.fire(page.view.id, 'stored')
  }
  const { messages, said, unknown, keep, onArrival } = createInbox(page, manner, tellNext)
  const field = useField(page, stored, tellNext)
  page.on('stored', () => {
    messages.newer()
    field.readAgain()
    outbox.showSending()
  })

  // ---------------------------------------------------------------- the server

  type Act = (frame: Frame, answered?: Frame) => unknown
  /** What follows on a refusal, and on an answer that was lost, beside the words about it. Default: nothing. */
  const refusals: Record<string, Act> = {}
  const losses: Record<string, (sent: Frame) => unknown> = {}
  const acts: Record<string, Act> = {
    connect() {
      line.send({ act: 'get_msg', ...to })
      for (const frame of waitingFiles.takeAll()) send(frame)
    },
    get_msg: ({ data }) => keep('received', unknown(entriesOf<R>(data))),
    send_msg: said('own'),
    send_redbag: said('own'),
    recv_msg: said('received'),
    recv_send_redbag: said('received'),
  }

  const line = connect(page, manner, {
    heard(frame) {
      const { answered, refused } = outbox.answered(frame)
      field.giveBack(refused)
      if (isAboutSession(frame)) waitingFiles.add(...refused.filter(isFile))
      /** The session is renewed and files are sent again by themselves: the member needn't do anything. */
      const isSettled = renewsSession(frame) && refused.every(isFile)
      if (!isRefused(frame) && answered && isPaying(answered)) {
        endLostCoins(stored)
        tellMoneyMoved()
      }
      const isTold = !PUSHED.test(frame.act) || (tellsAll && hasCode(frame, 1))
      if (isRefused(frame) && isTold && !isSettled) toast(frame.msg || UNREADABLE)
      if (!isRefused(frame)) actIn(acts, frame)?.(frame, answered)
      else if (!isAboutSession(frame)) actIn(refusals, frame)?.(frame, answered)
      if (page.ended.aborted) left()
    },
    lost() {
      const lost = outbox.lose()
      field.takeBackLost()
      tellLost(lost, stored)
      for (const frame of lost) actIn(losses, frame)?.(frame)
      if (page.ended.aborted) left()
    },
    isOwed: () => outbox.isOwed(),
  })
  const outbox = createOutbox(page, stored, line)
  const waitingFiles = keepWaitingFiles(page)

  let hasLeft = false
  function left() {
    if (hasLeft || outbox.isOwed() || page.view.isOpen) return
    hasLeft = true
    manner.left()
  }
  page.ended.addEventListener('abort', left)

  // ---------------------------------------------------------------- the member

  function isConnected() {
    if (!line.isOpen) toast(offline)
    return line.isOpen
  }
  const send = (frame: Frame) => isConnected() && outbox.send(frame)

  return {
    toast,
    isSending: outbox.isSending,
    acts,
    refusals,
    losses,
    onArrival,
    line,
    stored,
    messages,
    draft: field.draft,
    keep,
    said,
    unknown,
    /** Tells the member when it isn't so. */
    isConnected,
    /** False when the connection is down, which the member is told. */
    send,
    /** The same, but nothing while the answer to an earlier one is still to come. */
    sendOnce: (frame: Frame) => !outbox.hasSent(frame.act) && send(frame),
    async say(kind: Written, content: string) {
      const frame = { act: 'send_msg', ...manner.message(kind, content) }
      const isText = kind === TALK_KIND.text
      if (!isText && !line.isOpen && line.comesBack) return waitingFiles.add(frame)
      const back = isText && line.back()
      if (back) await outbox.holdBack(content, back)
      const hasLeft = back && page.ended.aborted
      if (hasLeft) toast(LOST)
      if (hasLeft || !send(frame)) field.giveBack([frame])
    },
  }
}
