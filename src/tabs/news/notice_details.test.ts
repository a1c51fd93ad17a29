/*
 * Opens one notice with a scripted reply and checks what is shown, what can be shared and how a
 * failed load is recovered. The content passes through the page's cleaning and address completion,
 * so the tests look at the resulting elements rather than at the reply.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const DETAILS = 'html/common/notice/details'
/**
 * The title carries tags on purpose: it must appear as plain text, with the tags readable.
 */
const notice = { news_title: '<i>公告</i>', company_name: '平台运营方', update_time: '2026-02-01' }

const visit = async (news_content: string) => {
  const phone = testPhone({ replies: { NoticeShow: { data: { ...notice, news_content } } } })
  return { phone, page: await phone.visit(DETAILS, { index: 7 }) }
}

test('shows the notice with its pictures, and nothing in it acts', async () => {
  const { phone, page } = await visit(
    '<p onclick="x()">各位&nbsp;会员</p><script>x()</script><img src="/upload/a.png"><img src="http://else.test/upload/b.png"><a href="javascript:x()">链接</a>',
  )
  // The page was opened with the number 7; the request carries it as a string.
  expect(phone.requests[0].fields).toMatchObject({ id: '7' })
  expect(page.text).toContain('<i>公告</i>')
  expect([...page.element.querySelectorAll('img')].map((picture) => picture.src)).toEqual([
    'http://pictures.test/upload/a.png',
    'http://else.test/upload/b.png',
  ])
  expect(page.element.innerHTML).not.toMatch(/onclick|<script|javascript:/)

  await page.tap('查看图片2')
  expect(phone.dialogs.text + phone.dialogs.buttons).toContain('2')
})

// Sixty characters are cut to fifty and dots added. A notice of pictures alone has no words, so
// its HTML is the summary, with the address already completed.
test.each([
  [`<p>${'一'.repeat(60)}&nbsp;</p>`, `${'一'.repeat(50)}...`],
  ['<img src="/upload/a.png">', '<img src="http://pictures.test/upload/a.png">'],
])('shares %j with the summary %j', async (content, test) => {
  const { phone, page } = await visit(content)
  await page.tap('分享')
  const forward = phone.phone.pages.find('html-common-chat-forward')
  expect(forward?.extras).toEqual({
    msg: { content_type: 20, content: { type_id: 1, id: 7, title: notice.news_title, test }, gtk: 0, ftk: 0 },
  })
})

test('can be asked for again when the connection failed, and shares nothing before', async () => {
  const answers = ['lost', { data: { ...notice, news_content: '<p>内容</p>' } }]
  const phone = testPhone({ replies: { NoticeShow: () => answers.shift() ?? {} } })
  const page = await phone.visit(DETAILS, { index: 7 })
  await page.tap('分享')
  // Still only the notice itself: without a loaded notice there is nothing to forward.
  expect(phone.open).toEqual(['html-common-notice-details'])
  await page.tap('点击重试')
  expect(page.text).toContain('内容')
})
