/*
 * Taps entries on a blank page of a fake phone and compares the toasts and the pages that opened.
 * `follow` asks the needs one after another, so each case shows which need stopped the tap, or
 * that none did.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'
import type { Entry } from './block'
import { every, follow, online, open, realName, signedIn } from './entry'

const member = (is_real_name: string) => ({ public_tk: 't-1', my_data: JSON.stringify({ is_real_name }) })
const entry: Entry = { text: '我的资产', to: 'html/common/my_assets', needs: [signedIn, realName, online] }

async function standing(start: Parameters<typeof testPhone>[0]) {
  const phone = testPhone(start)
  return { phone, page: await phone.blankPage(), opened: () => phone.open.filter((id) => id !== 'blank') }
}

// The guest has no real name either, yet hears of the login alone: the first need that fails ends
// the tap. A slow network opens no page to help.
test.each([
  ['a guest', {}, '尚未登录', 'html-common-login-login'],
  ['a member without a real name', { store: member('0') }, '尚未实名，请先实名', 'html-common-realName-index'],
  ['a slow network', { store: member('1'), network: '2g' as const }, '网络繁忙，请稍后重试', undefined],
  ['a member', { store: member('1') }, undefined, 'html-common-my_assets'],
])('%s who taps an entry', async (_, start, words, id) => {
  const { phone, page, opened } = await standing(start)
  await follow(page, entry)
  await phone.pass()
  expect(phone.toasts).toEqual(words ? [words] : [])
  expect(opened()).toEqual(id ? [id] : [])
})

test('an entry behind the server stays closed for code 1 and a lost connection only', async () => {
  // Only the third reply opens the page: its code is 2, and `open` refuses just code 1 and a
  // missing reply.
  const answers = [{ err_code: 1, msg: '商城未开放' }, 'lost', { err_code: 2 }]
  const { phone, page, opened } = await standing({ replies: { is_open: () => answers.shift() ?? {} } })
  const mall: Entry = {
    text: '商城',
    to: 'html/common/shop/index',
    needs: [open(({ ask }) => ask('http://sappurl.test/is_open'))],
  }
  for (const isOpen of [false, false, true]) {
    // Not awaited, so that time can pass while the request is under way.
    void follow(page, mall)
    await phone.pass(3500)
    expect(opened()).toEqual(isOpen ? ['html-common-shop-index'] : [])
  }
  expect(phone.toasts[0]).toBe('商城未开放')
})

test('all entries of a page share its tap lock', async () => {
  const { phone, page } = await standing({})
  const taps: string[] = []
  // Each entry gets a need of its own, but the time is kept by page: b, 1600 ms after a, is
  // refused, and c at 3300 ms runs.
  const locked = (text: string): Entry => ({ text, needs: [every(1700)], tap: () => taps.push(text) })
  for (const text of ['a', 'b']) {
    await follow(page, locked(text))
    await phone.pass(1600)
  }
  await phone.pass(100)
  await follow(page, locked('c'))
  expect(taps).toEqual(['a', 'c'])
})
