import { stopwatch } from '../stopwatch'

/** Who is away for longer, in ms, may come back to lines that are dead. */
const LONG = 20_000

/**
 * Runs when the app is seen again after so long, and tells how long that was, in ms. A phone that sleeps lets its
 * connections die without a word, and a browser that has laid the app aside has ended them.
 */
export function whenAwake(act: (away: number) => void) {
  let away = document.hidden ? stopwatch() : undefined
  let isLaidAside = false
  addEventListener('pagehide', () => {
    isLaidAside = true
  })
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) away ??= stopwatch()
    else {
      const ms = away?.() ?? 0
      const isLong = isLaidAside || ms > LONG
      away = undefined
      isLaidAside = false
      if (isLong) act(ms)
    }
  })
}
