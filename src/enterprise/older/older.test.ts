/*
 * Tests the older pages of the companies' platform: the age of news, the lists and details, the
 * home, the service categories, the roadshow menu, the plans and the request for a role. Replies
 * are scripted by part of the call's name, and several tests lose or refuse one to see what stays
 * on the screen. The age is tested as a plain function under a fixed clock, the rest on a
 * simulated phone.
 */
import { expect, test, vi } from 'vitest'
import { incomplete } from '../../common/server/session'
import { settings } from '../../common/shared/settings'
import type { PageView } from '../../platform/host'
import { testPhone } from '../../testing'
import { ageOf } from './age'
import { askRole } from './role_check'

// The second row shows the borrowed month: from 20 February to 5 March the months differ by 1, but
// day 5 is before day 20, so 0 is left. The first row is a year by the calendar, though hardly a
// day has passed.
test.each([
  ['2025-12-31 23:00:00', '2026-01-01', '1年前'],
  ['2026-02-20 10:00:00', '2026-03-05', '0月前'],
  ['2026-02-05 10:00:00', '2026-03-05', '1月前'],
  ['2026-03-01 10:00:00', '2026-03-05', '4天前'],
  ['2026-03-05 00:10:00', '2026-03-05', ''],
  [undefined, '2026-03-05', ''],
])('what was published at %s is, on %s, "%s" old', (time, day, age) => {
  // Noon at +08:00 keeps the date the same in UTC, so the day doesn't depend on the zone of the
  // machine.
  vi.useFakeTimers({ now: new Date(`${day}T12:00+08:00`) })
  expect(ageOf(time)).toBe(age)
})

const item = { id: 12, news_title: '新闻', thumb_picture: 'upload/1.svg', create_time: '2020-01-02 10:00:00' }

// The type comes once as a number and once as text, because both have to work.
test.each([
  [1, 'indexNews', 'data'],
  ['0', 'notice', 'notice_data'],
])('the list of type %j asks %s for its %s', async (type, action, field) => {
  const phone = testPhone({
    replies: {
      [action]: { [field]: [item] },
      'EnterpriseNewsInfo/show': { data: { news_content: '<p>正文</p>', ...item } },
    },
  })
  const page = await phone.visit('html/vbqw/newsInfo/index', { type })
  expect(phone.requests[0]).toMatchObject({ base: 'vbqwDomain', fields: { typeId: '1', curPage: '1' } })
  await page.tap('新闻')
  // The id of the details is not made from their address: it has `newInfo` where the address has
  // `newsInfo`.
  const details = phone.screen('html-vbqw-newInfo-news_detail')
  expect(details.text).toContain('维邦栖梧 发布于：2020-01-02 10:00:00')
  // The item has a picture in both cases, but only news may show it.
  expect(details.element.querySelectorAll('img')).toHaveLength(type === 1 ? 1 : 0)
})

test('news stay when the server refuses to send them anew', async () => {
  const phone = testPhone({ replies: { indexNews: { data: [item] } } })
  const page = await phone.visit('html/vbqw/newsInfo/index', { type: 1 }, { id: 'news' })
  phone.replies.indexNews = { err_code: 1, msg: '没有数据' }
  // As after a sign-in: the end of the session has swallowed something that the page asked for.
  incomplete.set(phone.phone.pages.find('news') as PageView, new AbortController().signal)
  // The mark set above lets the reload reach the server again, and its refusal must not empty the
  // list.
  await page.fire('reload')
  expect([phone.requests.length, page.has('新闻')]).toEqual([2, true])
})

test('a refused further page of news ends them, a lost one does not', async () => {
  // A full first page, a lost second one, and the same page refused when it is asked for again.
  const answers = [{ data: Array(10).fill(item) }, 'lost', { err_code: 1, msg: '没有数据' }] as const
  let asked = 0
  const phone = testPhone({ replies: { indexNews: () => answers[asked++] } })
  const page = await phone.visit('html/vbqw/newsInfo/index', { type: 1 })
  await page.tap('上拉显示更多')
  expect(page.has('没有更多数据了')).toBe(false)
  await page.tap('上拉显示更多')
  expect([page.has('新闻'), page.has('没有更多数据了')]).toEqual([true, true])
  // The lost page is asked for under its own number; moving on to 3 would skip its rows.
  expect(phone.requests.map(({ fields }) => fields.curPage)).toEqual(['1', '2', '2'])
})

test('the older home leads to the lists and, by their own id, to what stands there', async () => {
  const data = { data: [item], notice_data: [{ ...item, news_title: '公告' }], carousel_data: [] }
  const phone = testPhone({ replies: { 'EnterpriseNewsInfo/index': data, notice: {}, show: { data: {} } } })
  const page = await phone.visit('html/vbqw/common/home')
  // The home's call carries no fields at all, so no token either.
  expect(Object.keys(phone.requests[0].fields)).toEqual([])
  await page.tap('最新公告')
  await phone.pass(1000)
  await page.tap('公告')
  // Both pages opened from the home have short ids of their own, unlike the same pages opened by
  // address.
  expect(phone.open.slice(1)).toEqual(['newsInfo/index.html', 'news_detail.html'])
  expect(phone.phone.pages.find('news_detail.html')?.extras).toMatchObject({ _id: 12, type: '0' })
})

test.each(['html/vbqw/shop/index', '../shop/index.html'])(
  'a category shows its services, which open under their own address, such as %s',
  async (url) => {
    // One call serves both levels: without an id it lists the categories, with one it gives the
    // services of that category.
    const phone = testPhone({
      replies: {
        'BaseService/index': ({ id }) =>
          id
            ? { data: [{ service_name: `分组${id}`, service_detail: [{ title: '企业商城', url }] }] }
            : { data: ['融资', '治理'].map((service_name, place) => ({ id: place + 1, service_name })) },
      },
    })
    const page = await phone.visit('html/vbqw/common/business')
    // The first category is open without a tap.
    expect(page.has('分组1')).toBe(true)
    await page.tap('治理')
    expect([page.has('分组1'), page.has('分组2')]).toEqual([false, true])
    await page.tap('企业商城')
    // The address is used as the server wrote it, even a relative one.
    expect(phone.open.at(-1)).toBe(url)
  },
)

// A refusal reads like an empty list, and the time of day is cut from the end date.
test.each([
  [{ data: [{ id: 17, title: '砚汀路演', meet_end_date: '2026-01-06 17:00:00' }] }, '结束时间：2026-01-06'],
  [{ err_code: 1, msg: '没有' }, '暂无历史路演信息'],
])('past roadshows of %j read "%s"', async (reply, words) => {
  const phone = testPhone({ replies: { historyDetailList: reply } })
  expect((await phone.visit('html/vbqw/common/meeting')).text).toContain(words)
})

test('past roadshows that did not come can be asked for again', async () => {
  const outcomes = ['lost', { data: [] }]
  // Each request takes the next outcome: the first is lost, the second is an empty list.
  const phone = testPhone({ replies: { historyDetailList: () => outcomes.shift()! } })
  const page = await phone.visit('html/vbqw/common/meeting')
  await page.tap('没有收到数据，点击重试')
  // The lost answer is told on the page alone, without a toast.
  expect([page.has('暂无历史路演信息'), phone.toasts]).toEqual([true, []])
})

// No session is stored. The first plan needs none and is merely not there yet; the second asks for
// the sign-in before anything else.
test('a plan without a page says so, and asks for a session first where it needs one', async () => {
  const phone = testPhone()
  const page = await phone.visit('html/mczj/plan/index')
  await page.tap('教育规划')
  await phone.pass(3500)
  await page.tap('养老规划')
  expect([phone.toasts, phone.open.length]).toEqual([['敬请期待!', '尚未登录'], 2])
})

test('a role is asked for in the company, and a failure says that it was about that', async () => {
  const phone = testPhone({ store: { vbqw_tk: 'T208001' }, replies: { 'BaseStaff/isSureJoin': 'timeout' } })
  // The words for a timeout come from the settings, so they must be set before the role is asked
  // for.
  settings.errTips = { timeout: '请求超时', sysError: '系统繁忙' }
  await askRole(await phone.blankPage(), 'director')
  // The role 'director' goes to the server as '2'.
  expect(phone.requests[0]).toMatchObject({ base: 'vbqwDomain', fields: { tk: 'T208001', oauth_type: '2' } })
  // The prefix tells which request failed.
  expect(phone.toasts).toEqual(['[请求权限]请求超时'])
})
