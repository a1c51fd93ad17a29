import { expect, test } from 'vitest'
import { type Replies, testPhone } from '../../testing'

test.each<[Replies[string], boolean]>([
  [{ err_code: 1, msg: '该报告已审核' }, true],
  // Some servers say nothing.
  ['{}', false],
])('a verdict is sent once; after %j the page stays: %s', async (reply, stays) => {
  const phone = testPhone({ store: { vbqw_tk: 'T1' }, replies: { 'EnterpriseReportPlan/create': reply } })
  const list = 'html-vbqw-legalPerson-shareholders-considering_approving'
  await phone.visit('test', {}, { id: list })
  const data = [
    { id: 4, title: '年度决算' },
    { department: '高管', type: '财务决算报告' },
  ]
  const page = await phone.visit('html/vbqw/legalPerson/shareholders/approve_details', { data })
  await page.tap('拒绝')
  await page.type('请填写拒绝原因', '数据不一致')
  page.target('确定').click()
  await page.tap('同意')
  expect(phone.requests.map(({ fields }) => fields)).toMatchObject([
    { id: '4', is_verify: '2', verify_back: '数据不一致' },
  ])
  expect([page.isOpen, phone.events.map(({ to }) => to)]).toEqual([stays, stays ? [] : [list]])
  expect(phone.toasts).toEqual(stays ? ['该报告已审核'] : [])
  if (stays) expect(page.field('请填写拒绝原因').value).toBe('数据不一致')
})
