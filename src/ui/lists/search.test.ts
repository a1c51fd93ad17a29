/*
 * Runs `useSearch` as the `search` option of a `listPage`, on a simulated phone whose server
 * answers from two reply functions. `open` builds the page with the options under test, `search`
 * types a word and taps the button, and `names` and `searches` then read the screen and the
 * requests. Each `open` writes the page's entry in `pages` anew and makes its own phone, so the
 * requests and toasts of one don't mix with those of another.
 */
import { expect, test } from 'vitest'
import type { Fields } from '../../common/text/form_body'
import { pages } from '../../pages'
import { lateReply, testPhone } from '../../testing'
import { listPage } from '../list_pages/list_page'
import { noMore } from './list'
import type { SearchSource } from './search'

interface Member {
  name: string
}
const [an, chen, zhou] = ['安若溪', '陈望舒', '周雨晴'].map((name) => ({ name }))

/** A page for this test alone, with full pages of two. */
async function open(options: Partial<SearchSource<Member>> = {}) {
  pages['test/members'] = () =>
    listPage<Member>(({ ask }) => ({
      title: '名单',
      reloadsOn: ['reload'],
      fullPage: 2,
      ask: (page) => ask('http://sappurl.test/all', { page }),
      row: (it) => ({ title: it.name }),
      search: {
        placeholder: '输入姓名',
        ask: (word, page) => ask('http://sappurl.test/search', { word, page }),
        ...options,
      },
    }))
  const phone = testPhone({
    replies: {
      // Fields arrive as text, hence '1'. Page 1 is full with two rows, so the list can be pulled;
      // page 2 is empty and ends it.
      all: ({ page }: Fields) => ({ data: page === '1' ? [an, chen] : [] }),
      // Only the exact word '周' finds somebody: any other, also one with a blank left on it, is
      // refused.
      search: ({ word }: Fields) => (word === '周' ? { data: [zhou] } : { err_code: 1, msg: '没有此人' }),
    },
  })
  return { phone, page: await phone.visit('test/members') }
}
type Opened = Awaited<ReturnType<typeof open>>

/**
 * The order is that of the array, not of the screen: this tells who is in view, not where.
 */
const names = ({ page }: Opened) => [an, chen, zhou].map(({ name }) => name).filter((name) => page.has(name))
const searches = ({ phone }: Opened) =>
  phone.requests.filter(({ to }) => to === 'search').map(({ fields }) => fields.word)

async function search(opened: Opened, word: string) {
  await opened.page.type('输入姓名', word)
  await opened.page.tap('搜索')
}

test('what is found takes the place of the list until the text changes', async () => {
  const opened = await open({ reopens: true })
  await opened.page.tap('上拉显示更多')
  expect(opened.page.has(noMore)).toBe(true)
  await search(opened, '周')
  expect(names(opened)).toEqual(['周雨晴'])
  await opened.page.type('输入姓名', '周雨')
  expect(names(opened)).toEqual(['安若溪', '陈望舒'])
  // With `reopens`, going back has cleared the main list's `hasEnded`. Its pages 1 and 2 were
  // asked for before, so this pull asks for page 3.
  await opened.page.tap('上拉显示更多')
  expect(opened.phone.requests.at(-1)?.fields.page).toBe('3')
})

// With the default `until`, a refusal leaves `isFound` false. With 'answered' it becomes true, and
// the found list is drawn, which has no rows.
test.each<[string, Partial<SearchSource<Member>>, string[]]>([
  ['leaves the main list in view', {}, ['安若溪', '陈望舒']],
  ['shows no rows where told to', { until: 'answered' }, []],
])('a first search that is refused %s', async (_, options, expected) => {
  const opened = await open(options)
  await search(opened, '无')
  expect(names(opened)).toEqual(expected)
  expect(opened.phone.toasts).toEqual(['没有此人'])
})

test('a corrected search shows what the last word found, whatever order the answers come in', async () => {
  const opened = await open({ stays: true })
  const [late, answer] = lateReply()
  // The answer for '陈' is held back until `answer` is called, so the later search for '周' is
  // answered first.
  opened.phone.replies.search = ({ word }: Fields) => (word === '陈' ? late() : { data: [zhou] })
  await search(opened, '陈')
  await opened.page.tap('搜索') // nothing new
  await search(opened, '周')
  expect(names(opened)).toEqual(['周雨晴'])
  answer({ data: [chen] })
  await opened.phone.pass()
  expect([names(opened), searches(opened)]).toEqual([['周雨晴'], ['陈', '周']])
})

test('a refusal after a find leaves no older result on the screen', async () => {
  const opened = await open({ stays: true })
  await search(opened, '周')
  // `isFound` is still true from the first search, so the found list stays in view, now without
  // rows. This needs `stays`: otherwise typing '无' would bring the main list back before anything
  // was sent.
  await search(opened, '无')
  expect(names(opened)).toEqual([])
  await opened.page.tap('清除')
  expect(names(opened)).toEqual(['安若溪', '陈望舒'])
})

test('blanks around a name, as keyboards add them, are no part of it', async () => {
  const opened = await open()
  await search(opened, ' 周 ')
  expect([names(opened), opened.page.field('输入姓名').value]).toEqual([['周雨晴'], ' 周 '])
})

test('an empty field is searched for, unless the page has words for it', async () => {
  const silent = await open()
  await silent.page.tap('搜索')
  expect(searches(silent)).toEqual([''])
  // A given `blank` makes `find` return before it asks the server; left out, as above, '' is sent
  // like any other word.
  const strict = await open({ blank: '请输入搜索内容' })
  await strict.page.tap('搜索')
  expect([searches(strict), strict.phone.toasts]).toEqual([[], ['请输入搜索内容']])
})

test('searches as the member types, and drops an answer that comes after the field is empty', async () => {
  const opened = await open({ asTyped: true })
  // Also while a word is composed.
  opened.page.field('输入姓名').dispatchEvent(new Event('compositionstart'))
  await opened.page.type('输入姓名', '周')
  expect(names(opened)).toEqual(['周雨晴'])
  await opened.page.type('输入姓名', '')
  const [late, answer] = lateReply()
  opened.phone.replies.search = late
  await opened.page.type('输入姓名', '安')
  // Emptying the field sets `sought` to undefined, which `find` checks once its answer is there.
  // The answer below is a success, so if it were let through, 周雨晴 would take the place of the main
  // list.
  await opened.page.type('输入姓名', '')
  answer({ data: [zhou] })
  await opened.phone.pass()
  expect(names(opened)).toEqual(['安若溪', '陈望舒'])
})

test('an event that fetches the list anew ends the search', async () => {
  const opened = await open()
  await search(opened, '周')
  // `reload` is in `reloadsOn`, so it runs `search.end`, which empties the field as well.
  await opened.page.fire('reload')
  expect(names(opened)).toEqual(['安若溪', '陈望舒'])
  expect(opened.page.field('输入姓名').value).toBe('')
})
