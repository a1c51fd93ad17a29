/*
 * Follows a verdict on a report from the tap to the server's answer. The page is opened with the
 * report and its kind, as the list hands them on, and the replies decide whether it closes, stays
 * or shows a verdict given earlier.
 */
import { expect, test } from 'vitest'
import { type Replies, testPhone } from '../../testing'

/**
 * The list's reply, with report 4 standing at the given `is_verify`: 0 waits, 1 is approved.
 */
const index = (is_verify: number) => ({ 'EnterpriseReportPlan/index': { data: [{ id: 4, is_verify }] } })

test.each<[Replies[string], boolean]>([
  [{ err_code: 1, msg: '您没有该权限' }, true],
  // Some servers say nothing.
  ['{}', false],
])('a verdict is sent once; after %j the page stays: %s', async (reply, stays) => {
  const replies = { 'EnterpriseReportPlan/create': reply, ...index(0) }
  const phone = testPhone({ store: { vbqw_tk: 'T1' }, replies })
  const list = 'html-vbqw-legalPerson-shareholders-considering_approving'
  // Stands in for the list behind the page. It is told in both cases, whether the verdict was
  // taken or refused.
  await phone.visit('test', {}, { id: list })
  const data = [
    { id: 4, title: '年度决算' },
    { department: '高管', type: '财务决算报告' },
  ]
  const page = await phone.visit('html/vbqw/legalPerson/shareholders/approve_details', { data })
  await page.tap('拒绝')
  await page.type('请填写拒绝原因', '数据不一致')
  // Clicked without waiting, so that 同意 is tapped while the refusal is still under way. Just one
  // `create` may go out, with `is_verify` 2.
  page.target('确定').click()
  await page.tap('同意')
  const sent = phone.requests.filter(({ to }) => to.endsWith('create')).map(({ fields }) => fields)
  expect(sent).toMatchObject([{ id: '4', is_verify: '2', verify_back: '数据不一致' }])
  expect([page.isOpen, phone.events.map(({ to }) => to)]).toEqual([stays, [list]])
  expect(phone.toasts).toEqual(stays ? ['您没有该权限'] : [])
  // A refused verdict must not cost the member the reason already typed.
  if (stays) expect(page.field('请填写拒绝原因').value).toBe('数据不一致')
})

test('who comes too late for a verdict sees the one that was given', async () => {
  const replies = { 'EnterpriseReportPlan/create': { err_code: 1, msg: '该报告已审核' }, ...index(1) }
  const phone = testPhone({ store: { vbqw_tk: 'T1' }, replies })
  // The handed-over report has no `is_verify` and so shows as 待审核. After the refusal the server's
  // list has 1 for id 4, which turns it into 已同意 and removes the button.
  const data = [{ id: 4, title: '年度决算' }, { type: '财务决算报告' }]
  const page = await phone.visit('html/vbqw/legalPerson/shareholders/approve_details', { data })
  expect(page.has('待审核')).toBe(true)
  await page.tap('同意')
  expect([phone.toasts, page.has('已同意'), page.has('同意')]).toEqual([['该报告已审核'], true, false])
})
