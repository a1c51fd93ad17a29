/*
 * Runs the conversation list on a simulated phone, whose clock starts at 10:00 on 2026-12-31, with
 * the test in the server's place. Rows are stored first, the list connects, and say then sends
 * frames to the newest socket; the checks read text, storage and sockets. The list and a room
 * share one line by turns, so sockets are counted only after a short wait on the way back.
 */
import { expect, test } from 'vitest'
import { ODD_VALUES } from '../../testing'
import { FRIEND, GROUP, message, start } from '../testing'

const openList = (rows: object[] = []) =>
  start('html/common/message', {}, { store: { msg_firend_list1: JSON.stringify(rows) } })

test('the list shows what waits, and hands its line over to the room that it opens', async () => {
  const old = { ...FRIEND, content: '旧', content_type: 1, create_time: '2026-12-29 08:00:00', un_read: 0 }
  const { phone, page, say, stored } = await openList([old])
  const group = { ...GROUP, content: 'x', content_type: 2, create_time: '2026-12-31 09:30:00', un_read: 100 }
  await say({ act: 'all_msg', count_friends: [], count_groups: [group], count_new_friends: 2 })
  // The group stands first, being newer, although read() puts friends first. Today's row shows its
  // time, the older one its date; type 2 shows a label instead of "x", and 100 unread become 99+.
  expect(page.text).toBe('汇谈2读书会【群聊】【图片】09:3099+李强旧2026-12-29删除')
  const row = { ...old, avatar_img: 'new.png', content: '<b>在</b>吗', create_time: '2026-12-31 09:40:00', un_read: 3 }
  await say({ act: 'one_unread_msg', count_friends: row })
  expect(page.text).toContain('李强在吗09:403')
  // The frame's new.png doesn't replace the stored a.png.
  expect([stored('msg_firend_list1')[0].avatar_img, stored('old_friends_list1').length]).toEqual(['a.png', 1])

  await page.tap('李强')
  expect(phone.open.at(-1)).toBe('html-common-chat-chat')
  expect([stored('msg_firend_list1')[0].un_read, phone.device.sockets.length]).toEqual([0, 1])
  phone.phone.back()
  await phone.pass(50)
  expect([phone.open, phone.device.sockets.length]).toEqual([['html-common-message'], 1])
})

test('acts of any name, and fields that the server leaves out, break nothing', async () => {
  const { page, say } = await openList()
  await say({ act: 'constructor' }, { act: '__proto__' }, { act: 'one_unread_msg', count_groups: { group_id: 3 } })
  expect(page.text).toBe('汇谈【群聊】')
})

test('nothing that others send takes the other conversations with it', async () => {
  const { page, say } = await openList([FRIEND])
  const names = ['content', 'content_type', 'create_time', 'mark_name', 'avatar_img', 'un_read']
  // Each odd value replaces each of the six fields in turn, and 100 + place gives every row its
  // own friend: the second value's rows start at 106.
  const rows = ODD_VALUES.flatMap((value) => names.map((name) => ({ ...message(1), [name]: value })))
  const odd = [...rows.map((row, place) => ({ ...row, friends_client_id: 100 + place })), ...ODD_VALUES]
  // The good row comes last, so an odd friend row that threw would keep 第2句 off the page.
  await say({ act: 'all_msg', count_friends: [...odd, { ...FRIEND, ...message(2) }], count_groups: odd })
  expect([page.has('第2句'), page.element.querySelector('[href]')]).toEqual([true, null])
})

test('a conversation that is deleted keeps its row, without words, and those who hear the screen are told', async () => {
  const { phone, page, stored } = await openList([
    { ...FRIEND, content: '旧', content_type: 1, create_time: '2026-12-31 08:00:00' },
  ])
  phone.phone.store.set('1msg_firend7', '[{"id":1}]')
  await page.tap('删除')
  await phone.dialogs.tap('确定')
  expect([page.text, phone.stored('1msg_firend7')]).toEqual(['汇谈李强删除李强，已删除', null])
  expect(stored('msg_firend_list1')).toMatchObject([{ friends_client_id: 7, content: '', un_read: 0 }])
})

test('while a room is open the list has no line, also when a new name for the friend starts it over', async () => {
  const { phone, page } = await openList([{ ...FRIEND, create_time: '2026-12-31 08:00:00' }])
  await page.tap('李强')
  // Both this event and the change to 4g make the list consider connecting; without the isInRoom()
  // check a second socket would appear.
  phone.phone.pages.fire(phone.phone.pages.find('html-common-message')!, 'loginSuccess')
  await phone.pass(50)
  phone.device.network = '4g'
  await phone.pass(50)
  expect(phone.device.sockets.map(({ sent }) => sent.length)).toEqual([0]) // the room's, which isn't open yet
  phone.phone.back()
  await phone.pass(50)
  expect(phone.device.sockets).toHaveLength(1)
})

test('an answer that comes late to a room that was left gives the list no line while another room is open', async () => {
  const { phone, page, say } = await openList([FRIEND, { ...FRIEND, friends_client_id: 8, id: 8, mark_name: '玉兰' }])
  await page.tap('李强')
  phone.device.sockets[0].onOpen?.()
  await say({ act: 'connect' })
  const room = phone.screen('html-common-chat-chat')
  await room.type('消息', '先走了')
  await room.tap('发送')
  phone.phone.back()
  await phone.pass(1000)
  await page.tap('玉兰')
  const [left, open] = phone.device.sockets
  // say would reach the newest socket, the open room's, so the answer goes straight to the one
  // that was left and brings its own err_code.
  left.onText?.(JSON.stringify({ act: 'send_msg', err_code: 0, ...message(5) }))
  await phone.pass(1000)
  expect(phone.device.sockets).toEqual([open])
  phone.phone.back()
  await phone.pass(50)
  expect(phone.device.sockets).toHaveLength(1)
})

// Both frames carry both ids, one of them 0, so the field that holds the row decides. An empty
// count_friends yields no friend and lets the group through.
test.each([
  [{ count_friends: [], count_groups: { ...GROUP, friends_client_id: 0 } }, '读书会【群聊】'],
  [{ count_friends: { ...FRIEND, group_id: 0 } }, '李强'],
])('whose a new message is can be read from %j', async (frame, title) => {
  const { page, say } = await openList()
  await say({ act: 'one_unread_msg', ...frame })
  expect(page.text).toBe(`汇谈${title}${title === '李强' ? '删除' : ''}`)
})
