import type { Life, PageView } from '../host'

type Act = (payload: unknown) => void
type PageEvent = [name: string, payload: unknown]

/** One run of a screen, with what only the stack of pages may do to it. */
export interface Run extends Life {
  readonly backs: Set<() => unknown>
  readonly shows: (() => void)[]
  readonly hides: (() => void)[]
  /** Events that came before the screen had drawn. */
  readonly early: PageEvent[]
  receive(...event: PageEvent): void
  /** The screen has drawn: it gets its early events, and later ones as they come. */
  begin(): void
  end(): void
}

/** `early` are events that a run before this one was too short for. */
export function startRun(view: PageView, early: PageEvent[] = []): Run {
  const ending = new AbortController()
  const ended = ending.signal
  const listeners = new Map<string, Act[]>()
  const hearers: ((name: string, payload: unknown) => void)[] = []
  const backs = new Set<() => unknown>()
  const shows: (() => void)[] = []
  const hides: (() => void)[] = []
  let hasBegun = false

  function deliver(name: string, payload: unknown) {
    const all = hearers.map(
      (act): Act =>
        (heard) =>
          act(name, heard),
    )
    for (const act of [...all, ...(listeners.get(name) ?? [])]) {
      if (ended.aborted) return
      try {
        act(payload)
      } catch (error) {
        console.error(`The event ${name} at ${view.id} failed.`, error)
      }
    }
  }

  return {
    view,
    ended,
    backs,
    shows,
    hides,
    early,
    on: (name, act) => void listeners.set(name, [...(listeners.get(name) ?? []), act]),
    onAny: (act) => void hearers.push(act),
    onBack(act) {
      backs.add(act)
      return () => void backs.delete(act)
    },
    onShow: (act) => void shows.push(act),
    onHide: (act) => void hides.push(act),
    receive(name, payload) {
      if (hasBegun) deliver(name, payload)
      else early.push([name, payload])
    },
    begin() {
      hasBegun = true
      while (early.length && !ended.aborted) deliver(...(early.shift() as PageEvent))
    },
    end: () => ending.abort(),
  }
}
