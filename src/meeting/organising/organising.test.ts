/*
 * Matches a company and a lecturer to a meeting, then checks what was sent and whether the page
 * closes. `matched` fills both fields through the chooser page and submits. The table looks at the
 * page twice, at once and a second later, because a refused match closes it with a delay while an
 * accepted or lost one closes it immediately.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const DETAIL = 'html-common-meeting-management_meeting-detail'
const company = {
  id: 1,
  company_id: 212,
  detail_id: 19,
  company_name: '沐槿生物',
  true_name: '朱磊',
  mobile: '13800000070',
}
const lecturer = { id: 2, lector_id: 1019, true_name: '毛超', mobile: '13800000019' }
const datas = { id: 19, verify_status: 1, meeting_status: 1, is_select: 0, company: [company], js: [lecturer] }

async function matched(create: object | 'lost') {
  const phone = testPhone({ replies: { create } })
  const page = await phone.visit('html/common/meeting/management_meeting/detail', { datas }, { id: DETAIL })
  await phone.pass(1000)
  for (const [field, name] of [
    ['请选择企业', '沐槿生物'],
    ['请选择讲师', '毛超'],
  ]) {
    page.field(field).click()
    await phone.pass(1000)
    const choice = phone.screen('html-common-meeting-management_meeting-choose')
    // Confirms before anything is chosen: the chooser has to stay open, since the next tap needs
    // it.
    await choice.tap('确定')
    await choice.tap(name)
    await choice.tap('确定')
  }
  await page.tap('提交')
  return { phone, page }
}

test.each([
  ['accepted', { msg: '匹配成功' }, false, false],
  ['refused', { err_code: 1, msg: '已匹配' }, true, false],
  ['lost', 'lost' as const, false, false],
])('a match that is %s', async (_what, reply, staysAtFirst, stays) => {
  const { phone, page } = await matched(reply)
  const { fields } = phone.requests.at(-1)!
  expect(fields).toMatchObject({
    'data[0][enterprise_join_id]': '1',
    'data[0][lector_id]': '1019',
    'data[0][title]': '沐槿生物',
  })
  expect(page.isOpen).toBe(staysAtFirst)
  await phone.pass(1000)
  expect(page.isOpen).toBe(stays)
})
