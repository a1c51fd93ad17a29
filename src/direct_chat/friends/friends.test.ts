/*
 * Tests what happens when a friend is renamed or deleted, and how many pictures a post takes. The
 * friend tests open the details over another page, answer the dialogs, and then check three
 * things: the request, the events that reached other pages, and the rows kept on the phone. The
 * opener matters, because the room and the list of friends are told in different ways.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'
import { FRIEND, openFrom, signedIn } from '../testing'

/**
 * Page ids are the page paths with dashes for slashes.
 */
const [CONTACTS, LIST, ROOM] = ['html-common-chat-contact', 'html-common-message', 'html-common-chat-chat']

test('a new name for a friend reaches the room that was open', async () => {
  const replies = { 'Friends/show': { data: { nick_name: '大强' } }, 'Friends/editFriends': { msg: '修改成功' } }
  const { phone, page, told, kept } = await openFrom(
    ROOM,
    'html/common/chat/friends_info',
    { data: FRIEND, type: 0 },
    replies,
  )
  // Type 0 means opened from the room, so there is no button to write to the friend.
  expect([page.has('昵称: 大强'), page.has('发消息')]).toEqual([true, false])
  await page.tap('修改备注')
  await phone.dialogs.type('请填写两个以上字符', '强哥')
  await phone.dialogs.tap('确定')
  expect(phone.requests.at(-1)?.fields).toMatchObject({ friends_client_id: '7', mark_name: '强哥', edit: '4' })
  expect(told()).toEqual([
    [ROOM, 'editFriends', { new_mark: '强哥' }],
    [LIST, 'loginSuccess'],
  ])
  // The page closes only after the server has agreed and the row on the phone has its new name.
  expect([kept()[0].mark_name, page.isOpen]).toEqual(['强哥', false])
})

test('an empty remark is refused; one that the server refused is still there', async () => {
  const replies = { 'Friends/show': { data: {} }, 'Friends/editFriends': { err_code: 1, msg: '备注太短' } }
  const { phone, page, kept } = await openFrom(CONTACTS, 'html/common/chat/friends_info', { data: FRIEND }, replies)
  for (const [typed, text] of [
    [' ', '请填写备注'],
    ['强', '备注太短'],
  ]) {
    await page.tap('修改备注')
    await phone.dialogs.type('请填写两个以上字符', typed)
    await phone.dialogs.tap('确定')
    expect(phone.toasts.at(-1)).toBe(text)
  }
  // Two requests: the one that loads the friend and the one with 强. The blank remark was turned
  // down on the phone, and the stored name is still the old one.
  expect([phone.requests.length, kept()[0].mark_name]).toEqual([2, '李强'])
  await page.tap('修改备注')
  // The prompt starts with the last remark that was sent, not with the blank one, which was never
  // remembered.
  expect(phone.dialogs.field('请填写两个以上字符').value).toBe('强')
})

// Both edits go to the same address, but each is described by its own number: edit 4 of friend 7,
// then edit 2 of friend 7. One confirmation is therefore enough to send the deletion.
test('who deletes a friend whose new name got no answer is not asked whether they mean it again', async () => {
  const replies = { 'Friends/show': { data: {} }, 'Friends/editFriends': 'lost' as const }
  const { phone, page } = await openFrom(CONTACTS, 'html/common/chat/friends_info', { data: FRIEND }, replies)
  await page.tap('修改备注')
  await phone.dialogs.type('请填写两个以上字符', '强哥')
  await phone.dialogs.tap('确定')
  await phone.dialogs.tap('知道了')
  await page.tap('删除')
  await phone.dialogs.tap('确定')
  expect(phone.requests.at(-1)?.fields.edit).toBe('2')
})

// The last column holds the pages that stay open: a rename keeps the room, a deletion closes it.
test.each([
  ['修改备注', CONTACTS, ROOM, [CONTACTS, ROOM]],
  ['修改备注', ROOM, CONTACTS, [CONTACTS, ROOM]],
  ['删除', CONTACTS, ROOM, [CONTACTS]],
  ['删除', ROOM, CONTACTS, [CONTACTS]],
])(
  '%s reaches both the list of friends and the room, whichever of them opened the page',
  async (what, opener, other, stay) => {
    const replies = { 'Friends/show': { data: {} }, 'Friends/editFriends': { msg: '好' } }
    const phone = testPhone({ store: signedIn, replies })
    // The opener comes last, so that it lies directly under the page.
    for (const id of [other, opener]) await phone.blankPage(id)
    const extras = { data: FRIEND, type: opener === ROOM ? 0 : 1 }
    const page = await phone.visit('html/common/chat/friends_info', extras, { opener })
    await page.tap(what)
    if (what === '修改备注') await phone.dialogs.type('请填写两个以上字符', '强哥')
    await phone.dialogs.tap('确定')
    // The opening order changes with the opener, so both sides are sorted before they are
    // compared.
    expect(phone.open.sort()).toEqual(stay.sort())
    expect(phone.events.filter(({ event }) => event === 'loadList').map(({ to }) => to)).toContain(CONTACTS)
    expect(phone.events.some(({ to, event }) => to === ROOM && event === 'editFriends')).toBe(what === '修改备注')
  },
)

test('a friend who is deleted leaves the phone; one who came to the list meanwhile stays', async () => {
  const replies = { 'Friends/show': { data: {} }, 'Friends/editFriends': { msg: '删除成功' } }
  const { phone, page, told, kept } = await openFrom(
    CONTACTS,
    'html/common/chat/friends_info',
    { data: FRIEND, type: 1 },
    replies,
  )
  await page.tap('删除')
  // The new row arrives while the confirmation is open. A deletion that wrote back a list read
  // earlier would lose it.
  phone.phone.store.list(`msg_firend_list1`).push({ ...FRIEND, friends_client_id: 9 })
  await phone.dialogs.tap('确定')
  // Friend 7 is gone; 8 was there from the start and 9 came during the dialog.
  expect(kept().map(({ friends_client_id }: typeof FRIEND) => friends_client_id)).toEqual([8, 9])
  expect([phone.stored('1msg_firend7'), phone.open]).toEqual([null, [LIST, CONTACTS]])
  expect(told()).toEqual([
    [LIST, 'loginSuccess'],
    [CONTACTS, 'loadList'],
  ])
})

test('who chooses more than six pictures to post reads so, and has the first six', async () => {
  const phone = testPhone()
  const page = await phone.visit('html/common/chat/circle_of_friends/send_dynamic')
  // One picture for each character of the text, so seven in all, one over the limit.
  phone.device.pictures.push(...Array.from('1234567', (name) => new Blob([name], { type: 'image/png' })))
  await page.tap('添加图片')
  await phone.dialogs.tap('从手机相册选择')
  expect(phone.dialogs.text).toContain('最多只能选择6张图片')
  await phone.dialogs.tap('知道了')
  expect(page.element.querySelectorAll('img')).toHaveLength(6)
})
