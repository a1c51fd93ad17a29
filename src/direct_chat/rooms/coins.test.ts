/*
 * Drives coin packets and transfers through an opened room: taps and typed fields go in by `page`,
 * server frames by `say`, and the outcome is read from toasts, sent frames and stored messages.
 * Sending has a fixed order: open the panel, fill it, submit, get the challenge, pay. Taking ends
 * in the `is_get` mark of the stored packet, set by an answer on the line or, if that was lost, by
 * a request after the next connection.
 */
import { expect, test } from 'vitest'
import { CHALLENGE, message, openRoom } from '../testing'

const isFriend = { 红包: true, 转账: true, 群红包: false }
// Each row spoils one value. The first greeting has 11 characters where 10 may stand, the transfer
// note 16 where 15 may, and full-width ２０１ counts as 201. In the group, 5 coins can't be split
// into 6 shares, nor into 0.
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
  // The last two characters are the button: 群红包 gives 红包, so the group rows differ by their room,
  // not by the tap.
  await page.tap(kind.slice(-2))
  await phone.pass(1)
  // 8 coins are a valid amount that a row may overwrite, so a bad greeting is the sole thing to
  // refuse.
  for (const [field, value] of Object.entries({ 沐辰币: '8', ...typed })) await page.type(field, value)
  await page.tap('发送沐辰币')
  // Submitting only asks for the challenge. The fields are read when it comes, so the bad value
  // has raised no toast yet.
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
  // `contentOf` builds this text from `coin` and the friend's name, not from the frame's own
  // content. `source_id` must be kept, as the record page gets it as `grant_id`.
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
  // Opening the panel doesn't set `isDue`, only submitting does. The new amount is valid, so
  // without that flag the late challenge would bring up the keypad.
  await page.tap('红包') // again
  await phone.pass(1)
  await page.type('沐辰币', '9')
  await say({ act: 'get_code', code: CHALLENGE })
  await phone.pass(2000)
  expect(page.has('请输入支付密码')).toBe(false)
})

const packet = message(8, undefined, { content: '新年快乐', content_type: 11, source_id: 80 })
// A refusal marks the packet '2' in a group and takes the offer away; with a friend it stays
// unmarked and open. An expired session (300) marks nothing, even in a group. Coins that came give
// '1'.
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
  // `answer` is spread last, so its fields win over those of the notice.
  await say({ act: 'rob_redbag', ...message(9, undefined, { content_type: 12 }), ...answer })
  const key = isFriend ? '1msg_firend7' : '1msg_group3'
  expect(stored(key).find(({ id }: { id: number }) => id === 8).is_get).toBe(mark)
  expect(page.has('立即领取')).toBe(isOpen)
})

// A packet was taken if `client_rob` isn't zero, as a number or as text; a transfer if `is_end` is
// 1. Otherwise no mark is set and the offer stays open.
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
    // The line drops before the taking is answered. The manner makes a new one after 1000 ms.
    socket().close()
    await phone.pass(1000)
    await connect()
    expect(phone.requests.at(-1)?.fields).toMatchObject({ grant_id: '80' })
    const marks = stored(isFriend ? '1msg_firend7' : '1msg_group3').map(({ is_get }: { is_get?: string }) => is_get)
    // Stored are a time, the packet and the other member's notice. The mark must land on the
    // middle one alone.
    expect([marks, page.has('立即领取')]).toEqual([[undefined, mark, undefined], !mark])
  },
)

test('who takes a packet again, while the server is asked about the first time, has it all the same', async () => {
  // `setTimeout` hands its third argument to `answer`, so the request resolves with 5 coins after
  // 100 ms.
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
  // In a group a refusal would mark '2'. The slow request has just shown that the first taking
  // worked, so '1' must stand.
  await say({ act: 'rob_redbag', err_code: 2, msg: '您已领取过' })
  expect(stored('1msg_group3').at(-1).is_get).toBe('1')
})
