/*
 * Plays whole exchanges between the hub, its pages and a simulated chat server, and checks what is
 * sent, shown and stored. Most tests start with `open`, then fire an event or tap through a page,
 * let the server answer with `server.say`, and look at the result through `asked`, `stored` or the
 * phone's pages and toasts. The order of these steps matters, since an answer has to meet the
 * message that it belongs to. Several tests close the connection, refuse a request or let answers
 * come late, because the stored lists must still agree with the server afterwards.
 */
import { expect, test } from 'vitest'
import { type TestPhone, testPhone } from '../../../testing'
import { chatServer, openHub, signedIn } from '../../testing'

/**
 * The key follows from the number: friend(1, …) has `ftk` F1. The tests rely on this when they
 * name F1 or F2 directly.
 */
const friend = (fid: number, mark_name: string) => ({ fid, ftk: `F${fid}`, mark_name })
/**
 * A stored conversation. `more` comes last and says whose it is, with an `ftk` or a `gtk`; it can
 * also replace a default.
 */
const row = (un_read: number, more: object) => ({
  un_read,
  content: '好',
  content_type: 1,
  create_time: '2026',
  ...more,
})

/**
 * A signed-in member with two friends under two letters, one group and two waiting requests
 * (`fcount`). What is in `store` is there before the hub opens, so it counts as left over from an
 * earlier visit.
 */
async function open(store: Record<string, string> = {}) {
  const phone = testPhone({ store: { ...signedIn, ...store } })
  const friends = { A: [friend(1, '安若溪')], C: [friend(2, '陈望舒')] }
  const groups = { D: [{ gtk: 'G1', group_name: '读书会' }] }
  const { hub, server } = await openHub(phone, { fcount: 2 }, { friends, groups })
  // A key that was never written reads as an empty list.
  const stored = (key: string) => JSON.parse(phone.stored(key) ?? '[]')
  // Opening the hub sends messages of its own. They are counted here, so that `asked` gives just
  // those that the test has caused.
  const askedBefore = server.heard.length
  // The last badge that was set, or undefined if none was.
  const badge = () => phone.events.findLast(({ event }) => event === 'setBadge')?.payload
  return { phone, hub, server, stored, badge, asked: () => server.heard.slice(askedBefore) }
}

// Each row holds the event, what comes with it, the `act` that goes out and the fields that must
// be in it.
test.each([
  [
    'add_friend',
    { data: { ftk: 'F9', mark_name: '小周', leave_msg: '你好' } },
    'add_friends',
    { ftk: 'F9', is_add: 0 },
  ],
  ['agree_f', { d: { id: 3, mark_name: '赵敏' } }, 'agree_friends', { id: 3, is_agree: 1 }],
  ['black_g', { d: { id: 3, gtk: 'G1' } }, 'agree_member', { gtk: 'G1', is_agree: 2, is_black: 1 }],
  [
    'edit_ginfo',
    { gtk: 'G1', title: '修改群公告', group_notice: '新' },
    'edit_ginfo',
    { gtk: 'G1', group_notice: '新' },
  ],
  ['edit_ginfo', { gtk: 'G1', group_img: 'img/3.png' }, 'edit_ginfo', { gtk: 'G1', group_img: 'img/3.png' }],
  ['member_info', { d: { gtk: 'G1', stk: 'F2' } }, 'member_info', { gtk: 'G1', ftk: 'F2' }],
  ['ftf_bgroup', { num: '0042' }, 'ftf_bgroup', { group_num: '0042' }],
])('the event %s with %j becomes a message to the server', async (event, payload, act, fields) => {
  const { hub, asked } = await open()
  await hub.fire(event, payload)
  // The array has to match in length, so exactly one message may go out. Fields that aren't named
  // here would not fail the test.
  expect(asked()).toMatchObject([{ act, ...fields }])
})

test('a removed friend goes with the conversation, also after a member of a group was removed', async () => {
  const { hub, server, stored } = await open({ friendList_ME: JSON.stringify([row(2, { ftk: 'F1' })]) })
  await hub.fire('del_f', { d: friend(1, '安若溪') })
  // Sent after the first removal and still unanswered when `del_friends` is answered. The handler
  // must get the message with F1, not the one that was sent last.
  await hub.fire('del_g', { d: { ftk: 'F2', gtk: 'G1' } })
  await server.say({ act: 'del_friends', msg: '删除成功' })
  expect(stored('all_friendsME')).toMatchObject({ A: [], C: [friend(2, '陈望舒')] })
  // The row is replaced and not merged: its two unread messages and its content are gone.
  expect(stored('friendList_ME')).toEqual([{ ftk: 'F1', is_del: 1 }])
})

test('two friends removed one after the other are both gone, however late the answers come', async () => {
  const { hub, server, stored } = await open()
  for (const one of [friend(1, '安若溪'), friend(2, '陈望舒')]) await hub.fire('del_f', { d: one })
  // Neither answer says which friend it is about. The first has to be matched with the message for
  // F1 and the second with that for F2, or one friend would stay.
  await server.say({ act: 'del_friends' }, { act: 'del_friends' })
  expect(stored('all_friendsME')).toMatchObject({ A: [], C: [] })
})

// The member either stays in the hub or goes back out of it before the connection closes; the
// outcome must be the same.
test.each([
  ['stays', () => {}],
  ['leaves', (phone: TestPhone) => phone.phone.back()],
])(
  'an answer that the connection takes along leaves the member in doubt, who %s, and the friends are fetched anew',
  async (_what, leave) => {
    const { phone, hub, server, stored } = await open()
    await hub.fire('del_f', { d: friend(1, '安若溪') })
    leave(phone)
    // The removal has been sent but not answered, so nobody on the phone can know whether the
    // server has carried it out.
    phone.device.sockets[0].close()
    await phone.pass(2000)
    // If the hub has closed after the member left, it has to be opened again before there can be a
    // new connection.
    if (!hub.isOpen) await phone.visit('html/common/new_msg')
    expect(phone.dialogs.text).toContain('不确定是否成功：删除好友')
    await server.connect({}, { friends: { C: [friend(2, '陈望舒')] } })
    // With `fids` 0 the server gives all friends. A question that names the known numbers would
    // bring only new friends and never show that F1 is gone.
    expect(server.heard).toContainEqual({ act: 'chat_friends', fids: 0 })
    // The whole list replaces the stored one, so the letter A disappears. After a plain removal it
    // would stay with an empty list.
    expect(stored('all_friendsME')).toEqual({ C: [friend(2, '陈望舒')] })
  },
)

test('who was removed on another phone, or has left, goes after a refusal, and all others stay', async () => {
  const { hub, server, stored, asked } = await open({
    friendList_ME: JSON.stringify([row(0, { ftk: 'F1' }), row(0, { ftk: 'F2' })]),
    groupList_ME: JSON.stringify([row(0, { gtk: 'G1' })]),
  })
  // What the server still knows: F1 is gone, F2 is not.
  const remaining = { act: 'chat_friends', data: { C: [friend(2, '陈望舒')] } }
  for (const it of [friend(1, '安若溪'), friend(2, '陈望舒')]) {
    await hub.fire('del_f', { d: it })
    // The refusal makes the hub ask for all friends, and the second frame answers that question.
    // F1 isn't in it, so its conversation is hidden; F2 is, so its conversation stays although its
    // removal was refused in the same way.
    await server.say({ act: 'del_friends', err_code: 1, msg: '操作失败' }, remaining)
  }
  expect(stored('all_friendsME')).toEqual({ C: [friend(2, '陈望舒')] })
  expect(stored('friendList_ME')).toMatchObject([{ is_del: 1 }, { ftk: 'F2', content: '好' }])

  await hub.fire('dismiss_group', { gtk: 'G1' })
  await server.say({ act: 'dismiss_group', err_code: 1, msg: '群组不存在或已解散' })
  // A refused dismissal doesn't hide the conversation by itself. It makes the hub fetch the
  // groups, whose answer decides.
  expect(asked().at(-1)).toEqual({ act: 'groups' })
  // An empty list counts here, because the answer is no refusal: the member is in no group any
  // more, and G1 is hidden.
  await server.say({ act: 'groups', data: {} })
  expect(stored('groupList_ME')).toMatchObject([{ gtk: 'G1', is_del: 1 }])
})

test('a conversation takes the name and the notice that its group has been given meanwhile, and keeps its count', async () => {
  // The same group under its old and its new name. Both have the `gtk` G1, by which the row is
  // found.
  const called = (group_name: string, group_notice: string) => ({ gtk: 'G1', group_name, group_notice })
  const phone = testPhone({
    store: { ...signedIn, groupList_ME: JSON.stringify([row(2, called('读书会', '周五见'))]) },
  })
  const { hub } = await openHub(phone, {}, { groups: { P: [called('爬山队', '周六见')] } })
  expect(hub.text).toContain('爬山队')
  // Name and notice are the new ones, while the two unread messages and all other fields of the
  // row are as before.
  expect(JSON.parse(`${phone.stored('groupList_ME')}`)).toEqual([row(2, called('爬山队', '周六见'))])
})

test('a group that was refused stands in its form again, until there is one', async () => {
  const { phone, server } = await open()
  // Fills in the form and sends it, and returns what stood in the name field before anything was
  // typed. Without a name it sends what the form already holds.
  const create = async (name?: string) => {
    const page = await phone.visit('html/common/chat/add_group')
    const before = page.field('请输入群名称,6到12个字符').value
    if (name) await page.type('请输入群名称,6到12个字符', name)
    await page.fire('img_load', { img: 'img/5.png' })
    await page.tap('创建')
    return before
  }
  expect(await create('周末一起读书')).toBe('')
  await server.say({ act: 'create_group', err_code: 1, msg: '群聊数量已达上限' })
  // The refused name is back in the field, and this call sends it a second time.
  expect(await create()).toBe('周末一起读书')
  await server.say({ act: 'create_group' })
  // The server has now accepted the group, so the form starts empty. The toast is read before
  // `create` runs again, as the array is evaluated from left to right.
  expect([phone.toasts[0], await create()]).toEqual(['群聊数量已达上限', ''])
})

test('who is taken out of a group is gone from all its members, too', async () => {
  const { phone, server, asked } = await open()
  const [me, other] = [
    { ftk: 'ME', mark_name: '芳芳' },
    { ftk: 'F2', mark_name: '李强' },
  ]
  // The list opens with both members handed over, so it has something to show before the server is
  // asked. `is_owner` 1 is needed for the removal further down.
  const all = await phone.visit('html/common/chat/all_gmember', {
    datas: { gtk: 'G1', group_name: '读书会' },
    msg: [me, other],
    is_owner: 1,
  })
  await all.tap('李强')
  await phone.screen('html-common-chat-new_gmember').tap('删除成员')
  await phone.dialogs.tap('确定')
  // Opening the member's page asks about them, the confirmed dialog removes them, and the list of
  // members is fetched right after, before the removal has been answered.
  expect(asked().map(({ act }) => act)).toEqual(['member_info', 'del_member', 'members'])
  // The list without 李强 comes as the answer to `members`, which is passed on to the page with all
  // members, too.
  await server.say({ act: 'del_member', msg: '已移出群聊' }, { act: 'members', data: [me], is_owner: 1 })
  expect([all.has('李强'), phone.toasts]).toEqual([false, ['已移出群聊']])
})

test('a member is found also with blanks around the name, and the cross brings all of them back', async () => {
  const { phone } = await open()
  const msg = [{ mark_name: '芳芳' }, { mark_name: '李强' }]
  const all = await phone.visit('html/common/chat/all_gmember', { datas: { gtk: 'G1' }, msg, is_owner: 0 })
  // The names of `msg` that the page shows at the moment, in the order of `msg`.
  const shown = () => msg.map(({ mark_name }) => mark_name).filter(all.has)
  // By default, Vant's field shows its cross only while it has the focus and isn't empty.
  all.field('请输入昵称/姓名搜索').focus()
  await all.type('请输入昵称/姓名搜索', ' 李强 ')
  expect(shown()).toEqual(['李强'])
  // Vant clears the field on touchstart, so a click would do nothing here.
  all.element.querySelector('.van-field__clear')?.dispatchEvent(new Event('touchstart', { cancelable: true }))
  await phone.pass()
  expect(shown()).toEqual(['芳芳', '李强'])
})

test('after a wrong number the right one finds the group', async () => {
  const { phone, server, asked } = await open()
  const page = await phone.visit('html/common/chat/face_to_addg')
  for (const digit of '1234') await page.tap(digit)
  await page.tap('完成')
  await server.say({ act: 'get_group_info', err_code: 1, msg: '没有这个群' })
  // The refused number stays in place: 1234 loses its last digit, and with the 5 it becomes 1235.
  await page.tap('删除')
  await page.tap('5')
  await page.tap('完成')
  expect(asked().map(({ group_num }) => group_num)).toEqual(['1234', '1235'])
})

test('until the new friends have come nothing else can be opened, over which they would come', async () => {
  const { phone, hub, server } = await open()
  await hub.tap('好友')
  await hub.tap('新朋友')
  // The hub waits for the requests since the tap before, so this one must open nothing. Otherwise
  // the page of the requests would come up over that of the friend.
  await hub.tap('安若溪')
  expect(phone.open).toEqual(['html-common-new_msg'])
  // Even an empty list ends the waiting and opens the page.
  await server.say({ act: 'new_friends', f_lst: [] })
  expect(phone.open).toEqual(['html-common-new_msg', 'html-common-chat-new_friend'])
})

test('a renamed friend keeps the unread messages and moves to the new letter', async () => {
  const { hub, server, stored, asked } = await open({ friendList_ME: JSON.stringify([row(3, { ftk: 'F1' })]) })
  await hub.fire('edit_fmark', { d: { mark: '小安', ftk: 'F1', fid: 1 } })
  await server.say({ act: 'edit_fmark', msg: '修改成功' })
  // The friend is taken out of the old letter first, and the number 1 that this gives is what the
  // server is asked for. `u_type` marks the answer as a part of the friends, so that it is merged
  // and doesn't replace all the others.
  expect(asked().at(-1)).toEqual({ act: 'chat_friends', fids: 1, u_type: 1 })
  await server.say({ act: 'chat_friends', data: { X: [friend(1, '小安')] } })
  expect(stored('all_friendsME')).toMatchObject({ A: [], X: [{ mark_name: '小安' }] })
  // The row keeps its three unread messages, because the new name is written over the existing
  // fields.
  expect(stored('friendList_ME')).toMatchObject([{ mark_name: '小安', un_read: 3 }])
})

test('who comes from the list of conversations renames a friend by the number of the friendship, too', async () => {
  const { phone, asked } = await open()
  // A conversation has no `fid`, unlike an entry in the list of friends.
  const page = await phone.visit('html/common/chat/friend_info', { datas: row(0, { ftk: 'F1', mark_name: '安若溪' }) })
  await page.tap('修改备注')
  await phone.dialogs.type('安若溪', '小安')
  await phone.dialogs.tap('确定')
  // The number 1 has to be looked up among the stored friends by F1.
  expect(asked()).toEqual([{ act: 'edit_fmark', mark: '小安', ftk: 'F1', fid: 1 }])
})

test('a friend who comes again replaces the old entry', async () => {
  const { server, stored } = await open()
  // F1 is already stored under A. Friends are merged by `ftk`, so the new entry takes the place of
  // the old one and doesn't stand beside it.
  await server.say({ act: 'chat_friends', data: { A: [friend(1, '安安')] } })
  expect(stored('all_friendsME').A).toEqual([friend(1, '安安')])
})

test('groups that are gone hide their conversation; a refused answer changes nothing', async () => {
  const { hub, server, stored } = await open({
    groupList_ME: JSON.stringify([row(1, { gtk: 'G1', group_name: '读书会' })]),
  })
  // Refused and without a single group: such an answer says nothing about the groups, so the
  // conversation stays.
  await server.say({ act: 'groups', err_code: 1, msg: '忙', data: {} })
  expect(hub.has('读书会')).toBe(true)
  // The same question answered properly. G1 is missing from the list, so its conversation goes.
  await server.say({ act: 'groups', data: { X: [{ gtk: 'G2' }] } })
  expect(stored('groupList_ME')).toMatchObject([{ gtk: 'G1', is_del: 1 }])
  expect(hub.has('读书会')).toBe(false)
})

test('an answer without a code is no refusal', async () => {
  const { hub, server, stored } = await open()
  // Spread into an answer, this takes away the code that it would otherwise have.
  const plain = { err_code: undefined }
  await server.say({ act: 'groups', ...plain, data: { X: [{ gtk: 'G2', group_name: '棋友' }] } })
  expect(stored('all_groupME')).toEqual({ X: [{ gtk: 'G2', group_name: '棋友' }] })
  await hub.fire('send_msg', { d: { ftk: 'F1', content_type: 1, content: '在吗', is_self: 1 } })
  await server.say({ act: 'send_msg', ...plain, app_msg_id: 0, id: 5, create_time: '2026-12-31 10:00:00' })
  // The sent message has taken the `id` of the answer as its `msg_id`, which shows that the answer
  // counted as a success.
  expect(stored('F1_fchat_ME')).toMatchObject([{ content_type: 100 }, { content: '在吗', msg_id: 5 }])
})

test.each([
  ['card_detail', { datas: { content: { b_card: 'F2', true_name: '李强' } } }, 'is_friends'],
  ['new_gmember', { datas: { ftk: 'F2', mark_name: '李强', gtk: 'G1' }, is_owner: 0 }, 'member_info'],
])('%s asks nobody to be friends before it is known whether they are', async (path, extras, act) => {
  const { phone, server } = await open()
  const page = await phone.visit(`html/common/chat/${path}`, extras)
  await server.say({ act, err_code: 1, msg: '系统繁忙' })
  // A refusal is told, but it leaves open whether the two are friends, so there is no button to
  // ask for it.
  expect([phone.toasts, page.has('加为好友')]).toEqual([['系统繁忙'], false])
  // A clear 0 brings the button. A missing value must not be taken for it.
  await server.say({ act, is_friends: 0 })
  expect(page.has('加为好友')).toBe(true)
})

test('a member of a group can be written to, also when the page was there before the connection', async () => {
  const phone = testPhone({ store: signedIn })
  // The hub is opened but has no connection yet, so the question of the next page has to be kept.
  await phone.visit('html/common/new_msg')
  const page = await phone.visit('html/common/chat/new_gmember', { datas: { ftk: 'F2', gtk: 'G1' }, is_owner: 0 })
  const server = chatServer(phone)
  await server.connect()
  // The question goes out once the connection stands, after the hub's own messages.
  expect(server.heard.at(-1)).toEqual({ act: 'member_info', gtk: 'G1', ftk: 'F2' })
  await server.say({ act: 'member_info', is_friends: 1 })
  expect(page.has('发送消息')).toBe(true)
})

// The last column tells when the connection closes. Before the visit, the page's question can't go
// out; after it, the question is lost with the connection. In both cases the page must offer to
// try again.
test.each([
  ['new_gdetail', { datas: { gtk: 'G1', group_name: '读书会' } }, '芳芳', 'before'],
  ['invitation_group', { gtk: 'G1' }, '陈望舒', 'before'],
  ['invitation_group', { gtk: 'G1' }, '陈望舒', 'after'],
])('%s with %j can ask for %s again when the connection closes %s it has asked', async (path, extras, name, when) => {
  const { phone, server } = await open()
  if (when === 'before') phone.device.sockets[0].close()
  const page = await phone.visit(`html/common/chat/${path}`, extras)
  if (when === 'after') phone.device.sockets[0].close()
  await phone.pass(3000)
  await server.connect()
  await page.tap('点击重试')
  // Both answers are given for each row, and the page under test needs one of them: 芳芳 comes with
  // `members`, 陈望舒 with `non_member`.
  await server.say({ act: 'members', data: [{ ftk: 'ME', mark_name: '芳芳' }], is_owner: 0 })
  await server.say({ act: 'non_member', data: { C: [friend(2, '陈望舒')] } })
  expect(phone.phone.pages.find(`html-common-chat-${path}`)?.element.textContent).toContain(name)
})

test('who looks at the friends before the server has told of planners gets to them all the same', async () => {
  const phone = testPhone({ store: signedIn })
  const hub = await phone.visit('html/common/new_msg')
  const server = chatServer(phone)
  await hub.tap('好友')
  await server.connect()
  // Tells the hub that there are planners, but not who they are.
  await server.say({ act: 'connect', data: { lcs: 1 } })
  // The first tap can only fetch them: the member is asked to wait, and the question goes out.
  await hub.tap('理财规划师')
  expect(phone.toasts).toEqual(['数据正在加载中，请稍后重试'])
  expect(server.heard.at(-1)).toEqual({ act: 'service_friends', platform_id: 1, sids: 0 })
  await server.say({ act: 'service_friends', up_data: [{ sid: 1, ftk: 'F7', true_name: '孙若兰', platform_id: 1 }] })
  // Now that the planners are there, the same tap opens their page.
  await hub.tap('理财规划师')
  expect(phone.open).toContain('html-common-chat-p_friend')
})

test('an answered request counts no more, refused or not; an own one is kept until it is answered', async () => {
  const { phone, hub, server, stored } = await open()
  await hub.fire('refuse_f', { d: { id: 3 } })
  await server.say({ act: 'agree_friends', msg: '已拒绝' })
  // Two requests were waiting; one is answered, so one is left.
  expect(phone.stored('chat_count')).toBe('1')
  await hub.fire('agree_f', { d: { id: 4 } })
  // The refusal makes the hub ask for the requests again. The count is then the length of that
  // list, here 0.
  await server.say({ act: 'agree_friends', err_code: 1, msg: '该申请不存在' }, { act: 'new_friends', f_lst: [] })
  expect(phone.stored('chat_count')).toBe('0')

  await hub.fire('add_friend', { data: { ftk: 'F9', mark_name: '小周', leave_msg: '你好' } })
  await server.say({ act: 'add_friends', mark_name: '小周', avatar_img: '', create_time: '1' })
  // The reply has no `ftk`; it is taken from the message that was sent.
  expect(stored('add_friendsME')).toEqual([
    { ftk: 'F9', mark_name: '小周', avatar_img: '', create_time: '1', is_add: 0 },
  ])
  // The answer of the other side comes as a chat message from F9. It changes the state of the kept
  // request from 0 to 2 and takes over the new time.
  await server.say({ act: 'recv_msg', content_type: 9, stk: 'F9', create_time: '2' })
  expect(stored('add_friendsME')).toMatchObject([{ create_time: '2', is_add: 2 }])
})

test('requests that were answered while the member was away no longer wait', async () => {
  // Replaces the outer `row` within this test: here it is a stored request of the member, by
  // default with the state 0.
  const row = (ftk: string, is_add = 0) => ({ ftk, mark_name: ftk, create_time: '1', is_add })
  const phone = testPhone({
    store: {
      ...signedIn,
      add_friendsME: JSON.stringify([row('F1'), row('F2'), row('F3', 1), row('F4')]),
      add_groupsME: JSON.stringify([{ gtk: 'G1', group_name: '读书会', create_time: '1', is_add: 0 }]),
    },
  })
  const accepts = { content_type: 1, content: '你好', create_time: '2', is_refresh: 1 }
  const line = { content_type: 9, content: '', create_time: '2' }
  // F1 has `accepts` waiting, F2, F3 and the group have `line`, and nothing has come for F4.
  await openHub(phone, {
    fdata: Object.entries({ F1: accepts, F2: line, F3: line }).map(([ftk, record]) => ({ ftk, data: [record] })),
    gdata: [{ gtk: 'G1', data: [line] }],
  })
  const states = ['add_friendsME', 'add_groupsME'].flatMap((key) => JSON.parse(`${phone.stored(key)}`))
  // The four friends come first, then the group. F1 goes from 0 to 1 and F2 from 0 to 2; F3
  // already had 1 and keeps it despite its `line`; F4 stays at 0; the group goes from 0 to 2.
  expect(states.map(({ is_add }) => is_add)).toEqual([1, 2, 1, 0, 2])
})

test('who asks twice waits once, and once answered no more', async () => {
  const { hub, server, badge } = await open()
  const asks = { act: 'recv_msg', content_type: 10, stk: 'F9', ftk: 'ME', create_time: '1' }
  // The same person asks twice, which the hub counts as two.
  await server.say(asks, asks)
  await hub.tap('好友')
  await hub.tap('新朋友')
  const request = { id: 3, ftk: 'F9', mark_name: '小周' }
  // The list names them once, so the count is set to 1. Without this, answering would take one off
  // a number that is too high, and the badge would not reach 0.
  await server.say({ act: 'new_friends', f_lst: [request], m_lst: [] })
  await hub.fire('agree_f', { d: request })
  await server.say({ act: 'agree_friends', msg: '添加成功' })
  expect(badge()).toEqual({ num: 0 })
})

test('a group that somebody has brought the member into stands among the groups, too', async () => {
  const { hub, server, asked } = await open()
  const line = { act: 'recv_msg', content_type: 11, gtk: 'G2', group_name: '棋友', create_time: '2026-12-31 10:00:00' }
  // G2 is new to the member, while G1 is already among the groups.
  await server.say({ ...line, id: 1 }, { ...line, id: 2, gtk: 'G1', group_name: '读书会' })
  // Two lines, but a single question: a group that is already known gives no reason to fetch the
  // list.
  expect(asked()).toEqual([{ act: 'groups' }])
  await server.say({
    act: 'groups',
    data: { D: [{ gtk: 'G1', group_name: '读书会' }], Q: [{ gtk: 'G2', group_name: '棋友' }] },
  })
  await hub.tap('群组')
  expect(hub.text).toContain('棋友')
})

test('a share from elsewhere opens the hub in the background, which sends it and leaves', async () => {
  const phone = testPhone({ store: signedIn })
  const msg = { content_type: 20, content: { type_id: 1, id: 7, title: '公告' }, gtk: 0, ftk: 0 }
  // No hub was opened before, so the page has to see to the connection itself.
  const page = await phone.visit('html/common/chat/forward', { msg })
  const server = chatServer(phone)
  await phone.pass(100)
  expect(page.has('还没有好友和群组')).toBe(false) // not before the server has said so
  await server.connect({}, { friends: { A: [friend(1, '安若溪')] } })
  await page.tap('安若溪')
  await phone.dialogs.tap('确定')
  expect(server.heard.at(-1)).toMatchObject({ act: 'send_msg', ftk: 'F1', content_type: 20, content: msg.content })
  // The page has closed after the choice, and the hub stays open until the message has been
  // answered.
  expect(phone.open).toEqual(['html-common-new_msg'])
  await server.say({ act: 'send_msg', app_msg_id: 0, id: 5, create_time: '2026-12-31 10:00:00' })
  await phone.pass(10_000)
  // Some time after the answer the hub has closed as well, and the conversation is stored.
  expect([phone.open, JSON.parse(`${phone.stored('F1_fchat_ME')}`).length]).toEqual([[], 2])
})

test('who shares something without a session can sign in there', async () => {
  // Without `signedIn` in its store the phone has no session.
  const phone = testPhone()
  const page = await phone.visit('html/common/chat/forward', { msg: { content_type: 20, content: {} } })
  await page.tap('去登录')
  expect(phone.open).toContain('html-common-login-login_fic')
})
