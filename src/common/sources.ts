import { getCurrentScope, onScopeDispose } from 'vue'
import { phone } from '../platform/current'
import type { Life } from '../platform/host'
import type { Reply } from './server/reply'
import { incomplete, isIncomplete } from './server/session'

/**
 * What a page shows of the server's can be asked for again while the page stays as it is: what was typed, chosen, opened
 * and scrolled outlasts it, unlike a `reload`.
 */
export function pageSources({ ended, on, view }: Life, quietly: (ask: () => unknown) => unknown) {
  const sources = new Set<() => unknown>()
  let isDue = false

  function askAgain() {
    if (isDue) return
    isDue = true
    // Several wishes of one step are one.
    queueMicrotask(() => {
      isDue = false
      incomplete.delete(view)
      for (const ask of ended.aborted ? [] : sources) quietly(ask)
    })
  }
  // The end of a session has swallowed some of that: told so after the next sign-in, the page asks once more.
  on('reload', () => {
    if (!isIncomplete(view)) return
    if (sources.size) askAgain()
    else phone.pages.reload(view)
  })

  return {
    /**
     * Asks once more for whatever this page shows of the server's: after a lost answer, after a sign-in, after something
     * has changed. Older contents stay until newer ones have come.
     */
    askAgain,
    /** For `change`: after a yes the page starts over, else it only asks again. */
    startOver: (reply?: Reply) => (reply?.ok ? phone.pages.reload(view) : askAgain()),
    /**
     * Records, lists and sums hear `askAgain` by themselves; whoever asks for something else to show says so here. It never
     * overwrites what the member has typed or chosen meanwhile.
     */
    onAskAgain(ask: () => unknown) {
      sources.add(ask)
      if (getCurrentScope()) onScopeDispose(() => sources.delete(ask))
    },
  }
}
