import { phone } from '../platform/current'
import type { Life, Socket } from '../platform/host'

/** So long, in ms, the server may take to close a socket that has said goodbye. */
const GOODBYE = 1000

/** How a socket ends with its page. */
export interface Farewell {
  /** Whether the server still owes an answer. Then the socket lives on until it has come. Default: never. */
  isOwed?: () => boolean
  /** So long, in ms, a page that has closed waits for that. */
  patience?: number
  /**
   * The last thing before it closes. True when that asks the server to close it: what the server said before is still on
   * its way, and comes no second time.
   */
  leave?: () => boolean
}

/**
 * The web socket of a page. Once that has closed it hears nothing more, but for the answers that are owed: whoever leaves
 * right after sending gets them as well. One that doesn't come ends as a lost connection does.
 */
export function pageSocket(
  { ended }: Life,
  address: string,
  { isOwed = () => false, patience = 20_000, leave }: Farewell = {},
): Socket {
  const socket = phone.socket(address)
  let hasEnded = false

  function end() {
    if (hasEnded) return
    hasEnded = true
    if (leave?.()) setTimeout(close, GOODBYE)
    else close()
  }
  function close() {
    if (!isOwed()) Object.assign(socket, { onOpen: undefined, onText: undefined, onClose: undefined })
    socket.close()
  }
  ended.addEventListener('abort', () => {
    if (!isOwed()) return end()
    const limit = setTimeout(end, patience)
    const { onText, onClose } = socket
    socket.onText = (text) => {
      onText?.(text)
      // What it answers may be handled a moment later.
      setTimeout(() => {
        if (isOwed()) return
        clearTimeout(limit)
        end()
      })
    }
    socket.onClose = () => {
      clearTimeout(limit)
      onClose?.()
    }
  })
  return socket
}
