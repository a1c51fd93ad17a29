/*
 * Runs the two home pages on a simulated phone and checks how news, notices and banners arrive and
 * where taps lead. `open` visits a page with the given replies; tests then swap a reply and let
 * time pass, so that the next request brings something else. The malls are tested through the
 * question that comes before they open.
 */
import { expect, test, vi } from 'vitest'
import { lateReply, testPhone } from '../../testing'

/**
 * The banner's id 0 makes it lead nowhere, although `is_server` is 1.
 */
const data = {
  img_data: [{ id: 0, img_url: 'a.png', is_server: 1, news_url: 'notice/list' }],
  notice_data: [{ id: 7, news_title: '公告七' }],
  news_data: [{ id: 5, news_title: '动态五', time: '2026-01-01' }],
}
async function open(start: Parameters<typeof testPhone>[0], path = 'html/common/home') {
  const phone = testPhone(start)
  return { phone, page: await phone.visit(path) }
}

test('without a network the tab asks every second, and says so once', async () => {
  const { phone, page } = await open({ replies: { 'NewsInfo/Index': 'lost' } })
  await phone.pass(9000)
  // One request at once and one after each of 9 seconds make 10. The repeats are sent without
  // words for a failure, hence a single toast.
  expect([phone.requests.length, phone.toasts.length]).toEqual([10, 1])
  phone.replies['NewsInfo/Index'] = data
  await phone.pass(1000)
  await page.tap('公告七')
  expect(phone.phone.pages.find('html-common-notice-details')?.extras).toEqual({ index: 7 })
})

test('who comes back in the morning reads the notices of that day', async () => {
  const { phone, page } = await open({ replies: { 'NewsInfo/Index': data } })
  phone.replies['NewsInfo/Index'] = { notice_data: [{ id: 8, news_title: '公告八' }] }
  // Eight hours away. The new notices replace the old ones instead of joining them.
  phone.device.wake(8 * 3_600_000)
  await phone.pass()
  expect([page.has('公告七'), page.has('公告八')]).toEqual([false, true])
})

test('what a question about a mall has held up is asked for afterwards', async () => {
  // `late` stays unanswered until `answer` is called, which keeps the question about the mall
  // open.
  const [late, answer] = lateReply()
  const { phone, page } = await open({ replies: { 'NewsInfo/Index': 'lost', 'home/Index/is_open': late } })
  await page.tap('会员单位商城')
  phone.replies['NewsInfo/Index'] = data
  await phone.pass(5000)
  // The news could be had by now, but requests are dropped while the mall's answer is awaited. The
  // page goes on trying, so a second after that answer the notices are there.
  expect(page.has('公告七')).toBe(false)
  answer({ err_code: 1, msg: '商城未开放' })
  await phone.pass(1000)
  expect(page.has('公告七')).toBe(true)
})

test('a banner without a number leads nowhere; one with leads to a page of the app or the web', async () => {
  const { phone, page } = await open({ replies: { 'NewsInfo/Index': data } })
  expect(page.target('横幅').inert).toBe(true)
  await phone.pass(1000)
  phone.replies['NewsInfo/Index'] = { img_data: [{ ...data.img_data[0], id: 1 }] }
  const again = await phone.visit('html/common/home', {}, { id: 'again' })
  await again.tap('横幅')
  // The page is found by the address as the server sent it, while its path has been completed.
  expect(phone.phone.pages.find('notice/list')?.path).toBe('html/common/notice/list')
})

test.each([
  ['会员单位商城', 'home/Index/is_open', 'webpage-mcshop-index-index'],
  ['财富商城', 'mczjapp/HpnProjectBuyIn/index', 'webpage-cfshop-news_info-news_info'],
])('%s stays closed for code 1 only', async (name, gate, id) => {
  const { phone, page } = await open({
    replies: { 'NewsInfo/Index': data, [gate]: { err_code: 1, msg: '商城未开放' } },
  })
  await page.tap(name)
  expect([phone.toasts, phone.open]).toEqual([['商城未开放'], ['html-common-home']])
  // Code 2 is no success either, yet it doesn't keep the mall closed.
  phone.replies[gate] = { err_code: 2 }
  const opening = vi.spyOn(phone.phone.pages, 'open')
  await page.tap(name)
  expect(opening.mock.lastCall?.[0].id).toBe(id)
})

test('the earlier home page shows the news, too', async () => {
  const { phone, page } = await open({ replies: { 'NewsInfo/Index': data } }, 'html/common/old_home')
  await page.tap('动态五')
  // News hand over their id as text, notices as the number they came with.
  expect(phone.phone.pages.find('html-common-tavo_news-details')?.extras).toEqual({ index: '5' })
})
