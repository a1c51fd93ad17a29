/** What a screen has of its page. Take it when the component is set up, never after an `await`. */
import { type InjectionKey, inject } from 'vue'
import { layOver } from '../platform/dialogs/layer'
import type { Life } from '../platform/host'
import { stopwatch } from '../platform/stopwatch'
import { pageCalls } from './calls'
import { pageOpening } from './opening'
import { type Farewell, pageSocket } from './page_socket'
import { pageSources } from './sources'
import { pageWords } from './words'

export type Page = ReturnType<typeof createPage>

export const pageKey: InjectionKey<Page> = Symbol('page')

export function usePage(): Page {
  const page = inject(pageKey, undefined)
  if (!page) throw new Error('usePage() belongs into the setup of a screen.')
  return page
}

export function createPage(life: Life) {
  const words = pageWords(life)
  const opening = pageOpening(life, words)
  const calls = pageCalls(life, words)
  const { view, ended } = life
  const timers = new Set<ReturnType<typeof setTimeout>>()
  ended.addEventListener('abort', () => timers.forEach(clearTimeout))

  /** Runs once, so many ms from now, unless the page has closed. Gives a function that calls it off. */
  function after(ms: number, act: () => unknown) {
    if (ended.aborted) return () => {}
    const timer = setTimeout(() => {
      timers.delete(timer)
      act()
    }, ms)
    timers.add(timer)
    return () => clearTimeout(timer)
  }

  /** Runs every so many ms until the page closes or the function that it gives is called. */
  function repeat(ms: number, act: () => unknown) {
    if (ended.aborted) return () => {}
    const timer = setInterval(act, ms)
    timers.add(timer)
    return () => clearInterval(timer)
  }

  return {
    ...words,
    ...opening,
    ...calls,
    ...pageSources(life, calls.quietly),

    /** The page itself: its id, its opener, its element. Ids of elements are looked up in that, not in the document. */
    view,
    /** Aborted when the page closes or reloads. */
    ended,
    /** What the opener handed over. */
    extras: <T = Record<string, unknown>>() => view.extras as T,

    /** Lays something over this page, which can't be used until the function that this gives takes it away. */
    layOver: (layer: HTMLElement) => layOver(life, layer),

    after,
    repeat,
    /** Tells each second how many have passed, with those that the phone has slept through. Ends as `repeat` does. */
    countSeconds(act: (passed: number) => unknown) {
      let sinceLast = stopwatch()
      let passed = 0
      return repeat(1000, () => {
        passed += sinceLast()
        sinceLast = stopwatch()
        act(Math.round(passed / 1000))
      })
    },
    /** Something that may be asked for often, such as drawing what has come: it runs at most once in 30 ms. */
    soon(act: () => unknown) {
      let isDue = false
      return () => {
        if (isDue || ended.aborted) return
        isDue = true
        after(30, () => {
          isDue = false
          act()
        })
      }
    },
    /** A web socket that closes with the page, at once or when it owes nothing any more: see `page_socket.ts`. */
    socket: (address: string, farewell?: Farewell) => pageSocket(life, address, farewell),
  }
}
