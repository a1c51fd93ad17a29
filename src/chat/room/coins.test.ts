/*
 * Checks how coins are sent and taken in the rooms of friends and groups, and how a service
 * contact is rated. `open` prepares the store and the server's replies and enters the room;
 * `openPanel` gets to the form for coins. The tests play the hub themselves: they read what the
 * room tells it through `told` and answer with `room.fire`. A packet first asks for a code with
 * `get_code`, then for the payment password, and only then goes out as `send_msg`.
 */
import { expect, test } from 'vitest'
import { giveUp } from '../../common/shared/unanswered'
import { lateReply, testPhone } from '../../testing'
import { signedIn } from '../testing'
import { expectCoins } from './unanswered'

const friend = { ftk: 'F2', mark_name: '李强', avatar_img: '', platform_id: 1 }
const group = { gtk: 'G1', group_name: '读书会', group_img: '5.png', group_notice: '' }
const CHALLENGE = btoa(`${'048'.repeat(128)}101234567`)

async function open(d: object = friend, records: object[] = [], replies: object = {}) {
  // A `gtk` makes it a group, which decides both the key of the stored messages and the page:
  // G1_gchat_ME with new_gchat, or F2_fchat_ME with new_chat.
  const isGroup = 'gtk' in d
  // `replies` is spread last, so a test can replace one of the usual answers, such as the balance
  // of 800.
  const phone = testPhone({
    store: { ...signedIn, [isGroup ? 'G1_gchat_ME' : 'F2_fchat_ME']: JSON.stringify(records) },
    replies: { 'MyFunds/passwordStart': {}, 'Index/mcb': { mcb: 800 }, 'Index/redBag': 404, ...replies },
  })
  // This page has the hub's id, so the room's events are kept in `phone.events` and no real hub
  // answers them.
  await phone.blankPage('html-common-new_msg')
  const room = await phone.visit(`html/common/chat/new_${isGroup ? 'g' : ''}chat`, { d })
  await phone.pass(1)
  const told = (event: string) => phone.events.filter((one) => one.event === event).map(({ payload }) => payload)
  return { phone, room, told }
}
type Opened = Awaited<ReturnType<typeof open>>

async function openPanel({ phone, room }: Opened, tool: string) {
  await room.tap('更多')
  await room.tap(tool)
  await phone.pass(1)
}

// Where the text is undefined the room stays silent, as for a transfer of 10001, but it must not
// ask for a code either.
test.each([
  ['红包', friend, '', '请输入金额'],
  ['红包', friend, '0.5', '红包金额不得大于200'],
  ['红包', friend, '201', '红包金额不得大于200'],
  ['转账', friend, '10001', undefined],
  ['红包', group, '-5', '请输入金额'],
  ['红包', group, '200.5', '红包金额不得大于200'],
])('%s with %j of %j coins says %j and asks for nothing', async (tool, d, amount, text) => {
  const opened = await open(d)
  await openPanel(opened, tool)
  await opened.room.type('金币', amount)
  await opened.room.tap('发送沐辰币')
  expect(opened.phone.toasts).toEqual(text ? [text] : [])
  expect(opened.told('get_code')).toEqual([])
})

test('shares are whole, and asked about before the amount', async () => {
  const opened = await open(group)
  await openPanel(opened, '红包')
  // 300 is over the limit of 200 too. As only the text about shares appears, they are checked
  // first.
  await opened.room.type('金币', '300')
  await opened.room.type('请输入', '0')
  await opened.room.tap('发送沐辰币')
  expect(opened.phone.toasts).toEqual(['红包个数至少为1'])
})

test('a packet goes out with the proof of the payment password', async () => {
  const opened = await open()
  const { phone, room, told } = opened
  await openPanel(opened, '红包')
  expect(room.text).toContain('当前还剩余800枚沐辰币')
  await room.type('金币', '8')
  await room.tap('发送沐辰币')
  const [{ datas }] = told('get_code') as { datas: object }[]
  expect(datas).toEqual({
    act: 'send_msg',
    coin_num: '8',
    content: '恭喜发财',
    content_type: 12,
    is_frozen: 0,
    ftk: 'F2',
    platform_id: 1,
    avatar_img: '',
  })

  // This answer names F3, somebody other than the room's friend F2. Only the next one belongs to
  // the packet that waits here.
  await room.fire('get_code', { datas: { ...datas, ftk: 'F3', code: CHALLENGE } })
  await room.fire('get_code', { datas: { ...datas, code: CHALLENGE } })
  await phone.pass(1500)
  phone.phone.back() // closes the keypad only
  await phone.pass(1)
  expect([room.has('请输入支付密码'), room.has('发送沐辰币')]).toEqual([false, true])
  phone.phone.back() // does nothing while the panel is open
  expect(room.isOpen).toBe(true)

  // The keypad was closed without a password, so the hub's answer is given once more to bring it
  // back.
  await room.fire('get_code', { datas: { ...datas, code: CHALLENGE } })
  await phone.pass(1500)
  // The sixth digit is enough: no button is tapped before the packet goes out.
  for (const digit of '123456') await room.tap(digit)
  await phone.pass(1000)
  expect(told('send_msg')).toMatchObject([
    { d: { ftk: 'F2', content_type: 12, coin_num: '8', content: '恭喜发财', is_get: 0, old_code: expect.any(String) } },
  ])
  // The panel has closed with the sending, and its line about the balance went with it.
  expect(room.has('当前还剩余800枚沐辰币')).toBe(false)
})

test('while nobody knows what became of a packet, the next one goes out only when it is meant', async () => {
  const opened = await open()
  const { phone, room, told } = opened
  // Leaves coins of this very conversation without a known end, before the member sends the next
  // ones. The key has to be the one under which the room keeps its messages.
  giveUp(expectCoins({ key: 'F2_fchat_ME' }))
  await openPanel(opened, '红包')
  await room.type('金币', '8')
  // The counts add up over the rounds: declining asks for no code, and each of the two
  // confirmations asks for one more. The question returns in the third round because the second
  // ended before a password was typed.
  for (const [answer, count] of [
    ['取消', 0],
    ['再次提交', 1],
    ['再次提交', 2], // nothing was paid yet
  ] as const) {
    await room.tap('发送沐辰币')
    await phone.dialogs.tap(answer)
    expect(told('get_code')).toHaveLength(count)
    // Ends the waiting dialog of this round, so that the button can be tapped again.
    await room.fire('send_over')
  }
})

test('a packet shows that it is on its way, and nobody sends another one meanwhile', async () => {
  const opened = await open()
  const { phone, room, told } = opened
  await openPanel(opened, '红包')
  await room.type('金币', '8')
  await room.tap('发送沐辰币')
  const [{ datas }] = told('get_code') as { datas: object }[]
  await room.fire('get_code', { datas: { ...datas, code: CHALLENGE } })
  await phone.pay(room)
  expect(room.text).toContain('恭喜发财金币正在发送')
  // The first packet has no answer yet, so the tool gives a text and doesn't open the panel.
  await room.tap('红包')
  expect([phone.toasts, room.has('发送沐辰币')]).toEqual([['沐辰币正在发送，请稍候'], false])

  const [{ d }] = told('send_msg') as { d: object }[]
  // The hub hands back the message as it was sent. The room takes it off the screen and keeps the
  // amount, so the member finds 8 in the field again.
  await room.fire('is_not_send', { msg: '支付密码错误', d })
  expect(room.has('正在发送…')).toBe(false)
  await room.tap('红包')
  expect(room.field('金币').value).toBe('8')
})

test('without a payment password the member is led to set one', async () => {
  // This is the reply to the check made when the panel opens, so the question comes before an
  // amount is typed.
  const opened = await open(friend, [], { 'MyFunds/passwordStart': { err_code: 1, msg: '您还没有设置支付密码' } })
  await openPanel(opened, '红包')
  await opened.phone.dialogs.tap('确定')
  expect(opened.phone.open.at(-1)).toBe('html-common-money-password-set_password')
})

test.each([
  ['the panel', {}],
  ['the question for a payment password', { err_code: 1, msg: '您还没有设置支付密码' }],
])('%s stays away once the member has gone on to another page', async (_what, reply) => {
  // The reply is held back until `answer` is called, which happens after the member has left the
  // room.
  const [late, answer] = lateReply()
  const opened = await open(friend, [], { 'MyFunds/passwordStart': late })
  const { phone, room } = opened
  await openPanel(opened, '红包')
  await room.tap('详细信息')
  answer(reply)
  await phone.pass(100)
  // Read while the other page is still in front. The button is looked for only after the way back,
  // so neither place may show anything late.
  const asked = phone.dialogs.text
  phone.phone.pages.back()
  await phone.pass(1000)
  expect([asked, room.buttons.includes('发送沐辰币')]).toEqual(['', false])
})

/**
 * A packet that was received and not yet taken. Fields in `more` win, and one given as undefined
 * disappears when the records are stored as JSON.
 */
const packet = (more: object) => ({
  content_type: 12,
  content: '新年快乐',
  create_time: '2026-12-31 09:00:00',
  grant_id: 9,
  is_get: 0,
  is_self: 0,
  ...more,
})
// In a group the member's own gold packet can be taken, but not the silver one (`is_frozen` 1); to
// a friend the own packet never can. Those that can't be taken lead to the page with their record.
test.each([
  ['a friend’s packet', friend, {}, true],
  ['the own packet to a friend', friend, { is_self: 1 }, false],
  ['a taken one', friend, { is_get: 1 }, false],
  ['the own gold packet in a group', group, { is_self: 1, is_frozen: 0 }, true],
  ['the own silver packet in a group', group, { is_self: 1, is_frozen: 1 }, false],
])('%s can be taken: %j', async (_what, d, more, isClosed) => {
  const { phone, room, told } = await open(d, [packet(more)])
  await room.tap('新年快乐')
  expect(room.has('立即抢沐辰币')).toBe(isClosed)
  if (!isClosed) return expect(phone.open.at(-1)).toBe('html-common-chat-red_envelope-currency_record')
  await phone.pass(1)
  await room.tap('立即抢沐辰币')
  // Taking is a message of its own kind, 13, tied to the packet by its number 9.
  expect(told('send_msg')).toMatchObject([{ d: { content_type: 13, content: '全民抢沐辰币', grant_id: 9 } }])
})

test('an own packet that was opened stays grey when the room opens again, also once the friend has taken it', async () => {
  // Stored without `is_get` and with the packet's number 9. After the tap both records have to
  // carry `is_get` 1.
  const taken = { content_type: 13, content: '李强领取了您的红包', is_get: undefined }
  const { phone, room } = await open(friend, [packet({ is_self: 1 }), packet(taken)])
  await room.tap('新年快乐')
  expect(JSON.parse(`${phone.stored('F2_fchat_ME')}`)).toMatchObject([{ is_get: 1 }, { is_get: 1 }])
})

test('a rating starts at the three stars that it shows', async () => {
  // Built from a packet, with `grant_id` taken out and `score_id` put in.
  const request = { ...packet({ content_type: 16, content: '请评价', score_id: 4 }), grant_id: undefined }
  const { phone, room, told } = await open(friend, [request])
  await room.tap('请评价')
  await phone.pass(1)
  expect(room.has('满意')).toBe(true)
  // The button is looked up once and clicked twice in a row, with no time to redraw in between.
  // The lists must be equally long to match, so a second rating would fail the test.
  const submit = room.target('提交')
  submit.click()
  submit.click()
  expect(told('send_msg')).toMatchObject([{ d: { content_type: 17, score_id: 4, score: 3 } }])
})
