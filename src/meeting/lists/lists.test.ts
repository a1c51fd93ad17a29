/*
 * Tests the meeting hub and the list of joined meetings on a simulated phone. Replies are keyed by
 * a part of the call's path, and some are functions of the fields sent, so that one platform can
 * answer late and each page can have its own number of rows.
 */
import { expect, test } from 'vitest'
import type { Fields } from '../../common/text/form_body'
import { lateReply, testPhone } from '../../testing'

const folder = 'html/common/meeting'
/**
 * rows(2, '路演') gives 路演0 with id 1 and 路演1 with id 2.
 */
const rows = (count: number, title: string) =>
  Array.from({ length: count }, (_, i) => ({ id: i + 1, title: title + i }))

test('the hub shows five meetings of whoever is chosen, also when an older answer comes late', async () => {
  // `late` is the pending reply, and `answer` settles it when the test chooses.
  const [late, answer] = lateReply()
  const phone = testPhone({
    replies: {
      'MczjDirectorConfirm/meetList': { data: rows(12, '路演') },
      getPlatfomrMeet: {
        data: [
          { id: 1, title: '沐辰之家' },
          { id: 2, title: '澜启学院' },
        ],
      },
      'PublicPlatformMeet/index': ({ platform_id }: Fields) =>
        Number(platform_id) === 1 ? late() : { data: rows(1, '学院') },
    },
  })
  const page = await phone.visit(`${folder}/index`)
  // Twelve came, but counting starts at 0: 路演4 is the fifth and last one shown.
  expect([page.has('路演4'), page.has('路演5')]).toEqual([true, false])
  await page.tap('沐辰之家')
  await page.tap('澜启学院')
  // Platform 1 answers only after platform 2 was chosen, so its rows must not replace those on
  // show.
  answer({ data: rows(1, '之家') })
  await phone.pass()
  expect([page.has('学院0'), page.has('之家0')]).toEqual([true, false])
  await page.tap('搜索更多')
  expect(phone.phone.pages.all().at(-1)?.extras).toMatchObject({
    data: '/tavoapp/PublicPlatformMeet/index',
    datas: { platform_id: 2 },
  })
})

test('the list of joined meetings can always be pulled once, and says from page 3 on that it is over', async () => {
  // Rows by page: two full ones of 5, then 2, which is short and therefore the last.
  const pages: Record<number, number> = { 1: 5, 2: 5, 3: 2 }
  const phone = testPhone({
    replies: {
      'MczjDirectorConfirm/meetList': { data: rows(3, '主任') },
      'JoinMeeting/index': ({ page }: Fields) => ({ data: rows(pages[Number(page)] ?? 0, `第${page}页`) }),
    },
  })
  const page = await phone.visit(`${folder}/join_meeting/list`)
  const asked = phone.requests.map(({ to }) => to.split('/').at(-2))
  // Both tabs are asked for at the start, but the roadshows stay out of sight until their tab is
  // tapped.
  expect([asked, page.has('第1页0')]).toEqual([['JoinMeeting', 'MczjDirectorConfirm'], false])
  await page.tap('路演会议')
  await page.tap('上拉显示更多')
  // Page 2 is full, so nothing is said yet; page 3 ends the list and brings the toast.
  expect([page.has('第2页4'), phone.toasts]).toEqual([true, []])
  await page.tap('上拉显示更多')
  expect(phone.toasts).toEqual(['没有更多数据了'])
})
