import { expect, test } from 'vitest'
import { type Replies, testPhone } from '../../testing'

test('a refused verdict is told, and the reason stays; an accepted one reloads the list', async () => {
  const replies: Replies = { 'EnterpriseReportPlan/create': { err_code: 1, msg: '您没有该权限' } }
  const phone = testPhone({ store: { vbqw_tk: 'T1' }, replies })
  const list = 'html-vbqw-legalPerson-shareholders-considering_approving'
  await phone.visit('test', {}, { id: list })
  const data = [
    { id: 4, title: '年度决算' },
    { department: '高管', type: '财务决算报告' },
  ]
  const page = await phone.visit('html/vbqw/legalPerson/shareholders/approve_details', { data })
  await page.tap('拒绝')
  await page.type('请填写拒绝原因', '数据不一致')
  await page.tap('确定')
  expect([phone.toasts, page.field('请填写拒绝原因').value]).toEqual([['您没有该权限'], '数据不一致'])
  phone.replies['EnterpriseReportPlan/create'] = {}
  // Two verdicts at once: only the first is sent.
  page.target('确定').click()
  await page.tap('同意')
  expect(phone.requests.at(-1)?.fields).toMatchObject({ id: '4', is_verify: '2', verify_back: '数据不一致' })
  expect([page.isOpen, phone.events.map(({ to, event }) => [to, event])]).toEqual([false, [[list, 'pageflowrefresh']]])
})
