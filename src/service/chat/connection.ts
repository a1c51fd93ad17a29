/** A line to a chat server that serves one page, and ends with it. */
import { LOST } from '../../chat/lost'
import type { Page } from '../../common/page'
import { hasCode, isAboutSession, renewsSession } from '../../common/server/reply'
import { isLogin } from '../../common/server/session'
import { sessionChanged } from '../../common/shared/other_member'
import { getStorage } from '../../common/shared/storage'
import { joinFrames } from '../../common/text/json_frames'
import { phone } from '../../platform/current'
import type { Socket } from '../../platform/host'

/** One message of the socket, in either direction. */
export interface Frame {
  act: string
  err_code?: number | string
  msg?: string
  // biome-ignore lint/suspicious/noExplicitAny: each act has its own fields
  [field: string]: any
}

/** An answer that only brings something may have no code. */
export const isRefused = (frame: Frame) => frame.err_code != null && !hasCode(frame, 0)

export interface LineTo {
  address: string
  /** The fields of the first message, which says what the line is for. */
  hello: object
  /** How long after it was lost it is made anew, in ms. Default: never, unless the phone has slept. */
  again?: number
  /** A line that was lost before the server said anything isn't made anew. */
  onceHeard?: boolean
}

/** The entry for a frame's act, if there is one. The server may name any act, even "constructor". */
export const actIn = <A>(acts: Record<string, A>, { act }: Frame): A | undefined =>
  Object.hasOwn(acts, act) ? acts[act] : undefined

interface Hearers {
  heard: (frame: Frame) => void
  /** The connection has broken off. What the server hasn't answered may have arrived. */
  lost?: () => void
  /** Whether the server owes an answer: then the line outlives its page until it has come. */
  isOwed?: () => boolean
}

export type Line = ReturnType<typeof connect>

/** In ms: a phone that has slept may have no network yet. */
const WAKING = 2000
/** How long the member waits for a line to be back, in ms. */
const PATIENCE = 10_000

/** Connects at once, unless `waits`: then with `start`. */
export function connect(
  page: Page,
  { address, hello, again, onceHeard = false }: LineTo,
  { heard, lost = () => {}, isOwed }: Hearers,
  { waits = false } = {},
) {
  let socket: Socket | undefined
  let isOpen = false
  /** For as long as a connection lasts, also when the session is renewed meanwhile. */
  let public_tk: string | null = null
  let stopWaiting = () => {}
  /** Nobody has ended it for good. */
  let isWanted = false
  /** The session has ended: the line comes back when the member has signed in again. */
  let isSignedOut = false
  /** The phone has slept, and the server hasn't said anything since. */
  let isWaking = false
  const waiting: (() => void)[] = []
  const goOn = () => {
    for (const act of waiting.splice(0)) act()
  }

  /** False when it isn't open: then nothing goes out. */
  function send(frame: Frame) {
    if (isOpen) socket?.send(JSON.stringify({ ...frame, public_tk }))
    return isOpen
  }

  /** There is one connection: a new one takes the place of the old. */
  function start() {
    if (page.ended.aborted) return
    stop()
    isWanted = true
    const isBack = isWaking
    const token = getStorage('public_tk')
    public_tk = token
    let hasHeard = false
    const own = page.socket(address, { isOwed, leave: () => own === socket && send({ act: 'close' }) })
    socket = own
    own.onOpen = () => {
      isOpen = true
      send({ act: 'connect', ...hello })
    }
    own.onText = joinFrames((frame) => {
      hasHeard = true
      void hear(frame as Frame, own, token)
      if (!isBack || renewsSession(frame)) return
      isWaking = false
      goOn()
    })
    own.onClose = () => {
      if (socket !== own) return
      end()
      if (isBack) goOn()
      if (isWaking) stopWaiting = page.after(again ?? WAKING, startAgain)
      else if (again !== undefined && (hasHeard || !onceHeard)) stopWaiting = page.after(again, startAgain)
    }
  }
  function startAgain() {
    isSignedOut = !isLogin()
    if (!isSignedOut) start()
  }

  /** A session that has run out is renewed, and then the connection. The member isn't told. */
  async function hear(frame: Frame, from: Socket, token: string | null) {
    if (!renewsSession(frame)) heard(frame)
    else if (frame.act !== 'connect') heard({ ...frame, msg: LOST })
    if (!isAboutSession(frame)) return
    // The server refuses whatever else was sent in that session, too. Only the first refusal makes a new connection.
    if ((await page.heedSession(frame, token ?? '')) && from === socket) startAgain()
  }

  function end() {
    socket = undefined
    isOpen = false
    lost()
  }

  /** Ends it for good, or until it is started again. */
  function stop() {
    isWanted = false
    isSignedOut = false
    stopWaiting()
    if (!socket) return
    send({ act: 'close' })
    const old = socket
    end()
    old.close()
  }

  phone.onWaking((over) => {
    if (!isWanted) return
    isWaking = true
    isOpen = false
    void over.then(() => isWanted && startAgain())
  }, page.ended)
  sessionChanged.hear(page, () => isSignedOut && startAgain())
  page.ended.addEventListener('abort', goOn)

  if (!waits) start()
  return {
    start,
    stop,
    /** It counts as lost. */
    cut: () => socket?.close(),
    send,
    get isOpen() {
      return isOpen
    },
    /** One that is lost is made anew by itself. */
    get comesBack() {
      return again !== undefined || isWaking
    },
    /** While a line comes back after the phone has slept: ends once it is there, or can't be made yet. */
    back: () =>
      isWaking && !page.ended.aborted
        ? new Promise<void>((done) => {
            waiting.push(done)
            page.after(PATIENCE, done)
          })
        : undefined,
  }
}
