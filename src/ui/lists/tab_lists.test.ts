/*
 * Follows a page of three tabs by the requests it sends. `asked` gives them in order, as the
 * letter of the tab and the number of the page, so 'A2' is the second page of the first tab.
 * `open` builds the page with the options under test, and its server answers from `rowsOf`. Rows
 * look the same but are counted on their own: row "A2" comes with request 'A1', row "A3" with
 * 'A2'.
 */
import { expect, test } from 'vitest'
import type { Fields } from '../../common/text/form_body'
import { pages } from '../../pages'
import { testPhone } from '../../testing'
import { tabsPage } from '../list_pages/tabs_page'
import type { TabOptions } from './tab_lists'

const MORE = '上拉显示更多'
/** Full pages of two: "A1" and "A2", then "A3". The second tab is empty. */
const rowsOf = (tab: string, page: number) => (tab === 'B' ? [] : page === 1 ? [`${tab}1`, `${tab}2`] : [`${tab}3`])

async function open(options: TabOptions = {}) {
  pages['test/tabs'] = () =>
    tabsPage<string>(({ ask }) => ({
      title: '订单',
      tabs: ['甲', '乙', '丙'],
      list: (tab) => ({
        fullPage: 2,
        // The place of the tab becomes a letter: 丙, at place 2, is asked for as 'C'.
        ask: (page) => ask('http://sappurl.test/rows', { tab: 'ABC'[tab], page }, { wait: true }),
        row: (it) => ({ title: it }),
      }),
      ...options,
    }))
  const phone = testPhone({ replies: { rows: ({ tab, page }: Fields) => ({ data: rowsOf(`${tab}`, Number(page)) }) } })
  const page = await phone.visit('test/tabs')
  return { phone, page, asked: () => phone.requests.map(({ fields }) => `${fields.tab}${fields.page}`) }
}

test('each tab keeps its rows and its end, and is asked when it is first shown', async () => {
  const { page, asked } = await open()
  // Page 2 brings one row where a full page has two, which ends the first list.
  await page.tap(MORE)
  await page.tap('丙')
  expect([page.has('A3'), page.has('C1'), page.has(MORE)]).toEqual([false, true, true])
  await page.tap('甲')
  expect([page.has('A3'), page.has(MORE)]).toEqual([true, false])
  expect(asked()).toEqual(['A1', 'A2', 'C1'])
})

test('while the first rows of a tab are on their way another can be chosen', async () => {
  const { phone, page } = await open()
  const { rows } = phone.replies
  // This promise never settles, so 乙 keeps waiting. The working reply is put back before 丙 asks.
  phone.replies.rows = () => new Promise(() => {})
  await page.tap('乙')
  phone.replies.rows = rows
  await page.tap('丙')
  expect(page.has('C1')).toBe(true)
})

test('a tab without rows is asked again each time it is shown', async () => {
  const { page, asked } = await open()
  // The second tap on 乙 doesn't change `tab`, so nothing is sent; 甲 still has its rows; coming
  // back to 乙, which has none, asks again.
  for (const tab of ['乙', '乙', '甲', '乙']) await page.tap(tab)
  expect(asked()).toEqual(['A1', 'B1', 'B1'])
})

test('a chosen tab can be pulled beyond its end where the page wants that', async () => {
  const { page, asked } = await open({ reopens: true })
  for (const name of [MORE, '丙', '甲', MORE]) await page.tap(name)
  // The last entry is a request for page 3: choosing 甲 again cleared its `hasEnded`, so the pull
  // goes on after page 2.
  expect(asked()).toEqual(['A1', 'A2', 'C1', 'A3'])
})

test('a tab can be asked ahead, and then only shows what came', async () => {
  const { page, phone, asked } = await open({ ahead: 1, reloadsOn: ['reload'] })
  // Drops the requests made at opening, so that only those after the event count.
  phone.requests.length = 0
  await page.fire('reload')
  await page.tap('乙')
  // 乙 is asked before the first tab. It has no rows, yet the tap doesn't ask again, because a list
  // asked ahead is left alone once it `isKnown`.
  expect(asked()).toEqual(['B1', 'A1'])
})

test('an event lets all begin anew, with the first tab', async () => {
  const { page, asked } = await open({ reloadsOn: ['reload'] })
  await page.tap('丙')
  await page.fire('reload')
  expect(page.has('A1')).toBe(true)
  await page.tap('丙')
  expect(asked()).toEqual(['A1', 'C1', 'A1', 'C1'])
})

test('after an event a first tab without rows is asked only once', async () => {
  const { phone, page, asked } = await open({ reloadsOn: ['reload'] })
  phone.replies.rows = { data: [] }
  await page.fire('reload')
  await page.tap('丙')
  // The first event came with `tab` already at 0, where only `triggerRef` starts the new list.
  // This one comes from 丙, where setting `tab` starts it and the trigger after that must not ask a
  // second time.
  await page.fire('reload')
  expect(asked()).toEqual(['A1', 'A1', 'C1', 'A1'])
})

test('arrow keys go from tab to tab, and round', async () => {
  const { phone, page } = await open()
  // Each key starts from the tab that the one before it chose: left from 甲 goes round to 丙, right
  // from there round to 甲.
  for (const [key, chosen] of [
    ['ArrowLeft', '丙'],
    ['ArrowRight', '甲'],
    ['End', '丙'],
  ]) {
    page.element
      .querySelector('[aria-selected=true]')
      ?.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }))
    await phone.pass()
    expect(document.activeElement?.textContent).toBe(chosen)
  }
})
