import type { Socket } from '../host'

/** So long after the line is lost, in ms, what had arrived before is still handed on. */
export const ARRIVING = 100
/** A server that hasn't let the phone in for so long, in ms, won't. The browser would wait for minutes. */
const PATIENCE = 20_000

/**
 * A web socket that closes when its line is lost: the phone has no network any more, or has slept. What is sent before it
 * has opened waits for that. It also closes as soon as the app ends: the browser would go on telling the server that
 * messages arrive, with nobody to read them.
 */
export function openSocket(address: string, lost: AbortSignal): Socket {
  const waiting: (string | Blob)[] = []
  let web: WebSocket | undefined
  let late: ReturnType<typeof setTimeout> | undefined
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
    clearTimeout(late)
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
  late = setTimeout(end, PATIENCE)
  web.onopen = () => {
    clearTimeout(late)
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
