import type { Socket } from '../host'

/** So long after the network has gone, in ms, what had arrived before is still handed on. */
const ARRIVING = 100

/**
 * A web socket that closes when the phone loses its network. What is sent before it has opened waits for that. It also
 * closes as soon as the app ends: the browser would go on telling the server that messages arrive, with nobody to read them.
 */
export function openSocket(address: string, lost: AbortSignal): Socket {
  const waiting: (string | Blob)[] = []
  let web: WebSocket | undefined
  let isOver = false
  /** Nothing goes out any more. */
  let isMute = false

  /** The phone knows at once; the browser would first wait for the other side to agree. */
  const end = () => {
    if (isOver) return
    hangUp()
    queueMicrotask(() => socket.onClose?.())
  }
  function hangUp() {
    isOver = true
    lost.removeEventListener('abort', lose)
    removeEventListener('pagehide', leave)
    web?.close()
  }
  /** What follows from it, the member couldn't read any more: only an app that was merely laid aside is told, afterwards. */
  const leave = () => {
    hangUp()
    addEventListener('pageshow', () => socket.onClose?.(), { once: true })
  }
  /** Once it closes, a browser drops what it has received but not handed on yet. */
  const lose = () => {
    isMute = true
    setTimeout(end, ARRIVING)
  }

  const socket: Socket = {
    send(content) {
      if (isMute) return
      if (web?.readyState === WebSocket.CONNECTING) waiting.push(content)
      else if (!isOver) web?.send(content)
    },
    close: end,
  }
  if (lost.aborted || !URL.canParse(address)) {
    end()
    return socket
  }

  web = new WebSocket(address)
  web.onopen = () => {
    if (isOver) return
    for (const content of waiting.splice(0)) web?.send(content)
    socket.onOpen?.()
  }
  web.onmessage = ({ data }) => {
    if (!isOver && typeof data === 'string') socket.onText?.(data)
  }
  web.onclose = end
  lost.addEventListener('abort', lose)
  addEventListener('pagehide', leave)
  return socket
}
