/*
 * Starts the shell on a simulated phone and checks what it does around the pages: the guide, the
 * tabs, the unread marks, the back key and the stored identifier. A phone from visited has guide1
 * stored and goes straight to the tabs, while a bare testPhone meets the guide first. Tests then
 * tap the bar or fire events at the shell and compare which pages are open and which are shown.
 */
import { expect, test } from 'vitest'
import { signOut } from '../common/server/session'
import { settings } from '../common/shared/settings'
import { pages } from '../pages'
import { testPhone } from '../testing'
import { tabs } from './tabs'

/** A phone that has the guide behind it, and a server that has nothing to tell. */
const visited = () => testPhone({ store: { guide1: 'true' }, replies: { '': {} } })

/** Starts the app: the shell is the page without an opener. */
async function start(phone: ReturnType<typeof testPhone>) {
  await phone.phone.pages.open({ address: 'index', id: 'index' })
  // Lets the work that the shell began on opening finish before a test looks at it.
  await phone.pass()
  return phone.screen('index')
}
/**
 * Unlike phone.open, this counts the shell itself and leaves out tabs that are open but hidden.
 */
const shown = (phone: ReturnType<typeof testPhone>) =>
  phone.phone.pages
    .all()
    .filter((page) => page.isShown)
    .map((page) => page.id)

test('a new member is led through the guide; after it the tabs stand there', async () => {
  const phone = testPhone()
  await start(phone)
  expect(phone.open).toEqual(['guide'])
  const guide = phone.screen('guide')
  await guide.tap('《隐私条款》')
  expect(phone.open).toEqual(['guide', 'html-common-login-risk_warning2'])
  phone.phone.back()
  await guide.tap('同意')
  await guide.tap('开始体验')
  expect(phone.stored('guide1')).toBe('true')
  expect(phone.open).toEqual(tabs.map(({ id }) => id))
  expect(shown(phone)).toEqual(['index', 'html-common-experience'])
})

test('no address leads past the consent, but where the app is built', async () => {
  // The address asks for the list of pages, yet the guide has to come first.
  history.replaceState(null, '', '?open=pages')
  const phone = testPhone({ replies: { '': {} } })
  await start(phone)
  expect(phone.open).toEqual(['guide'])
  phone.phone.pages.close(phone.phone.pages.find('guide')!)

  // Only with this setting does the address count; the guide event then makes the shell go on from
  // where the guide ended.
  settings.phone.lists_pages = true
  await phone.screen('index').fire('guide')
  expect(phone.open.at(-1)).toBe('all_pages')
  // The address outlives the test, so the query is cleared for those that follow.
  history.replaceState(null, '', '?')
})

test('a tap on a tab shows its page and hides the one before', async () => {
  const phone = visited()
  const shell = await start(phone)
  await shell.tap('我的')
  expect(shown(phone)).toEqual(['index', 'html-common-my'])
  // A second tap on the tab in front must not hide it.
  await shell.tap('我的')
  expect(shown(phone)).toEqual(['index', 'html-common-my'])
})

test('a tab that another page opens by its id comes to the front, and the bar follows', async () => {
  const phone = visited()
  const shell = await start(phone)
  await phone.phone.pages.open({ address: 'html/common/home', id: 'html-common-home' })
  await phone.pass()
  expect(shown(phone)).toEqual(['index', 'html-common-home'])
  // Works only if the bar has noticed the change: did it still take 体验 for the tab in front, this
  // tap would bring nothing forward.
  await shell.tap('体验')
  expect(shown(phone)).toEqual(['index', 'html-common-experience'])
})

test('a tab whose code did not come is fetched again by a tap', async () => {
  const phone = visited()
  const load = pages['html/common/new_my']
  // The table is shared, so the loader is kept aside and put back before the tap that fetches
  // again.
  pages['html/common/new_my'] = () => Promise.reject(new TypeError('offline'))
  const shell = await start(phone)
  expect(phone.toasts).toEqual(['网络繁忙，请稍后重试'])
  pages['html/common/new_my'] = load
  await shell.tap('我的')
  expect(shown(phone)).toEqual(['index', 'html-common-my'])
  expect(phone.screen('html-common-my').text).toContain('点击登录或注册')
})

test('a shell that starts over brings its tabs anew', async () => {
  const phone = visited()
  const shell = await start(phone)
  await shell.tap('我的')
  await shell.fire('guide')
  expect(phone.open).toEqual(tabs.map(({ id }) => id))
  // The start decides which tab is in front, not the one chosen before.
  expect(shown(phone)).toEqual(['index', 'html-common-experience'])
})

test('the marks show what is unread, the app icon the sum', async () => {
  const phone = visited()
  const shell = await start(phone)
  // A hidden mark counts as empty, whatever text it still holds.
  const marks = () =>
    ['bage', 'bage2']
      .map((id) => shell.element.querySelector<HTMLElement>(`#${id}`))
      .map((mark) => (mark?.style.display === 'none' ? '' : mark?.textContent))
  expect(marks()).toEqual(['', ''])
  await shell.fire('setBadge', { num: 100 })
  await shell.fire('setBadge2', { num: 5 })
  // The mark stops at 99+, but the icon adds the real numbers: 100 + 5 = 105.
  expect([marks(), phone.phone.badge]).toEqual([['99+', '5'], 105])
  await shell.fire('setBadge', { num: 0 })
  expect([marks(), phone.phone.badge]).toEqual([['', '5'], 5])
  await shell.fire('setBadge', { num: 3 })
  signOut()
  await phone.pass()
  // Signing out clears both marks and the icon, though 3 and 5 were still unread.
  expect([marks(), phone.phone.badge]).toEqual([['', ''], 0])
})

test('a second back press within three seconds leaves the app', async () => {
  const phone = visited()
  await start(phone)
  phone.phone.back()
  // Just past the 3000 ms after which the first press is forgotten, so the next one asks again:
  // hence two toasts and an app still open. The third press comes 1000 ms after the second and
  // leaves.
  await phone.pass(3100)
  phone.phone.back()
  await phone.pass(1000)
  expect([phone.toasts.length, phone.phone.closed]).toEqual([2, false])
  phone.phone.back()
  await phone.pass(300)
  expect(phone.phone.closed).toBe(true)
})

test('a phone that does not tell its identifier gets 40 random digits, once', async () => {
  const phone = testPhone()
  phone.phone.store.delete('uuid')
  // With nothing stored and the phone refusing its facts, the shell has to make up an identifier.
  phone.phone.facts = () => Promise.reject(new Error('unknown'))
  await start(phone)
  expect(phone.stored('uuid')).toMatch(/^\d{40}$/)
})
