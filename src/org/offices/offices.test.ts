/*
 * Opens the two district offices and the list of planners, and compares their text with the
 * replies. The samples mix numbers, text, null and gaps, to fix how each is shown.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const org = 'html/common/customer_service/'
/**
 * The first place is the total, the rest go by level: 8 planners, of them 3, 0, 0 and 3, as null
 * and '' count as 0. `tzr` is an object with the same places as keys; the missing 1 gives 0人.
 */
const lcs_info = { lcs: ['8', 3, null, '', 3], tzr: { 0: 64, 2: 19 } }
const assets = { jy_money: '97.50', kz_money: 382.5, bg_money: '0.00' }

test('a council member sees the district, who is above it, and its planners', async () => {
  const data = { cwls_true_name: '王芳', cwls_mobile: '13800000001', area: '西湖区', district_no: 7, assets, lcs_info }
  const phone = testPhone({ replies: { ls_index: { data }, see_lcs: {}, get_kz_detailed: {} } })
  const page = await phone.visit(`${org}of_ls`, { type_name: '不显示' })
  expect(page.text).toBe(
    '理事所属常务理事:王芳13800000001管理区域:西湖区' +
      '交易服务费97.50明细考证服务费382.5明细报告服务费0.00明细理财师数量:8查看统计' +
      '实习理财师(3人)初级理财师(0人)中级理财师(0人)高级理财师(3人)投资人数量:64意向投资人(0人)合格投资人(19人)',
  )
  await page.tap('报告服务费0.00明细')
  expect(phone.toasts).toEqual(['敬请期待'])
  await page.tap('查看统计')
  await phone.pass(1000)
  await page.tap('考证服务费382.5明细')
  // The office itself is dropped from the open pages. The 8 in `client_type` is the number that
  // `council` has under `fees.exams`.
  expect(phone.open.slice(1).map((id) => phone.phone.pages.find(id)?.extras)).toEqual([
    { district_no: 7 },
    { type: 1, client_type: 8, type_name: '理事考证服务费' },
  ])
})

test('above several councils there is nobody, and no list of planners', async () => {
  // The empty entry is skipped, and the council after it is still listed.
  const ls = [null, { area: '西湖区', true_name: '康俊杰', mobile: '13800000020' }]
  const phone = testPhone({ replies: { cwls_index: { data: { ls, assets, lcs_tzr: lcs_info } } } })
  const page = await phone.visit(`${org}of_cwls`)
  expect(page.text).toMatch(/^常务理事西湖区 康俊杰13800000020交易服务费97.50/)
  expect(page.text).toContain('理财师数量:8实习理财师(3人)')
})

// A refusal and an empty answer both read as nobody and 0. A lost one leaves "—", since nothing is
// known, and the dialog asks to try again.
test.each([
  ['refused', { err_code: 1, msg: '没有权限' }, '暂无常务理事', '0', '暂无数据'],
  ['empty', { data: { cwls_true_name: '', lcs_info: null } }, '暂无常务理事', '0', '暂无数据'],
  ['lost', 'lost', '—', '—', '没有收到数据，请重试'],
])('an office whose answer is %s', async (_what, reply, superior, count, told) => {
  const phone = testPhone({ replies: { ls_index: reply } })
  const page = await phone.visit(`${org}of_ls`)
  expect(page.text).toContain(`所属常务理事:${superior}`)
  expect(page.text).toContain(`理财师数量:${count}`)
  await page.tap('查看统计')
  expect(phone.dialogs.text).toContain(`提示${told}知道了`)
})

test('planners of a district are listed with the level that the server names', async () => {
  const planner = { true_name: '范诗涵', mobile: '13800000097', avatar_img: '', planner_level: '高级理财师' }
  const phone = testPhone({ replies: { see_lcs: { data: [planner] } } })
  const page = await phone.visit(`${org}of_ls_lcs`, { district_no: 7 })
  expect(page.text).toMatch(/范诗涵13800000097高级理财师没有更多数据了$/)
  await page.type('输入姓名或电话号码搜索', '范')
  await page.tap('搜索')
  // A search starts over at page 1 and keeps the district; before it, `search` is not set at all.
  expect(phone.requests.map(({ fields: { district_no, p, search } }) => [district_no, p, search])).toEqual([
    ['7', '1', undefined],
    ['7', '1', '范'],
  ])
})
