/*
 * Plays the server and the member's fingers against the live pages on a simulated phone. A test
 * opens a room with `enter`, lets the server answer with `join`, then taps, feeds frames into the
 * socket and moves the clock with `pass`. Results are read from frames sent, requests, toasts and
 * shown text. The periods passed mirror constants in the live modules, such as 4000 ms before a
 * new line, so they have to change together.
 */
import { expect, test, vi } from 'vitest'
import { keepSession } from '../../common/server/session'
import { lateReply, testPhone } from '../../testing'

const ROOM = 'html/common/lcs_star/live_video'
const me = { id: 1, mobile: '13800000001', friends_tk: 'F1', nick_name: '大强', avatar_img: '' }
const store = { public_tk: 't-1', is_login: '1', my_data: JSON.stringify(me) }
const live = { id: 402, video_name: '答疑', nick_name: '芳芳', is_start: 1, video_pull_url: 'http://files.test/402' }

type Start = Parameters<typeof testPhone>[0]

/**
 * `replies` are added to the defaults, while a `store` given by a test replaces the whole one
 * above, because `start` is spread after it.
 */
async function enter({ replies = {}, ...start }: Start = {}) {
  const phone = testPhone({ store, replies: { click_num: {}, reward_veri: {}, ...replies }, ...start })
  const page = await phone.visit(ROOM, { d: live })
  // Looked up at each use: a closed socket leaves the list, so after a break the first entry is
  // the new line.
  const socket = () => phone.device.sockets[0]
  const hear = async (...pieces: (object | string)[]) => {
    for (const piece of pieces) socket().onText?.(typeof piece === 'string' ? piece : JSON.stringify(piece))
    await phone.pass()
  }
  // Both halves are needed: the room can send once the socket is open, but counts as joined when
  // `connect` has come back.
  const join = async () => {
    socket().onOpen?.()
    await hear({ act: 'connect', user_sum: 2 })
  }
  const said = () => socket().sent.map((text) => JSON.parse(text))
  const asked = (end: string) => phone.requests.filter(({ to }) => to.endsWith(end)).map(({ fields }) => fields)
  async function give(name: string) {
    await page.tap('礼物')
    await page.tap(name)
    await page.tap('确定')
  }
  async function confirm(name: string) {
    await give(name)
    await phone.dialogs.tap('确认')
  }
  return { phone, page, socket, hear, join, said, asked, give, confirm }
}

/**
 * A gift as the room passes it on. Without a `public_tk` in `more` it is somebody else's, whatever
 * the nickname says.
 */
const gift = (nick_name: string, coin: number, more = {}) => ({
  act: 'reward',
  content_type: 1,
  content: `${coin}枚沐辰币`,
  coin,
  nick_name,
  avatar_img: '',
  ...more,
})

test('nothing is said before the room has let the member in, and it comes back after a break', async () => {
  const { phone, page, join, said, socket } = await enter()
  await page.type('说点什么吧', '大家好')
  await page.tap('发送')
  expect([phone.toasts, page.field('说点什么吧').value]).toEqual([['聊天室未连接，请等待'], '大家好'])

  await join()
  await page.tap('发送')
  const session = { public_tk: 't-1', uuid: 'test-device', video_id: 402 }
  const line = { act: 'text', content_type: 0, content: '大家好', nick_name: '大强', avatar_img: '' }
  expect(said()).toEqual([
    { act: 'connect', ...session },
    { ...line, ...session },
  ])

  // The open line keeps t-1; the one made after 3999 + 1 = 4000 ms reads the store again and says
  // t-2.
  phone.phone.store.set('public_tk', 't-2')
  socket().close()
  await phone.pass(3999)
  expect(phone.device.sockets).toHaveLength(0)
  await phone.pass(1)
  await join()
  expect(said()).toEqual([{ act: 'connect', ...session, public_tk: 't-2' }])
})

test('a line that the room does not pass on waits for the word that is being composed, until it comes late', async () => {
  const { phone, page, hear, join, said } = await enter()
  await join()
  await page.type('说点什么吧', '大家好')
  await page.tap('发送')
  const field = page.field('说点什么吧')
  field.dispatchEvent(new Event('compositionstart'))
  await page.type('说点什么吧', 'ni')
  const line = said().at(-1)
  await phone.pass(5000)
  expect([phone.toasts, field.value]).toEqual([['聊天室没有回应，消息可能没有发出'], 'ni'])
  field.value = '你'
  field.dispatchEvent(new Event('compositionend'))
  // The lost line goes back ahead of the new word once the composition is over. When the room
  // passes it on after all, it is taken out again and 你 remains.
  expect(field.value).toBe('大家好 你')
  await join()
  await hear(line)
  expect(field.value).toBe('你')
})

test.each([null, ''])('whoever has %j for a nickname is heard, and reads so', async (nick_name) => {
  const my_data = JSON.stringify({ ...me, nick_name, avatar_img: null })
  const { phone, page, hear, join, said } = await enter({ store: { ...store, my_data } })
  await join()
  await page.type('说点什么吧', '666')
  await page.tap('发送')
  // Servers write such texts as numbers.
  await hear({ ...said().at(-1), content: 666, nick_name }, { act: 'reward', content_type: 1, content: '5枚沐辰币' })
  // As long as the patience for a said line. No toast means that the returned line was matched
  // with the sent one, though its content came as a number: fields become text before they are
  // compared.
  await phone.pass(5000)
  expect([phone.toasts, page.field('说点什么吧').value]).toEqual([[], ''])
  expect(page.text).toMatch(/666 赠送了5枚沐辰币/)
  expect(page.text).not.toMatch(/null|undefined/)
})

test('a frame that comes in pieces shows once, other members’ gifts at once', async () => {
  const { page, hear, join } = await enter()
  await join()
  await hear('{"act":"text","content_type":0,"nick_name":"小满",', '"content":"好美"}', gift('尹老师', 5))
  expect(page.text).toContain('小满 好美')
  expect(page.text).toContain('尹老师 赠送了5枚沐辰币')
})

test.each(['text', 'reward'])('nobody can lock the room with a %s that holds no text', async (act) => {
  const { page, hear, join } = await enter()
  await join()
  // Survives JSON, but turning it into a string throws, since its `toString` can't be called.
  // Unless the room reads such fields as empty, the good line at the end would not show.
  const odd = { toString: 0 }
  await hear({ act, content_type: act === 'text' ? 0 : 1, content: odd, nick_name: odd, avatar_img: odd })
  await hear({ act, content_type: odd, content: odd, nick_name: '阿明' })
  await hear({ act: 'text', content_type: 0, content: '大家好', nick_name: '阿明', avatar_img: '' })
  expect(page.text).toContain('阿明 大家好')
})

test('own gifts are paid one after another and show when they are; their token stays here', async () => {
  const paid: ((reply: object) => void)[] = []
  const { phone, page, asked, confirm, give, hear, join, said } = await enter({
    replies: { live_reward: () => new Promise<object>((done) => paid.push(done)) },
  })
  await join()
  await confirm('1枚')
  await give('5枚')
  expect(phone.dialogs.text).toContain('即将对该主播打赏5枚沐辰币')
  await phone.dialogs.tap('确认')
  expect(said().at(-1)).toMatchObject(gift('大强', 5, { public_tk: 't-1' }))

  // The session is renewed meanwhile: the line still has the old one.
  phone.phone.store.set('public_tk', 't-2')
  // The 5 comes before the 1, so it is paid first: the room's order counts, not the member's. t-1
  // still marks both as own, because the room remembers which member connected with it.
  await hear(gift('大强', 5, { public_tk: 't-1' }), gift('大强', 1, { public_tk: 't-1' }))
  await phone.pass(1000)
  // The second payment waits in the chain until the first has its answer, and neither gift shows
  // yet.
  expect(asked('live_reward')).toMatchObject([{ coin_sum: '5', live_video_id: '402' }])
  expect(page.has('大强')).toBe(false)
  paid[0]({})
  await phone.pass(1000)
  expect(page.text).toContain('赠送了5枚沐辰币')
  paid[1]({ err_code: 1, msg: '沐辰币不足' })
  await phone.pass()
  expect([asked('live_reward').length, phone.toasts]).toEqual([2, ['沐辰币不足']])
  expect(page.text).not.toContain('赠送了1枚沐辰币')
  expect(page.element.innerHTML).not.toContain('t-1')
})

const OWN = { public_tk: 't-1' }

test('who stays reads that a gift may be lost; it is paid whenever the room passes it on', async () => {
  const { phone, asked, give, hear, join } = await enter({ replies: { live_reward: {} } })
  await join()
  for (const _ of ['one', 'another']) {
    await give('5枚')
    await phone.dialogs.tap('确认')
  }
  await phone.pass(9999)
  expect(phone.toasts).toEqual([])
  await phone.pass(1)
  expect([phone.toasts[0], asked('live_reward')]).toEqual([expect.stringContaining('礼物可能没有送出'), []])
  await join()
  // Both have been given up, yet are still among the confirmed gifts. Each frame takes out one, so
  // two equal frames pay for two gifts.
  await hear(gift('大强', 5, OWN), gift('大强', 5, OWN))
  await phone.pass(1000)
  expect(asked('live_reward')).toHaveLength(2)
})

test.each([
  ['says nothing at all is entered anew', [], true],
  ['goes on with others is not', [gift('尹老师', 5)], false],
])('a room that passes a line on to nobody and %s', async (_, others, isAnew) => {
  const { phone, page, hear, join, socket } = await enter()
  await join()
  const first = socket()
  await phone.pass(1000)
  await page.type('说点什么吧', '大家好')
  await page.tap('发送')
  await phone.pass(1000)
  await hear(...others)
  await phone.pass(4000)
  expect([phone.toasts, page.field('说点什么吧').value]).toEqual([['聊天室没有回应，消息可能没有发出'], '大家好'])
  // Counted from entering, the line was said at 1000 ms and given up at 6000. With no other frames
  // the room was last heard at 0, before the saying, so its socket is replaced. Another member's
  // gift at 2000 shows that the line lives, and it stays.
  expect([phone.device.sockets.length, socket() !== first]).toEqual([1, isAnew])
})

test.each([
  ['is passed on after that', 9000, 1, []],
  ['never comes', 10_000, 0, [expect.stringContaining('可能没有送出，沐辰币没有扣除')]],
])('the page of who leaves closes at once, and a gift that %s', async (_, ms, paid, told) => {
  const { phone, page, asked, give, join } = await enter({ replies: { live_reward: {} } })
  await join()
  await give('5枚')
  await phone.dialogs.tap('确认')
  // The page is gone after 500 ms, but its line may wait 9500 more for an owed gift: one that
  // comes at 9000 is still paid, while at 10 000 the wait is over and the loss is told.
  phone.phone.back()
  await phone.pass(500)
  expect([page.isOpen, phone.toasts]).toEqual([false, []])

  // Who comes back hears it on a second line.
  await phone.visit(ROOM, { d: live })
  await phone.pass(ms - 500)
  const own = JSON.stringify(gift('大强', 5, OWN))
  // Where the old line still stands, both rooms hear the same frame. The second room has confirmed
  // nothing itself, so one payment is made, not two.
  for (const line of phone.device.sockets) line.onText?.(own)
  await phone.pass(1000)
  expect([asked('live_reward').length, phone.toasts]).toEqual([paid, told])
  expect(phone.device.sockets).toHaveLength(1)
})

test('who leaves while the line is broken reads at once that a gift may be lost', async () => {
  const { phone, page, give, join, socket } = await enter()
  await join()
  await give('5枚')
  await phone.dialogs.tap('确认')
  socket().close()
  await phone.pass(1000)
  // A break alone says nothing, as the next line may still bring the gift. Leaving before that
  // line is made rules this out, hence the toast.
  expect(phone.toasts).toEqual([])
  phone.phone.back()
  await phone.pass(500)
  expect([page.isOpen, phone.toasts]).toEqual([false, [expect.stringContaining('礼物可能没有送出')]])
})

test('a room takes no coins that were not confirmed, nor any of them twice', async () => {
  const { phone, page, asked, confirm, hear, join } = await enter({ replies: { live_reward: {} } })
  await join()
  const strange = gift('大强', 9999, OWN)
  await hear(strange, strange)
  await confirm('5枚')
  // Another sum under the same words, and the same gift over and over.
  await hear(
    { ...gift('大强', 5, OWN), coin: 500 },
    ...Array(3).fill({ ...gift('大强', 5, OWN), content: '1枚沐辰币' }),
  )
  await phone.pass(1000)
  // 500 matches no confirmed sum. The first frame with 5 takes the gift out of the set, and the
  // two after it find nothing.
  expect(asked('live_reward')).toMatchObject([{ coin_sum: '5' }])
  expect(page.element.querySelector('.chat')?.textContent).toBe('大强 赠送了5枚沐辰币')
})

test('who signs in inside a room is known there at once, and pays for their own gifts only', async () => {
  const { phone, hear, join, asked, confirm } = await enter({ replies: { live_reward: {} } })
  await join()
  await confirm('5枚')
  // Another id, not a renewal: the room drops its line and connects as member 2, which is why
  // `join` follows.
  keepSession({ ok: true, err_code: 0, msg: '', public_tk: 't-2', data: { ...me, id: 2, nick_name: null } })
  await phone.pass()
  await join()
  // t-1 belongs to member 1 and no longer counts as own. t-2 does, but the gift of 5 was confirmed
  // by member 1, so nothing is paid.
  await hear(gift('大强', 5, OWN), gift('', 5, { public_tk: 't-2' }))
  expect(asked('live_reward')).toEqual([])
  await confirm('1枚')
  await hear(gift('', 1, { public_tk: 't-2' }))
  expect(asked('live_reward')).toMatchObject([{ coin_sum: '1', public_tk: 't-2' }])
})

test('while nobody knows whether a gift was paid, the member is asked before another one is said', async () => {
  const [late, answer] = lateReply()
  const { phone, page, confirm, hear, join, said } = await enter({ replies: { live_reward: late } })
  const gifts = () => said().filter(({ act }) => act === 'reward').length
  await join()
  await confirm('5枚')
  await hear(gift('大强', 5, OWN))
  await confirm('5枚')
  expect([gifts(), phone.toasts]).toEqual([1, ['上一份礼物正在支付，请稍候']])

  answer('lost')
  await phone.pass()
  expect(phone.dialogs.text).toContain('结果未知')
  expect(page.text).not.toContain('赠送了')
  await phone.dialogs.tap('知道了')
  phone.replies.live_reward = {}
  await page.tap('确定')
  await phone.dialogs.tap('确认')
  // A second question follows the usual one, and the new gift is held back until it is answered.
  expect([gifts(), phone.dialogs.text]).toEqual([1, expect.stringContaining('“赠送5枚沐辰币”结果未知')])
  await phone.dialogs.tap('再次提交')
  await hear(gift('大强', 5, OWN))
  expect([gifts(), page.text]).toEqual([2, expect.stringContaining('赠送了5枚')])
  // The server has taken that one: nothing is in doubt any more.
  await confirm('5枚')
  expect(gifts()).toBe(3)
})

test.each([
  ['500', '即将对该主播打赏500枚', undefined],
  ['12.7', '即将对该主播打赏12枚', undefined],
  ['500.5', '', '打赏不可超过500'],
  ['', '', undefined],
])('a gift of "%s"', async (typed, question, toast) => {
  const { phone, page, give, join } = await enter()
  await join()
  await page.tap('礼物')
  await page.tap('自定义')
  await page.type('请输入想要赠送的数量,需大于50', typed)
  await give('自定义')
  expect(phone.dialogs.text).toContain(question)
  // 500.5 is refused although its whole part is 500, so the limit is compared before the fraction
  // is dropped, as it is when 12.7 becomes 12.
  expect(phone.toasts.at(-1)).toBe(toast)
})

test('who leaves closes the line at once, and the list begins anew', async () => {
  const phone = testPhone({ store, replies: { click_num: {}, zxzb: { data: [live] } } })
  const list = await phone.visit('html/common/lcs_star/live')
  await list.tap('答疑芳芳 (0人观看)')
  await phone.pass()
  phone.phone.back()
  // No time has to pass for the line to close, as no gift is owed. The closing of the page and the
  // reload of the list take 500 ms.
  await phone.pass()
  expect(phone.device.sockets).toHaveLength(0)
  await phone.pass(500)
  expect(phone.open).toEqual(['html-common-lcs_star-live'])
  expect(phone.events).toContainEqual({ to: 'html-common-lcs_star-live', event: 'reload', payload: undefined })
})

const rooms = (count: number, from = 1) =>
  Array.from({ length: count }, (_, i) => ({ ...live, id: from + i, video_name: `直播${from + i}`, is_start: 0 }))

test('each tab of the live rooms pages on by itself and has its own end', async () => {
  const { phone } = await enter()
  Object.assign(phone.replies, {
    zxzb: ({ p }: { p?: string }) => ({ data: p ? rooms(1, 11) : rooms(2, 9) }),
    'LiveVideo/index': ({ p }: { p?: string }) => ({ data: rooms(10, Number(p) * 100) }),
  })
  const list = await phone.visit('html/common/lcs_star/live')
  await list.tap('上拉显示更多')
  expect(list.text).toContain('没有更多数据了')
  await list.tap('官方直播')
  await list.tap('上拉显示更多')
  expect(list.text).toContain('直播209')
  const sent = phone.requests.filter(({ to }) => to.includes('LiveVideo')).map(({ fields: { p, id } }) => [p, id])
  // Each further page is asked for with its number and the last id shown: 10 after 9 and 10, 109
  // after 100 to 109. The second tab counts from 1 by itself.
  expect(sent).toEqual([[], ['2', '10'], ['1'], ['2', '109']].map(([p, id]) => [p, id]))
  await list.tap(list.buttons.find((name) => name.startsWith('直播200')) ?? '')
  expect(phone.toasts).toEqual(['该直播尚未开始'])
})

test('the picture begins anew after a sleep, and when it has stood still for long', async () => {
  const { phone, page } = await enter()
  await phone.pass()
  const film = page.element.querySelector('video')!
  // The picture begins anew by setting `src`, so calls of its setter are counted.
  const load = vi.spyOn(film, 'src', 'set')
  const begins = async (act: () => unknown, ms: number) => {
    load.mockClear()
    act()
    await phone.pass(ms)
    return load.mock.calls.length
  }
  expect(await begins(phone.device.wake, 600)).toBe(1)
  vi.spyOn(film, 'paused', 'get').mockReturnValue(false)
  // 4 means enough data to play on, so a `waiting` event then doesn't count as standing still. At
  // 2 there is data for the present moment and none beyond it.
  const state = vi.spyOn(film, 'readyState', 'get').mockReturnValue(4)
  const wait = () => film.dispatchEvent(new Event('waiting'))
  expect(await begins(wait, 21_000)).toBe(0)
  state.mockReturnValue(2)
  // No new start after 19 000 ms and one by 21 000: the limit lies between them, and the second
  // call goes on with the same wait.
  expect([await begins(wait, 19_000), await begins(() => {}, 2000)]).toEqual([0, 1])
  expect(page.text).toContain('正在重新连接')
  // Who has stopped it wants it still.
  film.click()
  expect(await begins(phone.device.wake, 600)).toBe(0)
})
