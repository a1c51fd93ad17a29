/** Members confirm a list or a sum as they see it, and others change it meanwhile: it is read once more first. */
import { orTell } from '../common/flow'
import type { Page } from '../common/page'
import type { Asked, Reply } from '../common/server/reply'
import { throughRenewal } from '../common/server/unsent'

interface Confirmed<T> {
  /** What stands on the page. */
  shown: T
  ask: () => Asked
  read: (reply: Reply) => T
  /** What of it is confirmed. The rest may change: it says how many others have confirmed it, for example. */
  part: (it: T) => unknown
  /** Shows a newer one in its place. */
  show: (now: T) => unknown
}

/**
 * Gives it as it is now, as long as that is what the member sees: `if (await asShown(page, ...)) changeCompany(...)`.
 * Otherwise the page shows how it is now, and the member is told to look at it.
 */
export async function asShown<T>({ showAlert, toast, waiting }: Page, { shown, ask, read, part, show }: Confirmed<T>) {
  const reply = await waiting('', orTell(throughRenewal(ask), toast))
  if (!reply) return
  const now = read(reply)
  if (JSON.stringify(part(now)) === JSON.stringify(part(shown))) return now
  show(now)
  await showAlert('内容刚刚有变动，您还没有确认。请核对最新内容后再操作')
}
