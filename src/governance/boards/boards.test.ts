/*
 * Plays the pages on which an organ's members are listed, invited, appointed and deleted, on a
 * simulated phone with given server answers. Several tests open two pages, because a change on the
 * front one has to reach the list behind through an event such as `renovate`. Refused, lost and
 * successful answers are told apart: a refusal leaves things as they were, while a lost answer
 * leaves the outcome unknown. Double taps must lead to one request.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const FOLDER = 'html/vbqw/legalPerson'
const store = { vbqw_tk: 'T201001' }
/**
 * One member of level 3 and no confirmations yet. `more` comes last and can replace any of it, the
 * members too.
 */
const roster = (more: object = {}) => ({
  data: [{ id: 7, staff_name: '雷敏', level: 3, mobile: '13800000055' }],
  all_stock_percent: 0,
  conrim_people: '',
  ...more,
})

// In each row: the organ, its flags, the office to be seen, the buttons, and what '邀请' leads to.
// The board offers '成立' only with `click_finish` 1; the finished organ 4 refuses an invitation.
test.each([
  [1, { director_finish: 0, click_finish: 1 }, '执行董事', ['邀请', '成立'], 'addPerson'],
  [1, { director_finish: 0, click_finish: 0 }, '执行董事', ['邀请'], 'addPerson'],
  [4, { supervisor_finish: '1', click_finish: 1 }, '', ['邀请'], '当前董事会已成立,不可邀请成员'],
])('organ %s with %o, as its shareholders see it', async (i, flags, office, buttons, outcome) => {
  const phone = testPhone({ store, replies: { '/index': roster(flags), '/getstaffs': {} } })
  const organ = await phone.visit(`${FOLDER}/shareholders/directors_supervisors`, { i })
  expect([organ.buttons.slice(1), organ.text.includes('执行董事')]).toEqual([buttons, !!office])
  await organ.tap('邀请')
  // A refusal shows as a toast. Without one, the last part of the opened page's id counts:
  // 'addPerson' for an id that ends in '-addPerson'.
  expect(phone.toasts[0] ?? phone.open.at(-1)?.split('-').at(-1)).toBe(outcome)
})

test('whoever deletes a member sees at once that nobody has confirmed the new list', async () => {
  const phone = testPhone({
    store,
    replies: {
      'EnterpriseDirector/index': roster({ director_finish: 0, click_finish: 1, all_stock_percent: 45 }),
      'EnterpriseDirector/delete': { err_code: 1, msg: '您没有该权限' },
    },
  })
  const board = await phone.visit(`${FOLDER}/directorate/setChairman`, { title: '董事会' })
  expect(board.buttons).toContain('45%已确认')
  await board.tap('删除')
  expect([phone.toasts, board.text.includes('雷敏')]).toEqual([['您没有该权限'], true])
  // Without an answer nobody knows who is left.
  phone.replies['EnterpriseDirector/delete'] = 'lost'
  await board.tap('删除')
  // The last request is a reading, not the deletion: the page asks the server who is left.
  expect(phone.requests.at(-1)?.to).toBe('EnterpriseDirector/index')

  phone.replies['EnterpriseDirector/delete'] = { msg: '删除成功' }
  // `roster` sets the confirmed share back to 0, so the button asks for a confirmation where it
  // told '45%已确认' before.
  phone.replies['EnterpriseDirector/index'] = roster({ director_finish: 0, click_finish: 1 })
  await phone.insist(board, '删除')
  // Three attempts: one refused, one lost, one done.
  expect(phone.requests.filter(({ to }) => to.endsWith('delete'))).toHaveLength(3)
  expect(board.buttons).toContain('点击确认以下董事会成员')
  expect(board.text).toContain('暂时没有添加任何成员')
})

test('who is out of the board is gone from the list behind, too', async () => {
  let board = roster({ director_finish: 0 })
  // Empties the list that both pages read, so a page that still shows the member has not read it
  // again.
  const remove = () => {
    board = roster({ data: [] })
    return {}
  }
  const phone = testPhone({
    store,
    replies: { 'EnterpriseDirector/index': () => board, 'EnterpriseDirector/delete': remove },
  })
  const directors = await phone.visit(`${FOLDER}/directorate/member`)
  await directors.tap('成立')
  const organ = phone.screen('html-vbqw-legalPerson-shareholders-directors_supervisors')
  // Deleting starts from the context menu event here, and a dialog asks before anything is sent.
  organ.target('雷敏').dispatchEvent(new MouseEvent('contextmenu', { bubbles: true }))
  await phone.pass()
  await phone.dialogs.tap('确定')
  expect([organ.has('雷敏'), directors.has('雷敏')]).toEqual([false, false])
})

const staff = { data: [{ id: 12, is_inside: 0, staff_name: '褚云舟' }] }
type Phone = ReturnType<typeof testPhone>
/**
 * Opens a field and picks an option in the dialog that it brings up. The wait in between lets that
 * dialog appear.
 */
async function choose(phone: Phone, page: Awaited<ReturnType<Phone['visit']>>, field: string, option: string) {
  await phone.pass(1) // within the moment of its drawing a field takes no click
  page.field(field).click()
  await phone.pass()
  await phone.dialogs.tap(option)
}
/**
 * Matches by the end of the call, so it counts additions to whichever organ.
 */
const added = (phone: Phone) => phone.requests.filter(({ to }) => to.endsWith('/add'))

test('a chief supervisor is picked, the open roster hears of it, and the page closes by itself', async () => {
  const phone = testPhone({
    store,
    replies: { 'EnterpriseSupervisor/getstaffs': staff, 'EnterpriseSupervisor/add': { msg: '邀请成功' }, '/index': {} },
  })
  // The id given here is what the next page names as its opener, and so where its event must
  // arrive.
  await phone.visit(`${FOLDER}/directorate/setChairman`, { title: '监事会' }, { id: 'roster' })
  const adder = await phone.visit(`${FOLDER}/directorate/addPerson`, { title: '监事会' }, { opener: 'roster' })
  await adder.tap('邀请')
  await choose(phone, adder, '请选择成员', '褚云舟')
  await phone.pass(3500)
  await adder.tap('邀请')
  // The fields are checked in order: without a member the office isn't mentioned yet.
  expect(phone.toasts).toEqual(['成员没有填写', '职务没有填写'])
  await choose(phone, adder, '请选择职位', '监事主席')
  // A click and a tap at once, yet one addition is expected below.
  adder.target('邀请').click()
  await adder.tap('邀请')
  // '监事主席' is sent as level 2, and the member's id and `is_inside` as the server gave them.
  expect(added(phone).map(({ fields }) => fields)).toMatchObject([{ staff_id: '12', is_inside: '0', level: '2' }])
  expect(phone.events).toEqual([{ to: 'roster', event: 'renovate', payload: {} }])
  // The page stays for a moment after the success and then closes, which leaves only the roster.
  await phone.pass(2000)
  expect(phone.open).toEqual(['roster'])
})

test('whom the server knows by the number is added by the choice of an office, and nobody else', async () => {
  const phone = testPhone({
    store,
    replies: { '/getstaffs': staff, '/add': { err_code: 1, msg: '该成员已担任此职务' } },
  })
  const adder = await phone.visit(`${FOLDER}/directorate/addPerson`, { title: '高管层管理' })
  await adder.tap('添加成员')
  await adder.type('请输入姓名', '李强')
  // Two numbers in turn, known to the server as members 3 and 4. Typing the second must hide the
  // office field again, or the office could go to member 3.
  for (const staff_id of [3, 4]) {
    phone.replies['/directorSMS'] = { err_code: 3, data: { staff_id, inside: 1 } }
    await adder.type('请输入手机', `1380000000${staff_id}`)
    expect(adder.has('被邀请者职务')).toBe(false)
    await adder.tap('添加')
  }
  const refusal = phone.replies['/add']
  // The answer is lost first, so the same choice made again has to be confirmed with '再次提交' before
  // it is sent a second time.
  phone.replies['/add'] = 'lost'
  await choose(phone, adder, '请选择职位', '总经理')
  expect(phone.dialogs.text).toContain('结果未知')
  await phone.dialogs.tap('知道了')
  phone.replies['/add'] = refusal
  await choose(phone, adder, '请选择职位', '总经理')
  await phone.dialogs.tap('再次提交')
  // One question to `common_url` for each number; choosing an office asks nothing more there.
  expect(phone.requests.filter(({ base }) => base === 'common_url')).toHaveLength(2)
  // Both attempts name member 4, whose number was typed last, and level 3 for '总经理'.
  const known = { to: 'EnterpriseExecutive/add', fields: { staff_id: '4', level: '3' } }
  expect(added(phone)).toMatchObject([known, known])
  await phone.pass(1500)
  // The second attempt was refused, so what was typed is still there after the wait.
  expect(adder.field('请输入姓名').value).toBe('李强')
})

test('two taps appoint an executive once; who comes from outside has another id', async () => {
  // Somebody from outside has `staff_id` 0 and is known by `auxiliary_id`, so 31 must be sent.
  const data = [{ inside: 0, staff_id: 0, auxiliary_id: 31, true_name: '褚云舟', mobile: '13800000046' }]
  const phone = testPhone({
    store,
    replies: { '/executive': {}, '/staffList': { data }, '/choiceManager': { msg: '已聘任' } },
  })
  await phone.visit(`${FOLDER}/directorate/executive_list`, { extras: { is_director: '1' } }, { id: 'executives' })
  const page = await phone.visit(`${FOLDER}/directorate/add_executive`, {}, { opener: 'executives' })
  // The middle four digits of the number are hidden.
  expect(page.text).toContain('138****0046')
  page.target('褚云舟').click()
  await page.tap('褚云舟')
  expect(phone.requests.filter(({ to }) => to.endsWith('choiceManager')).map(({ fields }) => fields)).toMatchObject([
    { inside: '0', id: '31' },
  ])
  // The page has closed, and the last request is the list of executives reading itself again.
  expect([phone.open, phone.requests.at(-1)?.to]).toEqual([['executives'], 'EnterpriseDirector/executive'])
})

// In each row: what the server says about the member, the toasts, and the number of deletions
// sent. Level 2 may delete, also when it comes as text. Level 1 may not, nor may level 3 in an
// answer with an error, and then no request goes out.
test.each([
  [{ level: 1 }, ['您没有删除权限'], 0],
  [{ err_code: 1, msg: '', level: 3 }, ['您没有删除权限'], 0],
  [{ level: '2' }, ['删除成功'], 1],
])('the older list of executives for somebody with %o', async (own, toasts, sent) => {
  const phone = testPhone({
    store,
    replies: { '/index': roster(), '/selfmessage': own, '/delete': { msg: '删除成功' } },
  })
  const page = await phone.visit(`${FOLDER}/directorate/setExecutive`)
  expect(page.text).toContain('总经理')
  await page.tap('删除')
  expect([phone.toasts, phone.requests.filter(({ to }) => to.endsWith('delete')).length]).toEqual([toasts, sent])
})
