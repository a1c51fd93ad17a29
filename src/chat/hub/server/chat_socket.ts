import type { Page } from '../../../common/page'
import { log, withoutSecrets } from '../../../common/server/log'
import { sessionToken } from '../../../common/server/session'
import { settings } from '../../../common/shared/settings'
import { getStorage } from '../../../common/shared/storage'
import { decodeFrame, encodeFrame, type Frame } from './frames'

interface Hearers {
  /** Every message, in the order of arrival. */
  heard: (frame: Frame) => void
  opened: () => void
  closed: () => void
  /** The server has yet to acknowledge something: then the connection outlives its page. */
  isOwed: () => boolean
}

export type ChatSocket = ReturnType<typeof openChatSocket>

/** One connection to the chat server, which ends with the page. It greets the server as soon as it is open. */
export function openChatSocket(page: Page, { heard, opened, closed, isOwed }: Hearers) {
  /** For as long as the connection lasts, also when the session is renewed meanwhile. */
  const tk = sessionToken() || ''
  const socket = page.socket(settings.new_ws, { isOwed, leave: () => own.send({ act: 'close' }) })
  let isOpen = false

  const own = {
    tk,
    /** False when it isn't open: then the message is lost. */
    send(frame: Frame) {
      if (!isOpen) return false
      log(JSON.stringify(withoutSecrets(frame)))
      socket.send(encodeFrame({ ...frame, tk, uuid: getStorage('uuid') }))
      return true
    },
    close: () => socket.close(),
  }
  socket.onOpen = () => {
    isOpen = true
    opened()
    own.send({ act: 'connect' })
  }
  socket.onText = (text) => {
    const frame = decodeFrame(text)
    if (frame) heard(frame)
  }
  socket.onClose = () => {
    isOpen = false
    closed()
  }
  return own
}
