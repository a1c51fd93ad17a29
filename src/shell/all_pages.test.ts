import { expect, test } from 'vitest'
import { pages } from '../pages'
import { testPhone } from '../testing'
import table from './sample_pages.tsv?raw'

test('the list of all pages and the page tables name the same paths', () => {
  const listed = table
    .trim()
    .split('\n')
    .slice(1)
    .map((line) => line.split('\t')[2])
  expect(listed.filter((path) => !path.startsWith('{')).sort()).toEqual(
    Object.keys(pages)
      .filter((path) => path !== 'all_pages')
      .sort(),
  )
})

test('a page is found by its name and opens with the parameters as they were changed', async () => {
  const phone = testPhone()
  const list = await phone.visit('all_pages')
  await list.type('搜索名称或路径', '银行卡 EDIT')
  expect(list.buttons).toEqual(['返回', '编辑银行卡 html/common/money/edit_card', '编辑银行卡的参数'])

  await list.tap('编辑银行卡的参数')
  await list.type('JSON 参数', '{ "type": 2')
  await list.tap('编辑银行卡 html/common/money/edit_card')
  expect([list.text.includes('JSON 有误'), phone.open]).toEqual([true, ['all_pages']])

  await list.type('JSON 参数', '{ "type": 2 }')
  await list.tap('编辑银行卡 html/common/money/edit_card')
  expect(phone.phone.pages.find('html-common-money-edit_card')?.extras).toEqual({ type: 2 })
})
