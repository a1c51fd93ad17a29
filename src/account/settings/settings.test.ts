/*
 * Drives the settings screens on a simulated phone: signing out, the cache, the private folder and
 * suggestions. Apart from the table for `sizeText`, each test builds its own phone, replaces the
 * replies or device functions it needs, taps by visible text and then checks what is stored, sent
 * or shown.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'
import { cleanAll, sizeText } from './clean_all'

const session = { my_data: '{"id":7,"is_real_name":1}', is_login: '1', client_id: '7', public_tk: 'T1' }
/**
 * Of these keys only `email` is expected to outlive a sign-out.
 */
const store = { ...session, first_new_allf: '1', vbqw_tk: 'V', mczj_tk: 'M', email: 'a@bc.de' }
const MB = 2 ** 20

test('nobody signs out by mistake; who does leaves nothing of the session behind', async () => {
  const phone = testPhone({ store, secrets: { login_credential: 'secret1' } })
  await phone.blankPage('html-common-my')
  const page = await phone.visit('html/common/setting')
  await page.tap('退出')
  await phone.dialogs.tap('取消')
  expect([page.isOpen, phone.stored('public_tk')]).toEqual([true, 'T1'])
  await page.tap('退出')
  await phone.dialogs.tap('确定')
  expect(phone.phone.store.keys().sort()).toEqual(['email', 'uuid'])
  expect([page.isOpen, phone.device.secrets.size]).toEqual([false, 0])
  expect(phone.events).toEqual([{ to: 'html-common-my', event: 'reload' }])
})

test('shows how much the cache holds and clears it when the member agrees', async () => {
  const phone = testPhone({ store })
  // Shared by both replaced functions, so 0.00M can appear only if the page asks for the size
  // again after clearing.
  let size = 5 * MB
  phone.phone.cacheSize = async () => size
  phone.phone.clearCache = async () => {
    size = 0
  }
  const page = await phone.visit('html/common/setting')
  // `my_data` has is_real_name 1, so this tap ends in a toast and opens no further page.
  await page.tap('实名认证')
  expect([phone.toasts, phone.open]).toEqual([['无需重复实名'], ['html-common-setting']])
  await page.tap('清除缓存')
  expect(phone.dialogs.text).toContain('您目前的系统缓存为5.00M？')
  await phone.dialogs.tap('确认')
  await phone.dialogs.tap('知道了')
  expect(page.text).toContain('0.00M')
})

// 1234 / 1024 is 1.205078125, and the expected text cuts it after five decimals; rounding would
// give 1.20508.
test.each([
  [5, ''],
  [512, '0.5KB'],
  [1234, '1.20507KB'],
  [MB, '1024KB'],
  [3 * MB, '3MB'],
])('%d bytes are shown as "%s"', (bytes, text) => expect(sizeText(bytes)).toBe(text))

test('empties the private folder but for its sub-folders, names what resists, and starts the app anew', async () => {
  const phone = testPhone()
  let restarts = 0
  phone.phone.restart = () => void restarts++
  // Two files of 1024 bytes lie directly in `_doc`, hence the 2KB below. The sub-folder and
  // `_documents`, which merely begins alike, must be neither counted nor emptied.
  for (const path of ['_doc/a.jpg', '_doc/b.jpg', '_doc/cache/new.wgt', '_documents/c.jpg']) {
    phone.device.contents.set(path, new Blob(['0'.repeat(1024)]))
  }
  const { files } = phone.device
  const remove = files.delete
  files.delete = (path) => (path === '_doc/b.jpg' ? Promise.reject(new Error('文件被占用')) : remove(path))
  // Not awaited: it goes on only when the dialogs below are answered, so waiting here would block
  // the test.
  void cleanAll(await phone.blankPage())
  await phone.pass()
  expect(phone.dialogs.text).toContain('app现有系统缓存2KB,是否立即进行清除？')
  await phone.dialogs.tap('确定')
  expect(phone.dialogs.text).toContain('文件被占用')
  await phone.dialogs.tap('知道了')
  await phone.dialogs.tap('确定')
  await phone.pass(1000)
  expect([restarts, [...phone.device.contents.keys()]]).toEqual([
    1,
    ['_doc/b.jpg', '_doc/cache/new.wgt', '_documents/c.jpg'],
  ])
})

test('a suggestion is sent with its pictures, and kept when that fails', async () => {
  const phone = testPhone({ replies: { 'AboutUsOpinions/create': 500 } })
  const page = await phone.visit('html/common/setting/suggestion')
  await page.type('请详细描述您想要提出的意见及建议', '字太小了')
  await page.tap('提交')
  expect(phone.toasts).toEqual(['最少5个字！'])
  await phone.pass(3500)
  // The full stop is the fifth character, which lets the request go out.
  await page.type('请详细描述您想要提出的意见及建议', '字太小了。')
  await page.tap('提交')
  expect([phone.dialogs.text.includes('结果未知'), page.isOpen]).toEqual([true, true])
  phone.replies['AboutUsOpinions/create'] = { msg: '感谢您的建议' }
  await phone.insist(page, '提交')
  expect([phone.requests.at(-1)?.fields.content, page.isOpen]).toEqual(['字太小了。', false])
})
