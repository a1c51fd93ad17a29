/** The chat hub: it holds the only connection to the chat server, and what all its parts share. */
import type { Page } from '../../common/page'
import { isAboutSession, renewsSession } from '../../common/server/reply'
import { phone } from '../../platform/current'
import { numbersIn } from '../directory'
import type { ToHub } from '../events'
import { LOST } from '../lost'
import { createErrands, type Errand } from './errands'
import { createOutbox } from './outbox'
import { keepConnected } from './server/connection'
import { type Frame, isDone } from './server/frames'
import { createInbox } from './server/inbox'
import { createShown } from './shown'
import { hubWords } from './words'

/** So long a hub that was opened for another page lets it wait for the connection, and looks whether it is still needed. */
const PATIENCE = 10_000
const CHAT_PAGES = 'html/common/chat/'

export type Hub = ReturnType<typeof createHub>

export function createHub(page: Page) {
  const kept = createShown(page)
  const { shown } = kept
  const words = hubWords(page, kept)
  /** What to do with each message of the server, and with what it answers. */
  const acts: Record<string, (frame: Frame, answered?: Frame) => unknown> = {}
  /** What an expired session has refused, and what can go out again by itself once it is renewed. */
  const refused: (() => void)[] = []

  // ---------------------------------------------------------------- who waits for the first connection

  /** It has brought everything, or has failed. */
  let isSettled = false
  const waiting: (() => void)[] = []
  /** A hub that was opened for another page hears nothing before. */
  let isDeaf = !page.view.isShown

  function settle() {
    if (isSettled) return
    isSettled = true
    isDeaf = false
    if (shown.state === 'waiting') shown.state = 'missed'
    for (const act of waiting.splice(0)) act()
  }
  const onceSettled = (act: () => void) => void (isSettled ? act() : waiting.push(act))
  let callOff = () => {}
  /** The next connection has so long for that. */
  function unsettle() {
    isSettled = false
    callOff()
    callOff = page.after(PATIENCE, settle)
  }
  // It may start over before: what was to go out is told as lost then.
  page.ended.addEventListener('abort', settle)

  function hear<E extends keyof ToHub>(event: E, act: (payload: ToHub[E]) => void) {
    page.on(event, (payload) => (isDeaf ? onceSettled(() => act(payload)) : act(payload)))
  }

  // ---------------------------------------------------------------- the server

  const inbox = createInbox(page, handle)
  const connection = keepConnected(page, {
    heard: inbox.receive,
    tries() {
      kept.clearBadge()
      kept.read()
    },
    wakes: unsettle,
    missing: settle,
    closed() {
      const [messages, asked] = [outbox.all(), errands.all()]
      inbox.afterLast(() => {
        outbox.lose(messages)
        errands.lose(asked)
      })
    },
    isOwed: () => outbox.isOwed() || errands.isOwed(),
  })
  const outbox = createOutbox(page, connection, words)
  const errands = createErrands(page, connection, kept, words)

  /** Asks the server for something. False when the connection is down: who waits for the answer is told, or asks later. */
  function send(frame: Frame, errand: Errand = {}) {
    if (errands.send(frame, errand)) return true
    if (errand.asker && !isSettled) waiting.push(() => send(frame, errand))
    else words.tellLost(undefined, LOST, errand.asker)
    return false
  }

  async function handle(frame: Frame) {
    // Nobody has to read what the phone puts right by itself.
    if (renewsSession(frame)) frame.msg = LOST
    const errand = errands.answered(frame)
    const act = errand?.answered ?? (Object.hasOwn(acts, frame.act) ? acts[frame.act] : undefined)
    try {
      await act?.(frame, errand?.frame)
      if (isAboutSession(frame)) await connection.heedSession(frame)
    } catch (error) {
      console.error(`The chat could not handle ${frame.act}.`, error)
    }
    // The last answer to what is asked at first.
    if (frame.act === 'groups') {
      shown.state = 'told'
      settle()
    }
    kept.refresh()
  }

  acts.connect = (reply) => {
    if (!isDone(reply)) return renewsSession(reply) || settle()
    shown.planners = Number(reply.data?.lcs) || 0
    shown.brokers = Number(reply.data?.jjr) || 0
    inbox.holdLive()
    send({ act: 'all_msg' })
    send({ act: 'chat_friends', fids: errands.isInDoubt() ? 0 : numbersIn(shown.friends, 'fid') })
    send({ act: 'groups' })
    for (const act of refused.splice(0)) act()
  }

  // ---------------------------------------------------------------- its page

  hear('notice_deleted', kept.readNotice)
  page.on('close', connection.end)
  for (const event of ['reload', 'loginSuccess']) {
    page.on(event, () => {
      kept.clearBadge()
      page.reload()
    })
  }
  page.ended.addEventListener('abort', () => refused.length && phone.dialogs.toast('登录已过期，有消息没有发出'))

  /** Once no page needs it any more, and the member hasn't come to see it. */
  function leave() {
    const isNeeded =
      outbox.isOwed() ||
      errands.isOwed() ||
      page.view.isShown ||
      phone.pages.all().some(({ path }) => path.startsWith(CHAT_PAGES))
    if (!isNeeded) page.closePage()
  }

  return {
    ...words,
    page,
    shown,
    acts,
    get tk() {
      return kept.tk
    },
    get talks() {
      return kept.talks
    },
    refresh: kept.refresh,
    setFriends: kept.setFriends,
    setGroups: kept.setGroups,
    setRequests: kept.setRequests,
    inbox,
    outbox,
    send,
    /** Runs once the session has been renewed and the connection is back. */
    onceRenewed: (act: () => void) => void refused.push(act),
    hear,
    /** Runs at once, or when the first connection has brought everything. */
    onceSettled,
    /** Again, because the member wants it. */
    retry() {
      shown.state = 'waiting'
      unsettle()
      connection.connectNow()
    },
    start() {
      kept.read()
      if (isDeaf) connection.connectNow()
      else connection.connectSoon()
      unsettle()
      if (isDeaf) page.repeat(PATIENCE, leave)
    },
  }
}
