import { beforeAll, describe, expect, test, vi } from 'vitest'
import { pages } from '../pages'
import { testPhone } from '../testing'
import table from './sample_pages.tsv?raw'

const samples = table
  .trim()
  .split('\n')
  .slice(1)
  .map((row) => row.split('\t'))
  .filter(([, , path]) => path.startsWith('html/'))
const folders = [...new Set(samples.map(([folder]) => folder))]

/** A page that isn't built yet has no code, so it asks nothing. */
async function isBuilt([, , path]: string[]) {
  const screen = await pages[path]()
  return 'default' in screen || 'setup' in screen
}

/** A folder at a time, because each test has a time limit. */
describe.each(folders)('every page of %s can be used when the server', (folder) => {
  const built: string[][] = []
  beforeAll(async () => {
    for (const sample of samples) if (sample[0] === folder && (await isBuilt(sample))) built.push(sample)
  }, 60_000)

  test.each<[string, object]>([
    ['refuses without a word', { err_code: 1 }],
    [
      'sends texts in place of lists and records',
      { data: 'abc', assets: 'abc', adapay_assets: 'abc', assert_data: 'abc', provs: 'abc', page_count: 1 },
    ],
    ['leaves the fields of a row out', { data: [{}], assert_data: [{}], page_count: 1 }],
  ])(
    '%s',
    async (_what, reply) => {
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
    },
    60_000,
  )
})
