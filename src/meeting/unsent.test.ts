/*
 * Checks that an action is not repeated behind the member's back when the session turns out to be
 * stale. Each row opens a page and triggers one call, which is answered with `err_code` 300, while
 * the request for `NewLogin/initialData` is lost. The member must then be told that nothing was
 * submitted.
 */
import { expect, test } from 'vitest'
import { type TestPhone, testPhone } from '../testing'

const folder = 'html/common/meeting'
const mao = { id: 15, true_name: '毛超', mobile: '13800000019' }
type Screen = Awaited<ReturnType<TestPhone['visit']>>

test.each([
  {
    what: 'a sign-in',
    path: 'meeting_now/new_detail',
    extras: { _id: 17 },
    call: 'meetSign',
    send: (page: Screen) => page.fire('scaned', { data: 'sign:1' }),
  },
  {
    what: 'a sign-up',
    path: 'meeting_now/detail',
    extras: { type_id: 200, list_type: 1 },
    call: 'appMeetApply',
    send: (page: Screen) => page.tap('会议报名'),
  },
  {
    what: 'an application for a team',
    path: 'meet_ger/director_detail',
    extras: { d: mao },
    call: 'applyMember',
    async send(page: Screen, phone: TestPhone) {
      await page.tap('申请成为组员')
      await phone.dialogs.tap('确认')
    },
  },
  {
    what: 'an addition to a team',
    path: 'meet_ger/rest_member',
    extras: { _id: 3 },
    call: 'addWorkMember',
    async send(page: Screen) {
      // The digits and spaces are full-width, as a Chinese keyboard may type them.
      await page.type('请输入电话', '１３８ ０００００ ０１９')
      await page.tap('搜索添加')
      await page.tap('添加')
    },
  },
])('$what that the session swallowed has to be made again', async ({ path, extras, call, send }) => {
  const phone = testPhone({
    store: { is_login: '1', public_tk: 'old', my_data: '{}' },
    replies: { [call]: { err_code: 300 }, 'NewLogin/initialData': 'lost', '': { data: { ...mao, is_apply: 0 } } },
  })
  await send(await phone.visit(`${folder}/${path}`, extras), phone)
  // Exactly one request: a second would mean that the call was sent again unasked.
  expect(phone.requests.filter(({ to }) => to.endsWith(call))).toHaveLength(1)
  expect(phone.toasts.at(-1)).toContain('刚才的操作没有提交')
})
