/*
 * Checks the page on which a member picks a friend whose card goes into a conversation. `open`
 * stores an index of friends by letter, opens a page under the hub's id and visits the card page
 * with the conversation as `datas`. The tests then tap or search, and read the result from the
 * page, the dialogs, the events and the store.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const friend = (ftk: string, mark_name: string) => ({ ftk, mark_name, avatar_img: '' })
const index = { A: [friend('a1', '安若溪'), friend('a2', '艾明达')], B: [], C: [friend('c1', '陈望舒')], '#': [] }
const group = { gtk: 'g1', group_name: '读书会' }

async function open(datas: object, friends: object | undefined = index) {
  // The index is stored under "all_friends" followed by the member's own key, here "me".
  const phone = testPhone({
    store: { my_data: JSON.stringify({ friends_tk: 'me' }), all_friendsme: JSON.stringify(friends) },
  })
  // `tell` finds this page under the hub's id and opens no hub of its own, so the card ends up in
  // `phone.events`.
  await phone.blankPage('html-common-new_msg')
  return { phone, page: await phone.visit('html/common/chat/send_card', { datas }) }
}

test('a confirmed card goes to the chat hub with the conversation it is for', async () => {
  const { phone, page } = await open(group)
  await page.tap('陈望舒')
  expect(phone.dialogs.text).toContain('确定将陈望舒的名片推送给读书会【群聊】吗？')
  await phone.dialogs.tap('取消')
  expect(page.isOpen).toBe(true)

  // Declining left the page open, so the same friend can be tapped again.
  await page.tap('陈望舒')
  await phone.dialogs.tap('确定')
  expect(phone.events).toEqual([
    { to: 'html-common-new_msg', event: 'send_card', payload: { datas: group, d: index.C[0] } },
  ])
  expect(page.isOpen).toBe(false)
})

test('nobody is offered their own card, and the stored friends stay as they are', async () => {
  const { phone, page } = await open(friend('a1', '安若溪'))
  expect([page.has('安若溪'), page.has('艾明达')]).toEqual([false, true])
  // The friend of this conversation is left out on the screen only. Writing the shortened list
  // back would lose them for good.
  expect(phone.stored('all_friendsme')).toBe(JSON.stringify(index))
})

test.each([
  ['陈', ['陈望舒']],
  ['a', ['安若溪', '艾明达']],
  ['无人', []],
])('searching for "%s", while it is composed as well', async (word, found) => {
  const { page } = await open(group)
  // No compositionend follows, so the word counts as still being composed. Vue's `v-model` on a
  // text field would hold it back until then.
  page.field('请输入好友昵称或首写字母').dispatchEvent(new Event('compositionstart'))
  await page.type('请输入好友昵称或首写字母', word)
  expect(['安若溪', '艾明达', '陈望舒'].filter(page.has)).toEqual(found)
  expect(page.has('没有数据')).toBe(!found.length)
})

test('without friends the list says so', async () => {
  expect((await open(group, { A: [], '#': [] })).page.has('没有数据')).toBe(true)
})

test('among hundreds of friends the search finds the last one', async () => {
  // The friend who is looked for comes after 300 others, so a search through the first rows alone
  // would miss them.
  const many = Array.from({ length: 300 }, (_, i) => friend(`a${i}`, `安${i}`))
  const { page } = await open(group, { A: many, Z: [friend('z', '周雨晴')] })
  await page.type('请输入好友昵称或首写字母', '雨晴')
  await page.tap('周雨晴')
  expect(page.has('安1')).toBe(false)
})
