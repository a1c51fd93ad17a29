/*
 * Runs the meeting, resolution and member pages on a simulated phone. Each test sets the server's
 * replies by the name of the call, visits a page by its path, then taps and types by the visible
 * words. What counts afterwards is what the phone has gathered: requests, toasts, dialogs, events
 * and open pages. Replies and picked files belong to one phone and can be changed between two
 * taps.
 */
import { expect, test } from 'vitest'
import { type Replies, testPhone } from '../../testing'

const FOLDER = 'html/vbqw/legalPerson'
/**
 * The list's path with hyphens for slashes. The list is looked up by this id, both as a screen and
 * among the phone's pages.
 */
const LIST = 'html-vbqw-legalPerson-meeting-meetingList'
/**
 * The stored token returns as the field `tk` of what the pages send; the test of a new resolution
 * expects it there as T1.
 */
const start = (replies: Replies) => testPhone({ store: { vbqw_tk: 'T1', uuid: 'phone' }, replies })
const meeting = { id: 5, title: '年度股东会', meeting_start_time: '2027-01-16 14:00', meeting_addr: '三楼', host_id: 7 }

// After the back key the list is still open but not shown. The next choice in the hub brings the
// same page back with other rows, so both states are checked.
test('the list of meetings is hidden by the back key, and shown again with another choice', async () => {
  const phone = start({
    getOneMeeting: { start: meeting, history: [] },
    'EnterpriseMeetingList/index': ({ is_history }) => ({ data: [{ ...meeting, title: `会议${is_history}` }] }),
  })
  const hub = await phone.visit(`${FOLDER}/meeting/index`, { type: '2' })
  await hub.tap('历史会议')
  const list = phone.screen(LIST)
  await list.tap('返回')
  expect([list.isOpen, phone.phone.pages.find(LIST)?.isShown]).toEqual([true, false])
  await phone.pass(1000)
  await hub.tap('当前会议')
  expect([phone.phone.pages.find(LIST)?.isShown, list.has('当前会议'), list.has('会议0')]).toEqual([true, true, true])
  const asked = phone.requests.filter(({ to }) => to === 'EnterpriseMeetingList/index')
  // The hub's `type` travels as `type_id`. The history asks with `is_history` 1 and the current
  // meetings with 0, so the second reply is titled 会议0.
  expect(asked.map(({ fields }) => [fields.type_id, fields.is_history])).toEqual([
    ['2', '1'],
    ['2', '0'],
  ])
})

/**
 * The `id` beside `data` stands for who is looking. It is 7 by default, the same as `host_id`, so
 * the viewer called the meeting; 8 makes the viewer somebody else.
 */
const show = (more: object, id = 7) => ({ data: { ...meeting, result_type: 0, ...more }, id, apply_data: [] })

// The state chooses the button. In state 2 a result other than 0 takes the button away: 2 with 0
// offers 上传决议, 2 with 3 offers nothing.
test.each([
  [0, 0, '缺席说明'],
  [1, 0, '上传纪要'],
  [2, 0, '上传决议'],
  [2, 3, undefined],
])('a meeting in state %i with result %i waits for: %s', async (meeting_status, result_type, button) => {
  const phone = start({ 'EnterpriseMeetingList/show': show({ meeting_status, result_type }) })
  const page = await phone.visit(`${FOLDER}/meeting/meetingDetail`, { mid: 5 })
  // All three buttons are looked for, so one that shows in the wrong state fails the test as well.
  expect(['缺席说明', '上传纪要', '上传决议'].filter(page.has)).toEqual(button ? [button] : [])
})

test('who won’t come says why; who thinks better of it sends nothing', async () => {
  const phone = start({ 'EnterpriseMeetingList/show': show({ meeting_status: 0 }), isSure: { msg: '提交成功' } })
  const page = await phone.visit(`${FOLDER}/meeting/meetingDetail`, { mid: 5 })
  await page.tap('缺席说明')
  await phone.dialogs.tap('取消')
  // The one request is the reading of the meeting; cancelling adds none. That is why the reason
  // sent later is found at index 1.
  expect([phone.toasts, phone.requests.length]).toEqual([['取消了'], 1])
  await phone.pass(3500)
  await page.tap('缺席说明')
  await phone.dialogs.type('请说明不能出席会议的原因', '出差')
  await phone.dialogs.tap('确认')
  expect(phone.requests[1]).toMatchObject({ to: 'EnterpriseMeetingList/isSure', fields: { id: '5', remark: '出差' } })
})

test('only who called a meeting tells what it resolved', async () => {
  const phone = start({ 'EnterpriseMeetingList/show': show({ meeting_status: 2 }, 8) })
  const page = await phone.visit(`${FOLDER}/meeting/meetingDetail`, { mid: 5 })
  await page.tap('上传决议')
  // One open page means that the form for a resolution was not opened behind the toast.
  expect([phone.toasts, phone.open.length]).toEqual([['抱歉！只有会议发起者才能上传会议决议'], 1])
})

test('a refused summary keeps its files; one that has arrived is told to the page behind', async () => {
  const phone = start({
    'EnterpriseMeetingList/show': show({ meeting_status: 1 }),
    editSummary: { err_code: 1, msg: '会议尚未开始' },
  })
  // A page with the id `hub` has to stand behind the details, as the opener that is told of the
  // upload.
  await phone.visit('test', {}, { id: 'hub' })
  const page = await phone.visit(`${FOLDER}/meeting/meetingDetail`, { mid: 5 }, { opener: 'hub' })
  await page.tap('上传纪要')
  expect(phone.toasts).toEqual(['没有添加上传文件！'])
  // What the simulated picker hands over at the next tap on 选择文件.
  phone.device.pictures = [new File(['1'], '纪要.jpg', { type: 'image/jpeg' })]
  await page.tap('选择文件')
  await page.tap('上传纪要')
  expect([phone.toasts.at(-1), page.has('纪要.jpg')]).toEqual(['会议尚未开始', true])

  // A reply without `err_code` counts as success, so the same file can be sent again without
  // picking it anew.
  phone.replies.editSummary = {}
  // Emptied so that the comparison below sees just the events of the second attempt.
  phone.events.length = 0
  await page.tap('上传纪要')
  // One more request follows the upload, so the upload is the last but one. Its single picture
  // goes under the field `0`.
  expect(Object.keys(phone.requests.at(-2)!.fields).sort()).toEqual(['0', 'id', 'tk', 'uuid'])
  expect([phone.toasts.at(-1), page.has('纪要.jpg')]).toEqual(['上传成功', false])
  expect(phone.events).toEqual([{ to: 'hub', event: 'refresh', payload: undefined }])
})

// Even plain text that is no JSON, such as 已收到, counts as arrived: the toast tells of success and
// the picked file is gone.
test.each([[''], ['{}'], ['已收到']])('a summary has arrived when the server answers “%s”', async (editSummary) => {
  const phone = start({ 'EnterpriseMeetingList/show': show({ meeting_status: 1 }), editSummary })
  const page = await phone.visit(`${FOLDER}/meeting/meetingDetail`, { mid: 5 })
  phone.device.pictures = [new File(['1'], '纪要.jpg', { type: 'image/jpeg' })]
  await page.tap('选择文件')
  await page.tap('上传纪要')
  expect([phone.toasts.at(-1), page.has('没有选择文件')]).toEqual(['上传成功', true])
})

// Of these codes just 1 is a refusal: the page stays open and the message gets 提交失败: in front.
// With 0 and 2 the page closes and its opener is told to refresh.
test.each([
  [0, false, '已上传', ['refresh']],
  [1, true, '提交失败:已上传', []],
  [2, false, '已上传', ['refresh']],
])('a resolution that is answered with code %i', async (err_code, stays, told, events) => {
  const phone = start({ meetingResult: { err_code, msg: '已上传' } })
  await phone.visit('test', {}, { id: 'details' })
  const page = await phone.visit(`${FOLDER}/resolution/resolutionAdd`, { mid: 5 }, { opener: 'details' })
  phone.device.documents = [new File(['1'], '决议.pdf')]
  await page.tap('选择文件')
  await page.type('请输入决议标题', '利润分配')
  await page.tap('提交')
  // The test chooses no result, so 3 is what the form sends by itself.
  expect(phone.requests[0].fields).toMatchObject({ tk: 'T1', id: '5', result_type: '3', title: '利润分配' })
  expect(phone.dialogs.text).toContain(told)
  await phone.dialogs.tap('知道了')
  expect([page.isOpen, phone.events.map(({ event }) => event)]).toEqual([stays, events])
})

test('the newest resolution stands first, for the organ that the directors’ powers name', async () => {
  // The ids rise from 0 to 2 in the order of the reply, as from a server that tells the oldest
  // first; the page has to turn them round.
  const data = ['甲', '乙', '丙'].map((title, id) => ({ id, title, create_time: '' }))
  const phone = start({ 'EnterpriseMeetingResult/index': { data } })
  // `type_id` comes wrapped in another `extras` here. As a number from 1 on, 2 names the second
  // organ of the meetings, 董事会.
  const page = await phone.visit(`${FOLDER}/resolution/resolutionList`, { extras: { type_id: '2' } })
  expect(page.text).toMatch(/董事会.*丙.*乙.*甲/)
  expect(phone.requests[0].fields.type_id).toBe('2')
})

test('the list of members is emptied when it is hidden, and filled for another organ', async () => {
  const phone = start({
    'Director/index': { data: [{ staff_name: '王芳' }] },
    'Supervisor/index': { data: [{ staff_name: '李强' }] },
  })
  // `method` is the first part of the call: Director asks `Director/index`.
  const page = await phone.visit(`${FOLDER}/memberList`, { method: 'Director', title: '董事会' })
  expect(page.has('王芳')).toBe(true)
  await page.tap('返回')
  expect(page.has('王芳')).toBe(false)
  // Visited without extras, the page still fills with the directors it was first opened for.
  const again = await phone.visit(`${FOLDER}/memberList`)
  expect(again.has('王芳')).toBe(true)
  // The event changes organ and title on the open page. Its request goes to another base than the
  // two made by visiting, which the last list below pins down.
  await page.fire('getList', { method: 'Supervisor', title: '监事会' })
  expect([page.has('监事会成员列表'), page.has('李强'), phone.requests.map(({ base }) => base)]).toEqual([
    true,
    true,
    ['website_url', 'website_url', 'vbqwDomain'],
  ])
})
