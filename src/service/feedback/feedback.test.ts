/*
 * Tests the pages for reporting problems: the list with its search, the form for a new report and
 * the details. Planners and brokers have the same pages in different folders, so several tests run
 * over a folder that is empty for planners and `agent/` for brokers. Replies are often changed or
 * held back halfway, to show what a page does when an answer is lost, late or refused.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const system = 'html/common/service_system/'
const reports = (count: number) => Array.from({ length: count }, (_, n) => ({ id: n + 1, remark: `问题${n + 1}` }))

test.each([
  ['', '1'],
  ['agent/', '2'],
])('reports of %j are those of platform %s; what is found stays until the field is empty', async (folder, platform) => {
  // A hit comes as a single object and not as a list, and no hit as null; the page has to take
  // both.
  const search = ({ search }: object & { search?: unknown }) =>
    search === '无' ? { data: null } : { data: { id: 9, remark: '找到的问题' } }
  const phone = testPhone({
    replies: { 'ClientFeedback/index': { data: reports(5) }, 'ClientFeedback/search': search },
  })
  const page = await phone.visit(`${system}${folder}problem`)
  expect(phone.requests[0].fields).toMatchObject({ page: '1', platform_id: platform })
  // Five reports are fewer than the six of a full page, so the first page is known to be the last
  // and says so.
  expect(phone.toasts).toEqual(['没有更多数据了'])
  await phone.pass(3500)
  await page.tap('搜索')
  // A blank search is answered on the spot: the number of requests stays at 1.
  expect([phone.toasts.at(-1), phone.requests.length]).toEqual(['请输入搜索内容', 1])
  await page.type('请输入搜索内容……', '找')
  await page.tap('搜索')
  // Typing on without searching leaves the found report in place.
  await page.type('请输入搜索内容……', '找到')
  expect([page.has('找到的问题'), page.has('问题1')]).toEqual([true, false])
  await page.tap('找到的问题')
  const details = `html-common-service_system-${folder.replace('/', '-')}newly_added-details`
  expect(phone.phone.pages.find(details)?.extras).toEqual({ data_id: 9 })
  await page.type('请输入搜索内容……', '无')
  await page.tap('搜索')
  expect(page.element.querySelectorAll('[role=listitem]')).toHaveLength(0)
  // Emptying the field brings back the list without a tap on search.
  await page.type('请输入搜索内容……', '')
  expect(page.has('问题1')).toBe(true)
})

test('types that have not come are asked for at the tap; an upload that a stale session refused says so', async () => {
  const phone = testPhone({
    store: { is_login: '1', public_tk: 'T' },
    replies: { typeData: 'lost', addFeedback: { err_code: 300, msg: '登录已过期' }, initialData: 'lost' },
  })
  const page = await phone.visit(`${system}newly_added/newly_added`)
  // The types were lost when the page opened. The reply is replaced now, so the sheet can only
  // come from a new request at the tap.
  phone.replies.typeData = { data: [{ id: 3, type_name: '考试与证书' }] }
  await phone.pass(3500)
  await page.tap('问题分类:')
  await phone.dialogs.tap('考试与证书')
  await page.type('请填写你的问题描述(文字描述100字)', '证书打不开')
  await phone.pass(3500)
  await page.tap('提交')
  expect([phone.toasts.at(-1), page.isOpen]).toEqual([expect.stringContaining('没有提交'), true])
})

test('who taps again before the types have come gets one sheet of them, none over another page', async () => {
  // Holds the open requests for types until `answer` is called. `splice(0)` empties the list as it
  // answers, so the second call reaches only requests made since the first.
  const due: ((reply: object) => void)[] = []
  function answer() {
    for (const done of due.splice(0)) done({ data: [{ id: 3, type_name: '考试与证书' }] })
  }
  const phone = testPhone({ replies: { typeData: () => new Promise<object>((done) => due.push(done)) } })
  const impatient = async (id: string) => {
    const page = await phone.visit(`${system}newly_added/newly_added`, {}, { id })
    for (let taps = 0; taps < 2; taps++) {
      await phone.pass(1500)
      await page.tap('问题分类:')
    }
  }
  await impatient('first')
  answer()
  await phone.pass()
  await phone.dialogs.tap('考试与证书')
  // One choice closes the sheet; text left here would mean that the second tap had stacked
  // another.
  expect(phone.dialogs.text).toBe('')
  await impatient('second')
  // Another page now covers the form before the types arrive, so their sheet must not appear.
  await phone.blankPage('other')
  answer()
  await phone.pass()
  expect(phone.dialogs.text).toBe('')
})

test('a report says what is missing, survives a refusal, and shows in the list', async () => {
  // Encoded twice, the reply is a JSON string that itself holds JSON. The page must still read it
  // as a success.
  const wrapped = JSON.stringify(JSON.stringify({ err_code: 0, msg: '提交成功' }))
  // Used up by the submissions that reach the server. The first two taps fail for want of a type
  // or a description and take none, so the third gets the refusal, the fourth the 500 and the last
  // the success.
  const outcomes = [{ err_code: 1, msg: '请稍后再试' }, 500, wrapped]
  const phone = testPhone({
    replies: { typeData: { data: [{ id: 3, type_name: '考试与证书' }] }, addFeedback: () => outcomes.shift()! },
  })
  await phone.blankPage('list')
  const page = await phone.visit(`${system}newly_added/newly_added`, {}, { opener: 'list' })
  const send = async () => {
    await page.tap('提交')
    await phone.pass(3500)
  }
  await send()
  await page.type('请填写你的问题描述(文字描述100字)', '证书打不开')
  await send()
  page.target('问题分类:').click()
  await phone.pass()
  await phone.dialogs.tap('考试与证书')
  await send()
  await send()
  await phone.insist(page, '提交')
  expect(phone.toasts).toEqual(['请选择问题及描述', '请选择问题分类', '请稍后再试', '提交成功'])
  const { uuid, public_tk, ...fields } = phone.requests.at(-1)?.fields ?? {}
  expect(fields).toEqual({ type_id: '3', remark: '证书打不开', platform_id: '1' })
  // After the lost answer, too.
  expect(phone.events.map(({ to, event }) => [to, event])).toEqual(Array(2).fill(['list', 'reload']))
  await phone.pass(1000)
  expect(page.isOpen).toBe(false)
})

test.each([
  ['', 0],
  ['agent/', 1],
])('leaving a report of %j reloads the list %i times', async (folder, times) => {
  // The empty explanation and the empty picture address must leave nothing behind: the text has no
  // line for the one, and a single image is shown.
  const report = { remark: '证书打不开', type_name: '考试与证书', feedback_explain: '', feedback_img: ['', 'a.jpg'] }
  const phone = testPhone({ replies: { 'ClientFeedback/show': { data: report } } })
  await phone.blankPage('list')
  const page = await phone.visit(`${system}${folder}newly_added/details`, { data_id: 7 }, { opener: 'list' })
  expect(phone.requests[0].fields.id).toBe('7')
  expect(page.text).toBe('问题反馈详情证书打不开问题类型：考试与证书')
  expect([...page.element.querySelectorAll('img')].map(({ src }) => src)).toEqual(['http://files.test/a.jpg'])
  await page.tap('返回')
  expect([phone.events.length, page.isOpen]).toEqual([times, false])
})
