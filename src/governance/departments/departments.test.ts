/*
 * Drives the department pages on a simulated phone that answers requests from a table of replies
 * and records requests, toasts and events. The first two tests create and change a department,
 * going through the choice pages, whose events carry the answer back to the page that opened them.
 * The last test opens the choice pages directly and looks at the events themselves. Refusals are
 * played by replies with an `err_code`, which may be swapped in the middle of a test.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const FOLDER = 'html/vbqw/legalPerson/executive'
const store = { vbqw_tk: 'T208001' }
/**
 * The three differ in `director_level`: 12 has 3, which keeps him out of the choice of leaders, 13
 * has 0, which must not be mistaken for a missing level, and 11 has none at all.
 */
const staff = [
  { id: 11, staff_name: '褚云舟', mobile: '13800000011' },
  { id: 12, staff_name: '安若溪', mobile: '13800000012', director_level: 3 },
  { id: 13, staff_name: '陆青禾', mobile: '13800000013', director_level: 0 },
]
type Phone = ReturnType<typeof testPhone>
/**
 * Keeps the order of sending and gives an empty list when nothing was sent, so one comparison
 * covers both the number of requests and their fields.
 */
const sentTo = (phone: Phone, action: string) =>
  phone.requests.filter(({ to }) => to === `EnterpriseDepartment/${action}`).map(({ fields }) => fields)

/** Opens a choice from a page, ticks somebody and answers. */
async function pick(phone: Phone, open: () => Promise<unknown>, who: string, button = '完成') {
  await phone.pass(1000)
  await open()
  // Looked up only after `open` has finished, because the choice is then the last of the open
  // pages; before that the last one is the page that asks.
  const choice = phone.screen(phone.open.at(-1)!)
  await choice.tap(who)
  await choice.tap(button)
}

test('a new department is sent with each post and its people', async () => {
  const phone = testPhone({
    store,
    replies: { '/getstaffs': { data: staff }, '/create': { msg: '添加成功' } },
  })
  const page = await phone.visit(`${FOLDER}/addDepartment`)
  // The first post has no name yet, so a second one is refused until it does.
  await page.tap('添加岗位')
  expect(phone.toasts).toEqual(['请填写已有岗位的岗位名称（不少于2个字符）'])
  await page.type('请输入岗位名称', '会计')
  await page.tap('添加岗位')
  // Both name fields share one placeholder, so the second is reached by its position.
  const [, second] = page.element.querySelectorAll<HTMLInputElement>('[placeholder=请输入岗位名称]')
  // Each post has its own button with the same text; index 1 is that of the second post. The
  // buttons are looked up anew on each call.
  const addToSecond = async () => {
    ;[...page.element.querySelectorAll('button')].filter(({ textContent }) => textContent === '添加员工')[1].click()
    await phone.pass()
  }
  await pick(phone, addToSecond, '褚云舟')
  await pick(phone, addToSecond, '陆青禾')
  // A new department has no id and asks with 0. The placed ids go along in brackets: none at
  // first, then 11, so that nobody is offered twice.
  expect(sentTo(phone, 'getstaffs')).toMatchObject([
    { did: '0', exist: '()' },
    { did: '0', exist: '(11)' },
  ])

  await phone.pass(3500)
  // The second post has people but no name, which is enough to stop the save before anything is
  // sent.
  await page.tap('保存')
  expect([phone.toasts.at(-1), sentTo(phone, 'create')]).toEqual(['至少填入一个岗位', []])
  second.value = '出纳'
  // Setting `value` from code raises no event, so the page would not learn of the new name without
  // this one.
  second.dispatchEvent(new Event('input'))
  // Not awaited, so the next tap comes while the first save is still under way. Exactly one
  // `create` is expected all the same.
  page.target('保存').click()
  await page.tap('保存')
  expect(sentTo(phone, 'create')).toEqual([
    expect.objectContaining({
      boss_id: '',
      'posts[0][name]': '会计',
      'posts[1][name]': '出纳',
      'posts[1][staff][0]': '11',
      'posts[1][staff][1]': '13',
    }),
  ])
  expect([phone.events.at(-1)?.event, page.text.includes('褚云舟')]).toEqual(['reloadPost', false])
})

test('a department is changed on the screen, and saved as it stands there', async () => {
  const data = {
    id: 1,
    department_name: '财务部',
    boss_id: 7,
    boss_name: '王芳',
    executive_name: null,
    posts: [{ post_name: '会计', staffs: [{ id: 8, staff_name: '李强' }] }, { post_name: '出纳' }],
  }
  const phone = testPhone({
    store,
    replies: { '/show': { data }, '/getstaffs': { data: staff }, '/update': { err_code: 1, msg: '该部门已存在' } },
  })
  const page = await phone.visit(`${FOLDER}/departmentShow`, { pid: 1, department_name: '财务部' })
  // Keeps the texts that are missing from the page, so an empty list means that both are there.
  expect(['未定义', '暂缺'].filter((text) => !page.text.includes(text))).toEqual([])
  expect(page.has('添加成员')).toBe(false)

  await page.tap('编辑')
  page.element.querySelector<HTMLElement>('[role=listitem] .buttons > button')!.click()
  await pick(phone, () => page.tap('添加成员'), '褚云舟')
  // Only the boss, 7, still counts as placed. Id 8 was given free when 李强 was taken out of his
  // post.
  expect(sentTo(phone, 'getstaffs')).toMatchObject([{ did: '1', exist: '(7)' }])

  await phone.pass(1000)
  await page.tap('编辑')
  const editor = phone.screen('editLabel.html')
  await editor.type('请输入修改后的文字', '财务中心')
  await editor.tap('保存')
  // Going back while editing ends the editing but not the page, and the name that was just typed
  // stays.
  phone.phone.pages.back()
  await phone.pass(300)
  expect([page.isOpen, page.has('保存修改'), page.has('财务中心')]).toEqual([true, false, true])

  await page.tap('编辑')
  await page.tap('保存修改')
  expect(sentTo(phone, 'update')).toEqual([
    expect.objectContaining({
      id: '1',
      department_name: '财务中心',
      boss_id: '7',
      'posts[0][pname]': '会计',
      'posts[0][staff][0]': '11',
      'posts[1][pname]': '出纳',
    }),
  ])
  // The update was refused with `err_code` 1, so the changed name must still be on the screen for
  // another attempt.
  expect(page.has('财务中心')).toBe(true)
  phone.replies['/update'] = { msg: '修改成功' }
  await page.tap('保存修改')
  await phone.pass(300)
  // `/show` still tells the old name, so the new one disappears only because the page is read
  // again after a successful save.
  expect([page.has('财务中心'), page.has('保存修改'), phone.events.at(-1)?.event]).toEqual([false, false, 'reloadPost'])
})

// The last column holds the payloads that are fired when the page closes; `undefined` stands for a
// page that stays open. With nobody ticked, a leader choice closes silently, a staff choice
// answers with an empty list, and the upper department insists on a choice.
test.each([
  ['addManager', { type: 'manager' }, '确定', '陆青禾', [{ type: 'manager', data: { id: 13, name: '陆青禾' } }]],
  ['addManager', { type: 'executive' }, '确定', '', []],
  ['addStaff', { order: 2 }, '完成', '', [{ order: 2, datas: [] }]],
  ['addUpDepartment', {}, '确定', '', undefined],
])('%s with %o: %s, after %s', async (path, extras, button, who, payloads) => {
  const phone = testPhone({ store, replies: { '': { data: staff } } })
  const page = await phone.visit(`${FOLDER}/${path}`, extras)
  // 安若溪 has level 3 and is dropped from the leaders only. The departments show `department_name`,
  // which these records lack.
  expect(page.has('安若溪')).toBe(path === 'addStaff')
  if (who) await page.tap(who)
  await page.tap(button)
  expect(page.isOpen ? undefined : phone.events.map(({ payload }) => payload)).toEqual(payloads)

  phone.replies[''] = { err_code: 1, msg: '暂无可选择的员工' }
  phone.events.length = 0
  // In the last row the first page is still open, so this visit gets an id of its own.
  const refused = await phone.visit(`${FOLDER}/${path}`, extras, { id: 'refused' })
  expect(refused.text).toContain('暂无可选择的员工')
  await refused.tap(button)
  // After a refusal there was no list to choose from, so even the upper department closes without
  // a choice, and no event is fired.
  expect([refused.isOpen, phone.events]).toEqual([false, []])
})
