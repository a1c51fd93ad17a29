/*
 * Drives the dashboards of the service tree through a simulated phone, from the hub of roles to
 * the pages of single nodes. Most tests visit a page with canned replies, read its text, tap a
 * figure and look at which page opened with which extras. The recurring rule is that 0 and unknown
 * differ: a refused or incomplete answer counts as 0, while a lost one shows a dash and can be
 * asked for again.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const org = 'html/common/customer_service/'
const id = (name: string) => `html-common-customer_service-${name}`
const store = { my_data: JSON.stringify({ id: 1001, true_name: '王芳', mobile: '13800000001' }) }
/**
 * Numbers and texts are mixed on purpose. The four kinds of 理财师 give 3 + 4 + 0 + 1 = 8, which
 * comes out right if the texts are converted before they are added.
 */
const counts = {
  cwwy_count: 3,
  wy_count: '8',
  kfb_count: 16,
  hhr_count: 40,
  sxlcs_count: '3',
  cjlcs_count: '4',
  zjlcs_count: 0,
  gjlcs_count: 1,
  cjlcs_ratio: '57.1',
  yxtzr_count: 2,
}
const extras = { d: { oid: 13, sid: 5 }, type_name: '我是合伙人', my_oid: 9 }

/**
 * Gives the name and the extras of the topmost page. Page ids join the parts of the path with
 * hyphens and the names themselves use underscores, so the last part is the whole name.
 */
const lastOpened = (phone: ReturnType<typeof testPhone>) => {
  const page = phone.phone.pages.find(phone.open.at(-1)!)
  return [page?.id.split('-').at(-1), page?.extras]
}

test('the hub leads to the roles that the member has, from the highest', async () => {
  const identify = {
    id1: { id: 1 },
    id2: { id: '1', oid: 12 },
    id3: '',
    id4: { id: 1 },
    id5: { id: 0 },
    id6: { id: 1, oid: 16 },
  }
  const phone = testPhone({ store, replies: { lcs_service: { data: 4, identify }, one_cwwy: counts } })
  const hub = await phone.visit(`${org}lcs_service1`, { type: 1 })
  // Of the six entries just `id2` and `id6` have both an id and an oid, so two roles are listed,
  // the higher one first.
  expect(hub.text).toBe('我是客服王芳13800000001我是常务委员我是理财师')
  await hub.tap('我是常务委员')
  expect(lastOpened(phone)).toEqual(['one_cwwy', { type: 6, d: identify.id6, type_name: '我是常务委员' }])
})

// Each row holds the role, the server action, how the text begins, the main figure, and texts that
// must and must not appear. Code 9 gets the same page as 6.
test.each([
  [2, 'one_lcs', '上级客服', '投资人数量:2', ['优先股', '服务星级'], ['理财师数量']],
  [3, 'one_hhr', '上级客服', '理财师数量:8', ['优先股', '投资人数量:2'], ['服务星级', '客服部数量']],
  [5, 'one_wy', '上级客服', '客服部数量:16', ['合伙人数量:40', '理财师数量:8', '服务星级'], ['优先股', '委员数量']],
  [6, 'one_cwwy', '委员数量:8', '委员数量:8', ['客服部数量:16', '服务星级'], ['优先股', '上级客服']],
  [9, 'one_cwwy', '委员数量:8', '委员数量:8', [], []],
])('the own page of role %i asks %s', async (type, action, first, main, shown, hidden) => {
  const phone = testPhone({ store, replies: { [action]: counts } })
  const page = await phone.visit(`${org}one_cwwy`, { ...extras, type })
  // One request and no more, for the node given in `d`; the fields arrive as texts.
  expect(phone.requests.map(({ to, fields: { oid, sid } }) => [to.split('/').at(-1), oid, sid])).toEqual([
    [action, '13', '5'],
  ])
  expect(page.text).toMatch(new RegExp(`^我是合伙人说明${first}`))
  expect(page.text).toContain(main)
  for (const text of shown) expect(page.text).toContain(text)
  // 常务委员数量 ends in 委员数量, so the longer name is taken out before looking for the shorter one.
  for (const text of hidden) expect(page.text.replaceAll('常务委员', '')).not.toContain(text)
})

// With no reply the sums are a dash, and `unlessNone` answers a tap with the message about missing
// data instead of 暂无数据.
test('a figure that was lost is not said to be none', async () => {
  const phone = testPhone({ store, replies: { one_hhr: 'lost' } })
  const page = await phone.visit(`${org}one_cwwy`, { ...extras, type: 3 })
  for (const figure of ['查看所有', '考证服务费账户:—查看明细']) {
    await page.tap(figure)
    expect(phone.dialogs.text).toContain('没有收到数据，请重试')
    await phone.dialogs.tap('知道了')
  }
})

// `'0.00'` is a non-empty text and so truthy; it counts as nothing because `unlessNone` compares
// cents. `'1,096.50'` has to lead on in spite of its comma.
test('a figure leads on, and one that is 0 says that there is nothing', async () => {
  const phone = testPhone({
    store,
    replies: { one_hhr: { ...counts, yxtzr_count: 0, assets: { ada_assets: '0.00', pub_assets: '1,096.50' } } },
  })
  const page = await phone.visit(`${org}one_cwwy`, { ...extras, type: 3 })
  // Looked up again for each tap, so that rows drawn anew in between are found.
  const rows = () => [...page.element.querySelectorAll<HTMLElement>('button')]
  async function tap(text: string) {
    await phone.pass(1000)
    // A text that matches no row clicks nothing and raises no error; the mistake then shows in the
    // checks that follow.
    rows()
      .find((row) => row.textContent?.startsWith(text))
      ?.click()
    await phone.pass()
  }
  for (const nothing of ['考证服务费账户', '优先股']) {
    await tap(nothing)
    expect(phone.dialogs.text).toContain('提示暂无数据知道了')
    await phone.dialogs.tap('知道了')
  }
  // Neither empty account opened a page.
  expect(phone.open).toHaveLength(1)
  await tap('交易服务费账户')
  expect(lastOpened(phone)).toEqual([
    'one_user_assets',
    { type: 3, d: extras.d, type_name: '交易服务费账户', need_type: 1 },
  ])
  await tap('查看所有')
  expect(lastOpened(phone)).toEqual(['lcs_subordinate1', { type: 3, platform_id: 1, oid: 13, need_type: 2 }])
  await tap('查看统计')
  // On the member's own page `my_oid` is the node's own 13, not the 9 that came with the extras.
  expect(lastOpened(phone)).toEqual(['service_chart', { type_id: 2, my_oid: 13, need_oid: 13, need_type: 3 }])
  await phone.pass(3500)
  await tap('报告服务费账户')
  expect(phone.toasts.at(-1)).toBe('敬请期待')
})

// The last two columns are what stands in place of a figure and whether the page offers to ask
// again.
test.each([
  ['refused counts as 0', { err_code: 1, msg: '没有权限' }, '0', false],
  [
    'incomplete counts as 0',
    { sup_info: null, grade: '', assets: { ada_assets: '' }, kfb_stock: '', hgtzr_count: '' },
    '0',
    false,
  ],
  ['lost is unknown', 'lost', '—', true],
])('a node whose answer is %s', async (_what, reply, none, isMissed) => {
  const phone = testPhone({ store, replies: { one_: reply, one_kfb: reply, one_hhr: reply, one_admin: reply } })
  for (const [name, more] of [
    ['one_cwwy', { type: 3 }],
    ['one_kfb', { type: 4 }],
    ['one_admin', {}],
    ['hhr_detail', {}],
    ['lcs_sup_detail', { type: 3 }],
  ] as const) {
    const page = await phone.visit(org + name, { ...extras, ...more })
    // The name is compared along with the results so that a failure tells which of the five pages
    // it was.
    expect([name, page.has('没有收到数据，点击重试'), /undefined|null|NaN/.test(page.text)]).toEqual([
      name,
      isMissed,
      false,
    ])
    expect(page.text).toContain(`意向投资人(${none}人)转化率:合格投资人(${none}人)(${none}%)`)
    // The unit is left out while the sum is unknown: 0元, but a bare dash.
    if (page.text.includes('考证')) expect(page.text).toContain(`考证服务费账户:${none}${isMissed ? '' : '元'}查看明细`)
    await page.tap('查看统计')
    // Elsewhere the count is 0 or unknown, so the tap brings up a dialog that has to be closed.
    if (name !== 'one_admin') await phone.dialogs.tap('知道了')
  }
})

// A share of 0 for this month reads as not settled yet, while last month's 12.5 is shown as a
// percentage. An empty list of grades reads as no data.
test('a department says what is still being reckoned, and keeps its accounts apart', async () => {
  const assets = { jl_assets: 315, fh_assets: 7 }
  const reply = {
    ...counts,
    cur_bonus_pro: 0,
    bonus_pro: '12.5',
    assets,
    fh_stock: { all_income_right: 588 },
    grade: [],
  }
  const phone = testPhone({ store, replies: { one_kfb: reply } })
  const page = await phone.visit(`${org}one_kfb`, { ...extras, type: 4, type_name: '我的客服部' })
  expect(page.text).toContain('本月分红比例:结算中')
  expect(page.text).toContain('上月分红比例:12.5%')
  expect(page.text).toContain('服务星级:暂无数据')
  // Allowances are asked for under type 7 with the `need_type` of deals, dividends under the
  // department's own type 4. The income rights go out under the name `all_stock`, which is the
  // default in `shares`.
  for (const [row, opened, handed] of [
    ['奖励津贴账户:315元查看明细', 'one_user_assets', { type: 7, type_name: '奖励津贴账户', need_type: 1 }],
    ['现金分红账户:7元查看明细', 'one_user_assets', { type: 4, type_name: '现金分红账户', need_type: 2 }],
    ['收益权分红账户:588股查看明细', 'fh_income_right_detail2', { all_stock: 588, type_id: 4 }],
  ] as const) {
    await page.tap(row)
    expect(lastOpened(phone)).toEqual([opened, expect.objectContaining(handed)])
    // Returns to the department, where the next row is tapped.
    phone.phone.back()
    await phone.pass(1000)
  }
})

// The number keeps its digits and hyphen but loses the space and `;ext=`, so the 1 of the
// extension ends up directly behind it.
test('only some may rate who serves them, and a number is called as it stands', async () => {
  const sup_info = { true_name: '程以宁', mobile: '138-0000 0046;ext=1' }
  const phone = testPhone({ store, replies: { one_hhr: { ...counts, sup_info } } })
  const page = await phone.visit(`${org}one_cwwy`, { ...extras, type: 3 })
  expect(page.element.querySelector('a')?.getAttribute('href')).toBe('tel:138-000000461')
  await page.tap('评价客服')
  expect(phone.toasts).toEqual(['敬请期待'])
  const { settings } = await import('../../common/shared/settings')
  // Matches the id in `store`. `mayRate` reads the settings on each tap, so the page that has just
  // refused now lets the member through without being reopened.
  settings.rating_user_ids = [1001]
  await page.tap('评价客服')
  expect(lastOpened(phone)).toEqual(['evaluate', { info: sup_info, type_id: 3 }])
})

// The root asks for oid 1 whatever `my_oid` says, and the viewer's 9 is handed on unchanged at
// each step. `need_type` is one below `type`: 7 and 6 at the root, 5 and 4 at the committee
// member.
test('the way down from the root', async () => {
  const phone = testPhone({
    store,
    replies: { one_: counts, one_admin: counts, one_wy: counts, cwwy_lst: {}, lcs_user_sub: {} },
  })
  const root = await phone.visit(`${org}one_admin`, { my_oid: 9 })
  expect(phone.requests[0].fields.oid).toBe('1')
  await root.tap('查看所有')
  expect(lastOpened(phone)).toEqual(['cwwy_list', { type: 7, platform_id: 1, need_type: 6, my_oid: 9 }])
  const member = await phone.visit(`${org}wy_detail`, { ...extras, type_name: '马超' })
  expect(member.text).toMatch(/^马超9客服部数量:16查看所有查看统计合伙人数量:40/)
  await member.tap('查看所有')
  expect(lastOpened(phone)).toEqual(['kfb_list', { type: 5, platform_id: 1, oid: 13, need_type: 4, my_oid: 9 }])
  // The list opens on top of the member's page, which stays open beneath it.
  expect(phone.open).toContain(id('wy_detail'))
})
