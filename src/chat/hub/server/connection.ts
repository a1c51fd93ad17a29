/** Keeps the hub connected: there is one connection to the chat server, or one that is to come. */
import { tabNetwork } from '../../../common/network'
import type { Page } from '../../../common/page'
import { isLogin } from '../../../common/server/session'
import { phone } from '../../../platform/current'
import { type ChatSocket, openChatSocket } from './chat_socket'
import type { Frame } from './frames'

/** Before the first connection, after one has closed, and after the network has changed. */
const DELAYS = { first: 2000, closed: 4000, network: 2000 }

interface Hearers {
  /** Every message of the server, in the order of arrival. */
  heard: (frame: Frame) => void
  /** Before each try: somebody else may have signed in. */
  tries: () => void
  /** The phone has slept: until the next connection has brought what it missed, nothing can go out. */
  wakes: () => void
  /** There is none for the time being. */
  missing: () => void
  /** A connection has closed, be it the latest or an older one: the answers that it owed won't come. */
  closed: () => void
  /** The server has yet to answer something: then the connection outlives its page. */
  isOwed: () => boolean
}

export type Connection = ReturnType<typeof keepConnected>

export function keepConnected(page: Page, { heard, tries, wakes, missing, closed, isOwed }: Hearers) {
  const network = tabNetwork(page.ended)
  let socket: ChatSocket | undefined
  /** The one whose session has run out. */
  let expired: ChatSocket | undefined
  /** One has opened, and the network has been good enough since. */
  let isConnected = false
  let isOver = false
  /** The phone has slept, and the connection is about to be replaced. */
  let isWaking = false
  let stopWaiting = () => {}

  function connectIn(ms: number) {
    stopWaiting()
    stopWaiting = page.after(ms, connect)
  }

  function connect() {
    isWaking = false
    const old = socket
    socket = undefined
    old?.close()
    tries()
    if (network.value < 3) isConnected = false
    if (network.value < 3 || !isLogin()) return missing()
    const own = openChatSocket(page, {
      heard,
      opened: () => {
        isConnected = true
      },
      isOwed,
      closed() {
        closed()
        if (socket !== own) return
        socket = undefined
        if (isWaking) return
        missing()
        if (!isOver) connectIn(DELAYS.closed)
      },
    })
    socket = own
  }

  phone.onNetworkChange(() => isConnected || isOver || connectIn(DELAYS.network), page.ended)
  phone.onWaking((over) => {
    if (isOver) return
    isWaking = true
    wakes()
    void over.then(() => isOver || connectIn(0))
  }, page.ended)

  return {
    /** The first time: the phone has more to do then. */
    connectSoon: () => connectIn(DELAYS.first),
    /** Also in place of one that is dead. */
    connectNow: () => connectIn(0),
    /** False when it is down: then nothing goes out. */
    send: (frame: Frame) => !isWaking && !!socket?.send(frame),
    /**
     * Renews a session that has run out, and then connects anew. If the old connection refuses more meanwhile, that
     * doesn't start the delay again: a member who keeps trying would never get through.
     */
    async heedSession(reply: Frame) {
      const own = socket
      if (!(await page.heedSession(reply, own?.tk ?? '')) || !isLogin() || (own && own === expired)) return
      expired = own
      connectIn(DELAYS.first)
    },
    /** For good. */
    end() {
      isOver = true
      stopWaiting()
      socket?.send({ act: 'close' })
      socket?.close()
    },
  }
}
