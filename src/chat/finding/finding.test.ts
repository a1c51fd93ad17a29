/*
 * Drives the pages that find and add friends or groups on a simulated phone: the search, the
 * request form and the opening of codes. `start` puts the hub page at the bottom of the stack, so
 * a test can read both what was sent to it and which pages are left open. Canned replies answer
 * the requests, and two tests hold an answer back with `lateReply` until the member has moved on.
 */
import { expect, test } from 'vitest'
import { lateReply, testPhone } from '../../testing'
import { ME, signedIn } from '../testing'

async function start(replies: object = {}) {
  const phone = testPhone({ store: signedIn, replies: { ...replies } })
  const hub = await phone.blankPage('html-common-new_msg')
  // A function, so that it reads the events at the time of the call: a test takes its steps first
  // and then asks what the hub was told.
  const told = () =>
    phone.events.filter(({ to }) => to === 'html-common-new_msg').map(({ event, payload }) => [event, payload])
  return { phone, hub, told }
}
const FORM = 'html/common/chat/validata'

test('the form asks a person to be friends, and closes the pages that led there', async () => {
  const { phone, told } = await start()
  await phone.visit('html/common/chat/add_friends')
  await phone.visit('html/common/chat/search/search', {}, { opener: 'html-common-chat-add_friends' })
  // The remark passed in has one character, so the first tap below is refused with a toast; "小周"
  // with two gets through.
  const datas = { ftk: 'F9', mark_name: '周', nick_name: '小周', mobile: '138', avatar_img: '', _isFlag: 1 }
  const form = await phone.visit(FORM, { datas, type: 2 }, { opener: 'html-common-chat-search-search' })
  // Opening the form has closed the search page that opened it, while the menu stays until the
  // request is sent.
  expect(phone.open).toEqual(['html-common-new_msg', 'html-common-chat-add_friends', 'html-common-chat-validata'])
  expect(form.field('验证请输入两个以上字符').value).toBe('你好，我是芳芳')

  await form.tap('添加好友')
  expect(phone.toasts).toEqual(['备注名至少为2个字'])
  await form.type('设置好友备注', '小周')
  await form.tap('添加好友')
  // Of the person's data only the key goes to the hub, with the remark and the greeting from the
  // form.
  expect(told()).toEqual([['add_friend', { data: { ftk: 'F9', mark_name: '小周', leave_msg: '你好，我是芳芳' } }]])
  expect(phone.open).toEqual(['html-common-new_msg'])
})

test('a group takes a remark of one character', async () => {
  const { phone, told } = await start()
  const form = await phone.visit(FORM, { datas: { gtk: 'G1', group_name: '读书会', _isFlag: 2 }, type: 2 })
  await form.type('设置群备注', '芳')
  await form.tap('申请加群')
  expect(told()).toEqual([
    ['add_group_member', { data: { gtk: 'G1', mark_name: '芳', leave_msg: '大家好，我是芳芳' } }],
  ])
})

test('a search shows who can be added, and how far a request is', async () => {
  const data = [
    { ftk: 'F9', nick_name: '小周', true_name: '', mobile: '139', is_friends: 0 },
    { ftk: 'F8', nick_name: '小安', true_name: '安若溪', mobile: '138', is_friends: 1, is_verify: 1 },
  ]
  const { phone } = await start({ 'Friends/search': { data, msg: '找到2位会员' } })
  const page = await phone.visit('html/common/chat/search/search')
  await page.tap('搜索')
  expect(phone.toasts).toEqual(['请输入想查询的内容'])
  await phone.pass(4000)
  await page.type('请输入手机号/昵称/姓名', '小')
  await page.tap('搜索')
  // F9 has no true name and shows as "未实名" with the mobile number. F8 is a friend already, so only
  // one add button is left.
  expect([page.has('未实名139'), page.has('已添加'), page.buttons.filter((name) => name === '添加好友')]).toEqual([
    true,
    true,
    ['添加好友'],
  ])
  await page.tap('群组')
  expect([page.has('小周'), page.field('请输入群名称').value]).toEqual([false, ''])
})

test('persons that are found after the member has turned to groups stay away', async () => {
  const [late, answer] = lateReply()
  const { phone } = await start({ 'Friends/search': late })
  const page = await phone.visit('html/common/chat/search/search')
  // The first digit is full-width and there are spaces between the groups; the request is expected
  // to carry plain "13800000002".
  await page.type('请输入手机号/昵称/姓名', '１38 0000 0002')
  await page.tap('搜索')
  await page.tap('群组')
  answer({ data: [{ ftk: 'F9', nick_name: '小周', is_friends: 0 }] })
  await phone.pass(10)
  expect([phone.requests[0].fields.search, page.buttons.includes('添加')]).toEqual(['13800000002', false])
})

// The part before the dash picks the request: 1 for a person, 0 for a group. A text is the refusal
// that `openCode` gives back; `undefined` means that the form opens. With `err_code` 2, `is_del`
// decides: 0 is still a friend, 1 may be asked again.
test.each([
  [`1-${ME.friends_tk}`, {}, '请扫描有效二维码'],
  ['https://example.com/', {}, '请扫描有效二维码'],
  ['1-F9', { err_code: 2, data: { is_verify: 1, is_del: 0 } }, '该用户已是好友'],
  ['0-G1', { data: { is_verify: 1, is_del: 0 } }, '您已是群成员,无需重复添加'],
  ['0-G1', { data: { is_verify: 0 }, is_add: 1 }, '群主正在审核您的信息，若长时间未通过，请明日重试'],
  ['0-G1', { err_code: 5, msg: '群组不存在' }, '群组不存在'],
  ['0-G1', { data: { is_verify: 1, is_del: 1, group_name: '读书会' } }, undefined],
  ['1-F9', { err_code: 2, data: { is_verify: 1, is_del: 1, nick_name: '小周', friends_client_id: 9 } }, undefined],
])('the code %s with the answer %j: %s', async (code, reply, text) => {
  // Both requests get the same reply, so a row needn't say which of them its code leads to.
  const { phone, hub } = await start({ friendsInfo: reply, groupInfo: reply })
  const { openCode } = await import('../codes')
  expect(await openCode(hub, code)).toBe(text)
  await phone.pass()
  expect(phone.open.at(-1)).toBe(text ? 'html-common-new_msg' : 'html-common-chat-validata')
})

test('whom a code names opens no form over another page that the member has gone on to', async () => {
  const [late, answer] = lateReply()
  const { phone, hub } = await start({ friendsInfo: late })
  const { openCode } = await import('../codes')
  // Not awaited yet, because the answer is still held back: the member opens another page in
  // between.
  const opening = openCode(hub, '1-F9')
  await phone.visit('html/common/chat/add_friends')
  answer({ data: { nick_name: '小周', friends_client_id: 9 } })
  await opening
  await phone.pass()
  expect(phone.open.at(-1)).toBe('html-common-chat-add_friends')
})
