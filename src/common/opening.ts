import { phone } from '../platform/current'
import type { Life, PageView } from '../platform/host'
import { idOf } from './page_ids'
import { random } from './text/random'
import type { Words } from './words'

/** Told when an address leads to no page. */
export const NOWHERE = '跳转失败，请联系管理员'

interface OpenHow {
  /** Default: the one that other pages know it by, see `page_ids.ts`. */
  id?: string
  /** Shows the waiting indicator until the page has drawn. */
  wait?: boolean
  /** Draws it without showing it, beside any other page. */
  hidden?: boolean
  /** Comes and goes at once, without the slide. */
  still?: boolean
}

/** A page by its id, or by how it stands to this one: who opened it, and who opened that one. */
export type Target = 'opener' | 'opener.opener' | (string & {})

/** How a page opens, closes and reaches other pages. */
export function pageOpening(life: Life, words: Words) {
  const { view } = life
  /** A page opens at most one page a second. */
  let isOpening = false

  const viewOf = (target: Target): PageView | undefined => {
    if (target === 'opener') return view.opener
    if (target === 'opener.opener') return view.opener?.opener
    return phone.pages.find(target)
  }

  /**
   * Opens a page of the app by its path, or a web address. False when it can't: another page was just opened from here.
   */
  function openPage(
    path: string,
    extras: object = {},
    { id = idOf(path), wait = false, hidden = false, still = false }: OpenHow = {},
  ): undefined | false {
    if (isOpening || life.ended.aborted) return false
    if (!path || !id) return void words.toast(NOWHERE)
    if (!hidden) {
      isOpening = true
      setTimeout(() => {
        isOpening = false
      }, 1000)
    }
    const address = `${path}?v=${random()}`
    void phone.pages.open({ address, id, extras, opener: view, waits: wait, isHidden: hidden, isStill: still })
  }

  /**
   * Closes this page, or the one that opened it; the shell and its tabs stay. `after` so many ms, also when this page
   * has gone by then. `still`: without the slide, as everything that closes by itself.
   */
  function closePage({ page, after = 0, still = after > 0 }: { page?: Target; after?: number; still?: boolean } = {}) {
    const closed = page ? viewOf(page) : view
    if (!closed || closed.isLasting) return
    const close = () => phone.pages.close(closed, { isStill: still })
    if (after) setTimeout(close, after)
    else close()
  }

  return {
    openPage,
    closePage,
    /** Starts this page over, as if it had just been opened. */
    reload: () => phone.pages.reload(view),
    /**
     * Sends an event to another page; lost when it isn't open. `after` so many ms, also when this page has gone by
     * then.
     */
    fire(target: Target, event: string, payload?: unknown, { after = 0 } = {}) {
      const send = () => phone.pages.fire(viewOf(target), event, payload)
      if (after) setTimeout(send, after)
      else send()
    },
    // biome-ignore lint/suspicious/noExplicitAny: the sender decides what comes with an event
    on: (event: string, act: (payload: any) => void) => life.on(event, act),
    /** The back key. True when the page did something with it; otherwise it closes. */
    onBack: life.onBack,
    onShow: life.onShow,
    onHide: life.onHide,
    isOpen: (id: string) => !!phone.pages.find(id),
    /** Fetches the code of a screen that the member is about to open. */
    preload: (path: string) => phone.pages.preload(path),
  }
}
