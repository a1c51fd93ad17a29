/*
 * Draws `DataRow` on a test phone and checks its markup and its taps: buttons aren't nested, a tap
 * reaches one handler, and the role of the rows follows that of the `Card` around them. Each test
 * registers a small page of its own and visits it.
 */
import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import { pages } from '../../pages'
import { testPhone } from '../../testing'
import Card from '../look/Card.vue'
import { line } from '../look/rows'
import DataRow from './DataRow.vue'

test('a line that can be tapped lies in no other button, and its tap is none on the row', async () => {
  const [open, call] = [vi.fn(), vi.fn()]
  const row = { title: '王芳', lines: [line('电话', '13800000001', { tap: call }), '杭州'] }
  pages['test/row'] = () => ({ render: () => h(DataRow, { row, onTap: open }) })
  const page = await testPhone().visit('test/row')
  expect(page.element.querySelector('button button')).toBeNull()
  await page.tap('13800000001')
  expect([open, call].map(({ mock }) => mock.calls.length)).toEqual([0, 1])
  // Title and plain line both count as the row: `open` goes from 0 to 2 calls, `call` stays at 1.
  for (const part of ['王芳', '杭州']) await page.tap(part)
  expect([open, call].map(({ mock }) => mock.calls.length)).toEqual([2, 1])
})

// Without a role on the card, null means that the rows carry no role attribute at all.
test.each([
  ['list', ['listitem', 'listitem']],
  [undefined, [null, null]],
])('in a card with the role %s rows have the roles %j', async (role, roles) => {
  const rows = () => ['王芳', '李强'].map((title) => h(DataRow, { row: { title } }))
  pages['test/rows'] = () => ({ render: () => h(Card, { title: '成员', rows: true, role }, rows) })
  const page = await testPhone().visit('test/rows')
  expect([...page.element.querySelectorAll('.row')].map((row) => row.getAttribute('role'))).toEqual(roles)
})
