/*
 * Drives the form for a new report on the phone in memory: what it sends, how it takes a refusal
 * or a failed transfer, and what it says when no picture is chosen. `open` first opens a blank
 * page named "list" and then the form with that page as its opener, so that the event sent after a
 * report has a page to reach.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const ADD = 'html/common/complaint/add'
const picture = () => new Blob(['large'], { type: 'image/png' })

async function open(replies: Parameters<typeof testPhone>[0] = {}) {
  const phone = testPhone(replies)
  await phone.blankPage('list')
  return { phone, page: await phone.visit(ADD, {}, { opener: 'list' }) }
}

test('sends title, text and the pictures that are left, and the list loads anew', async () => {
  const { phone, page } = await open({ replies: { 'ClientComplaint/addData': {} } })
  // Three files are chosen, the second of them plain text: two stay in the form, and a dialog
  // tells of the third.
  phone.device.pictures = [picture(), new Blob(['text'], { type: 'text/plain' }), picture()]
  await page.type('举报的标题', '广告')
  await page.type('举报的内容', '<b>虚假</b>宣传')
  await page.tap('请上传图片')
  expect(page.buttons.filter((name) => name.startsWith('查看图片'))).toHaveLength(2)
  expect(phone.dialogs.text).toContain('手机无法读取这张图片')
  await phone.dialogs.tap('知道了')
  await page.tap('删除')
  await page.tap('提交举报')

  // One of the two pictures was deleted before sending, so next to title and text exactly one file
  // may be left.
  const { title, content, ...rest } = phone.requests[0].fields
  expect([title, content]).toEqual(['广告', '<b>虚假</b>宣传'])
  const files = Object.entries(rest).filter(([, value]) => (value as unknown) instanceof Blob)
  expect(files.map(([name]) => name)).toEqual([expect.stringMatching(/^_documents\/complaint\/\w{6}\.jpg$/)])
  expect(phone.events).toEqual([{ to: 'list', event: 'reload', payload: undefined }])
  expect([page.isOpen, phone.toasts]).toEqual([false, ['举报已提交']])
})

test.each([
  ['a refusal', { err_code: 1, msg: '请勿重复举报' }, '请勿重复举报'],
  ['a failed transfer', 500, '请先在“举报列表”中查看'],
])('after %s the form is as it was, for another try', async (_, answer, words) => {
  const { phone, page } = await open({ replies: { 'ClientComplaint/addData': answer } })
  // Sent while empty, the form makes no request, so both requests counted at the end come from the
  // filled form.
  await page.tap('提交举报')
  await phone.pass(3500)
  await page.type('举报的标题', '标题')
  await page.type('举报的内容', '内容')
  await page.tap('提交举报')
  expect(phone.dialogs.text).toContain(words)
  expect(page.field('举报的内容').value).toBe('内容')
  // After a 500 the report may have arrived all the same, so the second try has to be confirmed,
  // which `insist` does. After a refusal a plain tap is enough.
  await (answer === 500 ? phone.insist(page, '提交举报') : page.tap('提交举报'))
  expect(phone.requests).toHaveLength(2)
})

test('says so when no picture was chosen', async () => {
  const { phone, page } = await open()
  await page.tap('请上传图片')
  expect(phone.toasts).toEqual(['取消选择图片'])
})
