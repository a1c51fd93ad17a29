import type { Stay } from '../platform/host'

/** In ms. Whoever only fetches a code from another app is back sooner. */
const LONG = 10 * 60_000

/** Runs when the member comes back to the app after a long time, such as in the morning: what stands there may be old. */
export function whenBackAfterLong({ ended }: Pick<Stay, 'ended'>, act: () => unknown) {
  let left = Date.now()
  function look() {
    if (document.hidden) left = Date.now()
    else if (Date.now() - left > LONG) act()
  }
  document.addEventListener('visibilitychange', look, { signal: ended })
}
