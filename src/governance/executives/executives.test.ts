/*
 * Tests the pages for executives and staff on a simulated phone with replies set per address. The
 * staff register gets a small server with a memory, because deleting somebody shifts the pages of
 * the list that are asked for later. The other tests use fixed replies and swap them midway to
 * play a refusal or a recovery. Results are read from the shown text, the recorded requests and
 * the events fired at other pages.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const FOLDER = 'html/vbqw/legalPerson/executive'
const store = { vbqw_tk: 'T208001' }

// The deputy flag comes as a number or as a string, and the wording of the button must follow it
// in both forms.
test.each([
  [0, '选择代理人'],
  ['1', '更换代理人'],
])('only the general manager has a deputy: %s', async (deputy, text) => {
  // One executive for each level from 0 to 3. Only level 2 may bring the deputy button, so it has
  // to appear exactly once in the list of buttons below.
  const data = [0, 1, 2, 3].map((level) => ({ id: level, level, staff_name: `某${level}`, mobile: '13800000009' }))
  const phone = testPhone({
    store,
    replies: {
      'EnterpriseExecutive/index': { data, deputy },
      'EnterpriseDepartment/index': { err_code: 1, msg: '暂未设立部门' },
    },
  })
  const members = await phone.visit(`${FOLDER}/member`)
  expect([members.buttons.slice(1), members.text.includes('暂未设立部门')]).toEqual([['管理成员', text, '新增'], true])

  phone.replies['EnterpriseDepartment/index'] = { data: [{ id: 1, department_name: '财务部', count: 3 }] }
  // This is the event that the department pages fire after a save; it must make the members page
  // ask for the departments again.
  await members.fire('reloadPost', {})
  expect(members.text).toContain('财务部3人')
})

/** A server with so many people. */
function company(count: number) {
  // Kept between requests and replaced by each deletion. Pages hold ten: page 2 starts at index
  // 10, and page 3 of 23 people has three left.
  let people = Array.from({ length: count }, (_, i) => ({ id: i + 1, staff_name: `员工${i + 1}号` }))
  return {
    'BaseStaff/getStaffInfo': ({ page, name }: Record<string, unknown>) => ({
      data: name
        ? people.filter(({ staff_name }) => staff_name.includes(`${name}`))
        : people.slice(10 * (Number(page) - 1)).slice(0, 10),
    }),
    'BaseStaff/del': ({ id }: Record<string, unknown>) => {
      // Ids arrive as text, so the number is turned into text before comparing.
      people = people.filter((it) => `${it.id}` !== id)
      return {}
    },
  }
}

test('nobody is left out of the staff after somebody has been deleted', async () => {
  const phone = testPhone({ store, replies: company(23) })
  const staff = await phone.visit(`${FOLDER}/management`)
  const shown = () => staff.element.querySelectorAll('[role=listitem]').length
  await staff.tap('上拉显示更多')
  expect(shown()).toBe(20)

  // The `contextmenu` event stands in for holding the row down.
  staff.target('员工3号').dispatchEvent(new MouseEvent('contextmenu', { bubbles: true }))
  await phone.pass(500)
  await staff.tap('删除')
  await phone.dialogs.tap('确认')
  // The list keeps its 19 rows instead of falling back to the first ten.
  expect([shown(), staff.has('员工3号'), phone.events.at(-1)?.event]).toEqual([19, false, 'loading'])
  // With 3 gone, 21 moves up from page 3 to the end of page 2. Going straight on to page 3 would
  // start at 22 and lose 21, so the remaining three must all arrive: 19 and 3 make 22.
  await staff.tap('上拉显示更多')
  await staff.tap('上拉显示更多')
  expect([shown(), staff.text.includes('没有更多数据了')]).toEqual([22, true])

  // Matches 2, 20, 21, 22 and 23.
  await staff.type('搜索员工姓名', '员工2')
  expect(shown()).toBe(5)
  // An emptied search starts over with the first page of ten, and so does the `render` event
  // below.
  await staff.type('搜索员工姓名', '')
  expect(shown()).toBe(10)
  await staff.fire('render', {})
  expect(shown()).toBe(10)
})

test('who is held down is the one who is deleted, whatever menu was open before', async () => {
  const phone = testPhone({ store, replies: company(8) })
  const staff = await phone.visit(`${FOLDER}/management`)
  for (const name of ['员工3号', '员工5号']) {
    staff.target(name).dispatchEvent(new MouseEvent('contextmenu', { bubbles: true }))
    await phone.pass(500)
    // Only the first menu is closed with the back key. The second stays open, and its delete entry
    // must mean 5, not the 3 that was held before.
    if (name === '员工3号') phone.phone.pages.back()
    await phone.pass(500)
  }
  await staff.tap('删除')
  expect(phone.dialogs.text).toContain('员工5号')
  await phone.dialogs.tap('确认')
  expect(['员工3号', '员工4号', '员工5号', '员工6号'].filter(staff.has)).toEqual(['员工3号', '员工4号', '员工6号'])
})

test('people who want to join are invited together; where there are none, the server is not asked', async () => {
  const people = [31, 32, 33].map((client_id) => ({ client_id, true_name: `某${client_id}`, mobile: '13800000031' }))
  const phone = testPhone({ store, replies: { '/auxiliary': { data: people }, '/invitation': { msg: '邀请成功' } } })
  // Requests for the list of people are recorded too; the base address tells the invitations from
  // them.
  const sent = () => phone.requests.filter(({ base }) => base === 'common_url').map(({ fields }) => fields.client_ids)
  const page = await phone.visit(`${FOLDER}/addMember`)
  // Nobody is ticked, yet the invitation is sent with an empty list of ids.
  await page.tap('邀请')
  // Ticked in reverse, but sent as 31,33: the order of the list counts.
  for (const client_id of [33, 31]) await page.tap(`某${client_id}`)
  await page.tap('邀请')
  expect([sent(), phone.events.at(-1)]).toEqual([['', '31,33'], { to: 'index', event: 'render', payload: {} }])

  phone.replies['/auxiliary'] = { err_code: 1, msg: '暂无可邀请的人员' }
  // The page still holds the earlier list, so this third invitation goes out. The list is then
  // asked for again and refused, and from there on a tap only shows the reason.
  await page.tap('邀请')
  expect(sent()).toHaveLength(3)
  await phone.pass(3500)
  await page.tap('邀请')
  expect([sent().length, phone.toasts.at(-1)]).toEqual([3, '暂无可邀请的人员'])
})

// Covers `sex` as text and as a number, and a missing `is_real_name`. After a refusal the loading
// texts stay.
test.each([
  [{ data: { staff_name: '王芳', sex: '0', is_real_name: 1 } }, ['女', '已实名√', '邮箱:未填写']],
  [{ data: { staff_name: '李强', sex: 2, email: 'li@example.com' } }, ['男', '未实名', '邮箱:li@example.com']],
  [{ err_code: 1, msg: '?' }, ['姓名:加载中...', '邮箱:加载中...']],
])('somebody on the staff, told as %o', async (reply, texts) => {
  const phone = testPhone({ store, replies: { 'BaseStaff/staffShow': reply } })
  const page = await phone.visit(`${FOLDER}/userinfos`, { sid: 7 })
  expect(texts.filter((text) => !page.text.includes(text))).toEqual([])
})

test('debts are reported anew with their papers, and a refusal leaves them there', async () => {
  const phone = testPhone({
    store,
    replies: {
      '/lookDedt': 'lost',
      '/uploadDebt': { err_code: 1, msg: '金额有误' },
    },
  })
  phone.device.pictures = [new Blob(['1'], { type: 'image/png' })]
  const page = await phone.visit(`${FOLDER}/debt_details`)
  // Nothing may be uploaded while it is unknown what was reported before.
  expect(page.has('上传')).toBe(false)
  phone.replies['/lookDedt'] = { debt_money: 500, creditor_debt_img: [] }
  await phone.pass(4000)
  await page.tap('点击重试')
  expect(page.text).toContain('500元')
  await page.tap('重新上传')
  await page.tap('上传')
  await phone.dialogs.tap('知道了')
  // Zero counts as an amount: the next complaint is about the picture only.
  await page.type('输入债务金额,单位元', '0')
  await page.tap('上传')
  expect(phone.dialogs.text).toContain('请选择图片')
  await phone.dialogs.tap('知道了')
  await page.tap('添加债务明细')
  await page.tap('上传')
  expect(phone.dialogs.text).toContain('金额有误')
  await phone.dialogs.tap('知道了')

  // This reply comes as escaped text with `%u` sequences, which `decodeURIComponent` rejects, and
  // its message must still reach the toast.
  phone.replies['/uploadDebt'] = '%7B%22err_code%22%3A0%2C%22msg%22%3A%22%u63D0%u4EA4%22%7D'
  await page.tap('上传')
  // Amount and picture were not entered again after the refusal, so they must have been kept.
  expect(phone.requests.at(-1)?.fields).toMatchObject({ money: '0', tk: 'T208001', 1: expect.anything() })
  expect([phone.toasts.at(-1), page.isOpen]).toEqual(['提交', false])
})
