/** The connection of one conversation of the service chat. It ends with its page and is never renewed. */
import type { Page } from '../../common/page'
import { settings } from '../../common/settings'
import { getStorage } from '../../common/storage'
import { joinFrames } from '../../common/text/json_frames'

/** One message of the socket, in either direction. */
export interface Frame {
  act: string
  err_code?: number | string
  msg?: string
  // biome-ignore lint/suspicious/noExplicitAny: each act has its own fields
  [field: string]: any
}

/** `friends_client_id` is the other party's. `lost` is called once the connection has broken off. */
export function connect(
  page: Page,
  friends_client_id: number | string,
  { heard, lost }: { heard: (frame: Frame) => void; lost: () => void },
) {
  /** For as long as the connection lasts, also when the session is renewed meanwhile. */
  const public_tk = getStorage('public_tk')
  let isOpen = false
  const send = (frame: Frame) => socket.send(JSON.stringify({ ...frame, public_tk }))
  // Registered before the socket closes by itself, so that the server still hears of it.
  page.ended.addEventListener('abort', () => isOpen && send({ act: 'close' }))

  const socket = page.socket(settings.ws1)
  socket.onOpen = () => {
    isOpen = true
    send({ act: 'connect', platform_id: 1, socket_type: 1, friends_client_id })
  }
  socket.onText = joinFrames((frame) => heard(frame as Frame))
  socket.onClose = () => {
    isOpen = false
    lost()
  }
  return {
    /** False when it isn't open: then nothing goes out. */
    send(frame: Frame) {
      if (isOpen) send(frame)
      return isOpen
    },
    get isOpen() {
      return isOpen
    },
  }
}
