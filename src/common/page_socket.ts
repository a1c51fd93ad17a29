import { phone } from '../platform/current'
import type { Life, Socket } from '../platform/host'

/** How long the server may take to close a socket that has said goodbye, in ms. */
const GOODBYE = 1000

/** How a socket ends with its page. */
export interface Farewell {
  /** Whether the server still owes an answer. Then the socket lives on until it has come. Default: never. */
  isOwed?: () => boolean
  /** How long to wait for it after the page has closed, in ms. */
  patience?: number
  /**
   * Runs right before the socket closes. Gives true if it has asked the server to close it: then the socket stays open
   * for a moment, so that messages which are still on their way arrive.
   */
  leave?: () => boolean
}

/**
 * The web socket of a page. After the page has closed it stays open only while the server owes an answer, so that a
 * member who leaves right after sending still gets it. If the answer doesn't come, the socket ends like a lost
 * connection.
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
      // The answer may be handled a moment later: only then nothing is owed.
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
