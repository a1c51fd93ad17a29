/** All that goes between the hub and the chat server. */
import type { Page } from '../../../common/page'
import { LOST } from '../../lost'
import { keepConnected } from '../server/connection'
import type { Frame } from '../server/frames'
import { createInbox } from '../server/inbox'
import { createErrands, type Errand } from './errands'
import { createOutbox } from './outbox'
import type { Settling } from './settling'
import type { Shown } from './shown'
import type { Words } from './words'

export type Traffic = ReturnType<typeof createTraffic>

/** `handle` gets each message of the server, one after another. */
export function createTraffic(
  page: Page,
  kept: Shown,
  words: Words,
  settling: Settling,
  handle: (frame: Frame) => Promise<void>,
) {
  const inbox = createInbox(page, handle)
  const connection = keepConnected(page, {
    heard: inbox.receive,
    tries() {
      kept.clearBadge()
      kept.read()
    },
    wakes: settling.unsettle,
    missing: settling.settle,
    closed() {
      const [messages, asked] = [outbox.all(), errands.all()]
      inbox.afterLast(() => {
        outbox.lose(messages)
        errands.lose(asked)
      })
    },
    isOwed,
  })
  const outbox = createOutbox(page, connection, words)
  const errands = createErrands(page, connection, kept, words)
  function isOwed() {
    return outbox.isOwed() || errands.isOwed()
  }

  /** Asks the server for something. False when the connection is down: who waits for the answer is told, or asks later. */
  function send(frame: Frame, errand: Errand = {}) {
    if (errands.send(frame, errand)) return true
    if (errand.asker && !settling.isSettled()) settling.onceSettled(() => send(frame, errand))
    else words.tellLost(undefined, LOST, errand.asker)
    return false
  }

  return { inbox, connection, outbox, errands, isOwed, send }
}
