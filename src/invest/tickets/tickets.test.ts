/*
 * Follows tickets on a simulated phone, from the offer through the exchange to their use at a
 * meeting. The exchange tests set the balance and the server's answer, then look at the messages,
 * the pages still open and who was told to reload. The last tests open the meeting from a ticket
 * and see that its use shows on the pages below.
 */
import { expect, test } from 'vitest'
import { lateReply, testPhone } from '../../testing'

/**
 * A ticket that can still be had: not owned and not expired. Tests spread it and change single
 * flags.
 */
const offer = { id: 2, title: '发布会', scene: '第二场', is_exist: 0, is_overdue: 0 }

// Flags come as numbers or as text, so each row has its deciding one as text.
test.each([
  [{ is_exist: '1', is_overdue: 0 }, '已拥用', '同一张电子券只能兑换一次'],
  [{ is_exist: 1, is_overdue: '1' }, '已过期', '已过期，不可查看'],
])('an offer like %o is "%s" and can only be read about: "%s"', async (more, state, told) => {
  const phone = testPhone({ replies: { allRoll: { data: [{ ...offer, ...more }] } } })
  const page = await phone.visit('html/common/ticket/app_ticket')
  expect(page.has(state)).toBe(true)
  await page.tap('查看')
  expect(phone.dialogs.text).toContain(told)
})

// Other tests here pay for the same offer with 100 coins, so 99 falls just short. The second reply
// fails without any words of its own, and the page has to supply them.
test.each([
  [{ mc_coin: '99' }, '沐辰币不足'],
  [{ err_code: 1, msg: '' }, '余额读取失败，请重试'],
])('with a balance like %o no ticket is paid for', async (reply, told) => {
  const phone = testPhone({ replies: { 'MyFunds/index': reply } })
  const page = await phone.visit('html/common/ticket/app_ticket_detail', { item: offer })
  await page.tap('兑换入场券')
  await page.tap('确定兑换')
  // Leaves time for a message or a payment step that would come late.
  await phone.pass(2000)
  expect([phone.toasts, page.has('删除')]).toEqual([[told], false])
})

test('nobody is told to have too few coins while the balance is on its way', async () => {
  // The function that would answer is not taken, so the balance stays unknown for the whole test.
  // The exchange must go through all the same, without a word about too few coins.
  const [late] = lateReply()
  const phone = testPhone({ replies: { 'MyFunds/index': late, exchangeRoll: { msg: '兑换成功' } } })
  const page = await phone.visit('html/common/ticket/app_ticket_detail', { item: offer })
  await page.tap('兑换入场券')
  await page.tap('确定兑换')
  await phone.pay(page)
  expect(phone.toasts).toEqual(['兑换成功'])
})

test('who came from a meeting for a ticket finds that one asked anew', async () => {
  const phone = testPhone({
    replies: { allRoll: { data: [offer] }, 'MyFunds/index': { mc_coin: 100 }, exchangeRoll: { msg: '兑换成功' } },
  })
  // The opener has to be there first, for the list of offers to have someone to tell.
  await phone.blankPage('meeting')
  const offers = await phone.visit('html/common/ticket/app_ticket', {}, { opener: 'meeting' })
  await offers.tap('查看')
  const page = phone.screen('html-common-ticket-app_ticket_detail')
  await page.tap('兑换入场券')
  await page.tap('确定兑换')
  await phone.pay(page)
  // The offer's `id` goes out as `roll_id`, as text like all form fields here.
  expect(phone.requests.find(({ to }) => to.endsWith('exchangeRoll'))?.fields).toMatchObject({ roll_id: '2' })
  // The meeting hears of it as well as the list, since it was opened for want of this ticket.
  expect(phone.events.filter(({ event }) => event === 'reload').map(({ to }) => to)).toEqual([
    'meeting',
    'html-common-ticket-app_ticket',
  ])
  // The exchange page has closed itself and left the member on the list.
  expect([phone.open.at(-1), phone.toasts]).toEqual(['html-common-ticket-app_ticket', ['兑换成功']])
})

// Both get the same refusal. What tells them apart is whether the offer, asked for again, now
// counts as owned: then its page closes, otherwise it stays for another try.
test.each([
  ['has it from another phone', 1, ['html-common-ticket-app_ticket']],
  ['has typed a wrong password', 0, ['html-common-ticket-app_ticket', 'html-common-ticket-app_ticket_detail']],
])('who %s and is refused goes on where that makes sense', async (_what, is_exist, pages) => {
  const refused = { err_code: 1, msg: '兑换失败' }
  const phone = testPhone({
    replies: { allRoll: { data: [offer] }, 'MyFunds/index': { mc_coin: 100 }, exchangeRoll: refused },
  })
  await (await phone.visit('html/common/ticket/app_ticket')).tap('查看')
  const page = phone.screen('html-common-ticket-app_ticket_detail')
  // Set only after the page has opened, so that it starts from an offer not yet owned and can
  // learn of the change only by asking again.
  phone.replies.allRoll = { data: [{ ...offer, is_exist }] }
  await page.tap('兑换入场券')
  await page.tap('确定兑换')
  await phone.pay(page)
  expect([phone.toasts, phone.open]).toEqual([['兑换失败'], pages])
})

test('a ticket leads to its meeting until it was used', async () => {
  const phone = testPhone({ replies: { '': {} } })
  const item = { roll_id: 7, title: '发布会', type_id: 200, detail_id: 18, is_use: '0' }
  const page = await phone.visit('html/common/ticket/detail', { item })
  await page.tap('使用入场券')
  // The ticket's `detail_id` is passed on as the meeting's id.
  expect(phone.phone.pages.find('html-common-meeting-metting_now-detail')?.extras).toEqual({
    type_id: 200,
    meeting_id: 18,
    list_type: 0,
  })
  // The same path is opened a second time, so this page gets an id of its own beside the first
  // one.
  const used = await phone.visit('html/common/ticket/detail', { item: { ...item, is_use: '1' } }, { id: 'used' })
  expect([used.has('已使用'), used.buttons]).toEqual([true, ['返回']])
})

test('a ticket that was used up at its meeting is known as used below', async () => {
  const item = { roll_id: 7, title: '发布会', type_id: 200, detail_id: 18, is_use: 0 }
  // The reply is a function that reads this variable at each call, so a later assignment changes
  // what the server says from then on.
  let tickets = [item]
  const replies = { myAllRoll: () => ({ data: tickets }), 'JoinMeeting/show': { data: { is_apply: 1 } }, qrSign: {} }
  const phone = testPhone({ replies })
  const list = await phone.visit('html/common/ticket/all_ticket')
  await list.tap('使用')
  const ticket = phone.screen('html-common-ticket-detail')
  await ticket.tap('使用入场券')
  // Has to come before the scan, which is what makes the pages ask again.
  tickets = [{ ...item, is_use: 1 }]
  // The sign-in code is what follows the colon, here 18.
  await phone.screen('html-common-meeting-metting_now-detail').fire('scaned', { data: 'a:18' })
  await phone.pass()
  expect([ticket.has('已使用'), ticket.buttons, list.has('已使用')]).toEqual([true, ['返回'], true])
})
