/*
 * Goes through the page that rates whoever serves the member: choosing stars, writing a remark and
 * sending both. `sent` reduces the requests to the three fields that matter. The page closes after
 * a success, and stays open with its contents after a refusal or a lost answer, so that the member
 * can send again.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const path = 'html/common/customer_service/evaluate'
const extras = { info: { true_name: '程以宁' }, type_id: 5 }
const sent = ({ requests }: ReturnType<typeof testPhone>) =>
  requests.map(({ fields: { type_id, grade, remark } }) => [type_id, grade, remark])

test('stars say how well somebody serves; the worst grade has none', async () => {
  const phone = testPhone({ replies: { 'CustomerRatingRecord/index': { err_code: 1, msg: '本月已评价' } } })
  const page = await phone.visit(path, extras)
  // Three stars are set before anything is tapped.
  expect(page.text).toBe('评价程以宁3星评价“一般”0/100提交评价')
  await page.tap('1星')
  await page.tap('不满意')
  expect(page.text).toContain('0星评价“不满意”')
  // The button for the worst grade is gone once that grade is chosen.
  expect(page.buttons).not.toContain('不满意')
  await page.tap('2星')
  await page.type('请输入评价内容...(选填)', '好'.repeat(150))
  expect(page.text).toContain('2星评价“差”100/100')
  await page.tap('提交评价')
  // Of the 150 characters typed the first 100 are kept, and the counter agrees.
  expect(sent(phone)).toEqual([['5', '2', '好'.repeat(100)]])
  expect(phone.dialogs.text).toContain('提示本月已评价知道了')
  await phone.dialogs.tap('知道了')
  expect(page.text).toContain('2星评价“差”100/100')
  phone.replies['CustomerRatingRecord/index'] = { msg: '评价成功' }
  await page.tap('提交评价')
  // The page closes after this dialog is dismissed.
  await phone.dialogs.tap('知道了')
  expect(phone.open).toEqual([])
})

test('after a lost answer it can be sent again', async () => {
  const phone = testPhone({ replies: { 'CustomerRatingRecord/index': 'lost' } })
  const page = await phone.visit(path, extras)
  await page.tap('提交评价')
  await phone.insist(page, '提交评价')
  // Both requests carry the same grade and remark, so the loss changed nothing on the page.
  expect(sent(phone)).toEqual([
    ['5', '3', ''],
    ['5', '3', ''],
  ])
  expect(phone.open).toHaveLength(1)
})

// The rating is not sent again by itself; a toast says that it wasn't submitted.
test('one that the session swallowed has to be sent again', async () => {
  const store = { is_login: '1', public_tk: 'old', my_data: '{}' }
  const replies = { 'CustomerRatingRecord/index': { err_code: 300 }, 'NewLogin/initialData': 'lost' }
  const phone = testPhone({ store, replies })
  const page = await phone.visit(path, extras)
  await page.tap('提交评价')
  expect(phone.toasts.at(-1)).toContain('刚才的操作没有提交')
})
