/*
 * Follows an update from the tap on the button to an installed package, the store or a refusal.
 * `updatePage` opens the page from a second one that plays the shell, answers the requests for the
 * version and the package, and taps the button. The tests then answer the dialogs and check what
 * was downloaded, told to the opener or left on the device.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'
import type { Release } from './version_check'

const PAGE = 'html/common/setting/update'
const offer: Release = {
  banben: '1.0.1',
  state: 0,
  type: 0,
  ios: 0,
  url: 'https://files.test/new.wgt',
  content: '更快',
}

/** The update page, opened by one that hears what the shell would. */
async function updatePage(
  release: Partial<Release> | string,
  { file = 'the pages' as string | number, ...start } = {},
) {
  const phone = testPhone({
    ...start,
    replies: { '/update': typeof release === 'string' ? release : { ...offer, ...release }, 'new.wgt': file },
  })
  // On iOS the check asks under this other name; both get the same answer.
  phone.replies.iosUpdate = phone.replies['/update']
  await phone.blankPage('shell')
  const page = await phone.visit(PAGE, {}, { opener: 'shell' })
  await page.tap('检测更新')
  // A function, as is `downloads`, because events and requests still arrive after `updatePage` has
  // returned.
  const told = () => phone.events.map(({ event }) => event)
  const downloads = () => phone.requests.filter(({ to }) => to === 'new.wgt').length
  return { phone, page, told, downloads }
}

test('the member agrees, the package comes and is installed, and the app starts anew', async () => {
  const { phone, told } = await updatePage({})
  let restarts = 0
  phone.phone.restart = () => void restarts++
  expect(phone.dialogs.text).toContain('是否现在就更新')
  await phone.dialogs.tap('确定')
  await phone.pass()
  expect(phone.dialogs.text).toContain('应用资源更新完成！')
  await phone.dialogs.tap('知道了')
  expect([restarts, phone.device.contents.size, told()]).toEqual([1, 0, ['update', 'close_mask']])
})

// With 1.0.0 installed, 0.10 differs in the first place by -1. State 1 skips the question, so the
// panel opens, but nothing is fetched because the difference isn't above 0.
test.each<[string, Partial<Release> | string, number, object?]>([
  ['the same version', { banben: '1.0.0' }, 0],
  ['an older version', { banben: '0.10', state: 1 }, 0],
  ['a version for another system', { state: 1, type: 1 }, 0],
  ['a package that is gone', { state: 1 }, 1, { file: 404 }],
  ['a package that others could change on the way', { state: 1, url: 'http://elsewhere.test/new.wgt' }, 0],
  ['an answer without a version', '{"err_code":0}', 0],
  ['no answer', 'timeout', 0],
])('after %s the page can be used again', async (_what, release, count, more) => {
  const { phone, page, told, downloads } = await updatePage(release, more)
  await phone.pass()
  expect(downloads()).toBe(count)
  // Each 'update' needs its 'close_mask', or the shell's tab bar would stay covered. No event at
  // all is fine too.
  expect(told().length % 2).toBe(0)
  expect(phone.device.contents.size).toBe(0)
  expect(page.has('正在更新')).toBe(false)
  expect(page.target('检测更新').closest('[inert]')).toBe(null)
})

// Places are compared as numbers: 2.10 beats 2.9 by 10 - 9 = 1, though as text it would sort
// lower. A missing place counts as 0, so 2 equals 2.0.
test.each([
  ['2.10', '3.0', 1],
  ['2.9', '2.10', 1],
  ['2.10', '2.9', 0],
  ['2.10', '21.0', 1],
  ['2', '2.0', 0],
])('over %s, %s is taken %i times', async (installed, banben, count) => {
  const { phone, page, downloads } = await updatePage({ banben: installed })
  await phone.dialogs.tap('取消')
  // Changed only after the first offer was declined; state 1 then takes the second check past the
  // question.
  phone.phone = Object.defineProperty(phone.phone, 'version', { value: installed })
  phone.replies['/update'] = { ...offer, banben, state: 1 }
  await page.tap('检测更新')
  expect(downloads()).toBe(count)
})

test('an update that has to be, and whose download stalls, is given up and can be tried again', async () => {
  const { phone, page, downloads } = await updatePage({})
  await phone.dialogs.tap('取消')
  // This reply never settles, so only a time limit can end the download.
  Object.assign(phone.replies, { '/update': { ...offer, state: 1 }, 'new.wgt': () => new Promise(() => {}) })
  await page.tap('检测更新')
  expect(page.has('正在更新')).toBe(true)
  await phone.pass(31_000)
  expect([page.has('正在更新'), phone.toasts.at(-1)]).toEqual([false, '下载wgt失败！'])
  await page.tap('检测更新')
  expect(downloads()).toBe(2)
})

test('an iPhone is led to the store', async () => {
  const opened: string[] = []
  const { phone, downloads } = await updatePage({ state: 1, ios: 2 }, { system: 'ios' } as object)
  // Early enough, because the address is opened only once the dialog is answered.
  phone.phone.openAddress = (address) => void opened.push(address)
  expect(phone.dialogs.text).toContain('请升级')
  await phone.dialogs.tap('确定')
  expect([opened, downloads()]).toEqual([[offer.url], 0])
})
