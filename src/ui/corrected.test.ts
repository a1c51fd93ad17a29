/*
 * Types into fields of the app's pages key by key and compares the text and the cursor, written as
 * "|", with what should stand there.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../testing'

const SIGN_IN = ['html/common/login/login', '请输入电话号码'] as const
const WITHDRAWAL = ['html/common/money/cash_assets/apply_draw', '提现金额'] as const

// With "９９９", 19500 and 199500 stay under the 200000.00 handed over, but 1999500 does not; the
// amount put in its place doesn't end in 500, so the cursor goes to the end.
test.each([
  [...SIGN_IN, '138|0001', ' ５', '1385|0001'],
  [...SIGN_IN, '|13800000001', '+86', '|13800000001'],
  [...WITHDRAWAL, '1|500', '２３', '123|500'],
  [...WITHDRAWAL, '1|500', '９９９', '200000.00|'],
  [...WITHDRAWAL, '|0500', ',2', '2|500'],
  [...WITHDRAWAL, '|000', '2', '2|000'],
  [...WITHDRAWAL, '|00.00', '150', '150|00.00'],
])('%s, %s: at the cursor of "%s" the keys "%s" make "%s"', async (path, name, stands, keys, result) => {
  const phone = testPhone()
  const field = (await phone.visit(path, { type_name: '提现', money: '200000.00' })).field(name)
  field.focus()
  let [before, behind] = stands.split('|')
  // The empty key sends the first text through the correction before anything is typed.
  for (const key of ['', ...keys]) {
    field.value = before + key + behind
    field.setSelectionRange(before.length + key.length, before.length + key.length)
    field.dispatchEvent(new Event('input', { bubbles: true }))
    await phone.pass()
    before = field.value.slice(0, field.selectionStart!)
    behind = field.value.slice(before.length)
  }
  expect(`${before}|${behind}`).toBe(result)
})
