/*
 * Keeps the sample table, the page tables and the page ids in step. The first tests compare plain
 * lists and addresses; the last works the all_pages screen itself on a test phone, from the search
 * to the opened page.
 */
import { expect, test } from 'vitest'
import { idOf } from '../common/page_ids'
import type { PageTable } from '../common/screen'
import { allPaths } from '../pages'
import { testPhone } from '../testing'
import { sampleRows } from './sample_rows'

test('the list of all pages and the page tables name the same paths', () => {
  // A path that begins with a brace names a setting, so no page table can hold it.
  const listed = sampleRows.map(({ path }) => path).filter((path) => !path.startsWith('{'))
  const known = allPaths().filter((path) => path !== 'all_pages')
  expect(listed.sort()).toEqual(known.sort())
})

test('no path stands in two page tables', () => {
  const tables = import.meta.glob<PageTable>('../*/**/pages.ts', { eager: true, import: 'pages' })
  const paths = Object.values(tables).flatMap(Object.keys)
  // indexOf finds the first place, so a repeated path is kept at its later one: in a, b, a the
  // last has 0 < 2.
  expect(paths.filter((path, place) => paths.indexOf(path) < place)).toEqual([])
})

test.each([
  ['html/common/money/index', 'html-common-money-index'],
  ['html/common/setting/about.html?v=1', 'html-setting-about'],
  ['http://server.test/tavoapp/PageNews/index', 'webpage-tavoapp-PageNews-index'],
  ['http://server.test/tavoapp/PageCustomerService/my_identity', 'webpage-tavoapp-customer_service-my_identity'],
])('%s is known as %s', (path, id) => {
  expect(idOf(path)).toBe(id)
})

test('a page is found by its name and opens with the parameters as they were changed', async () => {
  const phone = testPhone()
  const list = await phone.visit('all_pages')
  // One word matches the title, the other the path, whatever its case.
  await list.type('搜索名称或路径', '关于 SETTING')
  const about = '关于我们 html/common/setting/about'
  expect(list.buttons).toEqual(['返回', about, '关于我们的参数'])

  await list.tap('关于我们的参数')
  // The closing brace is left out on purpose: broken JSON must open nothing.
  await list.type('JSON 参数', '{ "type": 2')
  await list.tap(about)
  expect([list.text.includes('JSON 有误'), phone.open]).toEqual([true, ['all_pages']])

  await list.type('JSON 参数', '{ "type": 2 }')
  await list.tap(about)
  expect(phone.phone.pages.find('html-setting-about')?.extras).toEqual({ type: 2 })
})
