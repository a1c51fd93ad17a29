import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const PATH = 'html/common/chat/chat_notice/iframe'
const notice = (url?: string) => ({ datas: { id: 31, content: { type_id: 2, title: '系统升级通知', url } } })

test('a notice that is a web page stands in a frame apart from the app, and can be forwarded', async () => {
  const phone = testPhone()
  const page = await phone.visit(PATH, notice('https://example.com/'))
  expect(page.element.querySelector('iframe')?.getAttribute('sandbox')).toBeTruthy()
  expect(page.text).toContain('系统升级通知')
  await page.tap('分享')
  expect(phone.phone.pages.find('html-common-chat-forward')?.extras).toEqual({
    msg: { content_type: 21, content: notice('https://example.com/').datas.content, gtk: 0, ftk: 0 },
  })
})

test.each([undefined, '', 'javascript:alert(1)', '/html/common/my'])('the address %j shows nothing', async (url) => {
  const page = await testPhone().visit(PATH, notice(url))
  expect(page.isOpen).toBe(true)
  expect(page.element.querySelector('iframe')).toBe(null)
})
