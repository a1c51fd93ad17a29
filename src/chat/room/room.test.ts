/*
 * Checks the rooms for friends and groups from outside: by what they show, what they fire at the
 * hub, and what is left in the store. Tests that use `open` have a blank page for a hub, so they
 * store messages and fire the hub's answers themselves. Those that use `openHub` let a hub run and
 * speak for the server instead. Time goes on with `phone.pass`, which has to come before a look at
 * anything that the room draws with a delay.
 */
import { expect, test, vi } from 'vitest'
import { type TestPhone, testPhone } from '../../testing'
import { openHub, signedIn } from '../testing'

/**
 * `mobile` is left out here because `open_fchat` is compared exactly and must not carry it, while
 * a text to a friend must.
 */
const FRIEND = { ftk: 'F2', mark_name: '李强', nick_name: '大强', true_name: '李强', area: '上海市', platform_id: 1 }
const friend = { ...FRIEND, avatar_img: '', mobile: '138' }
const group = { gtk: 'G1', group_name: '读书会', group_img: '5.png', group_notice: '每周一本' }
const [HUB, ROOM] = ['html-common-new_msg', 'html-common-chat-new_chat']

/**
 * `more` comes last, so it can replace every default, also with undefined as for a time line.
 */
const message = (content: string, more: object = {}) => ({
  content_type: 1,
  content,
  create_time: '2026-12-31 09:00:00',
  is_self: 0,
  msg_id: 1,
  ...more,
})
/**
 * The number in the text equals `msg_id` and is one more than the place in the store. `shownIn`
 * reads it back from the screen.
 */
const many = (count: number) => Array.from({ length: count }, (_, i) => message(`第${i + 1}句`, { msg_id: i + 1 }))

/** A room whose hub is an empty page: the test speaks for it. */
async function open(records: object[] = [], d: object = friend, more: Parameters<typeof testPhone>[0] = {}) {
  // Having a `gtk` decides it. A friend's data that carries a group's fields as well would open
  // the group room here.
  const isGroup = 'gtk' in d
  // It has to be the key that the room builds from the friend or group, its side and the member's
  // own `friends_tk`; otherwise the room would open empty.
  const key = isGroup ? 'G1_gchat_ME' : 'F2_fchat_ME'
  // `store` stands after `more` and replaces a store given there. Without records the key is left
  // out altogether, which is why `stored` falls back to an empty list.
  const phone = testPhone({
    ...more,
    store: { ...signedIn, ...(records.length && { [key]: JSON.stringify(records) }) },
  })
  // The hub's page comes first, since the room already tells it something while opening.
  await phone.blankPage(HUB)
  const room = await phone.visit(`html/common/chat/new_${isGroup ? 'g' : ''}chat`, { d })
  await phone.pass(1) // what was drawn in the same moment hears no tap
  // The payloads of one event in the order they were fired. An empty list means that it wasn't
  // fired.
  const told = (event: string) => phone.events.filter((one) => one.event === event).map(({ payload }) => payload)
  const stored = () => JSON.parse(phone.stored(key) ?? '[]')
  // `add` writes to the store as the hub would. The room takes no notice until an event such as
  // `get_one_msg` makes it read on.
  return { phone, room, told, stored, add: (record: object) => phone.phone.store.list(key).push(record) }
}
/**
 * Turns the wheel instead of pulling with a finger. Only a turn upwards counts, and only after a
 * rest of more than 200 ms, so two pulls without the wait would be one.
 */
const pull = async (phone: TestPhone, room: { element: HTMLElement }) => {
  await phone.pass(4000) // an older toast is gone, and the wheel has rested
  room.element.querySelector('.messages')?.dispatchEvent(new WheelEvent('wheel', { deltaY: -40, bubbles: true }))
  await phone.pass(400)
}
/**
 * The event that a long press ends in is sent directly, so no time for holding has to pass.
 */
const hold = async (phone: TestPhone, room: { target: (name: string) => HTMLElement }, text: string) => {
  room.target(text).dispatchEvent(new MouseEvent('contextmenu', { bubbles: true }))
  await phone.pass()
}
/**
 * Gives the numbers in the order of the screen, so a comparison also finds messages that are
 * doubled or out of order.
 */
const shownIn = (room: { text: string }) => [...room.text.matchAll(/第(\d+)句/g)].map(([, number]) => Number(number))

test('a room shows the newest 21 messages, tells the hub, and older ones with each pull', async () => {
  // Opened with two unread messages: the room reports that count as `old_read` and sets `un_read`
  // to 0.
  const { phone, room, told } = await open(many(50), { ...friend, un_read: 2 })
  // The page begins at place 50 - 21 = 29, and place 29 holds message 30.
  expect(shownIn(room)).toEqual(Array.from({ length: 21 }, (_, i) => i + 30))
  expect(told('open_fchat')).toEqual([
    {
      datas: {
        ...FRIEND,
        avatar_img: '',
        un_read: 0,
        old_read: 2,
        content: '第50句',
        content_type: 1,
        create_time: '2026-12-31 09:00:00',
        is_self: 0,
      },
    },
  ])
  // This pull moves the start from place 29 to 8, which makes 42 messages. The next finds only the
  // 8 that are left.
  await pull(phone, room)
  expect(shownIn(room).length).toBe(42)
  await pull(phone, room)
  expect(shownIn(room)).toEqual(Array.from({ length: 50 }, (_, i) => i + 1))
  // Nothing is left for these two pulls, and together they may give only one toast.
  await pull(phone, room)
  await pull(phone, room)
  expect(phone.toasts).toEqual(['没有更多数据了']) // in a conversation of two once, in a group at every pull
})

test('deleted messages never show or count', async () => {
  // Every second message is deleted, so 15 remain. The newest 21 stored give just 10 of them; the
  // room must read on through the other 9 for the last 5, without a pull.
  const records = many(30).map((one, i) => (i % 2 ? { ...one, is_ddel: 1 } : one))
  expect(shownIn((await open(records)).room)).toHaveLength(15)
})

test('an empty conversation opens with a friend, and stays untold for a group', async () => {
  const { told } = await open()
  expect(told('open_fchat')).toMatchObject([{ datas: { content: '', content_type: 0, ftk: 'F2' } }])
  // With nothing stored, a group's room fires `coins_asked` instead of `open_gchat`.
  expect((await open([], group)).told('open_gchat')).toEqual([])
})

test('two quick messages both show, once each; one for somebody else goes back to the hub', async () => {
  const { phone, room, told, add } = await open(many(1))
  // Both are stored and announced without time passing between them. The first reading may find
  // both, and the second must then add nothing.
  for (const text of ['第2句', '第3句']) {
    add(message(text))
    phone.phone.pages.fire(phone.phone.pages.find(ROOM), 'get_one_msg', { change_data: { ftk: 'F2', content: text } })
  }
  // F3 isn't the friend of this room, so the room hands the data back unchanged as `change_data`
  // and draws nothing.
  await room.fire('get_one_msg', { change_data: { ftk: 'F3', content: '别人的' } })
  await phone.pass(30)
  expect(shownIn(room)).toEqual([1, 2, 3])
  expect(told('change_data')).toEqual([{ change_data: { ftk: 'F3', content: '别人的' } }])
})

test('a text goes out with its line breaks, and shows once the server has it', async () => {
  const { phone, room, told, add } = await open()
  // The markup is typed on purpose: it must travel and be shown as plain characters, while the
  // line break becomes "<br/>".
  await room.type('消息', '你好\n<b>在吗</b>')
  await room.tap('发送')
  const { avatar_img, mobile } = friend
  const d = { ...FRIEND, avatar_img, mobile, content: '你好<br/><b>在吗</b>', content_type: 1, is_self: 1 }
  // A loose match, because the message also carries `unanswered`, whose value the test can't know.
  expect(told('send_msg')).toMatchObject([{ d }])
  // Straight after the tap the field is empty and there is no bubble yet: the room waits for the
  // server.
  expect([room.field('消息').value, room.has('更多'), room.element.querySelector('.bubble')]).toEqual(['', true, null])

  // The order matters: the answer only makes the room read what was stored since, so the record
  // must be there before the event.
  add(message(d.content, { is_self: 1 }))
  await room.fire('send_msg', { content_type: '1', d })
  await phone.pass(30)
  // `textContent` still has the tags as characters, which proves that they weren't taken for
  // markup.
  expect(room.element.querySelector('.bubble')?.textContent).toBe('你好\n<b>在吗</b>')
})

test('a text that could not be sent is in the field again, before what was typed since', async () => {
  const { phone, room } = await open()
  await room.type('消息', '没发出')
  await room.tap('发送')
  await room.type('消息', '下一句')
  // `d` must name the friend and the kind. The room ignores a refused text that belongs to another
  // conversation.
  await room.fire('is_not_send', { msg: '连接断开，请重试', d: { ...friend, content_type: 1, content: '没发出' } })
  expect([room.field('消息').value, phone.toasts]).toEqual(['没发出\n下一句', ['连接断开，请重试']])
})

test('however the room closes, the hub hears of it', async () => {
  const { phone, told } = await open(many(1), group)
  // Closed from outside rather than with the back key, as the notice hangs on the end of the page
  // and not on a way of leaving it.
  phone.phone.pages.close(phone.phone.pages.find('html-common-chat-new_gchat')!)
  expect(told('close_gchat')).toHaveLength(1)
})

// The empty rows stand for no menu at all: a packet and a line that nobody wrote are among the
// fixed kinds.
test.each([
  ['转发 复制 多选 删除', message('你好')],
  ['转发 保存到本地 多选 删除 识别图中二维码', message('a.jpg', { content_type: 2 })],
  ['', message('恭喜发财', { content_type: 12, grant_id: 9, is_get: 0 })],
  ['', message('对方加入了群聊', { content_type: 9 })],
])('the menu of a message has: %s', async (entries, record) => {
  const { phone, room } = await open([record])
  room.element.querySelector('[data-place] *')?.dispatchEvent(new MouseEvent('contextmenu', { bubbles: true }))
  await phone.pass()
  const menu = room.element.querySelector('[aria-label=消息操作]')
  expect([...(menu?.querySelectorAll('button') ?? [])].map((button) => button.textContent).join(' ')).toBe(entries)
})

/**
 * A time belongs to nobody, so `is_self` is taken away from it.
 */
const time = message('刚刚', { content_type: 100, is_self: undefined })
const gone = message('早删了', { is_ddel: 1 })
// The marks follow the order of the store. With a friend, the message deleted earlier is passed
// over and the time goes, too. In a group the time goes only when it stands directly before the
// deleted message, so in the second row it stays.
test.each([
  ['a friend', friend, [time, gone, message('你好')], [1, 1, 1]],
  ['a group', group, [time, gone, message('你好')], [undefined, 1, 1]],
  ['a group', group, [time, message('你好')], [1, 1]],
])('with %s a deleted message takes its time along when that was for it alone', async (_whom, d, records, marks) => {
  const { phone, room, stored } = await open(records, d)
  await hold(phone, room, '你好')
  await room.tap('删除')
  // Deleting marks a record and leaves it in the list, so the places of the others don't shift.
  expect(stored().map(({ is_ddel }: { is_ddel?: number }) => is_ddel)).toEqual(marks)
  expect(room.has('你好')).toBe(false)
})

test('by key a text has its menu, too, which gives the focus back', async () => {
  const { phone, room } = await open([message('你好')])
  const text = room.element.querySelector<HTMLElement>('[data-place] p')
  text?.focus()
  text?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }))
  await phone.pass()
  // The first entry of the menu has the focus, so the keys can go on from there.
  expect(document.activeElement?.textContent).toBe('转发')
  // The back key closes the menu here, not the room, and the text must have the focus again
  // afterwards.
  phone.phone.back()
  await phone.pass(200)
  expect(document.activeElement).toBe(text)
})

test('chosen messages are forwarded together; packets and lines cannot be chosen', async () => {
  // Two records must get no tick: the packet because of its kind, the last one because it has no
  // number from the server.
  const records = [...many(3), message('红包', { content_type: 12 }), message('无号', { msg_id: undefined })]
  const { phone, room } = await open(records)
  await hold(phone, room, '第1句')
  await room.tap('多选')
  await phone.pass(1)
  const ticks = [...room.element.querySelectorAll<HTMLElement>('[role=checkbox]')]
  expect(ticks).toHaveLength(3)
  // Ticked in the order 3, 1, but forwarded as "1,3": the order of the conversation counts, not
  // that of the taps.
  for (const place of [2, 0]) ticks[place].click()
  await room.tap('逐条转发')
  expect(phone.phone.pages.find('html-common-chat-all_forward')?.extras).toMatchObject({
    msg: { ftk: 'F2', platform_id: 1, data: '1,3', all_data: [{ content: '第1句' }, { content: '第3句' }] },
    is_friends: 1,
  })
})

// Kinds and `type_id` come as numbers or as texts, and both must work. The last row has an address
// that isn't of the web, so its tap must leave the room on top.
test.each([
  [{ content_type: 20, content: { type_id: '1', id: 7, title: '公告' } }, 'html-common-notice-details', { index: 7 }],
  [
    { content_type: '22', content: { type_id: 0, id: 3, title: '说明会' } },
    'html-common-meeting-metting_now-new_detail',
    { _id: 3, type: 0 },
  ],
  [{ content_type: 20, content: { type_id: 2, _url: 'javascript:alert(1)', title: '新闻' } }, undefined, undefined],
])('a tap on the card %j', async (record, id, extras) => {
  const { phone, room } = await open([message('', record)])
  await room.tap(record.content.title)
  expect(phone.open.at(-1)).toBe(id ?? ROOM)
  if (id) expect(phone.phone.pages.find(id)?.extras).toEqual(extras)
})

test('a picture is sent by the name that the server gives it; a refused one is told', async () => {
  // The message must carry this name from the reply, while the picture's data goes only into the
  // upload.
  const replies: Record<string, object> = { 'UploadFile/index': { file_name: 'upload/7.jpg' } }
  const { phone, room, told } = await open([], friend, { replies })
  phone.device.pictures = [new Blob(['图'], { type: 'image/jpeg' })]
  await room.tap('更多')
  await room.tap('相册')
  // Reading the picture doesn't end with the phone's clock, so the test asks again and again until
  // the upload has begun.
  await vi.waitFor(() => expect(phone.requests).toHaveLength(1))
  await phone.pass()
  expect(phone.requests[0].fields).toMatchObject({ content_type: '2', content: 'data:image/jpeg;base64,5Zu+' })
  expect(told('send_msg')).toMatchObject([{ d: { content_type: 2, content: 'upload/7.jpg', ftk: 'F2', is_self: 1 } }])
})

test('who leaves while a picture goes up reads that it was not sent', async () => {
  // A reply that never comes keeps the upload unfinished at the moment of leaving.
  const { phone, room } = await open([], friend, {
    replies: { 'UploadFile/index': () => new Promise<object>(() => {}) },
  })
  phone.device.pictures = [new Blob(['图'], { type: 'image/jpeg' })]
  await room.tap('更多')
  await room.tap('相册')
  await vi.waitFor(() => expect(phone.requests).toHaveLength(1))
  phone.phone.back()
  expect(phone.toasts).toEqual(['图片或语音还没有发完，没有发出'])
})

test('a hub and its room: what arrives live shows in the room and is read', async () => {
  const phone = testPhone({ store: signedIn })
  const { server } = await openHub(phone)
  const room = await phone.visit('html/common/chat/new_chat', { d: friend })
  const arriving = { act: 'recv_msg', id: 1, stk: 'F2', ...friend, ...message('在吗') }
  // Two messages arrive in one go, and both have to show in their order.
  await server.say(arriving, { ...arriving, content: '好的' })
  await phone.pass(30)
  expect(room.text).toContain('在吗好的')
  // The list of friends counts nothing as unread, because the conversation was open when the
  // messages came.
  expect(JSON.parse(`${phone.stored('friendList_ME')}`)).toMatchObject([{ un_read: 0, content: '好的' }])
})

test.each([
  ['a friend', 'new_chat', friend],
  ['a group', 'new_gchat', group],
])(
  'a packet on its way to %s shows in the room that is opened meanwhile, without any message',
  async (_whom, path, d) => {
    const phone = testPhone({ store: signedIn })
    const { hub, server } = await openHub(phone)
    // The hub gets the packet before there is a room. The room can only learn of it from the hub,
    // by `coins_sent`.
    await hub.fire('send_msg', { d: { ...d, content_type: 12, content: '恭喜发财', coin_num: 8, is_self: 1 } })
    const room = await phone.visit(`html/common/chat/${path}`, { d })
    expect(room.text).toContain('恭喜发财金币正在发送…')
    await server.say({ act: 'send_msg', app_msg_id: 0, id: 5, data: 9, create_time: '2026-12-31 09:00:00' })
    await phone.pass(30)
    // The greeting stays, now as a stored message, while the note that it is being sent goes away
    // with the answer.
    expect([room.has('恭喜发财'), room.has('正在发送…')]).toEqual([true, false])
  },
)

test('a text that waits for the hub to connect is in the field again when the hub starts over', async () => {
  // No hub is opened beforehand: the text is sent while nothing is connected.
  const phone = testPhone({ store: signedIn })
  const room = await phone.visit('html/common/chat/new_chat', { d: friend })
  await room.type('消息', '在吗')
  await room.tap('发送')
  await phone.pass(500)
  // This makes the hub start over. The text was noted in the store before it was handed over, so
  // it can be given back to the field.
  phone.phone.pages.fire(phone.phone.pages.find(HUB), 'loginSuccess')
  await phone.pass(500)
  expect([room.field('消息').value, phone.toasts]).toEqual(['在吗', ['连接断开，请重试']])
})

test('after a reconnect the open room shows what was missed, and its conversation stays read', async () => {
  const phone = testPhone({ store: signedIn })
  const { server } = await openHub(phone)
  const room = await phone.visit('html/common/chat/new_chat', { d: friend })
  phone.device.sockets[0].close()
  // Leaves the hub time to connect again before the server answers with what was missed.
  await phone.pass(2000)
  const batch = { ftk: 'F2', mark_name: '李强', data: [message('离线时说的', { id: 5 })] }
  await server.connect({ fdata: [batch] })
  await phone.pass(30)
  expect(room.text).toContain('离线时说的')
  expect(JSON.parse(`${phone.stored('friendList_ME')}`)).toMatchObject([{ un_read: 0 }])
})

test.each([
  ['a friend', friend],
  ['a group', group],
])('nothing that %s sends can lock the conversation', async (_whom, d) => {
  // Contents in shapes that a room doesn't expect: a title that is an object, a `type_id` that
  // can't be turned into text, null, a list.
  const odd = [{}, { title: {} }, { type_id: { toString: 0 } }, null, [1]]
  const records = [1, 2, 3, 8, 12, 20, 21, 22].flatMap((content_type) =>
    odd.map((content) => message('', { content_type, content })),
  )
  // The readable message stands last and so belongs to the page that is drawn first. It must show
  // in spite of its neighbours.
  const { room } = await open([...records, message('第1句')], d)
  expect([shownIn(room), room.has('[object Object]')]).toEqual([[1], false])
})

test('what was typed but not sent is still there when the member comes back, in that room only', async () => {
  const { phone, room } = await open()
  await room.type('消息', '明天见')
  const again = async (d: object) => {
    phone.phone.back()
    await phone.pass(1000)
    return (await phone.visit('html/common/chat/new_chat', { d })).field('消息')
  }
  // The other friend's room comes first, which also proves that a visit there doesn't wipe the
  // draft of this one.
  expect((await again({ ...friend, ftk: 'F3' })).value).toBe('')
  expect((await again(friend)).value).toBe('明天见')
})

test('what is said to somebody out of a group is for them alone', async () => {
  const phone = testPhone({ store: signedIn })
  await phone.blankPage(HUB)
  // Opened by hand, because `open` would see the `gtk` and choose the group's page.
  const room = await phone.visit('html/common/chat/new_chat', { d: { ...friend, ...group } })
  await room.type('消息', '悄悄话')
  await room.tap('发送')
  await room.tap('更多')
  await room.tap('个人名片')
  const [{ d }] = phone.events
    .filter(({ event }) => event === 'send_msg')
    .map(({ payload }) => payload as { d: object })
  const unanswered = expect.any(String)
  // An exact comparison: one field of the group in the message would fail it. `unanswered` differs
  // from run to run, so only its type is checked.
  expect(d).toEqual({ ...friend, is_self: 1, content_type: 1, content: '悄悄话', unanswered })
  // The page for sending a card gets its own data about the receiver, so the group must be missing
  // there as well.
  expect(phone.phone.pages.find('html-common-chat-send_card')?.extras.datas).not.toHaveProperty('gtk')
})
