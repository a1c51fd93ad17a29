/*
 * Drives both chat rooms on a simulated phone: a room is opened by its path, its socket is fed
 * frames as JSON text, and the checks read the page, the toasts, the sent frames and the phone's
 * store. `open` does the shared setup and leaves a room that has already sent `connect` and
 * `get_msg`, so a test's own frames start at index 2. `say` and `heard` are tied to the first
 * socket; a test in which the room connects anew takes the new one from `phone.device.sockets`.
 */
import { expect, test, vi } from 'vitest'
import { keepSession } from '../../common/server/session'
import { ODD_VALUES, type Replies, testPhone } from '../../testing'

const CONTACT = { friends_client_id: 7, true_name: '李强', nick_name: '大强', avatar_img: '', is_client: 1 }
/**
 * Has to match the key that the store builds from the member's `client_id`, here 1, and the
 * contact's number, here 7.
 */
const KEY = 'friends_msg_1_7'
/**
 * Has no `is_self`, since the room adds that mark itself when it keeps a message.
 */
const message = (id: number, more = {}) => ({
  id,
  content: `第${id}句`,
  content_type: 1,
  create_time: '2026-12-31 09:00:00',
  ...more,
})

async function open({
  stored = [] as object[],
  contact = {},
  room = 'service_chat/chat',
  system = 'android' as 'android' | 'ios',
  replies = {} as Replies,
  secrets = {},
} = {}) {
  const phone = testPhone({
    system,
    secrets,
    store: {
      client_id: '1',
      public_tk: 't-1',
      is_login: '1',
      my_data: JSON.stringify({ id: 1, mobile: '13800000001', nick_name: '芳芳' }),
      friends_list_1: JSON.stringify([{ friends_client_id: 7, un_read: 3 }]),
      [KEY]: JSON.stringify(stored),
    },
    replies: { 'MyFunds/passwordStart': {}, 'Index/mcb': { mcb: 100 }, 'Index/redBag': 404, ...replies },
  })
  const tab = JSON.stringify({ ...CONTACT, ...contact })
  const page = await phone.visit(`html/common/service_system/${room}`, { tab })
  const [socket] = phone.device.sockets
  const heard = () => socket.sent.map((text) => JSON.parse(text))
  const say = async (...frames: object[]) => {
    // `err_code: 0` comes before the spread, so a frame that brings its own code turns into a
    // refusal.
    for (const frame of frames) socket.onText?.(JSON.stringify({ err_code: 0, ...frame }))
    await phone.pass(50)
  }
  // The room asks for messages only after the server has answered `connect`, so both steps are
  // needed before a test begins.
  socket.onOpen?.()
  await say({ act: 'connect' })
  const kept = () => JSON.parse(`${phone.stored(KEY)}`)
  return {
    phone,
    page,
    socket,
    heard,
    say,
    kept,
    replies: phone.replies,
    // Read anew at each call, like `kept`, because the room rewrites the whole list when the row
    // changes.
    row: () => JSON.parse(`${phone.stored('friends_list_1')}`)[0],
  }
}
/**
 * Gives the numbers in the order of the page, so one comparison finds missing, doubled and
 * misplaced messages.
 */
const shownIn = (page: { text: string }) => [...page.text.matchAll(/第(\d+)句/g)].map(([, number]) => Number(number))

test('a room fetches what was said meanwhile, and shows what the other one says now', async () => {
  // The `null` among the stored messages must not keep the room from showing the others.
  const { page, heard, say, kept, row } = await open({ stored: [message(1, { is_self: 0 }), null as never] })
  const to = { friends_client_id: 7, platform_id: 1, public_tk: 't-1' }
  expect(heard()).toEqual([
    { act: 'connect', socket_type: 1, ...to },
    { act: 'get_msg', ...to },
  ])
  // Number 9 comes from client 8 and is left out. The `'7'` is a string on purpose, as senders are
  // compared as text. Message 4 arrives twice and must show once.
  await say(
    { act: 'get_msg', data: [message(2), message(3)] },
    { act: 'recv_msg', client_id: 8, ...message(9) },
    { act: 'recv_msg', client_id: '7', ...message(4) },
    { act: 'get_msg', data: [message(4)] }, // sent again
  )
  expect(shownIn(page)).toEqual([1, 2, 3, 4])
  expect(kept().at(-1)).toEqual(message(4, { is_self: 1 }))
  // The row began with 3 unread; opening the room sets that to 0, and the last message fills in
  // the rest.
  expect(row()).toEqual({ friends_client_id: 7, un_read: 0, content: '第4句', content_type: 1 })
})

test('nothing that the other one sends takes along what else came while the member was away', async () => {
  const { page, say, kept } = await open()
  const names = ['id', 'content', 'content_type', 'create_time', 'source_id', 'file_name']
  // Seven entries for each odd value: the value itself, and six messages with one field replaced
  // by it.
  const odd = ODD_VALUES.flatMap((value) => [value, ...names.map((name) => message(5, { [name]: value }))])
  await say({ act: 'get_msg', data: [message(1), ...odd, message(2)] })
  // Spreading a bare value such as `null` or a number adds no fields, so the room gets a frame
  // with hardly more than its `act`.
  await say(...odd.map((one) => ({ ...(one as object), act: 'recv_msg', client_id: 7 })))
  await say({ act: 'recv_msg', client_id: 7, ...message(3) })
  // The second check finds an object that was put on the page as text, "[object Object]".
  expect([page.has('第3句'), /object/.test(page.text)]).toEqual([true, false])
  // Counts the three good messages only; whether the odd ones are kept is left open.
  expect(kept().filter(({ content }: { content: string }) => /第[123]句/.test(content))).toHaveLength(3)
})

test('31 messages show at first, and older ones with each pull', async () => {
  const { phone, page } = await open({
    stored: Array.from({ length: 70 }, (_, i) => message(i + 1, { is_self: i % 2 })),
  })
  // Each round checks first and pulls afterwards. The first pull adds 31, the second the remaining
  // 8 of the 70, and the third and fourth find nothing, which gives the two toasts.
  for (const shown of [31, 62, 70, 70]) {
    expect(shownIn(page)).toHaveLength(shown)
    await phone.pass(4000)
    page.element.querySelector('.conversation')?.dispatchEvent(new WheelEvent('wheel', { deltaY: -40, bubbles: true }))
    await phone.pass(400)
  }
  expect(phone.toasts).toEqual(['没有更多数据了', '没有更多数据了'])
})

test('an own text shows once the server has it; one that was refused or lost is in the field again', async () => {
  const { phone, page, socket, heard, say, kept } = await open()
  for (const text of ['你好\n在吗', '骂人的话', '没发出']) {
    await page.type('消息', text)
    await page.tap('发送')
  }
  expect(heard()[2]).toMatchObject({ act: 'send_msg', content_type: '1', content: '你好<br/>在吗', socket_type: 1 })
  // Answers carry no reference to what was sent, so they count in order: the first is for the
  // greeting, the refusal for the second text, and the third text stays unanswered.
  await say(
    { act: 'send_msg', ...message(5, { content: '你好<br/>在吗' }) },
    { act: 'send_msg', err_code: 2, msg: '内容不合适' },
  )
  expect([kept().length, page.has('你好 在吗'), phone.toasts]).toEqual([1, true, ['内容不合适']])

  socket.onClose?.()
  await phone.pass(4000)
  // The text lost with the connection is put before the refused one that was already in the field.
  expect(page.field('消息').value).toBe('没发出\n骂人的话')
  // Without a connection nothing may vanish: the field keeps its text and a toast says why.
  await page.tap('发送')
  expect([page.field('消息').value, phone.toasts.at(-1)]).toEqual(['没发出\n骂人的话', '当前数据有误，不能发送消息'])
})

test('a room whose phone has slept connects anew, until the server answers; what is written meanwhile goes out once', async () => {
  const { phone, page } = await open()
  const write = async (text: string) => {
    await page.type('消息', text)
    await page.tap('发送')
  }
  phone.device.wake()
  // Written before the new connection stands, so the room has to hold it back; when that
  // connection fails, the text returns to the field.
  await write('刚醒')
  await phone.pass(200)
  phone.device.sockets[0].close() // there is no network yet
  await phone.pass()
  expect([page.field('消息').value, phone.toasts]).toEqual(['刚醒', ['当前数据有误，不能发送消息']])

  await page.tap('发送')
  await phone.pass(2000)
  const [socket] = phone.device.sockets
  socket.onOpen?.()
  socket.onText?.(JSON.stringify({ act: 'connect', err_code: 0 }))
  await phone.pass(50)
  const heard = socket.sent.map((text) => JSON.parse(text))
  // Frames with content are listed by it and the others by their `act`, which proves that the text
  // went out once, and after `get_msg`.
  expect(heard.map(({ act, content }) => content ?? act)).toEqual(['connect', 'get_msg', '刚醒'])
  expect(page.field('消息').value).toBe('')
})

test('who leaves right after sending finds the message later; the list hears of it then', async () => {
  const { phone, page, heard, say, kept } = await open()
  const reloads = () => phone.events.filter(({ event }) => event === 'reload').length
  await page.type('消息', '先走了')
  await page.tap('发送')
  phone.phone.back()
  await phone.pass(1000)
  // The page is closed, but the list is not told to reload while the answer is still due;
  // otherwise it would read the store before the message is in it.
  expect([page.isOpen, reloads()]).toEqual([false, 0])
  await say({ act: 'send_msg', ...message(5) })
  // The answer still reaches the closed room, which keeps the message, fires `reload` and only
  // then sends `close`.
  expect([kept().length, reloads(), heard().at(-1)?.act]).toEqual([1, 1, 'close'])
})

test('a session that runs out is renewed in place: the text is in the field again', async () => {
  const replies = {
    'NewLogin/initialData': { a: btoa(`${'048'.repeat(128)}101234567`) },
    'NewLogin/doLogin': { public_tk: 't-2', data: { id: 1, mobile: '13800000001' } },
  }
  // The stored credential allows a new login without the member, and that login answers with the
  // token t-2.
  const { phone, page, say } = await open({ replies, secrets: { login_credential: 'secret1' } })
  await page.type('消息', '你好')
  await page.tap('发送')
  await say({ act: 'send_msg', err_code: 300, msg: '登录已过期' })
  const [socket, ...others] = phone.device.sockets
  socket.onOpen?.()
  // There must be exactly one new socket, and its first frame has to carry the new token.
  expect([page.field('消息').value, others.length, JSON.parse(socket.sent[0]).public_tk]).toEqual(['你好', 0, 't-2'])
})

test('a room whose session has ended connects anew once the member has signed in again, and not before', async () => {
  const { phone, page, say } = await open()
  await page.type('消息', '你好')
  await page.tap('发送')
  await say({ act: 'send_msg', err_code: 100, msg: '请重新登录' })
  phone.device.wake()
  // Neither waking nor ten seconds of waiting may open a socket while there is no session.
  await phone.pass(10_000)
  expect(phone.device.sockets).toEqual([])

  // Stands for signing in elsewhere; the room has to notice the new session by itself.
  keepSession({ ok: true, err_code: 0, msg: '', public_tk: 't-2', data: { id: 1, mobile: '13800000001' } })
  await phone.pass()
  const [socket] = phone.device.sockets
  socket.onOpen?.()
  expect([page.field('消息').value, JSON.parse(socket.sent[0]).public_tk]).toEqual(['你好', 't-2'])
})

// Unlike a text, which simply returns to the field, a picture or packet might be sent or paid for
// twice, so the member is told that the outcome is unknown.
test.each([
  ['2', '不确定图片或语音是否已发出'],
  ['redbag', '结果未知'],
])('%s that the server has not answered when the connection breaks may have arrived', async (kind, told) => {
  const { phone, page, socket } = await open({
    replies: { 'NewMyFunds/verifyPassword': {}, 'UploadFile/index': { file_name: 'upload/7.jpg' } },
  })
  await page.tap('更多')
  if (kind === '2') {
    phone.device.pictures = [new Blob(['图'], { type: 'image/jpeg' })]
    await page.tap('相册')
    // The upload starts asynchronously, and breaking the connection before it would test nothing.
    await vi.waitFor(() => expect(phone.requests).toHaveLength(1))
    await phone.pass()
  } else {
    await page.tap('红包')
    await phone.pass(1)
    await page.type('沐辰币', '8')
    await page.tap('发送沐辰币')
    await phone.pay(page)
  }
  socket.onClose?.()
  await phone.pass()
  // Joins dialogs and toasts into one string, so it does not matter which of the two tells it.
  expect(phone.dialogs.text + phone.toasts).toContain(told)
})

// The first greeting has 11 characters, one too many, and the second contains a space. 101 coins
// are within the limit of 200 but above the 100 that `open` answers for `Index/mcb`.
test.each([
  ['恭喜发财恭喜发财恭喜发', '5', '祝福语不能超过10个字'],
  ['恭喜 发财', '5', '祝福语只可输入中文，英文或数字'],
  ['恭喜发财', '201', '每次发送红包沐辰币数量不能大于200枚'],
  ['恭喜发财', '101', '沐辰币输入有误'],
  ['恭喜发财', '-1', '沐辰币输入有误'],
  ['恭喜发财', '', '沐辰币输入有误'],
])('a packet %j with %j coins says %s', async (greeting, amount, text) => {
  const { phone, page } = await open()
  await page.tap('更多')
  await page.tap('红包')
  await phone.pass(1)
  await page.type('请输入祝福语', greeting)
  await page.type('沐辰币', amount)
  await page.tap('发送沐辰币')
  expect(phone.toasts).toEqual([text])
})

test('a packet goes out when the payment password was right; one that was taken stays so', async () => {
  const { phone, page, heard, say, kept } = await open({ replies: { 'NewMyFunds/verifyPassword': {} } })
  await page.tap('更多')
  await page.tap('红包')
  await phone.pass(1)
  await page.type('沐辰币', '8')
  await page.tap('发送沐辰币')
  await phone.pay(page)
  // No greeting was typed, so `content` is the default one. `toEqual` also proves that no further
  // field, such as the password, goes along.
  expect(heard().at(-1)).toEqual({
    act: 'send_redbag',
    coin: '8',
    content: '恭喜发财',
    platform_id: 1,
    public_tk: 't-1',
  })

  // The packet's `source_id` of 90 is what has to be sent back as `grant_id` to take it.
  const packet = message(3, { content: '辛苦了', content_type: 11, source_id: 90 })
  await say({ act: 'recv_send_redbag', client_id: 7, ...packet })
  await page.tap('辛苦了')
  await phone.pass(1)
  await page.tap('立即领取')
  expect(heard().at(-1)).toMatchObject({ act: 'rob_redbag', grant_id: 90 })
  await say({ act: 'rob_redbag', coin: 5, ...message(4, { content: '您领取了红包', content_type: 12 }) })
  expect(page.text).toContain('沐辰币(已经领取)')
  // Taking marks the stored packet with `is_get` and adds the server's line as a notice, `is_self`
  // 2.
  expect(kept()).toMatchObject([
    { is_self: 1, is_get: '1' },
    { is_self: 2, content: '您领取了红包' },
  ])
  // A taken packet opens its record instead of the cover. The other one sent it, so the page gets
  // `is_self` 0.
  await page.tap('辛苦了')
  expect(phone.phone.pages.all().at(-1)?.extras).toMatchObject({ datas: { grant_id: 90, is_self: 0 }, tab: CONTACT })
})

test('a rating is asked for and given; nobody asks a superior', async () => {
  const superior = await open({ contact: { is_client: 0 } })
  await superior.page.tap('更多')
  await superior.page.tap('发送评分')
  expect(superior.phone.toasts).toEqual(['不能请求上级评分'])
  await superior.say({ act: 'need_mark', id: 6 })
  await superior.phone.pass(4000)
  await superior.page.tap('提交')
  // The second tap comes before any answer and must not send a second rating; the list below has
  // just one frame. Its score of 3 is what goes out when no star was touched.
  await superior.page.tap('提交')
  expect(superior.heard().slice(2)).toMatchObject([{ act: 'send_mark', id: 6, score: 3 }])
  await superior.say({ act: 'send_mark' })
  expect([superior.phone.toasts.at(-1), superior.page.has('提交')]).toEqual(['评价成功', false])
})

test('what is no answer is told in one of the two rooms only', async () => {
  const refused = { act: 'recv_rob_redbag', err_code: 1, msg: '红包已过期' }
  // Nobody asked for what this refusal answers. Only the room made with `tellsAll` shows it, and
  // neither keeps a message.
  for (const [room, toasts] of [
    ['service_chat/chat', ['红包已过期']],
    ['agent/agent_chat', []],
  ] as const) {
    const { phone, say, kept } = await open({ room })
    await say(refused)
    expect([phone.toasts, kept()]).toEqual([toasts, []])
  }
})

// The columns are the case, the server's answer to the taking, the data of the packet's record,
// and the `is_get` expected in the end. Coins above 0 count as taken, as number or text: 5 and '5'
// give '1', while 0 leaves the packet unmarked.
test.each([
  ['the answer is lost', undefined, { client_rob: 5 }, '1'],
  ['it was taken before', { err_code: 1, msg: '您已领取过' }, { client_rob: '5' }, '1'],
  ['it is gone', { err_code: 1, msg: '已过期' }, { client_rob: 0 }, undefined],
])('%s: the record of a packet says whether its coins have come', async (_when, answer, data, mark) => {
  const { phone, page, socket, say, kept, replies } = await open({
    replies: { 'Index/redBag': answer ? { data } : 'lost' },
  })
  await say({ act: 'recv_send_redbag', client_id: 7, ...message(3, { content_type: 11, source_id: 90 }) })
  await page.tap('第3句')
  await phone.pass(1)
  await page.tap('立即领取')
  if (answer) await say({ act: 'rob_redbag', ...answer })
  else socket.onClose?.()
  // With a lost answer the record is asked for again after pauses of a second, and those tries
  // fail too until the reply is replaced below. A refusal asks at once, and its record is there
  // from the start.
  await phone.pass(3000)
  replies['Index/redBag'] = { data }
  await phone.pass(3000)
  expect(phone.requests.at(-1)?.fields.grant_id).toBe('90')
  // An unmarked packet still shows its button, and a marked one no longer does.
  expect([kept()[0].is_get, page.has('立即领取')]).toEqual([mark, !mark])
})

test('iPhones keep each voice clip as a file of its own, once it has come', async () => {
  const sounds = { 'one/9.amr': '#!AMR 1', 'two/9.amr': '#!AMR 2' }
  const { phone, say, kept } = await open({ system: 'ios', replies: sounds })
  // The first two clips share the name 9.amr in different folders, so a file named by that alone
  // would overwrite the other. The third has no reply and cannot be fetched.
  const clips = ['one/9.amr', 'two/9.amr', 'gone/8.amr'].map((content, id) => message(id, { content, content_type: 3 }))
  await say({ act: 'get_msg', data: [...clips, message(4)] })
  const places = Object.fromEntries(kept().map(({ id, content }: { id: number; content: string }) => [id, content]))
  // A clip that did not come keeps the server's path as its content, and the text after it is kept
  // all the same.
  expect([places[2], places[4]]).toEqual(['gone/8.amr', '第4句'])
  const kepts = await Promise.all([0, 1].map((id) => phone.device.contents.get(places[id])?.text()))
  expect(kepts).toEqual(Object.values(sounds))
})
