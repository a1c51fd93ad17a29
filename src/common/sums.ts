/**
 * Sums that the server keeps, such as balances. Until they have come they are unknown, never 0. They stay while newer
 * ones are fetched; if that fails they are unknown again. Whenever money has moved, all open pages fetch theirs anew.
 */
import { type Ref, ref, shallowRef } from 'vue'
import { whenBackAfterLong } from './covered'
import type { Page } from './page'
import { incomplete, isLogin } from './server/session'
import { throughRenewal } from './server/unsent'
import { news } from './shared/news'

const moved = news('money-moved')

/** Whoever moves money says so here, also when nobody knows whether it arrived. */
export const tellMoneyMoved = () => moved.tell()

export interface Sums<T> {
  /** Nothing while they are unknown. */
  sums: Ref<T | undefined>
  /** They could not be fetched: the member can ask for them again. */
  isMissed: Ref<boolean>
  /** Asks again. Several wishes at once are one call. */
  askAgain: () => void
  /** Ends as soon as nothing is on its way any more. */
  settled: () => Promise<void>
}

/**
 * `load` gives nothing when it failed. `known` is what the opener handed over; only without it they are asked for at
 * once.
 */
export function useSums<T>(page: Page, load: () => Promise<T | undefined>, known?: T): Sums<T> {
  const sums = shallowRef(known) as Ref<T | undefined>
  const isMissed = ref(false)
  let isDue = false
  /** The call that is on its way. */
  let latest: Promise<T | undefined> | undefined

  async function fetch(call = page.quietly(load), keepsOlder = false) {
    isDue = false
    latest = call
    const found = await call
    if (latest !== call) return
    latest = undefined
    if (keepsOlder && found === undefined) return
    sums.value = found
    isMissed.value = found === undefined
  }
  /** Nobody has asked for it, so that a failure isn't told. The session may have run out meanwhile. */
  async function loadAfterLong() {
    const found = await throughRenewal(() => page.quietly(load, { texts: {} }))
    if (found === undefined && !isLogin()) incomplete.set(page.view, page.ended) // asked for after the next sign-in
    return found
  }
  function askAgain() {
    // Page events of the same step still arrive before it.
    if (!isDue) queueMicrotask(() => queueMicrotask(() => fetch()))
    isDue = true
  }

  async function settled() {
    while (isDue || latest) await latest
  }

  moved.hear(page, askAgain)
  // Money comes in overnight, too. Where the network isn't back yet, the older sums stay, unless money had just moved.
  whenBackAfterLong(page, () => fetch(loadAfterLong(), !latest))
  page.onAskAgain(askAgain)
  if (known === undefined) void fetch()
  return { sums, isMissed, askAgain, settled }
}
