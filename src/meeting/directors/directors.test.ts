/*
 * Drives the directors' pages on a simulated phone. A test sets the replies by the name of the
 * call, visits a page, taps or fires an event, and then reads the dialogs, toasts, buttons, open
 * screens or sent requests. Some tests swap a reply between two steps, so that what appears
 * afterwards shows that the page has asked again. Calls whose answer is lost get tests of their
 * own, because the page can't know then whether they arrived.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const folder = 'html/common/meeting/meet_ger'

test.each([
  [0, '主任身份审核中'],
  [2, '组员人数不足'],
  [3, undefined],
  [6, '主任资质被取消'],
])('a director at %s who wants to launch a meeting is told: %s', async (status, told) => {
  // The status under test stands in the first record; the second has none, so the expected
  // outcomes rest on the first.
  const phone = testPhone({ replies: { getDirectorInfo: { data: [{ id: 14, title: '筹委会', status }, { id: 9 }] } } })
  const page = await phone.visit(`${folder}/apply_director`)
  await page.tap('发起会议')
  // At status 3 `told` is undefined, and as every text contains '', only the page that opens tells
  // that case apart.
  expect(phone.dialogs.text).toContain(told ?? '')
  expect(phone.open.at(-1)).toBe(
    told ? 'html-common-meeting-meet_ger-apply_director' : 'html-common-meeting-meeting_apply-meet_apply',
  )
  // Of the four cases only 6 is at least 4, so only there the button is expected.
  expect(page.buttons.includes('查看会议')).toBe(status >= 4)
})

// `meetingIn` finds no meeting in these three: [] and {} have no `id`, and '' is falsy.
test.each([[[]], [{}], ['']])('a director whose meeting is %j has none', async (meet_data) => {
  const phone = testPhone({ replies: { newestInfo: { type: 1, iden_info: { id: 14, status: 2 }, meet_data } } })
  const page = await phone.visit(`${folder}/customer_infor`)
  expect(page.text).toContain('当前状态：讲师添加完成')
  expect(page.text).toContain('当前无会议')
  await page.tap('当前会议')
  // The tap gives a toast and opens nothing, so the home is still the one open page.
  expect([phone.toasts, phone.open.length]).toEqual([['当前无会议'], 1])
})

test('who is taken into a team comes back to the meeting home, which says so', async () => {
  const d = { id: 15, true_name: '毛超', mobile: '13800000019' }
  const phone = testPhone({
    replies: { getDirectorListShow: { meet_data: [] }, newestInfo: { type: 2, err_code: 1 }, '': { data: [d] } },
  })
  const home = await phone.visit(`${folder}/customer_infor`)
  await home.type('请输入主任姓名或电话', '毛')
  await home.tap('搜索')
  await home.tap('毛超')
  const card = phone.screen('html-common-meeting-meet-ger-director_detail')
  expect(card.text).toContain('暂无会议')
  await card.tap('申请成为组员')
  await phone.dialogs.tap('确认')
  // Joining closes the card by itself, and the success is told on the home beneath it.
  expect(card.isOpen).toBe(false)
  expect(phone.dialogs.text).toContain('申请成功')
})

test('somebody whose addition got no answer stands in the team if they were added', async () => {
  const found = { client_id: 1, true_name: '马敏', mobile: '13800000201' }
  // With `lost` the call ends without an answer, so the page can't tell whether the person was
  // added.
  const phone = testPhone({
    replies: { teamInfo: { data: [] }, getUserInfo: { data: found }, addWorkMember: 'lost' },
  })
  const page = await phone.visit(`${folder}/rest_member`, { _id: 3, director_id: 14, title: '主持' })
  await page.type('请输入电话', found.mobile)
  await page.tap('搜索添加')
  // Has to be set before the tap: the team now holds the person, as if the lost call had arrived,
  // and only asking again can show that.
  phone.replies.teamInfo = { data: [found] }
  await page.tap('添加')
  expect(page.text).toContain('已添加(1)')
  expect(page.buttons).not.toContain('添加')
})

test('rewards whose answer is lost may have arrived', async () => {
  const people = [
    { client_id: 1, true_name: '甲' },
    { client_id: 2, true_name: '乙' },
  ]
  const phone = testPhone({ replies: { teamInfo: { data: people }, distributionAward: 'lost' } })
  const page = await phone.visit(`${folder}/send_rewards`, { _id: 3, director_id: 14 })
  await page.tap('点此发放')
  expect(phone.toasts).toEqual(['请先选择要发放奖励的人员！'])
  await page.tap('全选')
  // After 全选 both are chosen; this tap takes 乙 out again, which leaves client 1 alone to be sent.
  await page.tap('乙')
  await page.tap('点此发放')
  expect(phone.dialogs.text).toContain('结果未知')
  // `more` has to be empty: a lost call must not be repeated by itself, or somebody could be
  // rewarded twice.
  const [sent, ...more] = phone.requests.filter(({ to }) => to.endsWith('distributionAward'))
  expect([sent.fields, more]).toMatchObject([
    { 'client_data[0][client_id]': '1', 'client_data[0][type_id]': '3', status: '1' },
    [],
  ])
  expect(sent.fields).not.toHaveProperty('client_data[1][client_id]')
  // Who was chosen still is.
  await phone.dialogs.tap('知道了')
  // With nobody chosen this would end in the toast above; as the choice was kept, the page asks
  // whether to submit once more.
  await page.tap('点此发放')
  expect(phone.dialogs.has('再次提交')).toBe(true)
})

test('who has to sign in first is told of no application', async () => {
  const phone = testPhone({ store: { public_tk: 'T', is_login: '1' }, replies: { newestInfo: { err_code: 100 } } })
  const home = await phone.visit(`${folder}/customer_infor`)
  phone.phone.store.set('is_login', '1')
  // From here on the member is a director at status 2, which the home words as 讲师添加完成 in `STATES`.
  phone.replies.newestInfo = { type: 1, iden_info: { id: 14, status: 2 } }
  await home.fire('reload')
  expect([phone.dialogs.has('申请成功'), home.has('筹委会主任'), home.text.includes('讲师添加完成')]).toEqual([
    false,
    true,
    true,
  ])
})
