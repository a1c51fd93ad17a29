import { once } from '../../common/flow'
import type { Page } from '../../common/page'
import type { Entry } from '../../ui/menus/block'
import { follow } from '../../ui/menus/entry'

const REST = 1500

/** Follows an entry. After one that everybody may open, all entries of the page rest for a moment. */
export function useRest(page: Page) {
  const [tap] = once(async (entry: Entry) => {
    await follow(page, entry)
    if (!entry.needs) await new Promise<void>((done) => page.after(REST, done))
  })
  return tap
}
