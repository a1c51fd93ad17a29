import type { Socket } from '../host'

/** A web socket that closes when the phone loses its network. What is sent before it has opened waits for that. */
export function openSocket(address: string, lost: AbortSignal): Socket {
  const waiting: (string | Blob)[] = []
  let web: WebSocket | undefined
  let isOver = false

  /** The phone knows at once; the browser would first wait for the other side to agree. */
  const end = () => {
    if (isOver) return
    isOver = true
    lost.removeEventListener('abort', end)
    web?.close()
    queueMicrotask(() => socket.onClose?.())
  }

  const socket: Socket = {
    send(content) {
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
  lost.addEventListener('abort', end)
  return socket
}
