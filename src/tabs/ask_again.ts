import type { Asked } from '../common/server/reply'
import { renewalEnds } from '../common/server/session'

/**
 * For what a page asks for only once, such as a tab, which isn't opened anew like other pages: when the renewal of the
 * session has swallowed the answer, it is asked for once more.
 */
export async function askAgain(ask: () => Asked): Asked {
  const reply = await ask()
  return reply === null ? renewalEnds().then(ask) : reply
}
