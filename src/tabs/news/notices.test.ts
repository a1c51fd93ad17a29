/*
 * Drives the list of notices with wheel turns and taps against a scripted server of eight notices.
 * They make one full page of six and a short one of two, so a single further request reaches the
 * end.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const notices = Array.from({ length: 8 }, (_, i) => ({
  id: i + 1,
  news_title: `公告${i + 1}`,
  update_time: '2026-12-28 09:41:00',
}))
/**
 * Pages count from 1: page 2 gives slice(6, 12), which holds the last two notices.
 */
const byPage = ({ page }: { page?: unknown }) => ({ data: notices.slice((Number(page) - 1) * 6, Number(page) * 6) })
const open = async (answer: Parameters<typeof testPhone>[0] = { replies: { 'NewsInfo/NoticeIndex': byPage } }) => {
  const phone = testPhone(answer)
  return { phone, page: await phone.visit('html/common/notice/list') }
}
/** The member turns the wheel once. */
const wheel = (element: HTMLElement) => element.dispatchEvent(new WheelEvent('wheel', { deltaY: 40, bubbles: true }))

test('notices come six at a time, each time the member pulls, until the end is told', async () => {
  const { phone, page } = await open()
  expect(page.has('公告6')).toBe(true)
  expect(phone.requests.map(({ fields }) => fields.page)).toEqual(['1'])

  wheel(page.element)
  // The second turn comes while page 2 is still on its way and must not ask for it again.
  wheel(page.element)
  await phone.pass()
  expect(page.has('公告8')).toBe(true)
  expect(phone.toasts).toEqual(['没有更多数据了'])
  await phone.pass(500)
  wheel(page.element)
  await phone.pass()
  // Pages 1 and 2 only: a pull after the end sends no request.
  expect(phone.requests).toHaveLength(2)
})

test('only the first notice is marked as new, and a tap opens one', async () => {
  const { phone, page } = await open()
  await page.tap('上拉显示更多')
  // Two parts mean that the character occurs once, also after the second page was added.
  expect(page.text.split('新')).toHaveLength(2)
  await page.tap('公告8')
  expect(phone.phone.pages.find('html-common-notice-details')?.extras).toEqual({ index: 8 })
})

test('after a lost connection the member can try again', async () => {
  const { phone, page } = await open({ replies: { 'NewsInfo/NoticeIndex': 'lost' } })
  // Replaced after the failed visit, so the retry is the first request to succeed.
  phone.replies['NewsInfo/NoticeIndex'] = byPage
  await page.tap('点击重试')
  expect(page.has('公告1')).toBe(true)
})

test('a refusal shows as the end, whatever the server says', async () => {
  const { phone, page } = await open({ replies: { 'NewsInfo/NoticeIndex': { err_code: 3, msg: '系统繁忙' } } })
  expect(phone.toasts).toEqual(['没有更多数据了'])
  // Title and end text are all there is: neither the server's message nor an offer to retry.
  expect(page.text).toBe('公告没有更多数据了')
})
