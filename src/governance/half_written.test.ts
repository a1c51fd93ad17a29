/*
 * Types a long text on three pages, presses the back key and expects a question before the text is
 * dropped. Each page then has to close without one, once its text is sent or cut down to a few
 * characters.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../testing'

/**
 * Twelve characters five times over, 60 in all, in contrast to the two typed at the end.
 */
const LONG = '出资金额与银行回单不符。'.repeat(5)
const shareholder = { id: 7, staff_id: 7, staff_name: '李强', mobile: '13800000002', stock_percent: '3' }

test.each([
  ['an objection to a stake', 'shareholders/memberInfo', { data: shareholder }, '', '请填写异议内容，最少三个字'],
  [
    'an objection to a claim',
    'creditor/member_info',
    { data: { ...shareholder, is_doubt: 0 } },
    '对其有异议',
    '请填写异议内容',
  ],
  ['a remark on a matter', 'approval/detail', { did: 5, person_type: '2' }, '', '说点什么'],
])('the back key asks before it drops %s', async (_what, path, extras, before, field) => {
  const phone = testPhone({
    store: { vbqw_tk: 'T1' },
    replies: { 'Approval/show': { data: [{ id: 5, resolution_type_id: 2 }] }, remarks: {}, remark: {}, '': {} },
  })
  const page = await phone.visit(`html/vbqw/legalPerson/${path}`, extras)
  // The field for this objection has to be opened by a tap first.
  if (before) await page.tap(before)
  await page.type(field, LONG)
  phone.phone.back()
  await phone.pass()
  await phone.dialogs.tap('继续填写')
  expect(page.field(field).value).toBe(LONG)

  if (page.has('提交评论'))
    await page.tap('提交评论') // nothing is left that could be lost
  else await page.type(field, '不符')
  phone.phone.back()
  await phone.pass()
  expect(page.isOpen).toBe(false)
})
