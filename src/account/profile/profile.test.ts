/*
 * Plays the profile page and the two pages it opens, the portrait cutter and the nickname form, on
 * a simulated phone. The cases follow a change from the tap to the request, the stored `my_data`,
 * the events for other pages and the pages left open.
 */
import { expect, test, vi } from 'vitest'
import { testPhone } from '../../testing'

const my = { id: 7, nick_name: '芳芳', mobile: '13800000001', avatar_img: 'old.jpg?v=aaaaaa' }
const photo = new Blob(['face'], { type: 'image/png' })

test('a new portrait is chosen, cut and saved, and every page that shows it hears of it', async () => {
  const phone = testPhone({ store: { my_data: JSON.stringify(my) }, replies: { editAvatar: { data: 'new.jpg' } } })
  await phone.blankPage('html-common-my')
  const profile = await phone.visit('html/common/edit', {}, { opener: 'html-common-my' })
  expect(profile.text).toContain('138****0001')
  phone.device.pictures = [photo]
  await profile.tap('头像')
  await phone.dialogs.tap('拍照')
  const cutter = phone.screen('html-common-tailoring')
  // The refusal comes first: the cutter must stay open after it, since the same screen is tapped
  // again below.
  phone.replies.editAvatar = { err_code: 1, msg: '图片太大' }
  await cutter.tap('确定')
  await vi.waitFor(() => expect(phone.toasts).toEqual(['图片太大']))

  phone.replies.editAvatar = { data: 'new.jpg' }
  await cutter.tap('确定')
  await vi.waitFor(() => expect(cutter.isOpen).toBe(false)) // files are read in real time
  await phone.pass(1) // the others hear of it after that
  expect(phone.requests.at(-1)?.fields.data).toMatch(/^data:image\/jpeg;base64,/)
  // The server answers new.jpg, and the record keeps it with a `v` of six word characters; the
  // other fields stay as they were.
  expect(JSON.parse(phone.stored('my_data')!)).toEqual({
    ...my,
    avatar_img: expect.stringMatching(/^new\.jpg\?v=\w{6}$/),
  })
  // The list is exact, order included: the profile page hears two events and the page beneath it
  // one.
  expect(phone.events.map(({ to, event }) => `${event} ${to}`)).toEqual([
    'listReload html-common-edit',
    'reload html-common-edit',
    'reload html-common-my',
  ])
  expect(phone.open).toEqual(['html-common-my', 'html-common-edit'])
})

test('who cancels the cut keeps the old portrait', async () => {
  const phone = testPhone({ store: { my_data: JSON.stringify(my) } })
  const profile = await phone.visit('html/common/edit')
  phone.device.pictures = [photo]
  await profile.tap('头像')
  await phone.dialogs.tap('拍照')
  await phone.screen('html-common-tailoring').tap('取消')
  expect([phone.open, phone.requests]).toEqual([['html-common-edit'], []])
})

test('a nickname has one to eight characters; what was saved meanwhile stays', async () => {
  const phone = testPhone({ store: { my_data: JSON.stringify(my) }, replies: { editPersonInfo: {} } })
  const profile = await phone.visit('html/common/edit')
  await profile.tap('昵称')
  const page = phone.screen('html-common-edit_what')
  await page.tap('保存')
  await phone.pass(3500)
  // The field is found by its placeholder, which is the present nickname. Nine characters are one
  // over the limit, and neither this nor the empty try may send a request.
  await page.type('芳芳', '一二三四五六七八九')
  await page.tap('保存')
  expect([phone.toasts, phone.requests]).toEqual([['请输入昵称', '昵称不能大于8个字符'], []])

  // The record changes while the form is open. Writing back a copy read earlier would lose
  // `is_real_name`, so the new nickname has to be merged into what is stored now.
  phone.phone.store.set('my_data', JSON.stringify({ ...my, is_real_name: '1' }))
  await page.type('芳芳', '一二三四五六七八')
  await page.tap('保存')
  expect(phone.requests[0].fields).toMatchObject({ nick_name: '一二三四五六七八' })
  expect(JSON.parse(phone.stored('my_data')!)).toEqual({ ...my, nick_name: '一二三四五六七八', is_real_name: '1' })
  // The form closes its opener as well as itself, so the profile page is gone too.
  expect(phone.open).toEqual([])
})
