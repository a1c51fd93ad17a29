/**
 * One conversation over a line of its own: what the server says, what the phone keeps, what goes out. Nothing shows before
 * the server has it. What differs from chat to chat stands in a `Manner`.
 */
import { ref } from 'vue'
import { LOST, SILENCE, UNSURE } from '../../chat/lost'
import { pick } from '../../chat/records'
import { putBack, useDraft } from '../../chat/room/draft'
import { useMessages } from '../../chat/room/messages'
import {
  expectCoins,
  expectText,
  isOnItsWay,
  takeBackTexts,
  tellLosses,
  tellLostCoins,
} from '../../chat/room/unanswered'
import type { Page } from '../../common/page'
import { pictureUrl } from '../../common/pictures/picture_address'
import { entriesOf, hasCode, isAboutSession, renewsSession, UNREADABLE } from '../../common/server/reply'
import { giveUp, isKept, settle } from '../../common/shared/unanswered'
import { tellMoneyMoved } from '../../common/sums'
import { random } from '../../common/text/random'
import { phone } from '../../platform/current'
import type { LongList } from '../../platform/host'
import { actIn, connect, type Frame, type LineTo } from './connection'
import { isKind, KIND, type Written } from './kinds'

export interface Message {
  id: number | string
  /** Text, in which "<br/>" starts a new line, the name of a file, or the greeting of a packet. */
  content: string
  content_type: number | string
  create_time: string
  /** The number of a packet, and "1" once the member has taken it. */
  source_id?: number | string
  is_get?: string
  /** Of a clip that lies on this phone: its name on the server. */
  file_name?: string
}

/** Whose a message is. A notice is nobody's: it tells that somebody took a packet. */
export type Side = 'own' | 'received' | 'notice'

export interface Manner<R extends Message> extends LineTo {
  stored: LongList<R>
  /** The fields of a message that are kept, and the one that says whose it is. */
  fields: string
  marks: Record<Side, Partial<R>>
  /** What is kept as the content. Default: what the server says. */
  contentOf?: (message: R & { act?: string }) => string
  /** With whom, in the fields that ask for what was said meanwhile. */
  to?: object
  /** What goes out of a text, or of the name of a picture or voice clip. */
  message: (kind: Written, content: string) => object
  /** Puts the last message into the list of conversations. */
  changeRow: (message: Partial<R>, side: Side) => void
  /** The page has closed, and nothing more can come: the list of conversations may read them anew. */
  left: () => void
  /** The time that belongs before what is said now, if one is due. `first` is the place of the oldest on the screen. */
  timeBefore?: (message: R, first: number) => R | undefined
  /** Whether what somebody says belongs here. Default: the server says nothing else. */
  isHere?: (frame: Frame) => boolean
  /** Whatever the server refuses with code 1 is told, not only answers. */
  tellsAll?: boolean
  /** Told when something can't go out. */
  offline?: string
}

/** What is answered sooner, in ms, isn't shown on its way. */
const SLOW = 500

/** What the server says by itself. All else answers the member. */
const PUSHED = /^(recv|need|one)_/
/** Coins go with these. */
const PAYING = ['send_redbag', 'send_account']
const TAKING = ['rob_redbag', 'rob_account']

export type Conversation<R extends Message = Message> = ReturnType<typeof useConversation<R>>

export function useConversation<R extends Message>(page: Page, manner: Manner<R>) {
  const { stored, fields, marks, to, contentOf, timeBefore, isHere, tellsAll = false, offline = LOST } = manner
  const messages = useMessages(stored, { soon: page.soon, size: 31, isHidden: (record) => !record })
  const opened = stored.length
  const draft = useDraft(stored)
  tellLosses(page, stored, draft)
  /** What was sent and not answered yet, oldest first. */
  let sent: Frame[] = []
  /** Of these, where texts and coins stand until then, also when the app ends. */
  const expected = new Map<Frame, string>()
  function forget(frames: Frame[], end = settle) {
    for (const frame of frames) {
      end(expected.get(frame))
      expected.delete(frame)
    }
  }
  /** Files that were uploaded while there was no connection, or in a session that had run out: they go out with the next. */
  const uploaded: Frame[] = []
  /** Nobody may miss what became of a message, also when the page has closed. */
  const toast = (text: string) => phone.dialogs.toast(text)

  // ---------------------------------------------------------------- in

  type Act = (frame: Frame, answered?: Frame) => unknown
  /** What follows on a refusal, and on an answer that was lost, beside the words about it. Default: nothing. */
  const refusals: Record<string, Act> = {}
  const losses: Record<string, (sent: Frame) => unknown> = {}
  const acts: Record<string, Act> = {
    connect() {
      line.send({ act: 'get_msg', ...to })
      for (const frame of uploaded.splice(0)) send(frame)
    },
    get_msg: ({ data }) => record('received', unknown(entriesOf<R>(data))),
    send_msg: said('own'),
    send_redbag: said('own'),
    recv_msg: said('received'),
    recv_send_redbag: said('received'),
  }

  const isLate = (message: R) => phone.system === 'ios' && isKind(message, KIND.clip)

  let arrived: () => unknown = () => {}
  /** What somebody says now stands after its time, if that is due. */
  function said(side: Side) {
    return (frame: Frame) => {
      if (side === 'received' && isHere && !isHere(frame)) return
      const heard = [frame as unknown as R]
      const news = side === 'own' ? heard : unknown(heard)
      const [message] = news
      const first = messages.parts.value[0]?.[0]?.place ?? opened
      const time = message && !isLate(message) && timeBefore?.(message, first)
      if (time) add(time)
      keep(side, ...news)
      if (side === 'own') arrived()
    }
  }
  /** What a message has that the server sends again: the same words or, as those may be kept otherwise, the same coins. */
  const identityOf = (message?: R) =>
    [message?.id, Number(message?.content_type), message?.source_id ?? message?.file_name ?? message?.content].join('/')

  /** The server repeats what it doesn't know to have arrived. In between stand times, and what was said since. */
  function unknown(news: R[]) {
    const known = new Set(stored.slice(-100 - 2 * news.length).map(identityOf))
    return news.filter((message) => message.id == null || !known.has(identityOf(message)))
  }
  const keep = (side: Side, ...news: R[]) => record(side, news)
  function record(side: Side, news: R[]) {
    const last = news.at(-1)
    if (last) manner.changeRow(last, side)
    const records = news.map((one) => {
      const record = { ...pick(one, fields), ...marks[side] } as R
      return contentOf ? { ...record, content: contentOf(one) } : record
    })
    add(...records.filter((record) => !isLate(record)))
    // Meanwhile the server may have sent it again.
    for (const clip of records.filter(isLate)) void download(clip).then((one) => add(...unknown([one])))
  }
  function add(...records: R[]) {
    if (records.length) stored.push(...records)
    messages.newer()
    tellNext()
  }

  /** The member may be back already, while this page still got an answer. */
  function tellNext() {
    if (page.ended.aborted) page.fire(page.view.id, 'stored')
  }
  page.on('stored', () => {
    messages.newer()
    draft.value = useDraft(stored).value
    takeBackTexts(stored, draft)
    showSending()
  })

  const line = connect(page, manner, {
    heard(frame) {
      const isRefused = frame.err_code != null && !hasCode(frame, 0)
      const answered = sent.find(({ act }) => act === frame.act)
      sent = sent.filter((one) => one !== answered)
      const refused = isRefused && answered ? [answered, ...(isAboutSession(frame) ? takeMessages() : [])] : []
      forget(answered ? [answered, ...refused] : [])
      showSending()
      giveBack(...refused)
      if (isAboutSession(frame)) keepForLater(...refused.filter(isFile))
      /** The member has nothing to do again. */
      const isSettled = renewsSession(frame) && refused.every(isFile)
      if (!isRefused && answered && PAYING.includes(answered.act)) tellMoneyMoved()
      const isTold = !PUSHED.test(frame.act) || (tellsAll && hasCode(frame, 1))
      if (isRefused && isTold && !isSettled) toast(frame.msg || UNREADABLE)
      if (!isRefused) actIn(acts, frame)?.(frame, answered)
      else if (!isAboutSession(frame)) actIn(refusals, frame)?.(frame, answered)
      if (page.ended.aborted) left()
    },
    /** What wasn't answered may have arrived all the same: the member decides. */
    lost() {
      const unanswered = sent
      sent = []
      forget(unanswered, giveUp)
      showSending()
      // A room that has closed puts them back when it opens.
      if (page.ended.aborted) tellNext()
      else takeBackTexts(stored, draft)
      if (unanswered.some(({ act }) => TAKING.includes(act))) tellMoneyMoved()
      if (unanswered.some(({ act }) => PAYING.includes(act))) tellLostCoins(stored)
      else if (unanswered.some(isFile)) toast('连接断开，不确定图片或语音是否已发出')
      else if (unanswered.some(isText)) toast(UNSURE)
      else if (unanswered.some(({ act }) => TAKING.includes(act))) toast('连接断开，正在查看是否已领取')
      else if (unanswered.length) toast(LOST)
      for (const frame of unanswered) actIn(losses, frame)?.(frame)
      if (page.ended.aborted) left()
    },
    isOwed: () => sent.length > 0,
  })

  /** Whoever doesn't see that something is on its way sends it again. */
  const isSending = ref(isOnItsWay(stored))
  function showSending(isSlow = isSending.value) {
    isSending.value = isSlow && (sent.length > 0 || isOnItsWay(stored))
  }

  /** Texts go before what is in the field, in their order. */
  function giveBack(...frames: Frame[]) {
    const texts = frames.filter(isText)
    if (!texts.length) return
    const field = page.ended.aborted ? useDraft(stored) : draft
    for (const { content } of texts.reverse()) putBack(field, content)
    tellNext()
  }
  /** What else was sent in a session that has run out is refused as well. */
  function takeMessages() {
    const messages = sent.filter(isMessage)
    sent = sent.filter((frame) => !isMessage(frame))
    return messages
  }

  function keepForLater(...files: Frame[]) {
    uploaded.push(...files)
    if (page.ended.aborted) tellFiles()
  }
  const tellFiles = () => uploaded.length && toast('连接断开，图片或语音没有发出')

  let hasLeft = false
  function left() {
    if (hasLeft || sent.length || page.view.isOpen) return
    hasLeft = true
    manner.left()
  }
  page.ended.addEventListener('abort', () => {
    tellFiles()
    left()
  })

  // ---------------------------------------------------------------- out

  function isConnected() {
    if (!line.isOpen) toast(offline)
    return line.isOpen
  }
  function send(frame: Frame) {
    if (!isConnected()) return false
    sent.push(frame)
    if (PAYING.includes(frame.act)) expected.set(frame, expectCoins(stored))
    if (isText(frame)) expected.set(frame, expectText(stored, frame.content))
    page.after(SLOW, () => sent.includes(frame) && showSending(true))
    page.after(SILENCE, () => sent.includes(frame) && line.cut())
    // Files only keep their place among the texts.
    if (!expected.has(frame) && !isMessage(frame)) return line.send(frame)
    void isKept().then(() => sent.includes(frame) && line.send(frame))
    return true
  }

  return {
    toast,
    isSending,
    acts,
    refusals,
    losses,
    /** What follows when the server has what the member sent. */
    onArrival(then: () => unknown) {
      arrived = then
    },
    line,
    stored,
    messages,
    draft,
    keep,
    said,
    add,
    unknown,
    /** Tells the member when it isn't so. */
    isConnected,
    /** False when the connection is down, which the member is told. */
    send,
    /** The same, but nothing while the answer to an earlier one is still to come. */
    sendOnce: (frame: Frame) => !sent.some(({ act }) => act === frame.act) && send(frame),
    say(kind: Written, content: string) {
      const frame = { act: 'send_msg', ...manner.message(kind, content) }
      if (kind !== KIND.text && !line.isOpen && manner.again !== undefined) keepForLater(frame)
      else if (!send(frame)) giveBack(frame)
    },
  }
}

const isMessage = ({ act }: Frame) => act === 'send_msg'
const isText = (frame: Frame) => isMessage(frame) && isKind(frame, KIND.text)
const isFile = (frame: Frame) => isMessage(frame) && isKind(frame, KIND.picture, KIND.clip)

/**
 * iPhones play clips from files only. What can't be fetched stays where it was. Two clips may have one name on the server,
 * each in a folder of its own.
 */
async function download<R extends Message>(clip: R): Promise<R> {
  const path = `_downloads/video/${random(12)}-${`${clip.content}`.split('/').at(-1)}`
  try {
    const answer = await phone.call({ url: pictureUrl(clip.content) })
    if (answer.status !== 200) return clip
    await phone.files.write(path, await answer.blob())
    return { ...clip, content: path, file_name: clip.content }
  } catch {
    return clip
  }
}
