/*
 * Drives the chat hub against a simulated phone and chat server, and checks what a message leaves
 * behind: stored records, rows with their unread counts, the badge, events to other pages and the
 * texts the member reads. Each test opens a phone of its own, lets the server speak through
 * `server.say` or a page speak through `hub.fire`, and then compares. In the store keys `ME` is
 * the signed-in member: `F2_fchat_ME` holds the messages with F2, `friendList_ME` the rows.
 * Answers find their message by `app_msg_id`, which starts at 0 for a new hub, so the numbers in
 * the replies depend on the order of the sends before them.
 */
import { expect, test } from 'vitest'
import { doubtsAbout, giveUp } from '../../common/shared/unanswered'
import { ODD_VALUES, testPhone } from '../../testing'
import { UNSURE } from '../lost'
import { expectCoins } from '../room/unanswered'
import { openHub, signedIn } from '../testing'

const friend = { avatar_img: 'a.png', mark_name: '李强', mobile: '138', platform_id: 1 }
/**
 * What `sender` has beyond `friend` comes with a message but isn't kept in its record: the
 * comparisons with `...friend` alone would fail if a name or area was stored too.
 */
const sender = { ...friend, nick_name: '大强', true_name: '李强', area: '上海市' }
const at = (time: string) => `2026-12-31 ${time}`
/**
 * `more` comes last and so wins over what stands here. Without it, messages share id 7, and the
 * first test still gets three records from three texts: the id alone doesn't make a message a
 * repeat.
 */
const arriving = (content: string, time: string, more = {}) => ({
  act: 'recv_msg',
  content_type: 1,
  content,
  create_time: at(time),
  id: 7,
  stk: 'F2',
  ftk: 'ME',
  ...sender,
  ...more,
})

/**
 * `store` is laid over the signed-in state, and `missed` is what the first connection brings from
 * the time the member was away. Tests that need replies or secrets build their phone themselves.
 */
async function open(store: Record<string, string> = {}, missed = {}) {
  const phone = testPhone({ store: { ...signedIn, ...store } })
  const { hub, server } = await openHub(phone, missed)
  // A key that was never written reads as an empty list, so `[]` in a comparison means that no
  // record is there, not that the key exists.
  const stored = (key: string) => JSON.parse(phone.stored(key) ?? '[]')
  return {
    phone,
    hub,
    server,
    stored,
    // One count for each row, in the order of the stored list: `[0, 6]` means two conversations.
    unread: () => stored('friendList_ME').map((row: { un_read: number }) => row.un_read),
    // The hub sends the badge anew with each refresh and clears it before it connects, so only the
    // last event tells what the member sees.
    badge: () => phone.events.findLast(({ event }) => event === 'setBadge')?.payload,
    told: (event: string) => phone.events.filter((one) => one.event === event).map(({ to, payload }) => [to, payload]),
  }
}

test('an arriving message is stored after the time, counted and shown on the chat tab', async () => {
  const { hub, server, stored, unread, badge } = await open()
  await server.say(arriving('在吗', '10:00:00'), arriving('好的', '10:02:59'), arriving('晚上见', '10:05:59'))
  // Records of content_type 100 are the time lines. The second message comes 2:59 after the first
  // and gets none; the third comes 3:00 after the second and gets one. Both kinds of record carry
  // the friend's fields.
  expect(stored('F2_fchat_ME')).toEqual([
    { content_type: 100, content: '刚刚', create_time: at('10:00:00'), ...friend },
    { content_type: 1, content: '在吗', create_time: at('10:00:00'), msg_id: 7, is_self: 0, ...friend },
    { content_type: 1, content: '好的', create_time: at('10:02:59'), msg_id: 7, is_self: 0, ...friend },
    { content_type: 100, content: '刚刚', create_time: at('10:05:59'), ...friend },
    { content_type: 1, content: '晚上见', create_time: at('10:05:59'), msg_id: 7, is_self: 0, ...friend },
  ])
  // The badge is the sum of requests, notices and the unread counts of rows that aren't hidden:
  // here 0 + 0 + 3. The time lines don't count.
  expect([unread(), badge()]).toEqual([[3], { num: 3 }])
  expect(hub.text).toContain('李强晚上见')
})

test('with a room open its own messages count as seen, those of others as one more', async () => {
  const row = (ftk: string, un_read: number) => ({ ftk, un_read, mark_name: ftk, content_type: 1, content: '旧' })
  const { phone, server, unread, told } = await open({ friendList_ME: JSON.stringify([row('F2', 0), row('F3', 5)]) })
  const room = await phone.blankPage('html-common-chat-new_chat')
  // The blank page plays the room's part: it is offered what arrives, and hands back what isn't
  // its own. Only what comes back is counted, so F2 stays at 0 and F3 goes from 5 to 6. The
  // listener has to be there before the server speaks.
  room.on('get_one_msg', ({ change_data }) => {
    if (change_data.ftk !== 'F2') room.fire('html-common-new_msg', 'change_data', { change_data })
  })
  await server.say(arriving('给你', '10:00:00'), arriving('也给你', '10:00:00', { stk: 'F3' }))
  expect(told('get_one_msg')).toHaveLength(2)
  expect(unread()).toEqual([0, 6])
})

test.each([
  ['what was written before', ['在吗', '发错了'], '在吗'],
  ['nothing, when that was all', ['发错了'], ''],
])('once the last message is deleted, the list of chats says %s', async (_what, texts, said) => {
  const { phone, hub, server, stored } = await open()
  // The index serves as id, so that the texts of one run differ in more than their content.
  await server.say(...texts.map((text, id) => arriving(text, '10:00:00', { id })))
  await phone.visit('html/common/chat/new_chat', { d: { ftk: 'F2', mark_name: '李强' } })
  const messages = phone.phone.store.list<object>('F2_fchat_ME')
  // Marks the newest record as deleted in the store itself, without an event to the hub, which has
  // to find out from the store once the room has closed.
  messages.replace(messages.length - 1, { ...messages.at(-1), is_ddel: 1 })
  phone.phone.pages.close(phone.phone.pages.find('html-common-chat-new_chat')!)
  await phone.pass(30)
  expect(hub.text).not.toContain('发错了')
  // In the second case a time line still stands before the deleted message, but it doesn't become
  // the text of the row: that is empty.
  expect(stored('friendList_ME')).toMatchObject([{ content: said, un_read: 0 }])
})

test('a sent message is stored once the server has it, and the room hears of it', async () => {
  const { phone, hub, server, stored, unread, told } = await open()
  await phone.blankPage('html-common-chat-new_chat')
  const d = { ...sender, ftk: 'F2', content_type: 1, content: '你好<br/>吗', is_self: 1 }
  await hub.fire('send_msg', { d })
  await hub.fire('send_msg', { d: { ...d, content: '第二' } })
  // `app_msg_id` numbers the messages in the order in which they were fired. The answer below
  // carries only this number, neither the text nor the friend.
  expect(server.heard.slice(-2)).toEqual([
    { ...d, app_msg_id: 0, act: 'send_msg' },
    { ...d, content: '第二', app_msg_id: 1, act: 'send_msg' },
  ])
  // Nothing is stored before the server has answered, or a refused message would stay in the
  // conversation.
  expect(stored('F2_fchat_ME')).toEqual([])

  // The second message is answered first, while the first is still open. Had the hub simply taken
  // the oldest one, '你好' would be stored here.
  await server.say({ act: 'send_msg', app_msg_id: 1, id: 51, create_time: at('10:00:00') })
  // Index 0 is the time line. The server's id 51 has become `msg_id`, and the time is the server's
  // as well; `app_msg_id` and the additional fields of `sender` are left out.
  expect(stored('F2_fchat_ME')[1]).toEqual({
    content_type: 1,
    content: '第二',
    create_time: at('10:00:00'),
    is_self: 1,
    msg_id: 51,
    ...friend,
  })
  expect(unread()).toEqual([0])
  expect(told('send_over')).toHaveLength(1)
  // The room gets the content_type as the string '1', while the record above has the number 1.
  // `toMatchObject` doesn't convert between them, so a change of type shows up here.
  expect(told('send_msg').at(-1)).toMatchObject([
    'html-common-chat-new_chat',
    { content_type: '1', d: { content: '第二' } },
  ])
})

test('a refused message is told and not stored', async () => {
  const { phone, hub, server, stored } = await open()
  await hub.fire('send_msg', { d: { ftk: 'F2', content_type: 1, content: '你好' } })
  await server.say({ act: 'send_msg', app_msg_id: 0, err_code: 2, msg: '对方不是您的好友' })
  expect([phone.toasts, stored('F2_fchat_ME')]).toEqual([['对方不是您的好友'], []])
})

/**
 * The replies with which a session is renewed without the member. The login hands out token `t-2`
 * for the same member data, so a connection that carries `t-2` proves the renewal.
 */
const RENEWAL = {
  'NewLogin/initialData': { a: btoa(`${'048'.repeat(128)}101234567`) },
  'NewLogin/doLogin': { public_tk: 't-2', data: JSON.parse(signedIn.my_data) },
}
// Three ways to go on after a refusal. With 300 the session is renewed, and the member reads that
// the connection was lost, because the hub replaces the server's text. With 100 the login page
// opens. With 500 the session stays as it is, with token `t-1`.
test.each([
  [300, '登录已过期', '连接断开，请重试', 't-2'],
  [100, '您的账号已在其他设备登录', '您的账号已在其他设备登录', undefined],
  [500, '服务器出错', '服务器出错', 't-1'],
])('code %i stores nothing and gives the text back; the session is heeded', async (err_code, msg, told, token) => {
  const phone = testPhone({ store: signedIn, replies: RENEWAL, secrets: { login_credential: 'secret1' } })
  const { hub, server } = await openHub(phone)
  const room = await phone.visit('html/common/chat/new_chat', { d: { ...sender, ftk: 'F2' } })
  // The packet that the second message wants to take. A successful taking would rewrite this
  // record, so it must still be equal to `card` after the refusal.
  const card = { grant_id: 9, content_type: 12, content: '新年快乐', is_get: 0 }
  phone.phone.store.list('F2_fchat_ME').push(card)
  await room.type('消息', '你好')
  await room.tap('发送')
  // The typed text went out first and has number 0, so the taking of the packet has number 1. The
  // refusals below rely on that.
  await hub.fire('send_msg', { d: { ftk: 'F2', content_type: 13, content: '全民抢沐辰币', grant_id: 9 } })
  const refusal = { act: 'send_msg', err_code, msg }
  await server.say({ ...refusal, app_msg_id: 0 }, { ...refusal, app_msg_id: 1 })
  expect([room.field('消息').value, phone.toasts[0]]).toEqual(['你好', told])
  expect(JSON.parse(`${phone.stored('F2_fchat_ME')}`)).toEqual([card])
  await phone.pass(2000)
  const socket = phone.device.sockets.at(-1)
  // The test opens the socket itself, and then looks for the token in the first frame that the
  // socket has sent.
  socket?.onOpen?.()
  if (token) expect(Buffer.from(`${socket?.sent[0]}`, 'base64').toString()).toContain(token)
  else expect(phone.open).toContain('html-common-login-login_fic')
})

test('texts that an expired session refused are in the field again, in their order', async () => {
  const phone = testPhone({ store: signedIn, replies: { 'NewLogin/initialData': 'lost' } })
  const { server } = await openHub(phone)
  const room = await phone.visit('html/common/chat/new_chat', { d: { ...sender, ftk: 'F2' } })
  for (const text of ['一', '二', '三']) {
    await room.type('消息', text)
    await room.tap('发送')
  }
  // The refusals come in the order of sending, and each text is added below what the field already
  // holds. Put back in front instead, the texts would read 三, 二, 一.
  await server.say(
    ...[0, 1, 2].map((app_msg_id) => ({ act: 'send_msg', err_code: 300, msg: '登录已过期', app_msg_id })),
  )
  expect(room.field('消息').value).toBe('一\n二\n三')
})

test('coins that went out when the connection broke may have arrived: that is told, and nothing else', async () => {
  const { phone, hub, told } = await open()
  const room = await phone.blankPage('html-common-chat-new_chat')
  let moved = 0
  // The room has to hear that coins may have moved even though the result is unknown; `moved`
  // shows that it hears so exactly once.
  room.view.element.addEventListener('money-moved', () => moved++)
  await hub.fire('send_msg', { d: { ftk: 'F2', content_type: 12, content: '恭喜发财', coin_num: 8 } })
  phone.device.sockets[0].close()
  await phone.pass()
  expect(phone.dialogs.text).toContain('结果未知')
  // No `is_not_send` may reach the room: it would present the coins as not sent, and the member
  // might send them a second time.
  expect([told('is_not_send'), moved]).toEqual([[], 1])
})

test('coins stay in doubt until the server has taken the next ones: a wrong password says nothing of them', async () => {
  const { hub, server } = await open()
  // Leaves a doubt behind as if earlier coins had gone out and their answer never came.
  giveUp(expectCoins({ key: 'F2_fchat_ME' }))
  const left: number[] = []
  // `entries()` gives the index along with the answer. It can serve as `app_msg_id` because the
  // hub counts its messages from 0.
  for (const [app_msg_id, answer] of [
    { err_code: 1, msg: '密码错误' },
    { err_code: 0, id: 8 },
  ].entries()) {
    await hub.fire('send_msg', { d: { ...sender, ftk: 'F2', content_type: 12, content: '恭喜发财', coin_num: 8 } })
    await server.say({ act: 'send_msg', app_msg_id, create_time: at('10:00:00'), ...answer })
    left.push(doubtsAbout('coins F2_fchat_ME').length)
  }
  // The refusal says nothing about the earlier coins, so their doubt stays: 1. The accepted ones
  // clear it and leave none of their own: 0.
  expect(left).toEqual([1, 0])
})

test('who leaves right after sending finds the message later; then the connection ends', async () => {
  const { phone, hub, server, stored } = await open()
  await hub.fire('send_msg', { d: { ...sender, ftk: 'F2', content_type: 1, content: '先走了', is_self: 1 } })
  phone.phone.back()
  await phone.pass(1000)
  // The page is gone, but its socket lives on as long as an answer is owed.
  expect([hub.isOpen, phone.device.sockets.length]).toEqual([false, 1])
  await server.say({ act: 'send_msg', app_msg_id: 0, id: 8, create_time: at('10:00:00') })
  // The server said this before it heard the goodbye.
  await server.say(arriving('到家告诉我', '10:00:01'))
  await phone.pass(1000)
  // Three records are the time line, the sent text and the late arrival, which comes one second
  // later and so gets no time line of its own. Only after the answer may the socket go.
  expect([stored('F2_fchat_ME').length, phone.device.sockets.length]).toEqual([3, 0])
})

test('a connection that acknowledges nothing is dead: it is made anew, and the room hears of the text', async () => {
  const { phone, hub, told } = await open()
  const [dead] = phone.device.sockets
  await phone.blankPage('html-common-chat-new_chat')
  await hub.fire('send_msg', { d: { ...sender, ftk: 'F2', content_type: 1, content: '有人吗', is_self: 1 } })
  // One millisecond past twenty seconds of silence. The socket never reports that it has closed,
  // so the hub has to give it up by itself.
  await phone.pass(20_001)
  expect(told('is_not_send')).toMatchObject([['html-common-chat-new_chat', { d: { content: '有人吗' } }]])
  expect(phone.device.sockets).not.toContain(dead)
})

test('a text that was not taken waits in its room, also when that has closed: what became of it is told there', async () => {
  const { phone, hub } = await open()
  await hub.fire('send_msg', { d: { ...sender, ftk: 'F2', content_type: 1, content: '先走了', is_self: 1 } })
  phone.device.sockets[0].close()
  await phone.pass()
  // Drops what was said when the connection broke, so that the one toast expected below can only
  // come from the opening of the room.
  phone.toasts.length = 0
  const room = await phone.visit('html/common/chat/new_chat', { d: { ...sender, ftk: 'F2' } })
  expect([phone.toasts, room.field('消息').value]).toEqual([[UNSURE], '先走了'])
})

test('a text on its way as the session ends is back in its field', async () => {
  const { phone } = await open({ client_id: '1' })
  const room = await phone.visit('html/common/chat/new_chat', { d: { ...sender, ftk: 'F2' } })
  await room.type('消息', '明天见')
  await room.tap('发送')
  // The field is empty after sending, so the text found in it at the end was really put back, not
  // just left there.
  expect(room.field('消息').value).toBe('')
  phone.replies['any/call'] = { err_code: 100, msg: '请重新登录' }
  // The session ends through a request of another page, not through the chat. The request isn't
  // awaited, because only its effect on the text matters.
  void (await phone.blankPage()).ask('http://sappurl.test/any/call')
  await phone.pass(30_000)
  expect(room.field('消息').value).toBe('明天见')
})

test('what was on its way when the app ended is told in its room, once', async () => {
  const { phone: before, hub } = await open()
  const d = { ...sender, ftk: 'F2', is_self: 1 }
  await hub.fire('send_msg', { d: { ...d, content_type: 1, content: '到了吗' } })
  await hub.fire('send_msg', { d: { ...d, content_type: 12, content: '恭喜发财', coin_num: 8, old_code: 'proof' } })
  // Copies the store while both messages are still unanswered. Nothing is closed, so whatever the
  // next start has to know must already have been written when the messages went out.
  const store = Object.fromEntries(before.phone.store.keys().map((key) => [key, `${before.stored(key)}`]))
  // The coins are remembered over the end of the app, but their `old_code` must not reach the
  // store with them.
  expect(JSON.stringify(store)).not.toContain('proof')

  const phone = testPhone({ store })
  const openRoom = () => phone.visit('html/common/chat/new_chat', { d: { ...sender, ftk: 'F2' } })
  await openRoom()
  // The two kinds are told in different ways: the text by a toast and back in its field, the coins
  // by a dialog that has to be confirmed.
  expect([phone.toasts, phone.dialogs.text]).toEqual([[UNSURE], expect.stringContaining('结果未知')])
  await phone.dialogs.tap('知道了')
  phone.phone.pages.close(phone.phone.pages.find('html-common-chat-new_chat')!)
  const room = await openRoom()
  // `toasts` goes on collecting, so a single UNSURE after the second opening means that nothing
  // was told again. The draft stays, as nobody has sent or deleted it.
  expect([room.field('消息').value, phone.toasts, phone.dialogs.has('知道了')]).toEqual(['到了吗', [UNSURE], false])
})

test('a message that comes twice is there once', async () => {
  const { server, stored, unread } = await open()
  await server.say(arriving('在吗', '10:00:00'), arriving('在吗', '10:00:00'))
  // Two records are the time line and one message. The repeat is neither stored nor counted.
  expect([stored('F2_fchat_ME').length, unread()]).toEqual([2, [1]])
})

test('what arrives while a room is loading counts, when the member leaves before it is drawn', async () => {
  const { phone, server, unread } = await open()
  const loading = phone.visit('html/common/chat/new_chat', { d: { ...sender, ftk: 'F2' } })
  const socket = phone.device.sockets[0]
  // Goes to the socket directly, without an `await` before the room is closed: the room is still
  // loading when the message arrives and gone before it can show it.
  socket.onText?.(`xy${Buffer.from(JSON.stringify(arriving('在吗', '10:00:00'))).toString('base64')}z`)
  phone.phone.pages.close(phone.phone.pages.find('html-common-chat-new_chat')!)
  await server.say()
  // The visit may fail because its page was closed under it, which isn't what is tested here.
  await loading.catch(() => {})
  expect(unread()).toEqual([1])
})

test('a challenge that is refused is told', async () => {
  const { phone, hub, server, told } = await open()
  await phone.blankPage('html-common-chat-new_chat')
  await hub.fire('get_code', { datas: { ftk: 'F2', content_type: 12, content: '', coin_num: 8 } })
  await server.say({ act: 'get_code', err_code: 1, msg: '操作过于频繁' })
  expect([phone.toasts, told('get_code')]).toEqual([['操作过于频繁'], []])
})

test('what the server had not acknowledged when the connection closed goes back to the room', async () => {
  const { phone, hub, server, told } = await open()
  await phone.blankPage('html-common-chat-new_chat')
  for (const content of ['到了', '丢了']) await hub.fire('send_msg', { d: { ftk: 'F2', content_type: 1, content } })
  // Settles only the first text. The second has gone out without an answer when the socket closes.
  await server.say({ act: 'send_msg', app_msg_id: 0, id: 1, create_time: at('10:00:00') })
  phone.device.sockets[0].close()
  await phone.pass()
  await hub.fire('send_msg', { d: { ftk: 'F2', content_type: 1, content: '没发出' } })
  // The two texts are lost in different ways: '丢了' went out and may have arrived, so the member
  // reads that this is uncertain; '没发出' was written with the connection down and never left, so it
  // can be sent again without a double.
  expect(told('is_not_send')).toMatchObject([
    ['html-common-chat-new_chat', { msg: '连接断开，不确定消息是否已发出', d: { content: '丢了' } }],
    ['html-common-chat-new_chat', { msg: '连接断开，请重试', d: { content: '没发出' } }],
  ])
})

test('a packet whose taking has no answer may have been taken: nobody reads that it failed', async () => {
  const { phone, hub } = await open()
  await hub.fire('send_msg', { d: { ftk: 'F2', content_type: 13, content: '全民抢沐辰币', grant_id: 9 } })
  phone.device.sockets[0].close()
  await phone.pass()
  expect(phone.toasts).toEqual(['连接断开，不确定是否已领取，请再领取一次'])
})

test('the line that somebody took a packet takes none when it is forwarded: no text turns into a packet', async () => {
  const said = { content_type: 1, content: '你好', create_time: at('09:00:00') }
  const { hub, server, stored } = await open({ F2_fchat_ME: JSON.stringify([said]) })
  // Neither this line nor the stored text has a `grant_id`. A search for the packet that compared
  // the two missing values would find the text and rewrite it.
  await hub.fire('send_msg', { d: { ftk: 'F2', content_type: 13, content: '李强领取了您的红包' } })
  await server.say({ act: 'send_msg', app_msg_id: 0, err_code: 2, msg: '红包不存在' })
  expect(stored('F2_fchat_ME')).toEqual([said])
})

test.each([
  [0, '领取成功'],
  [2, '红包已被抢完'],
])('a packet is taken with code %i, and its record shows that', async (err_code, msg) => {
  const packet = {
    content_type: 12,
    content: '新年快乐',
    grant_id: 9,
    is_get: 0,
    is_self: 0,
    create_time: at('09:00:00'),
  }
  const { phone, hub, server, stored, told } = await open({ F2_fchat_ME: JSON.stringify([packet]) })
  await phone.blankPage('html-common-chat-new_chat')
  await hub.fire('send_msg', { d: { ftk: 'F2', content_type: 13, content: '全民抢沐辰币', grant_id: 9 } })
  await server.say({ act: 'send_msg', app_msg_id: 0, err_code, msg, create_time: at('10:00:00') })
  // The record keeps its content_type 12 and `is_self` 0, takes over the content of the message
  // that took it, and gets `is_get` 1. The list must still have one entry: the taking isn't stored
  // as a message. Code 2 has the same effect, since an empty packet can't be taken later either.
  const taken = { ftk: 'F2', content_type: 12, content: '全民抢沐辰币', grant_id: 9, is_get: 1, is_self: 0 }
  expect(stored('F2_fchat_ME')).toMatchObject([taken])
  expect(told('send_msg').at(-1)).toMatchObject(['html-common-chat-new_chat', { content_type: 12, d: taken }])
  expect(phone.toasts).toEqual([msg])
})

test('a rating marks its request as answered and leaves no message', async () => {
  const { hub, server, stored, told } = await open()
  await server.say(arriving('', '09:59:00', { content_type: 16, score_id: 4 }))
  await hub.fire('send_msg', { d: { ftk: 'F2', content_type: 17, content: '已评价', score_id: 4, score: 5 } })
  await server.say({ act: 'send_msg', app_msg_id: 0, msg: '感谢评价', create_time: at('10:00:00') })
  // `slice(1)` skips the time line. The request arrived with empty content, so its text comes from
  // the hub; `is_use` marks it as answered, and the rating itself adds no record.
  expect(stored('F2_fchat_ME').slice(1)).toMatchObject([
    { content: expect.stringContaining('点击评价'), score_id: 4, is_use: 1 },
  ])
  expect(told('send_msg')).toHaveLength(0) // no room is open
})

test('what came while the member was away stands after what was there, once, in its order', async () => {
  const at3 = (minute: number) => at(`10:0${minute}:00`)
  const record = (id: number, minute: number, content_type = 1) => ({
    id,
    content_type,
    content: `${id}`,
    create_time: at3(minute),
    platform_id: 1,
  })
  const known = { ...record(1, 0), msg_id: 1, is_self: 0 }
  const batch = { ftk: 'F2', mark_name: '李强', avatar_img: 'a.png', mobile: '138' }
  const data = [record(1, 0), record(2, 2, 9), record(3, 2), record(4, 5)]
  // The batch repeats message 1, which the phone already has. The counts come as a number, as a
  // string and not at all, and each has to be added correctly.
  const missed = { fdata: [{ ...batch, data }], fcount: 1, gcount: '2', scount: undefined }
  const { stored, unread, badge } = await open({ F2_fchat_ME: JSON.stringify([known]) }, missed)
  // Message 1 stands once. Messages 2 and 3 come two minutes after it and get no time line,
  // message 4 comes three minutes after those and gets one.
  expect(stored('F2_fchat_ME').map((one: { content: string }) => one.content)).toEqual(['1', '2', '3', '刚刚', '4'])
  // Three new messages are unread. The badge adds the requests to them: 3 + 1 + 2 = 6, with
  // nothing for the missing `scount`.
  expect([unread(), badge()]).toEqual([[3], { num: 6 }])
})

test('what is said before the older messages have come stands after them', async () => {
  const { phone, server, stored, unread } = await open()
  phone.device.sockets[0].close()
  await phone.pass(4000)
  phone.device.sockets[0].onOpen?.()
  // After `connect` the hub holds back what arrives live until `all_msg` has come. Stored at once,
  // 三 and 四 would stand before the older 一 and 二.
  await server.say({ act: 'connect' }, arriving('三', '10:00:03', { id: 3 }), arriving('四', '10:00:04', { id: 4 }))
  const record = (id: number, content: string) => ({ id, content, content_type: 1, create_time: at(`10:00:0${id}`) })
  // The server doesn't know yet that the last one has arrived.
  const data = [record(1, '一'), record(2, '二'), record(4, '四')]
  await server.say({ act: 'all_msg', fdata: [{ ftk: 'F2', data }] })
  // 四 is in the batch and among the held messages but is stored and counted once; 三 came only live
  // and still finds its place before it.
  expect(stored('F2_fchat_ME').map(({ content }: { content: string }) => content)).toEqual(['刚刚', ...'一二三四'])
  expect(unread()).toEqual([4])
})

test('what is said before the older messages have come is kept when the connection breaks', async () => {
  const { phone, server, stored } = await open()
  phone.device.sockets[0].close()
  await phone.pass(4000)
  phone.device.sockets[0].onOpen?.()
  await server.say({ act: 'connect' }, arriving('在吗', '10:00:00'))
  phone.device.sockets[0].close()
  await phone.pass()
  // `all_msg` never came, so what was held must be written when the connection closes: a time line
  // and the text.
  expect(stored('F2_fchat_ME')).toHaveLength(2)
})

test('a picture that an expired session refused goes out again by itself', async () => {
  const phone = testPhone({ store: signedIn, replies: RENEWAL, secrets: { login_credential: 'secret1' } })
  const { hub, server } = await openHub(phone)
  const d = { ...sender, ftk: 'F2', content_type: 2, content: 'upload/7.jpg', is_self: 1 }
  await hub.fire('send_msg', { d })
  await server.say({ act: 'send_msg', err_code: 300, msg: '登录已过期', app_msg_id: 0 })
  await server.connect()
  // The picture goes out under a new number, 1, after the requests with which the hub begins a
  // connection, so it is the last thing heard. Unlike a text it has no field to return to, and the
  // member reads nothing about it.
  expect([phone.toasts, server.heard.at(-1)]).toEqual([[], { ...d, act: 'send_msg', app_msg_id: 1 }])
})

test('nothing that others send takes along what else came while the member was away', async () => {
  const text = (content: string, more = {}) => ({
    id: 8,
    content,
    content_type: 1,
    create_time: at('10:00:00'),
    ...more,
  })
  const names = ['id', 'content', 'content_type', 'create_time', 'grant_id', 'score_id', 'avatar_img', 'mark_name']
  // Each odd value comes as a whole record and also in each of the named fields of an otherwise
  // good one. Good texts stand before and after them in the batch, so a hub that stops at the
  // first odd one loses 晚上见.
  const odd = ODD_VALUES.flatMap((value) => [value, ...names.map((name) => text('', { [name]: value }))])
  const strange = [...ODD_VALUES, ...ODD_VALUES.map((value) => ({ ftk: 'F3', mark_name: value, data: value }))]
  const fdata = [...strange, { ftk: 'F2', ...friend, data: [text('在吗'), ...odd, text('晚上见')] }]
  const { hub, server, stored } = await open({}, { fdata, gdata: strange })
  await server.say(...odd.map((one) => ({ ...arriving('', '10:00:00'), ...(one as object) })))
  await server.say(arriving('到了', '10:00:00'))
  const texts = stored('F2_fchat_ME').map(({ content }: { content: unknown }) => content)
  // Odd records may be stored or dropped; only the loss of a good text fails the test.
  expect(texts).toEqual(expect.arrayContaining(['在吗', '晚上见', '到了']))
  expect(hub.text).toContain('李强到了')
})

test('10,000 missed messages arrive whole and once, also when the member leaves meanwhile', async () => {
  const data = Array.from({ length: 10_000 }, (_, id) => ({
    id: id + 1,
    content_type: 1,
    content: `${id}`,
    create_time: at('10:00:00'),
  }))
  const { phone, server } = await open()
  const missed = { act: 'all_msg', fdata: [{ ftk: 'F2', data }] }
  // Not awaited, so that the member leaves while the batches are still being handled. The same
  // batch comes twice to show that the repeat adds nothing.
  void server.say(missed, missed)
  phone.phone.back()
  await phone.pass()
  const list = phone.phone.store.list<{ content: string }>('F2_fchat_ME')
  // 10,000 messages and one time line make 10,001 records, so index 10,000 is the last one, with
  // content '9999'.
  expect([list.length, list.at(10_000)?.content]).toEqual([10_001, '9999'])
})

test('what has come is stored, and counts as answered, though hub and connection close in the same moment', async () => {
  const { phone, hub, server, stored } = await open()
  const room = await phone.blankPage('html-common-chat-new_chat')
  const lost: unknown[] = []
  room.on('is_not_send', (event) => lost.push(event))
  await hub.fire('send_msg', { d: { ...sender, ftk: 'F2', content_type: 1, content: '收到了吗', is_self: 1 } })
  // Not awaited: the answer has arrived but isn't handled yet when socket and page close. The hub
  // notes at the close what is still open, but gives it up only after the last received frame has
  // been handled, and by then this message is answered.
  void server.say({ act: 'send_msg', app_msg_id: 0, id: 8, create_time: at('10:00:00') }, arriving('收到', '10:00:01'))
  phone.device.sockets[0].onClose?.()
  phone.phone.pages.close(phone.phone.pages.find('html-common-new_msg')!)
  await phone.pass(100)
  expect(stored('F2_fchat_ME').map(({ content }: { content: string }) => content)).toEqual(['刚刚', '收到了吗', '收到'])
  expect(lost).toEqual([])
})

test.each([
  ['', []],
  [', also when it waits for what was missed', [{ act: 'connect' }]],
])('what has come when the app ends is stored before it has ended%s', async (_, before) => {
  const { phone, server } = await open()
  await server.say(...before)
  const frame = Buffer.from(JSON.stringify(arriving('在吗', '10:00:00'))).toString('base64')
  phone.device.sockets[0].onText?.(`xy${frame}z`)
  dispatchEvent(new Event('pagehide'))
  // Each turn lets only promise callbacks run, so storing must not depend on a timer, or the
  // message would be gone with the app.
  for (let step = 0; step < 20; step++) await undefined // no timer runs any more
  expect(phone.stored('F2_fchat_ME')).toContain('在吗')
})

test('several messages are forwarded with the numbers that the server gives them', async () => {
  const { hub, server, stored } = await open()
  const all_data = [1, 2, 3].map((msg_id) => ({ msg_id, content_type: 1, content: `第${msg_id}`, is_self: 0 }))
  await hub.fire('trans_msg', { d: { ids: '1,2,3', gtk: 'G1', is_friends: 1 }, all_data })
  // The records in `all_data` stay on the phone; the server gets only their numbers. The hub needs
  // them again when the answer brings the new numbers.
  expect(server.heard.at(-1)).toEqual({ act: 'trans_msg', ids: '1,2,3', gtk: 'G1', is_friends: 1 })
  await server.say({
    act: 'trans_msg',
    ids: '1,2,3',
    ids2: '11,12,13',
    group_name: '读书会',
    create_time: at('10:00:00'),
  })
  // `ids` and `ids2` are paired by place: 1 becomes '11', 2 becomes '12'. The new numbers are
  // strings because they are cut from a list, and `is_self` has turned from 0 to 1. The answer
  // doesn't name the group, so G1 comes from the event that asked.
  expect(stored('G1_gchat_ME').map((one: object) => Object.values(one))).toEqual([
    ['11', 1, '第1', 1],
    ['12', 1, '第2', 1],
    ['13', 1, '第3', 1],
  ])
  expect(stored('groupList_ME')).toMatchObject([{ gtk: 'G1', group_name: '读书会', content: '第3', un_read: 0 }])
})

test('what is forwarded to two friends stands with each of them, however late the answers come', async () => {
  const { hub, server, stored } = await open()
  const all_data = [{ msg_id: 1, content_type: 1, content: '好的' }]
  for (const ftk of ['F2', 'F3']) await hub.fire('trans_msg', { d: { ids: '1', ftk, is_friends: 1 }, all_data })
  // Both answers are alike apart from `ids2` and don't say whose they are. The hub gives an answer
  // to the oldest open request with the same `act`, so '11' belongs to F2 and '12' to F3.
  for (const ids2 of ['11', '12']) await server.say({ act: 'trans_msg', ids: '1', ids2, create_time: at('10:00:00') })
  const numbers = (ftk: string) => stored(`${ftk}_fchat_ME`).map(({ msg_id }: { msg_id: string }) => msg_id)
  expect([numbers('F2'), numbers('F3')]).toEqual([['11'], ['12']])
})

test('a hidden conversation comes back with its next message and the old count', async () => {
  const { hub, phone, server, unread, badge } = await open()
  await server.say(...['1', '2', '3'].map((text) => arriving(text, '10:00:00')))
  await hub.tap('删除')
  await phone.dialogs.tap('确定')
  await phone.pass(30)
  // The hidden row keeps its count of 3 in the store, but the badge leaves it out. The next
  // message therefore brings the row back with 3 + 1 = 4.
  expect([hub.has('李强'), badge()]).toEqual([false, { num: 0 }])
  await server.say(arriving('还在吗', '10:01:00'))
  expect([hub.has('李强'), unread()]).toEqual([true, [4]])
})

test('what is written as the phone wakes goes out once, after what was missed has come', async () => {
  const { phone, hub, server, stored } = await open()
  const old = phone.device.sockets[0]
  phone.device.wake()
  // Written when the old socket is already given up and the new one isn't open, so the text has to
  // wait in the hub.
  await hub.fire('send_msg', { d: { ...sender, ftk: 'F2', content: '刚醒', content_type: 1, is_self: 1 } })
  await phone.pass(200)
  expect(phone.device.sockets).toHaveLength(1)
  expect(phone.device.sockets[0]).not.toBe(old)
  const missed = [{ id: 8, content: '在吗', content_type: 1, create_time: at('10:00:00') }]
  await server.connect({ fdata: [{ ftk: 'F2', ...friend, data: missed }] })
  // `others` must be empty: the text may not go out on the old socket and the new one, nor twice
  // on the new one.
  const [own, ...others] = server.heard.filter(({ act }) => act === 'send_msg')
  expect([own.content, others]).toEqual(['刚醒', []])
  await server.say({ act: 'send_msg', app_msg_id: own.app_msg_id, id: 9, create_time: at('10:00:01') })
  // Leaves out the time lines, so that only the order of the two texts is compared.
  const said = stored('F2_fchat_ME').filter(({ content_type }: { content_type: number }) => content_type === 1)
  expect(said.map(({ content }: { content: string }) => content)).toEqual(['在吗', '刚醒'])
})
