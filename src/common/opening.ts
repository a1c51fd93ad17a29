import { phone } from '../platform/current'
import type { Life, PageView } from '../platform/host'
import { random } from './text/random'
import type { Words } from './words'

/** The id that follows from a path. */
const idOf = (path: string) => path.replace(/\.html$/, '').replaceAll('/', '-')

/** A page by its id, or by how it stands to this one: who opened it, and who opened that one. */
export type Target = 'opener' | 'opener.opener' | (string & {})

export type Opening = ReturnType<typeof pageOpening>

/** How a page opens, closes and reaches other pages. */
export function pageOpening(life: Life, words: Words) {
  const { view } = life
  /** A page opens at most one page a second. */
  let window_bool = true

  const viewOf = (target: Target): PageView | undefined => {
    if (target === 'opener') return view.opener
    if (target === 'opener.opener') return view.opener?.opener
    return phone.pages.find(target)
  }

  /** Relative to this page, or from the root with a "/" in front, or a web address. */
  const wholeAddress = (url: string) =>
    /^[a-z][a-z\d+.-]*:/i.test(url) ? url : new URL(url, `http://page/${view.path}`).href.slice('http://page/'.length)

  /** Both have to be there; the member is told when one isn't. */
  function leadsSomewhere(url: string, id: string) {
    if (!url || !id) words.toast('跳转失败，请联系管理员')
    return !!url && !!id
  }

  /** False when another page was just opened from here. */
  function openWindow(url: string, id: string, extras: object = {}, is_show = false): undefined | false {
    if (!window_bool || life.ended.aborted) return false
    if (!leadsSomewhere(url, id)) return
    window_bool = false
    setTimeout(() => {
      window_bool = true
    }, 1000)
    void phone.pages.open({ address: `${wholeAddress(url)}?v=${random()}`, id, extras, opener: view, waits: is_show })
  }

  /** Opens a page whenever it is called, at the address as it stands. */
  function jump(url: string, id: string, extras: object = {}) {
    if (leadsSomewhere(url, id)) void phone.pages.open({ address: wholeAddress(url), id, extras, opener: view })
  }

  /** Makes a page without showing it. The caller does, with `phone.pages.show`, and closes the waiting dialog with `stopWaiting`. */
  function openWindowWait(url: string, id: string, extras: object = {}, is_show = false): PageView | undefined {
    if (!leadsSomewhere(url, id)) return
    if (is_show) words.startWaiting('等待中...')
    void phone.pages.open({ address: wholeAddress(url), id, extras, opener: view, isHidden: true })
    return phone.pages.find(id)
  }

  /** Opens a page by its path. Its id follows from the path unless given. */
  const openPage = (path: string, extras: object = {}, { id = idOf(path), wait = false } = {}) =>
    openWindow(/^\w+:/.test(path) ? path : `/${path}`, id, extras, wait)

  /** Closes this page, or the one that opened it; the shell and its tabs stay. `after` so many ms, also when this page has gone by then. */
  function closePage({ page, after = 0 }: { page?: Target; after?: number } = {}) {
    const closed = page ? viewOf(page) : view
    if (!closed || closed.isLasting) return
    if (after) setTimeout(() => phone.pages.close(closed), after)
    else phone.pages.close(closed)
  }

  return {
    openWindow,
    openWindowWait,
    jump,
    openPage,
    closePage,
    closeWindow: (id: string) => closePage({ page: id }),
    /** Starts this page over, as if it had just been opened. */
    reload: () => phone.pages.reload(view),
    /** Sends an event to another page; lost when it isn't open. `after` so many ms, also when this page has gone by then. */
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
