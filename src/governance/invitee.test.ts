/*
 * Loses the answer to an invitation on two pages and expects the warning that it may have arrived
 * all the same. The table gives each page's own words for its two fields and its button.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../testing'

test.each([
  ['shareholders/postinvite', '请输入姓名', '请输入电话', '发送邀请'],
  ['creditor/add_person', '被邀请人姓名', '被邀请人电话', '确定'],
])('%s: whoever has lost the answer to an invitation by number is not sent to look for it', async (name, ...words) => {
  const [person, mobile, button] = words
  const phone = testPhone({ store: { vbqw_tk: 'T1' }, replies: { '': 'lost' } })
  const page = await phone.visit(`html/vbqw/legalPerson/${name}`)
  await page.type(person, '马超')
  await page.type(mobile, '13800000009')
  await page.tap(button)
  expect(phone.dialogs.text).toContain('对方可能已收到邀请')
})
