/** What the hub says to other pages, and to the member. */
import type { Page } from '../../../common/page'
import { phone } from '../../../platform/current'
import type { FromHub } from '../../events'
import { LOST, UNSURE } from '../../lost'
import { type Conversation, isKind, KIND, type Outgoing } from '../../records'
import { putBack, useDraft } from '../../room/draft'
import { FRIEND, GROUP, keyOf, sideOf } from '../../sides'
import type { Shown } from './shown'

/** The pages that are told when a message is lost. */
const SENDERS = [FRIEND.room.id, GROUP.room.id, 'html-common-chat-p_friend', 'html-common-chat-p_friend_jjr']

/** Whether a room shows the conversation of a message, or is about to. */
function isOpenRoom(message: Outgoing) {
  const { key, room } = sideOf(message)
  const whom = phone.pages.find(room.id)?.extras.d as Conversation | undefined
  return whom?.[key] === message[key]
}

export type Words = ReturnType<typeof hubWords>

export function hubWords(page: Page, kept: Shown) {
  const tell = <E extends keyof FromHub>(id: string, event: E, payload: FromHub[E]) => page.fire(id, event, payload)
  /** Also to a member who has closed the hub meanwhile. */
  const say = (msg = '') => void (page.ended.aborted ? msg && phone.dialogs.toast(msg) : page.toast(msg))

  const roomOf = (message: Outgoing) => kept.talks.messages(sideOf(message), keyOf(message))

  /**
   * Tells the pages that may wait for a message why it wasn't taken. Without a message, `asker` is the page that waits
   * for another answer.
   */
  function tellLost(message?: Outgoing, msg = LOST, asker = '') {
    const told = [...new Set([...SENDERS, asker])].filter(page.isOpen)
    for (const id of told) tell(id, 'is_not_send', { msg, d: message })
    // If the room is closed, the text is put back into its field here. A text that may have arrived is put back when
    // the room opens, which also tells the member about it.
    if (message && isKind(message, KIND.text) && msg !== UNSURE && !isOpenRoom(message))
      putBack(useDraft(roomOf(message)), message.content)
    if (!told.length) say(msg)
  }

  return { roomOf, tell, say, tellLost }
}
