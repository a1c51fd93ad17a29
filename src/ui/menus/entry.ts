/** What a tap on an entry does, and what it may need. */
import { networkInfo } from '../../common/network'
import type { Page } from '../../common/page'
import type { Asked } from '../../common/server/reply'
import { member } from '../../common/server/session'
import { getStorage } from '../../common/shared/storage'
import type { Entry, Need } from './block'

/** Asks for all that the entry needs, then opens its page. `soon` is said when it has none. */
export async function follow(page: Page, entry: Entry, soon = '敬请期待') {
  for (const need of entry.needs ?? []) if (!(await need(page))) return
  if (entry.tap) return entry.tap()
  if (!entry.to) return page.toast(soon)
  page.openPage(entry.to, entry.extras, { id: entry.id, wait: entry.wait })
}

/** Says why not, and opens the page that helps. Its id differs from page to page. */
const orOpen =
  (isMet: () => unknown, text: string, path: string, id?: string): Need =>
  ({ openPage, toast }) => {
    if (isMet()) return true
    toast(text)
    openPage(path, {}, { id })
    return false
  }

/** `mark`: the stored value that tells it. Pages that show who is signed in go by `is_login`. */
export const signedInOr = (text = '尚未登录', id?: string, mark: 'public_tk' | 'is_login' = 'public_tk') =>
  orOpen(() => getStorage(mark), text, 'html/common/login/login', id)
export const signedIn = signedInOr()

export const realNameOr = (text = '尚未实名，请先实名', id?: string) =>
  orOpen(() => `${member()?.is_real_name}` === '1', text, 'html/common/realName/index', id)
export const realName = realNameOr()

/** `network` is the page's own class where it has one: the tabs do. */
export const onlineOr =
  (text = '网络繁忙，请稍后重试', network = networkInfo): Need =>
  ({ toast }) => {
    if (network() >= 3) return true
    toast(text)
    return false
  }
export const online = onlineOr()

/** The server is asked first; its code 1 keeps the page closed: `open(({ ask }) => ask(url, {}, { wait: true }))`. */
export const open =
  (ask: (page: Page) => Asked): Need =>
  async (page) => {
    const reply = await ask(page)
    if (reply && `${reply.err_code}` === '1') page.toast(reply.msg)
    return !!reply && `${reply.err_code}` !== '1'
  }

/** When an entry was last followed, by page: an entry outlives its page. */
const followed = new WeakMap<Page, number>()

/** So many ms after a tap on one entry of a page, taps on all of them do nothing. */
export const every =
  (ms: number): Need =>
  (page) => {
    const now = performance.now() // whatever the clock is set to
    if (now - (followed.get(page) ?? Number.NEGATIVE_INFINITY) < ms) return false
    followed.set(page, now)
    return true
  }
