/*
 * Checks the ledgers of fees and shares page by page: titles, server actions, colours of the sums
 * and what happens at the end of a list. Replies are handed out in order, one for each request, so
 * a test can place an empty or lost page exactly where it wants it. The last test starts from a
 * department's bill and follows its links to the shares.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const org = 'html/common/customer_service/'
/**
 * Even numbers come in and odd ones go out, so the first two rows of a list show both colours.
 */
const entry = (n: number) => ({
  type_name: `第${n}笔`,
  create_time: '2026-12-01 10:00:00',
  remark: '考试',
  inout_money: n % 2 ? '-7.50' : '30',
})
const several = (count: number) => Array.from({ length: count }, (_, n) => entry(n))

// Each row gives the page, its extras, the expected title, the action and the `type_id` sent. Type
// 1 has no holder and so no title; type 3 of a council falls back to exams.
test.each([
  [
    'one_user_assets',
    { type: 4, need_type: 2, type_name: '现金分红账户' },
    '客服部现金分红账户',
    'one_user_fh_assets',
    4,
  ],
  [
    'one_user_assets',
    { type: 7, need_type: 1, type_name: '奖励津贴账户' },
    '客服部奖励津贴账户',
    'one_user_pub_assets',
    7,
  ],
  [
    'one_user_assets',
    { type: 6, need_type: 0, type_name: '考试服务费账户' },
    '常务委员考试服务费账户',
    'one_user_ada_assets',
    6,
  ],
  ['one_user_assets', { type: 1, need_type: 0, type_name: '考试服务费账户' }, '', 'one_user_ada_assets', 1],
  [
    'of_assets_detail',
    { type: 4, client_type: 13, type_name: '理事交易服务费' },
    '理事交易服务费',
    'get_jy_detailed',
    4,
  ],
  ['of_assets_detail', { type: 3, client_type: 8, type_name: '理事' }, '理事', 'get_kz_detailed', 3],
])('%s with %j', async (name, extras, title, action, type_id) => {
  // A full page of ten, then an empty one whose message has to appear as a toast while the ten
  // rows stay.
  const answers = [{ data: several(10) }, { msg: '没有更多账单', data: '' }]
  const phone = testPhone({ replies: { [action]: () => answers.shift() ?? {} } })
  const page = await phone.visit(org + name, extras)
  expect(page.element.querySelector('h1')?.textContent).toBe(title)
  expect(page.text).toContain('第1笔2026-12-01 10:00:00备注：考试-7.50')
  // The sums are the `b` elements: 30 in green, then -7.50 in red.
  const tones = [...page.element.querySelectorAll('b')].slice(0, 2).map((sum) => sum.getAttribute('style'))
  expect(tones).toEqual([expect.stringContaining('green'), expect.stringContaining('red')])
  await page.tap('上拉显示更多')
  expect([phone.toasts, page.has('第9笔'), page.text.endsWith('没有更多数据了')]).toEqual([
    ['没有更多账单'],
    true,
    true,
  ])
  // The ledgers of roles send no `client_type`, so `undefined` is expected there.
  expect(phone.requests.map(({ fields }) => [fields.type_id, fields.p, fields.client_type])).toEqual(
    ['1', '2'].map((p) => [`${type_id}`, p, 'client_type' in extras ? `${extras.client_type}` : undefined]),
  )
})

// The second request is lost and the third brings one more row, which is less than a full page and
// so ends the list. Ten fees fill a page, but five lots of shares do.
test('a lost page of fees or shares is asked for again', async () => {
  const lot = { num: 12, c_time: '2026-12-01', remark: '李强购买优先股' }
  const fees = [{ data: several(10) }, 'lost', { data: [entry(10)] }] as const
  const shares = [{ data: Array(5).fill(lot) }, 'lost', { data: [{ ...lot, num: 13 }] }] as const
  const asked = { fees: 0, shares: 0 }
  const phone = testPhone({
    replies: {
      // The counter moves on with each request, including the lost one.
      one_user_ada_assets: () => fees[asked.fees++],
      fh_stock_detail2: () => shares[asked.shares++],
    },
  })
  const pullTwice = async (name: string, extras: object) => {
    const page = await phone.visit(org + name, extras)
    await page.tap('上拉显示更多')
    // A lost page must not pass for the end of the list, or the rest could never be pulled.
    expect(page.has('没有更多数据了')).toBe(false)
    await page.tap('上拉显示更多')
    return page.text
  }
  expect(await pullTwice('one_user_assets', { type: 2, need_type: 0, type_name: '' })).toMatch(
    /第10笔.*没有更多数据了$/,
  )
  const text = await pullTwice('fh_stock_detail2', { all_stock: 73, type_id: 4 })
  expect(text).toContain('优先股分红股权明细股权总数 73股分红 12股时间2026-12-01来源李强购买优先股')
  expect(text).toMatch(/分红 13股.*没有更多数据了$/)
  // Page 2 is asked for twice: the number moves on after an answer, not after an attempt.
  expect(phone.requests.map(({ fields: { p, type_id } }) => `${type_id}: ${p}`)).toEqual(
    ['2', '4'].flatMap((type) => [`${type}: 1`, `${type}: 2`, `${type}: 2`]),
  )
})

// `'0'` is a truthy text and still has to count as no shares, so the first link brings a toast
// while the second opens the ledger with its total of 40 and the oid.
test('the bill of a department leads to its shares, if it has any', async () => {
  const phone = testPhone({
    replies: { lcs_service_account: { all_stock: '0', all_income_right: 40 }, lcs_income_right_detail: {} },
  })
  const page = await phone.visit(`${org}lcs_service_account`, { oid: 14 })
  expect(page.text).toContain('优先股 0(股)查看明细优先收益权 40(股)查看明细')
  // Both links read 查看明细, so they are told apart by their order.
  const [stock, rights] = [...page.element.querySelectorAll<HTMLElement>('.more')]
  stock.click()
  rights.click()
  await phone.pass()
  expect(phone.toasts).toEqual(['暂无数据'])
  expect(phone.phone.pages.find('html-common-customer_service-lcs_income_right_detail')?.extras).toEqual({
    all_income_right: 40,
    oid: 14,
  })
})
