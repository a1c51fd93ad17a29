import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import { testPhone } from '../../testing'
import { askInSheet } from './sheet'

test('what goes wrong in a sheet reaches the member', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const phone = testPhone()
  const page = await phone.blankPage()
  const fail = () => Promise.reject(new Error('as expected'))
  void askInSheet(page, '证书', () => h('button', { onClick: fail }, '下载'))
  await phone.screen('blank').tap('下载')
  expect(phone.toasts).toEqual(['请求错误，功能优化中，请稍后再试'])
})
