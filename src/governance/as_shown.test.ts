import { expect, test } from 'vitest'
import { testPhone } from '../testing'

const FOLDER = 'html/vbqw/legalPerson'
const people = (...names: string[]) =>
  names.map((staff_name, id) => ({
    id,
    staff_name,
    level: 1,
    mobile: '13800000001',
    stock_percent: 100 / names.length,
  }))
const board = (...names: string[]) => ({ data: people(...names), director_finish: 0, click_finish: 1 })

test.each([
  [
    'shareholders/directors_supervisors',
    { i: 1 },
    'EnterpriseDirector/index',
    board,
    '成立',
    'EnterpriseDirector/finish',
  ],
  [
    'directorate/setChairman',
    {},
    'EnterpriseDirector/index',
    board,
    '点击确认以下董事会成员',
    'EnterpriseDirector/finish',
  ],
  [
    ...(['shareholders/member', {}, 'BaseShareholder/index'] as const),
    (...names: string[]) => ({ shareholder: people(...names), is_btn: 0 }),
    ...(['确定成员到齐', 'BaseShareholder/sureStockholder'] as const),
  ],
  [
    ...(['creditor/member', {}, 'EnterpriseCompanyCreditor/index'] as const),
    (...names: string[]) => ({ data: people(...names), sure_staff_ids: `${names.length}`, is_btn: '1' }),
    ...(['确认债权人', 'EnterpriseCompanyCreditor/sure'] as const),
  ],
])('%s confirms only whom the member sees', async (path, extras, call, list, button, confirms) => {
  const phone = testPhone({
    store: { vbqw_tk: 'T1' },
    replies: { [call]: list('雷敏'), [confirms]: { msg: '确认成功' } },
  })
  const sent = () => phone.requests.filter(({ to }) => to === confirms)
  const page = await phone.visit(`${FOLDER}/${path}`, extras)

  // Without an answer nobody knows who is in it now.
  phone.replies[call] = 'lost'
  await page.tap(button)
  expect([phone.toasts.length, sent()]).toEqual([1, []])

  phone.replies[call] = list('雷敏', '褚云舟')
  await page.tap(button)
  expect([phone.dialogs.text, page.has('褚云舟'), sent()]).toEqual([expect.stringContaining('有变动'), true, []])
  await phone.dialogs.tap('知道了')
  await page.tap(button)
  expect(sent()).toHaveLength(1)
})
