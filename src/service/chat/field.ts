/** What the member is typing. Texts that the server doesn't take, or may not have got, come back into it. */
import { putBack, useDraft } from '../../chat/room/draft'
import { takeBackTexts, tellLosses } from '../../chat/room/unanswered'
import type { Page } from '../../common/page'
import type { LongList } from '../../platform/host'
import type { Frame } from './connection'
import { isText } from './kinds'

/** `changed` hears of each text that has come back. */
export function useField(page: Page, room: Pick<LongList<unknown>, 'key'>, changed: () => void) {
  const draft = useDraft(room)
  tellLosses(page, room, draft)

  return {
    draft,
    /** Texts go before what is in the field, in their order. */
    giveBack(frames: Frame[]) {
      const texts = frames.filter(isText)
      if (!texts.length) return
      const field = page.ended.aborted ? useDraft(room) : draft
      for (const { content } of texts.reverse()) putBack(field, content)
      changed()
    },
    /** The same for texts without an answer. A room that has closed puts them back when it opens. */
    takeBackLost() {
      if (page.ended.aborted) changed()
      else takeBackTexts(room, draft)
    },
    /** An earlier page of this room has changed what is stored. */
    readAgain() {
      draft.value = useDraft(room).value
      takeBackTexts(room, draft)
    },
  }
}
