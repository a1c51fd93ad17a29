import { expect, test } from 'vitest'
import { type Replies, testPhone } from '../../testing'

const store = { client_id: '1', public_tk: 't-1', is_login: '1', my_data: '{"id":1,"friends_tk":"ME"}' }
const [LIST, CONTACTS, ROOM] = ['html-common-message', 'html-common-chat-contact', 'html-common-chat-chat']
const friend = { friends_client_id: 7, mark_name: '李强', avatar_img: 'a.png' }
const rows = [friend, { ...friend, friends_client_id: 8, mark_name: '玉兰' }]

async function openFrom(opener: string, path: string, extras: object, replies: Replies) {
  const phone = testPhone({
    store: { ...store, msg_firend_list1: JSON.stringify(rows), '1msg_firend7': '[{"id":1}]' },
    replies,
  })
  for (const id of [LIST, opener]) await phone.blankPage(id)
  const page = await phone.visit(path, extras, { opener })
  const told = () => phone.events.map(({ to, event, payload }) => [to, event, payload].filter(Boolean))
  const kept = () => JSON.parse(`${phone.stored('msg_firend_list1')}`)
  return { phone, page, told, kept, replies }
}

test('a new name for a friend reaches the room that was open', async () => {
  const replies = { 'Friends/show': { data: { nick_name: '大强' } }, 'Friends/editFriends': { msg: '修改成功' } }
  const { phone, page, told, kept } = await openFrom(
    ROOM,
    'html/common/chat/friends_info',
    { data: friend, type: 0 },
    replies,
  )
  expect([page.has('昵称: 大强'), page.has('发消息')]).toEqual([true, false])
  await page.tap('修改备注')
  await phone.dialogs.type('请填写两个以上字符', '强哥')
  await phone.dialogs.tap('确定')
  expect(phone.requests.at(-1)?.fields).toMatchObject({ friends_client_id: '7', mark_name: '强哥', edit: '4' })
  expect(told()).toEqual([
    [ROOM, 'editFriends', { new_mark: '强哥' }],
    [LIST, 'loginSuccess'],
  ])
  expect([kept()[0].mark_name, page.isOpen]).toEqual(['强哥', false])
})

test('an empty remark is refused; one that the server refused is still there', async () => {
  const replies = { 'Friends/show': { data: {} }, 'Friends/editFriends': { err_code: 1, msg: '备注太短' } }
  const { phone, page, kept } = await openFrom(CONTACTS, 'html/common/chat/friends_info', { data: friend }, replies)
  for (const [typed, text] of [
    [' ', '请填写备注'],
    ['强', '备注太短'],
  ]) {
    await page.tap('修改备注')
    await phone.dialogs.type('请填写两个以上字符', typed)
    await phone.dialogs.tap('确定')
    expect(phone.toasts.at(-1)).toBe(text)
  }
  expect([phone.requests.length, kept()[0].mark_name]).toEqual([2, '李强'])
  await page.tap('修改备注')
  expect(phone.dialogs.field('请填写两个以上字符').value).toBe('强')
})

test.each([
  ['修改备注', CONTACTS, ROOM, [CONTACTS, ROOM]],
  ['修改备注', ROOM, CONTACTS, [CONTACTS, ROOM]],
  ['删除', CONTACTS, ROOM, [CONTACTS]],
  ['删除', ROOM, CONTACTS, [CONTACTS]],
])(
  '%s reaches both the list of friends and the room, whichever of them opened the page',
  async (what, opener, other, stay) => {
    const replies = { 'Friends/show': { data: {} }, 'Friends/editFriends': { msg: '好' } }
    const phone = testPhone({ store, replies })
    for (const id of [other, opener]) await phone.blankPage(id)
    const extras = { data: friend, type: opener === ROOM ? 0 : 1 }
    const page = await phone.visit('html/common/chat/friends_info', extras, { opener })
    await page.tap(what)
    if (what === '修改备注') await phone.dialogs.type('请填写两个以上字符', '强哥')
    await phone.dialogs.tap('确定')
    expect(phone.open.sort()).toEqual(stay.sort())
    expect(phone.events.filter(({ event }) => event === 'loadList').map(({ to }) => to)).toContain(CONTACTS)
    expect(phone.events.some(({ to, event }) => to === ROOM && event === 'editFriends')).toBe(what === '修改备注')
  },
)

test('a friend who is deleted leaves the phone; one who came to the list meanwhile stays', async () => {
  const replies = { 'Friends/show': { data: {} }, 'Friends/editFriends': { msg: '删除成功' } }
  const { phone, page, told, kept } = await openFrom(
    CONTACTS,
    'html/common/chat/friends_info',
    { data: friend, type: 1 },
    replies,
  )
  await page.tap('删除')
  phone.phone.store.list(`msg_firend_list1`).push({ ...friend, friends_client_id: 9 })
  await phone.dialogs.tap('确定')
  expect(kept().map(({ friends_client_id }: typeof friend) => friends_client_id)).toEqual([8, 9])
  expect([phone.stored('1msg_firend7'), phone.open]).toEqual([null, [LIST, CONTACTS]])
  expect(told()).toEqual([
    [LIST, 'loginSuccess'],
    [CONTACTS, 'loadList'],
  ])
})

const group = { group_id: 3, id: 3, gtk: 'G3', group_name: '读书会的朋友', group_img: '5.png' }
const details = (client_id: number, more = {}) => ({
  data: { group_name: '读书会的朋友', group_notice: '', is_need_verify: 0, client_id, owner_client_id: 1, ...more },
  members_data: [1, 2, 3, 4, 5].map((client_id) => ({ client_id, avatar_img: '' })),
})
const openGroup = (replies: Replies) =>
  openFrom('html-common-chat-chat_group', 'html/common/chat/group_info', { data: group }, replies)

test('a group that got another name has it in the room and in the lists as well', async () => {
  const { page, told, replies } = await openGroup({ 'Group/show': details(1) })
  expect(told()).toEqual([])
  replies['Group/show'] = details(1, { group_name: '读书会的新名字' })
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
  expect(members()).toBe(4)
  await page.tap('查看更多成员')
  expect([members(), page.has('收起'), page.has('允许成员发出邀请')]).toEqual([5, true, false])
  await page.tap('邀请')
  expect(phone.toasts).toEqual(['群主不允许成员邀请加群'])
  await page.tap('删除并退出')
  await phone.dialogs.tap('确定')
  expect([phone.open, told()]).toEqual([[LIST], [[LIST, 'loginSuccess']]])
})

test('a member of a group without a nickname reads 未知', async () => {
  const replies = { 'Group/showMember': { data: { avatar_img: '', nick_name: '', mobile: '13811110000' } } }
  const phone = testPhone({ store, replies })
  const page = await phone.visit('html/common/chat/group_member_info', { _id: 2, is_create: 0, idd: 3 })
  expect(page.text).toContain('昵称：未知')
  expect(page.text).toContain('13811110000')
})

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

const identify = {
  id1: { id: 1, level: 1, is_pay: 2, ctime: '2024-05-20' },
  id2: { id: 1, level: 1, is_pay: 1, ctime: '2024-06-20' },
  id3: { id: 0 },
}
test.each([
  ['customer_details', 1, '身份:合格投资人身份状态:认证合格加入时间:2024-05-20身份:初级理财师身份状态:认证中'],
  ['customer_details_jjr', 1, '身份:初级经纪人身份状态:认证合格加入时间:2024-05-20身份:经理加入时间:2024-06-20'],
  ['customer_details_tpm', 1, '身份:合格投资人'],
  ['customer_details', 0, ''],
])('the card %s with roles %i reads %s', async (name, is_send_score, text) => {
  const phone = testPhone({ store, replies: { 'Index/customerScore': { identify } } })
  const datas = { ftk: '', true_name: '李强', nick_name: '大强', mobile: '13811110000', platform_id: 1 }
  const page = await phone.visit(`html/common/chat/${name}`, { datas, is_send_score })
  const [roles = ''] = /身份:.*/.exec(page.text) ?? []
  expect(roles.slice(0, text.length || undefined)).toBe(text)
  await page.tap('发送消息')
  const isOpen = name.endsWith('tpm')
  expect(phone.open.includes('html-common-chat-new_chat')).toBe(isOpen)
  expect(phone.toasts).toEqual(isOpen ? [] : ['该用户未进入APP实名认证,暂不能和其聊天'])
})

test('a broker asks a customer for a rating; without an answer the waiting ends', async () => {
  const customer = { ftk: 'F2', true_name: '李强', platform_id: 2, sid: 2 }
  const phone = testPhone({ store })
  await phone.blankPage('html-common-new_msg')
  const datas = { platform_id: 2, up_data: [], down_data: { L: [customer] } }
  const page = await phone.visit('html/common/chat/p_friend_jjr', { datas })
  expect(page.has('查看评价')).toBe(false)
  await page.tap('发送评价')
  expect(phone.events).toMatchObject([
    { event: 'send_msg', payload: { d: { content_type: 16, ftk: 'F2', is_self: 1 } } },
  ])
  expect(phone.open.at(-1)).toBe('html-common-chat-p_friend_jjr')
  await phone.pass(20_000)
  expect(phone.toasts).toEqual(['服务器繁忙，请稍后重试'])
})
