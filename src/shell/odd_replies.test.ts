import { expect, test, vi } from 'vitest'
import { pages } from '../pages'
import { testPhone } from '../testing'
import table from './sample_pages.tsv?raw'

const rows = table.trim().split('\n').slice(1)
const samples = rows.map((row) => row.split('\t')).filter(([, , path]) => path.startsWith('html/'))
const screens = await Promise.all(samples.map(([, , path]) => pages[path]()))
/** A page that isn't built yet has no code, so it asks nothing. */
const built = samples.filter((_, place) => 'default' in screens[place] || 'setup' in screens[place])

test.each<[string, object]>([
  ['refuses without a word', { err_code: 1 }],
  [
    'sends texts in place of lists and records',
    { data: 'abc', assets: 'abc', adapay_assets: 'abc', assert_data: 'abc', provs: 'abc', page_count: 1 },
  ],
  ['leaves the fields of a row out', { data: [{}], assert_data: [{}], page_count: 1 }],
])('every page can be used when the server %s', async (_what, reply) => {
  const errors = vi.spyOn(console, 'error').mockImplementation(() => {})
  const wrong: unknown[] = []
  for (const [, , path, id, extras] of built) {
    const phone = testPhone({ replies: { '': reply } })
    const screen = await phone.visit(path, JSON.parse(extras), { id })
    const shown = phone.dialogs.text + (screen.isOpen ? screen.text : '')
    wrong.push(...errors.mock.calls.splice(0), ...(shown.match(/.{0,9}(undefined|NaN|null|\[object).{0,9}/g) ?? []))
  }
  errors.mockRestore()
  expect(wrong).toEqual([])
})
