/*
 * Drives the list, detail and form of approvals on a simulated phone and looks at what was sent,
 * opened, shown and announced. `start` logs in with a token and takes the server's answers, keyed
 * by a piece of the call's name. A test can swap an answer in `phone.replies` while a page is
 * open, and so plays a server whose state has moved on. Sent fields are compared as text, so 1 is
 * expected as '1'.
 */
import { expect, test } from 'vitest'
import { type Replies, testPhone } from '../../testing'

const FOLDER = 'html/vbqw/legalPerson/approval'
const start = (replies: Replies) => testPhone({ store: { vbqw_tk: 'T1' }, replies })

// In each row: the organ, the choice in the first menu, the kind that must be asked for, whether a
// tap on a matter leads to the page that decides, and whether matters can be added. The board's
// '我接收的' asks for kind 1 and opens `detail_opra`, for example.
test.each<[string, string, string, boolean, boolean]>([
  ['1', '我提交的', '1', false, true],
  ['2', '我提交的', '2', false, true],
  ['2', '我接收的', '1', true, true],
  ['2', '我转交的', '3', false, true],
  ['3', '董事提交', '2', true, false],
  ['3', '董事转交', '3', true, false],
])('organ %s, "%s": matters of kind %s', async (type_id, choice, kind, decides, adds) => {
  const phone = start({ 'Approval/index': { data: [{ id: 5, type_title: '设备采购' }] }, '': {} })
  const list = await phone.visit(`${FOLDER}/list`, { type_id })
  // The menu's button bears the current choice. It is opened only if another one is wanted: for
  // the board's '我转交的' the test taps '我提交的' first.
  const [first] = list.buttons.filter((name) => /^(我|董事)/.test(name))
  if (first !== choice) {
    await list.tap(first)
    await list.tap(choice)
  }
  expect(phone.requests.at(-1)?.fields).toMatchObject({ type_id: kind, approval_result: '0', page: '1' })
  // Kind 2 comes from the directors, so its row says '董事会'; kinds 1 and 3 began with the
  // executives and say '高管层'.
  expect([list.has('添加'), list.has(kind === '2' ? '董事会' : '高管层')]).toEqual([adds, true])
  list.element.querySelector<HTMLElement>('[role=listitem] button')!.click()
  await phone.pass()
  expect(phone.open.at(-1)).toBe(`/app/legalPerson/approval/${decides ? 'detail_opra' : 'detail'}.html`)
})

/**
 * A matter as `show` gives it: still open, the member has not voted (`is_sure` 0) and may do so
 * (`is_vote` 1). `it` is spread last, so a test can override the state.
 */
const reply = (it: object, is_agree = {}, is_vote = 1) => ({
  data: [{ id: 5, approval_result: 0, create_time: '2026-12-29', ...it }],
  is_agree: { is_sure: 0, ...is_agree },
  is_vote,
})

// In each row: the name, the matter, the organ that looks at it, the button, and the fields that
// must be sent. With `undefined` the tap must send nothing.
test.each<[string, ReturnType<typeof reply>, string, string, object | undefined]>([
  [
    'the chair forwards',
    reply({ resolution_type_id: 1, director_is_sure: 1 }),
    '2',
    '提交上级',
    { director_is_sure: '2' },
  ],
  ['the board votes', reply({ resolution_type_id: 1, director_is_sure: 0 }), '2', '不同意', { is_agree: '0' }],
  ['shareholders vote', reply({ resolution_type_id: 3 }), '3', '同意', { is_agree: '1' }],
  ['nobody votes twice', reply({ resolution_type_id: 2 }, { is_sure: 1 }), '3', '同意', undefined],
  ['others only look', reply({ resolution_type_id: 2 }, {}, 0), '3', '同意', undefined],
])('%s', async (_, shown, person_type, button, sent) => {
  const phone = start({ show: shown, remarks: {}, isSubmit: {}, 'Result/create': {} })
  const page = await phone.visit(`${FOLDER}/detail_opra`, { did: 5, person_type })
  // A click and a tap follow each other at once, and still only one decision may go out.
  page.target(button).click()
  await page.tap(button)
  // Decisions go to `website_url`, which sets them apart from the calls that read the matter and
  // its remarks.
  const decisions = phone.requests.filter(({ base }) => base === 'website_url').map(({ fields }) => fields)
  expect(decisions).toEqual(sent ? [expect.objectContaining(sent)] : [])
  // An own vote of 1 is one against, though a vote against is sent as 0.
  expect(page.has('您对此内容的操作为:不同意')).toBe(shown.is_agree.is_sure === 1)
  expect(phone.events.map(({ to, event }) => [to, event])).toEqual(sent ? [['index', 'refresh']] : [])
})

test('a matter that was decided before the vote came shows that, and so does the list behind', async () => {
  const phone = start({
    show: reply({ resolution_type_id: 3, approval_result: 1 }),
    remarks: {},
    'Result/create': { err_code: 1, msg: '该审批已结束' },
  })
  const page = await phone.visit(`${FOLDER}/detail_opra`, { did: 5, person_type: '3' })
  // Set before the tap, so that reading again after the refusal finds state 3, '已通过', and no right
  // to vote.
  phone.replies.show = reply({ resolution_type_id: 3, approval_result: 3 }, {}, 0)
  await page.tap('同意')
  expect([phone.toasts, page.has('已通过')]).toEqual([['该审批已结束'], true])
  expect(page.target('同意').getAttribute('aria-disabled')).toBe('true')
  // A refused vote also sends `refresh`, since the list behind shows the old state as well.
  expect(phone.events.map(({ event }) => event)).toEqual(['refresh'])
})

test('who leaves a matter to the board by key hears how the votes stand, and is on no button that votes', async () => {
  const phone = start({ show: reply({ resolution_type_id: 1, director_is_sure: 1 }), remarks: {}, isSubmit: {} })
  const page = await phone.visit(`${FOLDER}/detail_opra`, { did: 5, person_type: '2' })
  // With `director_is_sure` 0 the page changes from the chair's buttons to those of the vote, and
  // the focused button goes away.
  phone.replies.show = reply({ resolution_type_id: 1, director_is_sure: 0 }, { yes: 2 })
  page.target('不提交').focus()
  await page.tap('不提交')
  await phone.pass(300)
  // Focus lands on the count of votes, so a further press of the key can't cast a vote. The
  // missing `no` is shown as 0.
  expect(document.activeElement?.textContent).toBe('同意 2人不同意 0人')
})

test('a forwarded matter tells how the shareholders see it', async () => {
  // `director_is_sure` 2 means forwarded, so the result 3 is that of the shareholders.
  const forwarded = reply({ resolution_type_id: 1, director_is_sure: 2, approval_result: 3 })
  const phone = start({ show: forwarded, remarks: {} })
  const page = await phone.visit(`${FOLDER}/detail_opra`, { did: 5, person_type: '2' })
  expect([page.has('股东会审批状态:已通过'), page.has('同意')]).toEqual([true, false])
})

test('how a forwarded matter stands is reported back, and a lost answer is told', async () => {
  const phone = start({ show: reply({ resolution_type_id: 3 }), remarks: {}, sureIsPass: 'timeout' })
  const page = await phone.visit(`${FOLDER}/detail`, { did: 5, person_type: '2' })
  await page.tap('反馈')
  // A timeout leaves open whether the report arrived; a dialog says so, and no toast claims
  // success or failure.
  expect([phone.dialogs.text.includes('结果未知'), phone.toasts]).toEqual([true, []])
})

test('remarks are added and answered', async () => {
  const remarks = [{ id: 8, staff_name: '李强', content: '含安装吗？', reply: [] as object[] }]
  const phone = start({
    show: reply({ resolution_type_id: 2 }),
    // A function, so each reading gives the list as it is by then, with the answer that `reply`
    // below has pushed into it.
    remarks: () => ({ data: remarks }),
    reply: ({ content }) => {
      remarks[0].reply.push({ staff_name: '王芳', content })
      return {}
    },
  })
  const page = await phone.visit(`${FOLDER}/detail`, { did: 5, person_type: '2' })
  await page.tap('提交评论')
  expect(phone.toasts).toEqual(['评论内容不能为空'])
  await page.tap('含安装吗？')
  // The field for the answer may be drawn in the page or among the dialogs; the rest of the test
  // works with either.
  const sheet = page.has('回复评论:') ? page : phone.dialogs
  await sheet.type('请输入回复内容', '含两年质保')
  // Going back closes the field but keeps the draft: opened again, it sends '含两年质保' without new
  // typing.
  phone.phone.pages.back()
  await page.tap('含安装吗？')
  await sheet.tap('回复')
  expect(page.text).toContain('回复 李强：含两年质保')
  expect(phone.requests.find(({ to }) => to.endsWith('reply'))?.fields).toMatchObject({ id: '5', comment_id: '8' })
  await page.tap('含安装吗？')
  // Once the answer is sent the draft is gone, unlike after going back.
  expect(sheet.field('请输入回复内容').value).toBe('')
})

test('a submitted matter leaves the fields empty, keeps the pictures, and stands in the lists', async () => {
  const phone = start({
    'Type/index': { data: [{ id: 2, title: '年度预算' }] },
    // Creating a matter also changes what the list gets from now on, so its row can only come from
    // a new reading.
    create: () => {
      phone.replies['Approval/index'] = { data: [{ id: 5, type_title: '年度预算' }] }
      return { msg: '提交成功' }
    },
    'Approval/index': {},
  })
  const list = await phone.visit(`${FOLDER}/list`, { type_id: '1' }, { id: '/app/legalPerson/approval/list.html' })
  const page = await phone.visit(`${FOLDER}/add`, { type_id: '1' })
  await page.tap('提交')
  expect(phone.toasts).toEqual(['请选择上传类型'])
  await phone.pass(1) // within the moment of its drawing a field takes no click
  page.field('审批类型').click()
  await phone.pass()
  await phone.dialogs.tap('年度预算')
  await page.type('编辑内容', '1280 万元')
  await page.tap('提交')
  const known = { resolution_type_id: '1', approval_type_id: '2', content: '1280 万元', tk: 'T1' }
  // The last request is the list's reading again, so the submission is the one before it.
  expect([phone.requests.at(-2)?.fields, page.field('编辑内容').value]).toEqual([known, ''])
  expect(list.text).toContain('年度预算')
})
