/*
 * Plays the upload of both card photos on a test phone: one side missing, then a timeout, then
 * success.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const side = (name: string) => new Blob([name], { type: 'image/png' })

test('both sides of the card are sent, and none stays on the phone', async () => {
  const data = { card_photo: 'upload/1.jpg', card_photo_back: 'upload/2.jpg' }
  const phone = testPhone({
    store: { my_data: '{"id":7,"card_photo":"old.jpg","card_photo_back":"old.jpg"}' },
    replies: { uploadCardPicture: 'timeout' },
  })
  const page = await phone.visit('html/common/security/post_card')
  // The back is picked first, yet the files must arrive as front, then back.
  phone.device.pictures = [side('back'), side('front')]
  await page.tap('点击上传身份证背面照')
  await page.tap('提交')
  // With one side only, no request may leave the phone.
  expect([phone.dialogs.text, phone.requests]).toEqual([expect.stringContaining('缺一不可'), []])
  await phone.dialogs.tap('知道了')

  await page.tap('点击上传身份证正面照')
  await page.tap('提交')
  // After a timeout the server may have the photos or not, so the page must not claim either.
  expect(phone.dialogs.text).toContain('结果未知')
  expect(phone.dialogs.text).not.toContain('正在上传')
  phone.replies.uploadCardPicture = { msg: '上传成功', data }
  await phone.insist(page, '提交')
  const files = Object.values(phone.requests.at(-1)!.fields).filter((field) => field instanceof File)
  expect(await Promise.all(files.map((file) => file.text()))).toEqual(['front', 'back'])
  // The new paths replace the old ones, while the `id` stays.
  expect(JSON.parse(phone.stored('my_data')!)).toEqual({ id: 7, ...data })
  expect([page.isOpen, phone.device.contents.size]).toEqual([false, 0])
})
