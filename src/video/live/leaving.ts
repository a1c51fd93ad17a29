import type { Page } from '../../common/page'

/** In ms: the others in the room hear of it before the page is gone. */
export const LAST_MOMENT = 500

/**
 * A live page is left by way of the back key: its line closes at once, and the page that opened it begins anew. `asks`
 * may keep the member.
 */
export function leaveLive({ closePage, fire, onBack }: Page, close: () => unknown, asks = async () => true) {
  let isLeaving = false
  function leave() {
    if (isLeaving) return
    isLeaving = true
    close()
    fire('opener', 'reload', undefined, { after: LAST_MOMENT })
    closePage({ after: LAST_MOMENT })
  }
  onBack(() => {
    if (!isLeaving) void asks().then((isSure) => isSure && leave())
    return true
  })
}
