/*
 * Checks that a confirmation covers only what the member has seen, and goes out once. Each page
 * reads its list again before it confirms; the tests change, lose or delay that second answer and
 * count the confirming requests. The builders at the top give each list the shape and flags of its
 * own call.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../testing'

const FOLDER = 'html/vbqw/legalPerson'
/**
 * The shares add up to 100: one person holds 100, two hold 50 each.
 */
const people = (...names: string[]) =>
  names.map((staff_name, id) => ({
    id,
    staff_name,
    level: 1,
    mobile: '13800000001',
    stock_percent: 100 / names.length,
  }))
const board = (...names: string[]) => ({ data: people(...names), director_finish: 0, click_finish: 1 })

const BOARD = 'EnterpriseDirector'
const holders = (...names: string[]) => ({ shareholder: people(...names), is_btn: 0 })
const creditors = (...names: string[]) => ({ data: people(...names), is_btn: '1' })

// In each row: the page, its parameters, the button, the call that reads the list, the builder of
// its answer, and the call that confirms.
test.each([
  ['shareholders/directors_supervisors', { i: 1 }, '成立', `${BOARD}/index`, board, `${BOARD}/finish`],
  ['directorate/setChairman', {}, '点击确认以下董事会成员', `${BOARD}/index`, board, `${BOARD}/finish`],
  ['shareholders/member', {}, '确定成员到齐', 'BaseShareholder/index', holders, 'BaseShareholder/sureStockholder'],
  ['creditor/member', {}, '确认债权人', 'CompanyCreditor/index', creditors, 'CompanyCreditor/sure'],
])('%s confirms only whom the member sees', async (path, extras, button, call, list, confirms) => {
  const phone = testPhone({
    store: { vbqw_tk: 'T1' },
    replies: { [call]: list('雷敏'), [confirms]: { msg: '确认成功' } },
  })
  const sent = () => phone.requests.filter(({ to }) => to.endsWith(confirms))
  const page = await phone.visit(`${FOLDER}/${path}`, extras)

  // Without an answer nobody knows who is in it now.
  phone.replies[call] = 'lost'
  await page.tap(button)
  expect([phone.toasts.length, sent()]).toEqual([1, []])

  // Somebody has joined since the page was drawn. The first tap shows the new list and confirms
  // nothing; the next finds it unchanged and sends the one confirmation.
  phone.replies[call] = list('雷敏', '褚云舟')
  await page.tap(button)
  expect([phone.dialogs.text, page.has('褚云舟'), sent()]).toEqual([expect.stringContaining('有变动'), true, []])
  await phone.dialogs.tap('知道了')
  await page.tap(button)
  expect(sent()).toHaveLength(1)
})

test.each([
  ['directorate/setChairman', '点击确认以下董事会成员', `${BOARD}/index`, board('雷敏'), `${BOARD}/finish`],
  ['creditor/creditor_rights', '提交', 'getDebtInfo', { res: 0 }, 'creditorRightsVote'],
])('%s confirms once, however long the page takes to show that', async (path, button, call, before, confirms) => {
  const phone = testPhone({ store: { vbqw_tk: 'T1' }, replies: { [call]: before } })
  const page = await phone.visit(`${FOLDER}/${path}`)
  const asked: ((reply: object) => void)[] = []
  phone.replies[confirms] = () => {
    // From the confirmation on, readings stay unanswered until the test answers them, so the
    // second tap meets a page that still shows the old state.
    phone.replies[call] = () => new Promise<object>((done) => asked.push(done))
    return { msg: '确认成功' }
  }
  await page.tap(button)
  await page.tap(button)
  // The loop also reaches readings that are added while it runs, so a reading set off by an
  // earlier answer is answered too.
  for (const answer of asked) {
    answer({ ...before, res: 1 })
    await phone.pass(100)
  }
  // The dialog holds just the success, so the second tap has not brought a notice of changes
  // either.
  expect([phone.requests.filter(({ to }) => to.endsWith(confirms)).length, phone.dialogs.text]).toEqual([1, '确认成功'])
})
