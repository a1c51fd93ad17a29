/*
 * Checks which ways the start page of the mobile office offers. Two answers decide:
 * `user_identify` tells the member's levels and place in the tree, and after it `ls_cwls` tells
 * the council seats. The tests go through the combinations, the data handed to the next page, and
 * a first answer that is lost.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const path = 'html/common/mobile_office/index'
const store = { is_login: '1' }
/**
 * Leaves out the first button of the page, which is not one of the ways.
 */
const ways = (page: { buttons: string[] }) => page.buttons.slice(1)

// Flags come as numbers or as text: 1 and '1' open a way, 0 doesn't. In the last row the refusal
// voids its `level`, yet the seat from the other answer still counts.
test.each([
  ['nobody', {}, {}, ['在线办公']],
  ['a founder', { level: '1' }, { is_ls: 0 }, ['我的客服部', '在线办公']],
  ['a data officer', { sj_level: 1 }, {}, ['数据统计', '我的客服部', '在线办公']],
  ['who sees the market', { sc_level: 1 }, { is_ls: '1' }, ['市场统计', '我的客服部', '我是理事', '在线办公']],
  ['unknown', { err_code: 1, msg: '没有权限', level: 1 }, { is_cwls: 1 }, ['我是常务理事', '在线办公']],
])('%s sees the ways to their offices', async (_who, user_identify, ls_cwls, shown) => {
  const page = await testPhone({ store, replies: { user_identify, ls_cwls } }).visit(path)
  expect(ways(page)).toEqual(shown)
})

test('each way hands over the place in the tree; without a session none opens', async () => {
  const phone = testPhone({
    store,
    replies: { user_identify: { level: 1, sc_level: 1, oid: '14', sid: 1006 }, ls_cwls: {}, one_: {}, one_kfb: {} },
  })
  const page = await phone.visit(path)
  await page.tap('我的客服部')
  expect(phone.phone.pages.find('html-common-customer_service-one_kfb')?.extras).toEqual({
    type: 4,
    type_name: '我的客服部',
    my_oid: '14',
    d: { oid: '14', sid: 1006 },
  })
  // Ending the session after the page has opened shows that the login is checked at the tap.
  phone.phone.store.delete('is_login')
  await page.tap('在线办公')
  expect(phone.toasts).toEqual(['请先登录'])
})

test('after a lost first answer nothing more is asked, until the member wants it', async () => {
  const phone = testPhone({ store, replies: { user_identify: 'lost', ls_cwls: { is_ls: 1 } } })
  const page = await phone.visit(path)
  // One request: `ls_cwls` waits for the first answer, so no council way appears although its
  // reply is ready.
  expect([ways(page), phone.requests.length]).toEqual([['没有收到数据，点击重试', '在线办公'], 1])
  phone.replies.user_identify = {}
  await page.tap('没有收到数据，点击重试')
  expect(ways(page)).toEqual(['我是理事', '在线办公'])
})
