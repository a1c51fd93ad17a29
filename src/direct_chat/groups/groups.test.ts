/*
 * Tests the group pages: the details with their members, one member's page, and the form for the
 * name or the notice. Most cases open a page over the one that would have led there, so that the
 * events sent back to it can be checked. The server's replies decide whether the member is the
 * owner and what they may do.
 */
import { expect, test } from 'vitest'
import { type Replies, testPhone } from '../../testing'
import { GROUP, openFrom, signedIn } from '../testing'

const LIST = 'html-common-message'
/**
 * The name has six characters, the fewest that the form accepts.
 */
const group = { ...GROUP, group_name: '读书会的朋友' }
/**
 * client_id is the member who looks and owner_client_id is 1: details(1) shows the owner's view,
 * details(2) that of an ordinary member.
 */
const details = (client_id: number, more = {}) => ({
  data: { group_name: '读书会的朋友', group_notice: '', is_need_verify: 0, client_id, owner_client_id: 1, ...more },
  members_data: [1, 2, 3, 4, 5].map((client_id) => ({ client_id, avatar_img: '' })),
})
const openGroup = (replies: Replies) =>
  openFrom('html-common-chat-chat_group', 'html/common/chat/group_info', { data: group }, replies)

test('a group that got another name has it in the room and in the lists as well', async () => {
  const { page, told, replies } = await openGroup({ 'Group/show': details(1) })
  // The loaded name equals the one the page was opened with, so nobody is told.
  expect(told()).toEqual([])
  replies['Group/show'] = details(1, { group_name: '读书会的新名字' })
  // The same event that the form for the name fires after a change.
  await page.fire('_load')
  expect(told()).toEqual([['html-common-chat-chat_group', 'editGroup', { group_name: '读书会的新名字' }]])
})

test('only the owner says who may invite; a refusal turns the switch back', async () => {
  const { phone, page } = await openGroup({
    'Group/show': details(1),
    'Group/isVerify': { err_code: 1, msg: '操作失败' },
  })
  const isOn = () => page.target('允许成员发出邀请').getAttribute('aria-checked')
  expect(isOn()).toBe('true')
  await page.tap('允许成员发出邀请')
  // The switch reads the other way round from the field: is_need_verify 0 is on, and turning it
  // off sends 1. After the refusal it is on again.
  expect([phone.toasts, isOn(), phone.requests.at(-1)?.fields.is_need_verify]).toEqual([['操作失败'], 'true', '1'])
  await page.tap('删除并退出')
  expect(phone.dialogs.text).toContain('群主暂不能退出群')
})

test('a member sees who is there, invites where that is allowed, and leaves', async () => {
  const { phone, page, told } = await openGroup({
    'Group/show': details(2, { is_need_verify: 1 }),
    'Group/leaveGroup': { msg: '您已退出群聊' },
  })
  const members = () => page.buttons.filter((name) => name.startsWith('成员')).length
  // Four of the five members show until the list is unfolded.
  expect(members()).toBe(4)
  await page.tap('查看更多成员')
  expect([members(), page.has('收起'), page.has('允许成员发出邀请')]).toEqual([5, true, false])
  await page.tap('邀请')
  expect(phone.toasts).toEqual(['群主不允许成员邀请加群'])
  await page.tap('删除并退出')
  await phone.dialogs.tap('确定')
  // Leaving closes both the details and the room, and the list of conversations is told.
  expect([phone.open, told()]).toEqual([[LIST], [[LIST, 'loginSuccess']]])
})

test('a member of a group without a nickname reads 未知', async () => {
  const replies = { 'Group/showMember': { data: { avatar_img: '', nick_name: '', mobile: '13811110000' } } }
  const phone = testPhone({ store: signedIn, replies })
  const page = await phone.visit('html/common/chat/group_member_info', { _id: 2, is_create: 0, idd: 3 })
  // The server sent an empty nickname, not a missing one, and that has to read 未知 too.
  expect(page.text).toContain('昵称：未知')
  expect(page.text).toContain('13811110000')
})

// Three characters are too few. The name with brackets has eight, so it passes the length check
// and fails on its characters. An empty notice is allowed.
test.each([
  ['群聊名称', '读书会', '群名称字数不足6个字符或多于12个字符'],
  ['群聊名称', '', '群名称不能为空'],
  ['群聊名称', '读书会的<朋友>', '含有非法字符'],
  ['群公告', '', undefined],
])('%s %j: %s', async (data, text, failure) => {
  const replies = { 'Group/editGroup': { msg: '修改成功' } }
  const opener = 'html-common-chat-group_info'
  const { phone, page, told } = await openFrom(opener, 'html/common/chat/group_change', { data, info: group }, replies)
  await page.type(data, text)
  await page.tap('确定')
  if (failure) return expect(phone.dialogs.text).toContain(failure)
  expect(phone.requests.at(-1)?.fields).toMatchObject({ id: '3', group_notice: '' })
  expect(told()).toEqual([[opener, '_load']])
})
