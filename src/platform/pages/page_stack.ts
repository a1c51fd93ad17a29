/** The open pages: elements of one document, stacked by z-index, each with a screen that begins and ends by itself. */

import { focusLater, reach } from '../focus'
import { type Life, type Opening, type Pages, type PageView, ServiceFailure } from '../host'
import { tellChange } from '../taps'
import { announcer } from './announce'
import { placeIn } from './place'
import { restWhile } from './rest'
import { type Run, startRun } from './run'
import { slideIn } from './slide'

interface Surroundings {
  /** Where the pages' elements go. */
  container: HTMLElement
  /** The address to load for what was asked, or nothing when it leads nowhere. */
  resolve: (address: string) => { path: string; load: string } | undefined
  /** Draws a screen into the box. Ends when it stands there. */
  draw: (life: Life, box: HTMLElement, load: string) => Promise<void>
  preload?: (load: string) => void
  /** Says why nothing opened. */
  tell: (text: string) => void
  /** The phone's waiting indicator. */
  waiting: () => () => void
}

const NOWHERE = '跳转失败，请联系管理员'

interface OpenPage extends PageView {
  isShown: boolean
  isOpen: boolean
  readonly load: string
  readonly tab?: Opening['tab']
  readonly isStill?: boolean
  run: Run
  drawn: Promise<boolean>
  wake?: () => void
}

export interface PageStack extends Pages {
  /** While a dialog stands over the pages none of them can be reached. */
  block(isBlocked: boolean): void
}

export function createPages(phone: Surroundings): PageStack {
  /** Lowest first: the shell, its tabs, then what was stacked on them. */
  const entries: OpenPage[] = []
  let isBlocked = false
  const announce = announcer(phone.container)

  const entryOf = (view: PageView) => entries.find((entry) => entry === view)
  const isStacked = (entry: OpenPage) => !!entry.opener && !entry.tab
  const tabsOf = (shell?: PageView) => entries.filter(({ tab, opener }) => tab && opener === shell)
  const top = () => entries.findLast((entry) => entry.isShown)

  /** Only the page on top can be reached; the shell and the tab in front are one screen. */
  function arrange() {
    const front = top()
    for (const [place, entry] of entries.entries()) {
      const isCovered = !entry.isShown || (entry !== front && (!front || isStacked(front)))
      entry.element.style.zIndex = `${place}`
      entry.element.style.visibility = entry.isShown ? '' : 'hidden'
      reach(entry, !isCovered && !isBlocked)
      restWhile(isCovered, entry)
    }
    announce(front?.element)
  }

  /** Draws a page's screen into a box of its own. False when that failed. */
  async function draw(entry: OpenPage, isDrawn: () => void): Promise<boolean> {
    const { run } = entry
    const box = document.createElement('div')
    box.tabIndex = -1
    // Without a role browsers name it after buttons within, and a page that opens is told as "发送".
    box.role = 'group'
    entry.element.prepend(box)
    entry.element.dataset.loading = ''
    try {
      await phone.draw(run, box, entry.load)
    } catch (error) {
      console.error(`The screen of ${entry.path} could not be drawn.`, error)
      if (run.ended.aborted) return afterwards(entry)
      phone.tell(error instanceof ServiceFailure ? error.message : NOWHERE)
      close(entry)
      return false
    }
    if (run.ended.aborted) return afterwards(entry)
    delete entry.element.dataset.loading
    isDrawn()
    focusLater(entry)
    run.begin()
    return true
  }

  /** Whether a page whose run has ended stands there in the end: it may have been reloaded while it loaded. */
  const afterwards = (entry: OpenPage) => (entry.isOpen ? entry.drawn : false)

  function open(opening: Opening): Promise<boolean> {
    const already = entries.find((entry) => entry.id === opening.id)
    if (already) {
      // What was sent to it before comes first, and may close it.
      if (sent.some(({ to }) => to === already))
        return new Promise((done) => sent.push({ to: already, arrive: () => done(open(opening)) }))
      if (already.run.early.length) return already.drawn.then(() => open(opening))
      show(already)
      return already.drawn
    }
    const target = phone.resolve(opening.address)
    if (!target || !opening.id) {
      phone.tell(NOWHERE)
      return Promise.resolve(false)
    }

    const element = document.createElement('div')
    element.dataset.pageId = opening.id
    if (opening.tab) element.style.setProperty('--tab-bar', `${opening.tab.bottom}px`)
    const entry = {
      id: opening.id,
      path: target.path,
      load: target.load,
      extras: copied(opening.extras ?? {}),
      opener: opening.opener,
      tab: opening.tab,
      isStill: opening.isStill,
      element,
      isShown: !opening.isHidden,
      isOpen: true,
      isLasting: !opening.opener || !!opening.tab,
    } as unknown as OpenPage // its run begins in the next line
    entry.run = startRun(entry)
    const place = entry.tab ? entries.findIndex(isStacked) : -1
    entries.splice(place < 0 ? entries.length : place, 0, entry)
    phone.container.append(element)
    arrange()

    const doneWaiting = opening.waits ? waitForCode() : () => {}
    entry.run.ended.addEventListener('abort', doneWaiting)
    entry.drawn = draw(entry, () => {
      doneWaiting()
      if (!entry.isShown) return
      tellChange()
      if (isStacked(entry) && !entry.isStill) slideIn(element, 'right')
    })
    return entry.drawn
  }

  /** Shows the waiting indicator, unless the screen stands there at once because its code had been loaded. */
  function waitForCode() {
    let done: (() => void) | undefined
    const later = setTimeout(() => {
      done = phone.waiting()
    })
    return () => {
      clearTimeout(later)
      done?.()
    }
  }

  function close(view: PageView, { isStill = false } = {}) {
    const entry = entryOf(view)
    if (!entry) return
    const isInFront = isStacked(entry) && entry === top()
    entries.splice(entries.indexOf(entry), 1)
    entry.isOpen = false
    entry.isShown = false
    entry.run.end()
    entry.element.remove()
    arrange()
    if (!isInFront) return
    tellChange()
    if (!isStill && !entry.isStill) slideIn(top()?.element, 'left')
  }

  function reload(view: PageView) {
    const entry = entryOf(view)
    if (!entry) return
    const picture = stillOf(entry.element)
    const findPlace = placeIn(entry.element.querySelector(':scope > div'))
    // The shell's tabs are part of it: it opens them anew.
    for (const tab of tabsOf(entry)) close(tab)
    entry.run.end()
    entry.element.replaceChildren(...picture)
    entry.run = startRun(entry, entry.run.early)
    const { ended } = entry.run
    entry.drawn = draw(entry, () => {
      for (const still of picture) still.remove()
      findPlace(entry.element.firstElementChild as HTMLElement, ended)
    })
  }

  function show(view: PageView, how: { fadeIn?: number } = {}) {
    const entry = entryOf(view)
    if (!entry) return
    entry.isShown = true
    if (isStacked(entry)) entries.push(...entries.splice(entries.indexOf(entry), 1))
    arrange()
    tellChange()
    if (how.fadeIn) entry.element.animate?.({ opacity: [0, 1] }, how.fadeIn)
    for (const act of entry.run.shows) act()
    if (!entry.tab) return
    for (const other of tabsOf(entry.opener)) if (other !== entry) hide(other)
    entry.tab.onFront()
  }

  function hide(view: PageView) {
    const entry = entryOf(view)
    if (!entry?.isShown) return
    entry.isShown = false
    arrange()
    tellChange()
    for (const act of entry.run.hides) act()
  }

  /** Events on their way, in the order of sending. */
  const sent: { to: OpenPage; arrive: () => void }[] = []

  function fire(view: PageView | undefined, event: string, payload?: unknown) {
    const entry = view && entryOf(view)
    if (!entry) return
    const copy = payload === undefined ? undefined : JSON.stringify(payload)
    if (!sent.length) {
      queueMicrotask(() => {
        for (const { arrive } of sent.splice(0)) arrive()
      })
    }
    const arrive = () => {
      // By its id: the page may have closed and opened anew on the way.
      const target = entry.isOpen ? entry : entries.find(({ id }) => id === entry.id)
      target?.run.receive(event, copy === undefined ? undefined : JSON.parse(copy))
    }
    sent.push({ to: entry, arrive })
  }

  function back() {
    const front = top()
    if (!front) return
    const asked = isStacked(front) ? [front] : [front, ...entries.filter((entry) => entry !== front && !entry.opener)]
    for (const entry of asked) {
      for (const act of [...entry.run.backs].reverse()) if (act()) return
    }
    if (isStacked(front)) close(front)
  }

  return {
    open,
    close,
    reload,
    show,
    hide,
    fire,
    back,
    find: (id) => entries.find((entry) => entry.id === id),
    all: () => [...entries],
    preload: (address) => {
      const target = phone.resolve(address)
      if (target) phone.preload?.(target.load)
    },
    block: (blocked) => {
      isBlocked = blocked
      arrange()
    },
  }
}

const copied = <T>(record: T): T => JSON.parse(JSON.stringify(record))

/** A picture of what a page shows, that nobody can use: it stands there while the screen is drawn anew. */
function stillOf(element: HTMLElement): HTMLElement[] {
  return [...element.children].slice(0, 1).map((child) => {
    const still = child.cloneNode(true) as HTMLElement
    const { scrollTop } = child
    still.setAttribute('inert', '')
    still.dataset.still = ''
    requestAnimationFrame(() => still.scrollTo?.({ top: scrollTop }))
    return still
  })
}
