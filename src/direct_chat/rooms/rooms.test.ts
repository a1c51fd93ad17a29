/*
 * Runs whole rooms against a simulated phone and server: `say` delivers frames, `heard` gives what
 * the current line sent, `stored` reads what the phone keeps, and `phone.pass` moves time on. The
 * tests follow a message from the line into the store, the list row and the screen. Many then
 * break that path with repeats, malformed values, expired sessions, dead connections or a member
 * who leaves early. Store keys join the member's id, the side's name and the conversation's id, as
 * in `1msg_firend7`.
 */
import { expect, test, vi } from 'vitest'
import { ODD_VALUES } from '../../testing'
import { CHALLENGE, FRIEND, message, openRoom } from '../testing'

test('a room fetches what it missed, keeps whose each message is, and writes its row', async () => {
  const { page, heard, say, stored } = await openRoom()
  expect(heard()).toEqual([
    { act: 'connect', socket_type: 1, socket_id: 7, public_tk: 't-1' },
    { act: 'get_msg', public_tk: 't-1' },
  ])
  // Message 2 comes twice, among the missed ones and live, and must be stored once.
  await say({ act: 'get_msg', data: [message(1), message(2)] }, { act: 'recv_msg', ...message(2) })
  expect(stored('msg_firend_list1')).toMatchObject([{ mark_name: '李强', content: '第2句', un_read: 0 }])
  await page.type('消息', '好的\n明天见')
  await page.tap('发送')
  // A line break in the field travels as `<br/>`.
  expect(heard().at(-1)).toMatchObject({ act: 'send_msg', content_type: 1, content: '好的<br/>明天见' })
  await say({ act: 'send_msg', ...message(3, '09:00:30') })
  // No time is stored: the fetched messages come without one, and the third follows after 30 s,
  // less than the 60 s that call for it.
  expect(stored('1msg_firend7')).toEqual([
    message(1, undefined, { is_self: 0 }),
    message(2, undefined, { is_self: 0 }),
    message(3, '09:00:30', { is_self: 1 }),
  ])
  const last = { content: '第3句', content_type: 1, create_time: '2026-12-31 09:00:30', un_read: 0 }
  expect(stored('msg_firend_list1')).toEqual([{ ...FRIEND, ...last }])
})

test.each([
  ['a friend', true, '1msg_firend7'],
  ['a member of a group', false, '1msg_group3'],
])('nothing that %s sends takes along what else came while the member was away', async (_who, isFriend, key) => {
  const { page, say, stored } = await openRoom(isFriend)
  const names = ['id', 'content', 'content_type', 'create_time', 'source_id', 'avatar_img', 'mark_name', 'file_name']
  // Odd values stand in for whole messages and, one at a time, for each named field of message 5.
  const odd = ODD_VALUES.flatMap((value) => [value, ...names.map((name) => message(5, undefined, { [name]: value }))])
  const missed = { act: 'get_msg', data: [message(1), ...odd, message(2)] }
  await say(missed)
  // The same batch comes again, so it also meets whatever was stored of the first one. Message 3
  // comes last to show that the room still works after the odd ones.
  await say(missed, ...odd.map((one) => ({ ...(one as object), act: 'recv_msg' })), { act: 'recv_msg', ...message(3) })
  const texts = stored(key).map(({ content }: { content: unknown }) => content)
  // Message 5 may be kept or dropped. What counts is that the sound messages stand once and in
  // order.
  expect(texts.filter((text: unknown) => /第[123]句/.test(`${text}`))).toEqual(['第1句', '第2句', '第3句'])
  // "object" on the screen would mean that a value was printed as `[object Object]`.
  expect([page.has('第1句'), page.has('第3句'), /object/.test(page.text)]).toEqual([true, true, false])
})

test('in a group the sender stands with each message', async () => {
  const { page, say, stored } = await openRoom(false)
  const sender = { avatar_img: 'b.png', mark_name: '小周', send_client_id: 9 }
  await say({ act: 'recv_msg', ...message(4), ...sender })
  // Groups keep the sender's three fields and say whose a message is in `self`, not in `is_self`.
  expect(stored('1msg_group3').at(-1)).toEqual({ ...message(4), ...sender, self: 0 })
  expect(page.text).toContain('小周第4句')
})

test('another page may add members to the group over its line', async () => {
  const { phone, page, heard, say } = await openRoom(false)
  await page.fire('add_many_group_member', { friends: '8,9' })
  // The page event brings `friends`; the line calls them `members_ids` and adds the group's own
  // id.
  expect(heard().at(-1)).toMatchObject({ act: 'add_many_group_member', group_id: 3, members_ids: '8,9' })
  await say({ act: 'add_many_group_member', msg: '已添加' })
  expect(phone.toasts).toEqual(['已添加'])
})

// Both limits count from their exact value: 59 s is too soon and 60 s is enough. In the last row
// the newest message is only 30 s old, but the latest time is 180 s old, so a new one is due.
test.each([
  ['nothing before', [], '10:00:00', true],
  ['59 s after the last, no time yet', [message(1)], '09:00:59', false],
  ['60 s after the last', [message(1)], '09:01:00', true],
  [
    '180 s after the last time',
    [message(1, '09:00:00', { content_type: 100 }), message(2, '09:02:30')],
    '09:03:00',
    true,
  ],
])('a time stands before a message: %s', async (_when, before, time, isDue) => {
  const { say, stored } = await openRoom(true, { store: { '1msg_firend7': JSON.stringify(before) } })
  await say({ act: 'recv_msg', ...message(9, time) })
  // The id of a time is made from the message it stands before, so message 9 has `chat_time9`.
  expect(stored('1msg_firend7').filter(({ id }: { id: string }) => id === 'chat_time9')).toHaveLength(Number(isDue))
})

test('a time tells how long ago it was, and follows, also in another zone', async () => {
  vi.stubEnv('TZ', 'Asia/Tokyo')
  // The test's clock stands at about 10:00 on 12-31, so the ages are 30 s, 1.5 h, 25 h and 49 h.
  // From 48 h on a group shows only the day. The stored text 刚刚 is not what is shown, as the label
  // is worked out anew.
  const times = ['12-31 09:59:30', '12-31 08:30:00', '12-30 09:00:00', '12-29 09:00:00'].map((time, id) => ({
    id,
    content: '刚刚',
    content_type: 100,
    is_self: 2,
    create_time: `2026-${time}`,
  }))
  const { phone, page } = await openRoom(false, { store: { '1msg_group3': JSON.stringify(times) } })
  const lines = () => [...page.element.querySelectorAll('.line')].map(({ textContent }) => textContent)
  expect(lines()).toEqual(['刚刚', '1小时之前', '昨天', '2026-12-29'])
  // 30 s and 36 s make 66 s, so the first label must turn without any new message.
  await phone.pass(36_000)
  expect(lines()[0]).toBe('1分钟之前')
})

test('what the server says again shows once, however much it was, and whatever was said since', async () => {
  const { say, stored } = await openRoom()
  const missed = Array.from({ length: 150 }, (_, id) => message(id))
  const taken = { act: 'recv_rob_redbag', ...message(200, undefined, { content_type: 12 }) }
  // The repeated batch arrives after a newer notice, so comparing with the last message alone
  // would store 150 messages again. 150 and the one notice make 151.
  const all = [{ act: 'get_msg', data: missed }, taken]
  await say(...all, ...all)
  expect(stored('1msg_firend7')).toHaveLength(151)
})

test('two texts of one number are two: only what says the same is a repeat', async () => {
  const { say, stored } = await openRoom()
  // A number alone doesn't make a repeat: both texts have number 1, and both must stay.
  await say({ act: 'send_msg', ...message(1) }, { act: 'recv_msg', ...message(1), content: '另一句' })
  const account = { act: 'recv_send_account', ...message(2, undefined, { content_type: 13, source_id: 20 }), coin: 5 }
  // The transfer comes live and then among the missed ones. `contentOf` gives both the same text,
  // so the second counts as a repeat.
  await say(account, { act: 'get_msg', data: [account] })
  expect(stored('1msg_firend7').map(({ content }: { content: string }) => content)).toEqual([
    '刚刚',
    '第1句',
    '另一句',
    '转账给你沐辰币5枚',
  ])
})

test('texts that an expired session refused are in the field again, in their order', async () => {
  // With the renewal lost, the refused texts can't go out again and have to return to the field.
  const { page, say } = await openRoom(true, { replies: { 'NewLogin/initialData': 'lost' } })
  for (const text of ['一', '二', '三']) {
    await page.type('消息', text)
    await page.tap('发送')
  }
  const refusal = { act: 'send_msg', err_code: 300, msg: '登录已过期' }
  await say(refusal, refusal, refusal)
  expect(page.field('消息').value).toBe('一\n二\n三')
})

test('pictures that an expired session refused go out again with the renewed one, and nobody reads of it', async () => {
  const renewal = {
    'NewLogin/initialData': { a: CHALLENGE },
    'NewLogin/doLogin': { public_tk: 't-2', data: { id: 1, mobile: '13800000001' } },
  }
  // The upload answers with the picture's own bytes as its file name, so the order of the pictures
  // can be read from the frames.
  const { phone, page, say, connect, heard } = await openRoom(true, {
    replies: { ...renewal, 'UploadFile/index': ({ content }) => ({ file_name: atob(`${content}`.split(',')[1]) }) },
    secrets: { login_credential: 'secret1' },
  })
  await page.tap('更多')
  for (const name of ['1.jpg', '2.jpg']) {
    phone.device.pictures = [new Blob([name], { type: 'image/jpeg' })]
    await page.tap('相册')
    // Waiting for each picture to go out before choosing the next keeps their order certain.
    await vi.waitFor(() => expect(heard().at(-1)?.content).toBe(name))
  }
  const refusal = { act: 'send_msg', err_code: 300, msg: '登录已过期' }
  await say(refusal, refusal)
  await connect()
  // A new line starts with `connect` and `get_msg`, so the pictures are what follows. They carry
  // the new token `t-2`.
  expect(heard().slice(2)).toMatchObject([
    { content: '1.jpg', public_tk: 't-2' },
    { content: '2.jpg', public_tk: 't-2' },
  ])
  expect(phone.toasts).toEqual([])
})

test('who drags the messages wants to read: the keyboard goes', async () => {
  const { page } = await openRoom()
  page.field('消息').focus()
  page.element.querySelector('.conversation')?.dispatchEvent(new Event('touchmove', { bubbles: true }))
  expect(document.activeElement).toBe(document.body)
})

test('what the server is slow to take is shown on its way, so that nobody sends it again', async () => {
  const { phone, page, say } = await openRoom()
  await page.type('消息', '在吗')
  await page.tap('发送')
  // After 600 ms without an answer the notice has to be there.
  await phone.pass(600)
  expect(page.has('正在发送…')).toBe(true)
  await say({ act: 'send_msg', ...message(1) })
  expect(page.has('正在发送…')).toBe(false)
})

test('a connection that answers nothing is dead: it is made anew, and the text is in the field again', async () => {
  const { phone, page, socket } = await openRoom()
  const dead = socket()
  await page.type('消息', '有人吗')
  await page.tap('发送')
  // 21 s cover both the wait for an answer and the second before a new line is made. The dead
  // socket must be gone by then, so one is left.
  await phone.pass(21_000)
  expect([page.field('消息').value, phone.device.sockets.length, socket() === dead]).toEqual(['有人吗', 1, false])
})

test('a lost connection comes back in a second; what was uploaded meanwhile goes out then', async () => {
  const { phone, page, socket, connect, heard } = await openRoom(true, {
    replies: { 'UploadFile/index': { file_name: 'upload/7.jpg' } },
  })
  socket().close()
  await phone.pass()
  // Uploading doesn't use the line, so it succeeds while there is none. The message with the
  // file's name waits for the next connection.
  phone.device.pictures = [new Blob(['图'], { type: 'image/jpeg' })]
  await page.tap('更多')
  await page.tap('相册')
  await vi.waitFor(() => expect(phone.requests).toHaveLength(1))
  await phone.pass(1000)
  await connect()
  // Unlike a text, a picture has its kind as a string and names the conversation itself.
  expect(heard().at(-1)).toMatchObject({
    act: 'send_msg',
    content_type: '2',
    content: 'upload/7.jpg',
    friends_client_id: 7,
  })
})

// `is_del` alone decides, with or without an error code; the text depends on the side.
test.each([
  [true, {}, '你们还不是好友，暂时不能聊天'],
  [true, { err_code: 1 }, '你们还不是好友，暂时不能聊天'],
  [false, {}, '您已离开该群，暂不能进行聊天'],
])('who may not talk there any more reads why, and has no field: friend %s, %j', async (isFriend, code, text) => {
  const { phone, page, connect } = await openRoom(isFriend)
  await connect({ is_del: 1, ...code })
  // 5 s is well beyond the one second after which a lost line is made anew, so no socket may
  // appear.
  await phone.pass(5000)
  expect([phone.toasts.at(-1), page.element.querySelector('textarea'), page.buttons]).toEqual([text, null, ['返回']])
  expect(phone.device.sockets).toEqual([])
})

test('who leaves right after sending finds the message later, and what came meanwhile; only then the list connects', async () => {
  const { phone, page, heard, say, stored, reloads } = await openRoom()
  await page.type('消息', '先走了')
  await page.tap('发送')
  phone.phone.back()
  await phone.pass(1000)
  // The line stays open for the missing answer, and the list must not reload before it is closed.
  expect(reloads()).toBe(0)
  await say({ act: 'send_msg', ...message(5) })
  // The two stored records are a time and message 5. The member's own message adds nothing to
  // `un_read`, though the room is no longer seen.
  expect([stored('1msg_firend7').length, reloads(), heard().at(-1)?.act]).toEqual([2, 1, 'close'])
  expect(stored('msg_firend_list1')).toMatchObject([{ content: '第5句', un_read: 0 }])
  // The server said this before it heard the goodbye.
  await say({ act: 'recv_msg', ...message(6) })
  // A received message does count once nobody sees the room: 0 and 1 make 1.
  expect(stored('msg_firend_list1')).toMatchObject([{ content: '第6句', un_read: 1 }])
  await phone.pass(1000)
  expect([stored('1msg_firend7').length, phone.device.sockets]).toEqual([3, []])
})

test('who comes back before the answers sees what was sent, and has in the field what was not', async () => {
  const { phone, page, socket, stored } = await openRoom()
  // The old socket is kept here because `socket()` gives the new one after the second visit.
  const first = socket()
  for (const text of ['马上回来', '没发出']) {
    await page.type('消息', text)
    await page.tap('发送')
  }
  phone.phone.back()
  await phone.pass(1000)
  const again = await phone.visit('html/common/chat/chat', { data: FRIEND })
  await again.type('消息', '我回来了')
  // Only the first text is answered. When the old line closes, the second has to go back to the
  // field, before what was typed since.
  first.onText?.(JSON.stringify({ act: 'send_msg', err_code: 0, ...message(5) }))
  first.onText?.(JSON.stringify({ act: 'recv_msg', ...message(6) }))
  first.close()
  await phone.pass(50)
  expect([again.text.includes('第5句第6句'), again.field('消息').value]).toEqual([true, '没发出\n我回来了'])
  // The old room's line brought message 6, but the same conversation is open again, so it counts
  // as read.
  expect(stored('msg_firend_list1')).toMatchObject([{ content: '第6句', un_read: 0 }])
})

test('a clip that an iPhone keeps is forwarded by the name that the server knows', async () => {
  const { phone, page, say, stored } = await openRoom(true, { system: 'ios', replies: { 'upload/9.amr': '#!AMR' } })
  await say({ act: 'get_msg', data: [message(9, undefined, { content: 'upload/9.amr', content_type: 3 })] })
  // The clip is stored under a name that holds on this phone only; `file_name` keeps the server's,
  // which forwarding must send.
  expect(stored('1msg_firend7')).toMatchObject([{ content: expect.stringMatching(/^_/), file_name: 'upload/9.amr' }])
  // Holding a message down arrives as `contextmenu`.
  page.target('点击播放').dispatchEvent(new MouseEvent('contextmenu', { bubbles: true }))
  await phone.pass()
  await phone.dialogs.tap('确定')
  const { extras } = phone.phone.pages.find('html-common-chat-forward')!
  expect(extras).toMatchObject({ msg: { content: 'upload/9.amr' }, is_friends: 1 })
})
