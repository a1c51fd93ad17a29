import { expect, test, vi } from 'vitest'
import { testPhone } from '../../testing'

const ME = { id: 1, friends_tk: 'ME', mobile: '13800000001', nick_name: '芳芳', avatar_img: '' }
const store = { client_id: '1', public_tk: 't-1', is_login: '1', my_data: JSON.stringify(ME), chat_first: '1' }
const FRIEND = { friends_client_id: 7, id: 7, mark_name: '李强', avatar_img: 'a.png' }
const GROUP = { group_id: 3, id: 3, gtk: 'G3', group_name: '读书会', group_img: '5.png' }
const CHALLENGE = btoa(`${'048'.repeat(128)}101234567`)

const message = (id: number, time = '09:00:00', more = {}) => ({
  ...{ id, content: `第${id}句`, content_type: 1, create_time: `2026-12-31 ${time}` },
  ...more,
})
const replies = {
  'MyFunds/passwordStart': {},
  'Index/mcb': { mcb: 500 },
  'Index/redBag': 404,
  'Index/transAccount': 404,
}

type Options = Parameters<typeof testPhone>[0]

async function start(path: string, extras: object = {}, options: Options = {}) {
  const phone = testPhone({
    ...options,
    store: { ...store, ...options.store },
    replies: { ...replies, ...options.replies },
  })
  vi.setSystemTime('2026-12-31T10:00:00')
  await phone.blankPage('html-common-message')
  const page = await phone.visit(path, extras)
  const socket = () => phone.device.sockets.at(-1)!
  const say = async (...frames: object[]) => {
    for (const frame of frames) socket().onText?.(JSON.stringify({ err_code: 0, msg: '', ...frame }))
    await phone.pass(50)
  }
  const heard = () => socket().sent.map((text) => JSON.parse(text))
  const connect = async (more = {}) => {
    socket().onOpen?.()
    await say({ act: 'connect', ...more })
  }
  await connect()
  const stored = (key: string) => JSON.parse(phone.stored(key) ?? '[]')
  return {
    phone,
    page,
    socket,
    say,
    heard,
    connect,
    stored,
    reloads: () => phone.events.filter(({ event }) => event === 'reload').length,
  }
}
const openRoom = (isFriend = true, options: Options = {}) =>
  isFriend
    ? start('html/common/chat/chat', { data: FRIEND }, options)
    : start('html/common/chat/chat_group', { data: GROUP }, options)

test('a room fetches what it missed, keeps whose each message is, and writes its row', async () => {
  const { page, heard, say, stored } = await openRoom()
  expect(heard()).toEqual([
    { act: 'connect', socket_type: 1, socket_id: 7, public_tk: 't-1' },
    { act: 'get_msg', public_tk: 't-1' },
  ])
  await say({ act: 'get_msg', data: [message(1), message(2)] }, { act: 'recv_msg', ...message(2) })
  expect(stored('msg_firend_list1')).toMatchObject([{ mark_name: '李强', content: '第2句', un_read: 0 }])
  await page.type('消息', '好的\n明天见')
  await page.tap('发送')
  expect(heard().at(-1)).toMatchObject({ act: 'send_msg', content_type: 1, content: '好的<br/>明天见' })
  await say({ act: 'send_msg', ...message(3, '09:00:30') })
  expect(stored('1msg_firend7')).toEqual([
    message(1, undefined, { is_self: 0 }),
    message(2, undefined, { is_self: 0 }),
    message(3, '09:00:30', { is_self: 1 }),
  ])
  const last = { content: '第3句', content_type: 1, create_time: '2026-12-31 09:00:30', un_read: 0 }
  expect(stored('msg_firend_list1')).toEqual([{ ...FRIEND, ...last }])
})

test('in a group the sender stands with each message', async () => {
  const { page, say, stored } = await openRoom(false)
  const sender = { avatar_img: 'b.png', mark_name: '小周', send_client_id: 9 }
  await say({ act: 'recv_msg', ...message(4), ...sender })
  expect(stored('1msg_group3').at(-1)).toEqual({ ...message(4), ...sender, self: 0 })
  expect(page.text).toContain('小周第4句')
})

test('another page may add members to the group over its line', async () => {
  const { phone, page, heard, say } = await openRoom(false)
  await page.fire('add_many_group_member', { friends: '8,9' })
  expect(heard().at(-1)).toMatchObject({ act: 'add_many_group_member', group_id: 3, members_ids: '8,9' })
  await say({ act: 'add_many_group_member', msg: '已添加' })
  expect(phone.toasts).toEqual(['已添加'])
})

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
  expect(stored('1msg_firend7').filter(({ id }: { id: string }) => id === 'chat_time9')).toHaveLength(Number(isDue))
})

test('a time tells how long ago it was, and follows', async () => {
  const times = ['12-31 09:59:30', '12-31 08:30:00', '12-30 09:00:00', '12-29 09:00:00'].map((time, id) => ({
    ...{ id, content: '刚刚', content_type: 100, is_self: 2, create_time: `2026-${time}` },
  }))
  const { phone, page } = await openRoom(false, { store: { '1msg_group3': JSON.stringify(times) } })
  const lines = () => [...page.element.querySelectorAll('.line')].map(({ textContent }) => textContent)
  expect(lines()).toEqual(['刚刚', '1小时之前', '昨天', '2026-12-29'])
  await phone.pass(36_000)
  expect(lines()[0]).toBe('1分钟之前')
})

test('what the server says again shows once, however much it was, and whatever was said since', async () => {
  const { say, stored } = await openRoom()
  const missed = Array.from({ length: 150 }, (_, id) => message(id))
  const taken = { act: 'recv_rob_redbag', ...message(200, undefined, { content_type: 12 }) }
  const all = [{ act: 'get_msg', data: missed }, taken]
  await say(...all, ...all)
  expect(stored('1msg_firend7')).toHaveLength(151)
})

test('two texts of one number are two: only what says the same is a repeat', async () => {
  const { say, stored } = await openRoom()
  await say({ act: 'send_msg', ...message(1) }, { act: 'recv_msg', ...message(1), content: '另一句' })
  const account = { act: 'recv_send_account', ...message(2, undefined, { content_type: 13, source_id: 20 }), coin: 5 }
  await say(account, { act: 'get_msg', data: [account] })
  expect(stored('1msg_firend7').map(({ content }: { content: string }) => content)).toEqual([
    ...['刚刚', '第1句', '另一句', '转账给你沐辰币5枚'],
  ])
})

test('texts that an expired session refused are in the field again, in their order', async () => {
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
  const { phone, page, say, connect, heard } = await openRoom(true, {
    replies: { ...renewal, 'UploadFile/index': ({ content }) => ({ file_name: atob(`${content}`.split(',')[1]) }) },
    secrets: { login_credential: 'secret1' },
  })
  await page.tap('更多')
  for (const name of ['1.jpg', '2.jpg']) {
    phone.device.pictures = [new Blob([name], { type: 'image/jpeg' })]
    await page.tap('相册')
    await vi.waitFor(() => expect(heard().at(-1)?.content).toBe(name))
  }
  const refusal = { act: 'send_msg', err_code: 300, msg: '登录已过期' }
  await say(refusal, refusal)
  await connect()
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
  await phone.pass(21_000)
  expect([page.field('消息').value, phone.device.sockets.length, socket() === dead]).toEqual(['有人吗', 1, false])
})

test('a lost connection comes back in a second; what was uploaded meanwhile goes out then', async () => {
  const { phone, page, socket, connect, heard } = await openRoom(true, {
    replies: { 'UploadFile/index': { file_name: 'upload/7.jpg' } },
  })
  socket().close()
  await phone.pass()
  phone.device.pictures = [new Blob(['图'], { type: 'image/jpeg' })]
  await page.tap('更多')
  await page.tap('相册')
  await vi.waitFor(() => expect(phone.requests).toHaveLength(1))
  await phone.pass(1000)
  await connect()
  expect(heard().at(-1)).toMatchObject({
    act: 'send_msg',
    content_type: '2',
    content: 'upload/7.jpg',
    friends_client_id: 7,
  })
})

test.each([
  [true, {}, '你们还不是好友，暂时不能聊天'],
  [true, { err_code: 1 }, '你们还不是好友，暂时不能聊天'],
  [false, {}, '您已离开该群，暂不能进行聊天'],
])('who may not talk there any more reads why, and has no field: friend %s, %j', async (isFriend, code, text) => {
  const { phone, page, connect } = await openRoom(isFriend)
  await connect({ is_del: 1, ...code })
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
  expect(reloads()).toBe(0)
  await say({ act: 'send_msg', ...message(5) })
  expect([stored('1msg_firend7').length, reloads(), heard().at(-1)?.act]).toEqual([2, 1, 'close'])
  expect(stored('msg_firend_list1')).toMatchObject([{ content: '第5句', un_read: 0 }])
  // The server said this before it heard the goodbye.
  await say({ act: 'recv_msg', ...message(6) })
  expect(stored('msg_firend_list1')).toMatchObject([{ content: '第6句', un_read: 1 }])
  await phone.pass(1000)
  expect([stored('1msg_firend7').length, phone.device.sockets]).toEqual([3, []])
})

test('who comes back before the answers sees what was sent, and has in the field what was not', async () => {
  const { phone, page, socket, stored } = await openRoom()
  const first = socket()
  for (const text of ['马上回来', '没发出']) {
    await page.type('消息', text)
    await page.tap('发送')
  }
  phone.phone.back()
  await phone.pass(1000)
  const again = await phone.visit('html/common/chat/chat', { data: FRIEND })
  await again.type('消息', '我回来了')
  first.onText?.(JSON.stringify({ act: 'send_msg', err_code: 0, ...message(5) }))
  first.onText?.(JSON.stringify({ act: 'recv_msg', ...message(6) }))
  first.close()
  await phone.pass(50)
  expect([again.text.includes('第5句第6句'), again.field('消息').value]).toEqual([true, '没发出\n我回来了'])
  expect(stored('msg_firend_list1')).toMatchObject([{ content: '第6句', un_read: 0 }])
})

test('a clip that an iPhone keeps is forwarded by the name that the server knows', async () => {
  const { phone, page, say, stored } = await openRoom(true, { system: 'ios', replies: { 'upload/9.amr': '#!AMR' } })
  await say({ act: 'get_msg', data: [message(9, undefined, { content: 'upload/9.amr', content_type: 3 })] })
  expect(stored('1msg_firend7')).toMatchObject([{ content: expect.stringMatching(/^_/), file_name: 'upload/9.amr' }])
  page.target('点击播放').dispatchEvent(new MouseEvent('contextmenu', { bubbles: true }))
  await phone.pass()
  await phone.dialogs.tap('确定')
  const { extras } = phone.phone.pages.find('html-common-chat-forward')!
  expect(extras).toMatchObject({ msg: { content: 'upload/9.amr' }, is_friends: 1 })
})

// ---------------------------------------------------------------- coins

const isFriend = { 红包: true, 转账: true, 群红包: false }
test.each([
  ['红包', { 请输入祝福语: '恭喜发财恭喜发财恭喜发' }, '祝福语不能超过10个字'],
  ['红包', { 请输入祝福语: '恭喜 发财' }, '祝福语只可输入中文，英文或数字'],
  ['红包', { 沐辰币: '２０１' }, '每次发送红包沐辰币数量不能大于200枚'],
  ['红包', { 沐辰币: '-1' }, '沐辰币输入有误'],
  ['转账', { 请输入转账说明: '一二三四五六七八九十一二三四五六' }, '转账说明太长'],
  ['转账', { 沐辰币: '10001' }, '每次转账沐辰币数量不能大于10000枚'],
  ['转账', { 沐辰币: '501' }, '沐辰币输入有误'],
  ['群红包', { 沐辰币: '5', 请输入: '6' }, '红包个数输入有误'],
  ['群红包', { 沐辰币: '5', 请输入: '0' }, '红包个数输入有误'],
] as const)('%s with %j says %s, once the server has given a challenge', async (kind, typed, text) => {
  const { phone, page, heard, say } = await openRoom(isFriend[kind])
  await page.tap('更多')
  await page.tap(kind.slice(-2))
  await phone.pass(1)
  for (const [field, value] of Object.entries({ 沐辰币: '8', ...typed })) await page.type(field, value)
  await page.tap('发送沐辰币')
  expect([phone.toasts, heard().at(-1)?.act]).toEqual([[], 'get_code'])
  await say({ act: 'get_code', code: CHALLENGE })
  expect(phone.toasts).toEqual([text])
})

test('a transfer goes out with the proof of the password, and reads what it holds', async () => {
  const { phone, page, heard, say, stored } = await openRoom()
  await page.tap('更多')
  await page.tap('转账')
  await phone.pass(1)
  await page.type('沐辰币', '8')
  await page.tap('发送沐辰币')
  await say({ act: 'get_code', code: CHALLENGE })
  await phone.pay(page)
  expect(heard().at(-1)).toMatchObject({
    act: 'send_account',
    coin: '8',
    content: '转账给李强',
    need_code: expect.any(String),
  })
  await say({ act: 'send_account', coin: 8, ...message(6, undefined, { content_type: 13, source_id: 60 }) })
  expect(stored('1msg_firend7').at(-1)).toMatchObject({ content: '转账给李强,沐辰币8枚', source_id: 60, is_self: 1 })
  await page.tap('转账给李强,沐辰币8枚')
  expect(phone.phone.pages.all().at(-1)).toMatchObject({
    id: 'html-common-chat-red_envelope-user_currency',
    extras: { datas: { grant_id: 60, is_self: 1 } },
  })
})

test('a challenge that comes after the panel was left does nothing', async () => {
  const { phone, page, say } = await openRoom()
  await page.tap('更多')
  await page.tap('红包')
  await phone.pass(1)
  await page.type('沐辰币', '8')
  await page.tap('发送沐辰币')
  await page.tap('取消')
  await page.tap('红包') // again
  await phone.pass(1)
  await page.type('沐辰币', '9')
  await say({ act: 'get_code', code: CHALLENGE })
  await phone.pass(2000)
  expect(page.has('请输入支付密码')).toBe(false)
})

const packet = message(8, undefined, { content: '新年快乐', content_type: 11, source_id: 80 })
test.each([
  [true, { err_code: 1, msg: '已抢完' }, undefined, true],
  [false, { err_code: 1, msg: '已抢完' }, '2', false],
  [false, { err_code: 300, msg: '登录已过期' }, undefined, true],
  [true, { coin: 5 }, '1', false],
])('a packet (friend %s) whose taking is answered by %j is marked %j', async (isFriend, answer, mark, isOpen) => {
  const { phone, page, say, stored, heard } = await openRoom(isFriend, { replies: { 'NewLogin/initialData': 'lost' } })
  await say({ act: 'recv_send_redbag', ...packet, mark_name: '小周', send_client_id: 9 })
  await page.tap('新年快乐')
  await phone.pass(1)
  await page.tap('立即领取')
  expect(heard().at(-1)).toMatchObject({ act: 'rob_redbag', grant_id: 80 })
  await say({ act: 'rob_redbag', ...message(9, undefined, { content_type: 12 }), ...answer })
  const key = isFriend ? '1msg_firend7' : '1msg_group3'
  expect(stored(key).find(({ id }: { id: number }) => id === 8).is_get).toBe(mark)
  expect(page.has('立即领取')).toBe(isOpen)
})

test.each([
  [true, 'Index/redBag', packet, { client_rob: '5' }, '1'],
  [false, 'Index/redBag', packet, { client_rob: 5 }, '1'],
  [false, 'Index/redBag', packet, { client_rob: 0 }, undefined],
  [true, 'Index/transAccount', { ...packet, content_type: 13 }, { grant: { is_end: 1, coin_num: 5 } }, '1'],
  [true, 'Index/transAccount', { ...packet, content_type: 13 }, { grant: { is_end: 0, coin_num: 5 } }, undefined],
])(
  'the answer to taking was lost (friend %s): with the next connection %s says whether the coins have come',
  async (isFriend, call, coins, data, mark) => {
    const { phone, page, connect, say, socket, stored } = await openRoom(isFriend, { replies: { [call]: { data } } })
    await say({ act: 'recv_send_redbag', ...coins, mark_name: '小周', send_client_id: 9 })
    // Somebody else took a share of it.
    await say({ act: 'recv_rob_redbag', ...message(9, undefined, { content_type: 12, source_id: 80 }) })
    await page.tap('新年快乐')
    await phone.pass(1)
    await page.tap('立即领取')
    socket().close()
    await phone.pass(1000)
    await connect()
    expect(phone.requests.at(-1)?.fields).toMatchObject({ grant_id: '80' })
    const marks = stored(isFriend ? '1msg_firend7' : '1msg_group3').map(({ is_get }: { is_get?: string }) => is_get)
    expect([marks, page.has('立即领取')]).toEqual([[undefined, mark, undefined], !mark])
  },
)

test('who takes a packet again, while the server is asked about the first time, has it all the same', async () => {
  const slow = () => new Promise<object>((answer) => setTimeout(answer, 100, { data: { client_rob: 5 } }))
  const { phone, page, connect, say, socket, stored } = await openRoom(false, { replies: { 'Index/redBag': slow } })
  await say({ act: 'recv_send_redbag', ...packet })
  await page.tap('新年快乐')
  await phone.pass(1)
  await page.tap('立即领取')
  socket().close()
  await phone.pass(1000)
  await connect()
  await page.tap('立即领取')
  await phone.pass(100)
  await say({ act: 'rob_redbag', err_code: 2, msg: '您已领取过' })
  expect(stored('1msg_group3').at(-1).is_get).toBe('1')
})

// ---------------------------------------------------------------- the list, and who wants to join

async function openList(rows: object[] = []) {
  const phone = testPhone({ store: { ...store, msg_firend_list1: JSON.stringify(rows) } })
  vi.setSystemTime('2026-12-31T10:00:00')
  const page = await phone.visit('html/common/message')
  const socket = () => phone.device.sockets.at(-1)!
  const say = async (...frames: object[]) => {
    for (const frame of frames) socket().onText?.(JSON.stringify({ err_code: 0, msg: '', ...frame }))
    await phone.pass(50)
  }
  socket().onOpen?.()
  await say({ act: 'connect' })
  const stored = (key: string) => JSON.parse(phone.stored(key) ?? '[]')
  return { phone, page, socket, say, stored }
}

test('the list shows what waits, and hands its line over to the room that it opens', async () => {
  const old = { ...FRIEND, content: '旧', content_type: 1, create_time: '2026-12-29 08:00:00', un_read: 0 }
  const { phone, page, say, stored } = await openList([old])
  const group = { ...GROUP, content: 'x', content_type: 2, create_time: '2026-12-31 09:30:00', un_read: 100 }
  await say({ act: 'all_msg', count_friends: [], count_groups: [group], count_new_friends: 2 })
  expect(page.text).toBe('汇谈2读书会【群聊】【图片】09:3099+李强旧2026-12-29删除')
  const row = { ...old, avatar_img: 'new.png', content: '<b>在</b>吗', create_time: '2026-12-31 09:40:00', un_read: 3 }
  await say({ act: 'one_unread_msg', count_friends: row })
  expect(page.text).toContain('李强在吗09:403')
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

test('a conversation that is deleted keeps its row, without words', async () => {
  const { phone, page, stored } = await openList([
    { ...FRIEND, content: '旧', content_type: 1, create_time: '2026-12-31 08:00:00' },
  ])
  phone.phone.store.set('1msg_firend7', '[{"id":1}]')
  await page.tap('删除')
  await phone.dialogs.tap('确定')
  expect([page.text, phone.stored('1msg_firend7')]).toEqual(['汇谈李强删除', null])
  expect(stored('msg_firend_list1')).toMatchObject([{ friends_client_id: 7, content: '', un_read: 0 }])
})

test('while a room is open the list has no line, also when a new name for the friend starts it over', async () => {
  const { phone, page } = await openList([{ ...FRIEND, create_time: '2026-12-31 08:00:00' }])
  await page.tap('李强')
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
  left.onText?.(JSON.stringify({ act: 'send_msg', err_code: 0, ...message(5) }))
  await phone.pass(1000)
  expect(phone.device.sockets).toEqual([open])
  phone.phone.back()
  await phone.pass(50)
  expect(phone.device.sockets).toHaveLength(1)
})

test.each([
  [{ count_friends: [], count_groups: { ...GROUP, friends_client_id: 0 } }, '读书会【群聊】'],
  [{ count_friends: { ...FRIEND, group_id: 0 } }, '李强'],
])('whose a new message is can be read from %j', async (frame, title) => {
  const { page, say } = await openList()
  await say({ act: 'one_unread_msg', ...frame })
  expect(page.text).toBe(`汇谈${title}${title === '李强' ? '删除' : ''}`)
})

test('one request is answered at a time; a new friend stands in the list', async () => {
  const { phone, page, socket, connect, say, heard, stored, reloads } = await start('html/common/chat/new_friends')
  const asked = (client_id: number, nick_name: string) => ({ client_id, nick_name, avatar_img: '', leave_msg: '你好' })
  await say({ act: 'new_friends_list', audit_friends: [asked(8, '阿博'), asked(9, '玉兰')], audit_groups: [] })
  const tapAgree = async (place: number) => {
    const buttons = [...page.element.querySelectorAll<HTMLElement>('button')].filter(
      (one) => one.textContent?.trim() === '同意',
    )
    buttons[place].click()
    await phone.pass()
  }
  await tapAgree(0)
  await phone.dialogs.tap('确定')
  expect(heard().at(-1)).toMatchObject({ act: 'agree_friends', friends_client_id: 8, is_verify: 1 })
  await tapAgree(1)
  expect(phone.dialogs.has('确定')).toBe(false)
  await say({ act: 'agree_friends', msg: '添加成功', nick_name: '阿博', create_time: '2026-12-31 10:00:00' })
  await connect()
  expect([phone.toasts, heard().at(-1)?.act]).toEqual([['添加成功'], 'new_friends_list'])
  expect(stored('msg_firend_list1')).toMatchObject([{ friends_client_id: 8, mark_name: '阿博', content_type: 0 }])
  expect([page.text.includes('最近添加阿博'), reloads()]).toEqual([true, 0])

  // This answer is lost; the next list says that the server had the question.
  await tapAgree(1)
  await phone.dialogs.tap('确定')
  socket().close()
  await phone.pass(1000)
  await connect()
  expect(page.text).not.toContain('最近添加玉兰')
  await say({ act: 'new_friends_list', audit_friends: [asked(10, '小周')], audit_groups: [] })
  expect(page.text).toContain('最近添加玉兰')

  // Who leaves meanwhile reads the answer all the same.
  await tapAgree(0)
  await phone.dialogs.tap('确定')
  phone.phone.back()
  await phone.pass(1000)
  await say({ act: 'agree_friends', msg: '小周已是好友', nick_name: '小周', create_time: '2026-12-31 10:00:00' })
  expect([page.isOpen, phone.toasts.at(-1)]).toEqual([false, '小周已是好友'])
})
