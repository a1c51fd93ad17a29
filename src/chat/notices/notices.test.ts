/*
 * Checks the page that frames a web notice and the list of notices. Tests of the framed page build
 * a notice with `notice`, visit `PATH` on a fresh phone and look at the frame, the heading or what
 * sharing hands on. The test about deleting fills the store first and opens the hub beside the
 * list, because both have to agree on which notices are left.
 */
import { expect, test } from 'vitest'
import { settings } from '../../common/shared/settings'
import { testPhone } from '../../testing'
import { openHub, signedIn } from '../testing'

const PATH = 'html/common/chat/chat_notice/iframe'
const notice = (url?: string) => ({ datas: { id: 31, content: { type_id: 2, title: '系统升级通知', url } } })

test('a notice that is a web page stands in a frame apart from the app, and can be forwarded', async () => {
  const phone = testPhone()
  const page = await phone.visit(PATH, notice('https://example.com/'))
  expect(page.element.querySelector('iframe')?.getAttribute('sandbox')).toBeTruthy()
  await page.tap('分享')
  expect(phone.phone.pages.find('html-common-chat-forward')?.extras).toEqual({
    msg: { content_type: 21, content: notice('https://example.com/').datas.content, gtk: 0, ftk: 0 },
  })
})

// Of a long host only the last 40 characters stay behind the "…": 30 times "a" and the 10 of
// ".else.test". The "app.test" at its front, which could pass for the app, is cut away.
test.each([
  ['https://else.test/login', 'else.test'],
  [`https://app.test.${'a'.repeat(40)}.else.test/`, `…${'a'.repeat(30)}.else.test`],
  ['http://sappurl.test/page', '系统升级通知'],
])('over the page %s stands %s: nobody passes off their own as one of the app', async (url, title) => {
  const page = await testPhone().visit(PATH, notice(url))
  expect(page.element.querySelector('h1')?.textContent).toBe(title)
})

test('a file that a member has uploaded is no notice: it is asked for where there are pages only', async () => {
  const phone = testPhone()
  // Set before the visit, since the page works out its address while it is built. The path stays
  // and the host is replaced.
  settings.phone.pages = 'http://pages.test'
  const page = await phone.visit(PATH, notice('http://sappurl.test/files/7.svg'))
  expect(page.element.querySelector('iframe')?.src).toBe('http://pages.test/files/7.svg')
})

test.each([undefined, '', 'javascript:alert(1)', '/html/common/my'])('the address %j shows nothing', async (url) => {
  const page = await testPhone().visit(PATH, notice(url))
  expect(page.isOpen).toBe(true)
  expect(page.element.querySelector('iframe')).toBe(null)
})

test('a deleted notice is gone from the list of conversations, too', async () => {
  // Ids 0 and 1 give 2026-12-01 and 2026-12-02, so 新通知 is the newer one.
  const notices = ['旧通知', '新通知'].map((title, id) => ({
    id,
    content: { type_id: 1, title, push_time: `2026-12-0${id + 1} 09:30:00` },
  }))
  const phone = testPhone({ store: { ...signedIn, sdata_ME: JSON.stringify(notices) } })
  const { hub } = await openHub(phone)
  expect(hub.text).toContain('2026-12-02 09:30:00')
  const list = await phone.visit('html/common/chat/chat_notice/index')
  await list.tap('删除')
  await phone.dialogs.tap('确定')
  // The newer notice was deleted, so the hub's row falls back to the older one.
  expect([hub.has('新通知'), hub.has('旧通知')]).toEqual([false, true])
})
