/*
 * Opens the member lists on a test phone whose replies are given beforehand, and checks what is
 * shown and where a tap leads. A table of pages shares one reply with a single person. Then one
 * list of planners goes through paging, a lost reply and searches, and its requests are compared
 * at the end. Last comes a first page that is refused.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const org = 'html/common/customer_service/'
const node = { oid: 7, true_name: '陆青禾', mobile: '13800000012', avatar_img: '', create_time: '2024-03-12 10:20:30' }
const someone = (change: object = {}) => ({ sl: 2, st: 1, ...node, ...change })
/**
 * Names run on from `from`: `several(10, 11)` gives 成员11 to 成员20, so a name on the page tells
 * which reply it came from.
 */
const several = (count: number, from = 1) =>
  Array.from({ length: count }, (_, n) => someone({ true_name: `成员${from + n}` }))

// For the same person, `st: 1` reads 已缴费 and `sl: 2` reads 中级. Where no badge applies, the time
// follows the phone number directly, as for investors with `need_type: 2`. `type` is the
// superior's role, except on `lcs_subordinate`, where it is the role listed.
test.each([
  ['wy_list', { type: 6, need_type: 5 }, '委员名单(1)', '已缴费时间：2024-03-12', 'wy_detail'],
  ['lcs_list', { type: 3, need_type: 2 }, '理财师名单(1)', '已缴费(中级)实习时间：2024-03-12', 'lcs_detail'],
  ['tzr_list', { type: 2, need_type: 1 }, '投资人名单(1)', '已缴费 (意向)意向时间：2024-03-12', undefined],
  ['tzr_list', { type: 2, need_type: 2 }, '投资人名单(1)', '13800000012意向时间：2024-03-12', undefined],
  ['lcs_subordinate1', { type: 5, need_type: 4 }, '客服部发起人名单', '13800000012时间：2024-03-12', 'lcs_sup_detail'],
  ['lcs_subordinate1', { type: 3, need_type: 2 }, '理财师名单', '已缴费(中级)实习时间：2024-03-12', 'lcs_sup_detail'],
  ['lcs_subordinate1', { type: 2, need_type: 1 }, '投资人名单', '已缴费 (意向)意向时间：2024-03-12', undefined],
  ['lcs_subordinate', { type: 2 }, '理财师名单', '已缴费 (中级)时间：2024-03-12', undefined],
  ['lcs_subordinate', { type: 4 }, '发起人名单', '已缴费时间：2024-03-12', undefined],
])('%s with %j is titled %s', async (name, extras, title, row, detail) => {
  const reply = { count: 1, data: [someone()] }
  const phone = testPhone({ replies: { lcs_user_sub: reply, lcs_subordinate: reply, one_: {} } })
  const page = await phone.visit(org + name, { platform_id: 1, oid: 3, my_oid: 9, ...extras })
  expect(page.element.querySelector('h1')?.textContent).toBe(title)
  expect(page.text).toContain(row)
  await page.tap('陆青禾')
  expect(phone.open.slice(1)).toEqual(detail ? [`html-common-customer_service-${detail}`] : [])
})

test('a further page, a search and the way back ask for what belongs to them', async () => {
  // Only requests without a search take from this queue: the third entry answers the second try
  // for page 2, and the last two people wait until the searches are over.
  const pages = [several(10), 'lost', several(10, 11), several(2, 21)]
  const phone = testPhone({
    replies: {
      lcs_user_sub: ({ search }) => {
        if (search === '错') return { err_code: 1, msg: '没有权限' }
        // An empty search counts as one too, and finds 找到 with nothing after it.
        if (search !== undefined) return { data: [someone({ true_name: `找到${search}` })] }
        const data = pages.shift()
        return typeof data === 'string' ? data : { count: 22, data }
      },
    },
  })
  const page = await phone.visit(`${org}lcs_list`, { type: 3, need_type: 2, oid: 13, my_oid: 1 })
  await page.tap('上拉显示更多')
  await phone.pass(4000)
  await page.tap('上拉显示更多')
  expect(page.text).toContain('成员20')

  const colour = () => page.element.querySelector<HTMLElement>('.tag')?.getAttribute('style')
  const before = colour()
  await page.tap('搜索')
  expect(page.text).toContain('理财师名单(22)')
  expect([page.has('找到'), page.has('成员1'), page.text.endsWith('没有更多数据了')]).toEqual([true, false, true])
  // Planners who were found have a green badge instead of the blue one.
  expect(colour()).not.toBe(before)
  // Typing alone already brings back the pages loaded before; nothing is asked until the tap.
  await page.type('输入姓名或电话号码搜索', '错')
  expect(page.has('成员20')).toBe(true)
  await page.tap('搜索')
  expect([phone.toasts.at(-1), page.has('成员20')]).toEqual(['没有权限', true])

  await page.tap('上拉显示更多')
  expect([page.has('成员22'), page.text.endsWith('没有更多数据了')]).toEqual([true, true])
  expect(phone.requests.map(({ fields: { type_id, oid, p, search } }) => [type_id, oid, p, search])).toEqual([
    ...['1', '2', '2'].map((p) => ['3', '13', p, undefined]),
    ['3', '13', '1', ''],
    ['3', '13', '1', '错'],
    ['3', '13', '3', undefined],
  ])
})

test('a refused first page shows nobody, and no title', async () => {
  const phone = testPhone({ replies: { cwwy_lst: { err_code: 1, msg: '没有权限' } } })
  const page = await phone.visit(`${org}cwwy_list`, { my_oid: 16 })
  // Unlike the refused search above, a refused first page raises no toast.
  expect([page.element.querySelector('h1')?.textContent, phone.toasts]).toEqual(['', []])
  expect(page.text).toContain('没有更多数据了')
})
