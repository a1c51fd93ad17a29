import type { Life } from '../../platform/host'
import { news } from './news'
import { getRecord } from './storage'

/** The session has begun or ended. */
export const sessionChanged = news('session')

const idOfMember = () => getRecord<{ id: unknown }>('my_data')?.id

/** For what differs from member to member: runs when somebody else has signed in, or nobody is any more. */
export function onOtherMember(page: Pick<Life, 'view' | 'ended' | 'onShow'>, act: () => unknown) {
  let known = idOfMember()
  function look() {
    const now = idOfMember()
    if (now === known || page.ended.aborted) return
    known = now
    act()
  }
  // A renewal ends the session and begins it again in one step.
  sessionChanged.hear(page, () => queueMicrotask(look))
  page.onShow(look)
}
