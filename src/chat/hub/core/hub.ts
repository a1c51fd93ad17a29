/** The chat hub: it holds the only connection to the chat server, and what all its parts share. */
import type { Page } from '../../../common/page'
import { phone } from '../../../platform/current'
import { createHandling } from './handling'
import { createSettling } from './settling'
import { createShown } from './shown'
import { createTraffic, type Traffic } from './traffic'
import { hubWords } from './words'

/** A hub that was opened for another page looks every so many ms whether it is still needed. */
const STEP = 10_000
const CHAT_PAGES = 'html/common/chat/'

export type Hub = ReturnType<typeof createHub>

export function createHub(page: Page) {
  const kept = createShown(page)
  const words = hubWords(page, kept)
  const settling = createSettling(page, kept)
  const traffic: Traffic = createTraffic(page, kept, words, settling, (frame) => handling.handle(frame))
  const handling = createHandling(page, kept, settling, traffic)
  const { connection, inbox, isOwed, outbox, send } = traffic
  const { hear, onceSettled, unsettle } = settling
  const { shown, refresh, setFriends, setGroups, setRequests } = kept

  hear('notice_deleted', kept.readNotice)
  page.on('close', connection.end)
  for (const event of ['reload', 'loginSuccess']) {
    page.on(event, () => {
      kept.clearBadge()
      page.reload()
    })
  }

  /** Once no page needs it any more, and the member hasn't come to see it. */
  function leave() {
    const isNeeded = isOwed() || page.view.isShown || phone.pages.all().some(({ path }) => path.startsWith(CHAT_PAGES))
    if (!isNeeded) page.closePage()
  }

  return {
    ...words,
    page,
    shown,
    get tk() {
      return kept.tk
    },
    get talks() {
      return kept.talks
    },
    refresh,
    setFriends,
    setGroups,
    setRequests,
    inbox,
    outbox,
    send,
    acts: handling.acts,
    onceRenewed: handling.onceRenewed,
    hear,
    onceSettled,
    /** Again, because the member wants it. */
    retry() {
      shown.state = 'waiting'
      unsettle()
      connection.connectNow()
    },
    start() {
      const isForOthers = !page.view.isShown
      kept.read()
      if (isForOthers) connection.connectNow()
      else connection.connectSoon()
      unsettle()
      if (isForOthers) page.repeat(STEP, leave)
    },
  }
}
