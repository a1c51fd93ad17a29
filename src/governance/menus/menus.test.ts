/*
 * Checks who gets past the menu of the shareholders' meeting and the page of its powers. The menu
 * asks for the roles through `Jurisdiction/index`, and a tap goes by that answer; the page of
 * powers goes by the `tab` handed to it. Opened pages, their extras and the toasts show the
 * outcome.
 */
import { expect, test } from 'vitest'
import { lateReply, testPhone } from '../../testing'

const FOLDER = 'html/vbqw/legalPerson'
/**
 * `lost` stands for a request that gets no answer, as opposed to an answer without roles.
 */
const start = (reply: object | 'lost') =>
  testPhone({ store: { vbqw_tk: 'T208001' }, replies: { 'Jurisdiction/index': reply, '': {} } })

// One role is enough, and it may come as text: `is_creditor` '1' opens the list although
// `is_shareholder` is 0.
test.each<[string, object | 'lost', string[]]>([
  [
    'a creditor sees the shareholders',
    { is_creditor: '1', is_shareholder: 0 },
    ['html-vbqw-legalPerson-shareholders-member'],
  ],
  ['who is nothing in the company does not', { is_creditor: 0 }, []],
  ['nor does who is not known yet', 'lost', []],
])('%s', async (_, reply, opened) => {
  const phone = start(reply)
  const menu = await phone.visit(`${FOLDER}/enterprise_shareholder`)
  await menu.tap('普通股东成员')
  // The first open page is the menu itself.
  expect(phone.open.slice(1)).toEqual(opened)
})

test('a tap waits for the roles, and hands on what they are then', async () => {
  const [late, answer] = lateReply()
  const phone = testPhone({ store: { vbqw_tk: 'T208001' }, replies: { 'Jurisdiction/index': late, '': {} } })
  const menu = await phone.visit(`${FOLDER}/enterprise_shareholder`)
  await menu.tap('普通股东成员')
  // While the roles are outstanding the tap neither refuses nor opens anything.
  expect([phone.toasts, phone.open.length]).toEqual([[], 1])
  answer({ is_shareholder: 1 })
  await phone.pass()
  // Before the answer each role was 0. Finding 1 here shows that the extras are read after the
  // wait, not at the tap.
  expect(phone.phone.pages.all().at(-1)?.extras).toMatchObject({ tab: { is_shareholder: 1 } })
})

test('the menu hands the roles on, and learns of new ones when the list of shareholders closes', async () => {
  const phone = start({ is_creditor: 1 })
  const menu = await phone.visit(`${FOLDER}/enterprise_shareholder`)
  // Changed after the menu has read its roles, so the new ones can only come from the reload.
  phone.replies['Jurisdiction/index'] = { is_shareholder: 1, is_creditor: 1 }
  await menu.fire('reload')
  await menu.tap('职权')
  expect(phone.phone.pages.all().at(-1)?.extras).toEqual({
    tab: { is_shareholder: 1, is_director: 0, is_supervisor: 0, is_executive: 0, is_creditor: 1 },
  })
})

// The first two organs give the same toast whatever the role. The 4s are places counted from 1:
// 监事会 is the fourth organ, 财务决算报告 the fourth report.
test.each([
  ['董事会', 1, '敬请期待……'],
  ['高管层', 0, '敬请期待……'],
  ['债权人', 0, '您还还不是股东！没有权限'],
  ['财务决算报告', 0, '您还还不是股东！没有权限'],
  ['债权人', 1, {}],
  ['监事会', '1', { i: 4 }],
  ['财务决算报告', 1, { i: 4 }],
])('%s among the powers, for is_shareholder %s', async (entry, is_shareholder, outcome) => {
  const phone = start({})
  const powers = await phone.visit(`${FOLDER}/shareholders/powers_new`, { tab: { is_shareholder } })
  await powers.tap(entry)
  // A toast means that nothing was opened; otherwise the extras of the newly opened page are
  // compared.
  expect(phone.toasts[0] ?? phone.phone.pages.all()[2]?.extras).toEqual(outcome)
})
