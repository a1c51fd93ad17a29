/*
 * Checks the news reader's paging by category, the choice of thumbnails, and the page for articles
 * of other sites. The article tests feed a small HTML page through the loader and look at what is
 * left of it on screen and in the forwarded message.
 */
import { expect, test, vi } from 'vitest'
import type { Fields } from '../../common/text/form_body'
import { testPhone } from '../../testing'
import { picturesOf } from './web_news'

const navigation = {
  data: [
    { id: 1, name_english: 'top', name_chinese: '头条' },
    { id: 2, name_english: 'tech', name_chinese: '科技' },
  ],
}

test('each category counts its own pages; one that was refused is asked for again', async () => {
  // Titles name category and page, as in "2-1". A request without a page counts as the first.
  const news = ({ type_id, page = '1' }: Fields) => ({ data: [{ title: `${type_id}-${page}`, url: 'http://a.test/' }] })
  const phone = testPhone({
    replies: { navigation, 'PublicNewsInfo/index': news, newsIndex: { err_code: 1, msg: '没有了' } },
  })
  const page = await phone.visit('html/common/news/index')
  const more = '上拉显示更多'
  await page.tap(more)
  expect(phone.toasts).toEqual(['讨厌，被你看光了'])
  phone.replies.newsIndex = news
  // Repeats the refused page 2, gets page 3, changes to the second category and loads its page 2,
  // then returns.
  for (const name of [more, more, '科技', more, '头条']) await page.tap(name)
  // Back in the first category its third page is still there, and nothing of the other category
  // shows.
  expect([page.has('1-3'), page.has('2-2')]).toEqual([true, false])
  const pages = phone.requests.filter(({ to }) => to.endsWith('newsIndex'))
  // The refused 1-2 appears twice because a failure does not move the counter; category 2 starts
  // its own count.
  expect(pages.map(({ fields }) => `${fields.type_id}-${fields.page}`)).toEqual(['1-2', '1-2', '1-3', '2-2'])
})

test('the third picture counts only with the second place filled or not at all', () => {
  const news = (s02: string, s03: string) =>
    picturesOf({
      title: '',
      url: '',
      author_name: '',
      thumbnail_pic_s: 'a',
      thumbnail_pic_s02: s02,
      thumbnail_pic_s03: s03,
    })
  // Empty places add no entry, so the result has one, two or three pictures.
  expect([news('', ''), news('b', ''), news('b', 'c')]).toEqual([['a'], ['a', 'b'], ['a', 'b', 'c']])
})

const ARTICLE = 'html/common/news/detail'
/**
 * Holds what must vanish: a paragraph outside the article element, a handler and a script.
 */
const html = `<p>别处</p><div id="J_article"><p onclick="x()">正文</p><img src="a.png"><script>x()</script></div>`

test('of an article only its text and pictures are taken, and can be shared', async () => {
  const phone = testPhone({ replies: { 'news/1': html } })
  const page = await phone.visit(ARTICLE, { _url: 'http://site.test/news/1', title: '标题' })
  expect(page.text).not.toContain('别处')
  expect(page.element.innerHTML).not.toMatch(/onclick|<script/)
  // Resolved against the article's own address: "a.png" beside /news/1 becomes /news/a.png.
  expect(page.element.querySelector('img')?.src).toBe('http://site.test/news/a.png')
  await page.tap('分享')
  expect(phone.phone.pages.find('html-common-chat-forward')?.extras.msg).toMatchObject({
    content: { type_id: 2, title: '标题', test: '正文...', _url: 'http://site.test/news/1', need_img: 'a.png' },
  })
})

test('links of an article open as they are written', async () => {
  const address = 'http://other.test/show?id=5&x=1'
  const phone = testPhone({ replies: { 'news/1': html.replace('正文', `<a href="${address}">更多</a>`) } })
  const open = vi.spyOn(phone.phone.pages, 'open')
  const page = await phone.visit(ARTICLE, { _url: 'http://site.test/news/1' })
  await page.tap('更多')
  // The whole address must arrive, query included; the second parameter after "&" would be the
  // first to get lost.
  expect(open.mock.calls.at(-1)?.[0]).toMatchObject({ address })
})

// The first two are not web addresses and are never requested. The third is answered, but has no
// article element. All end in the same toast and the offer to retry.
test.each([['javascript:alert(1)'], ['file:///etc/passwd'], ['http://site.test/empty']])(
  'nothing comes of %s',
  async (_url) => {
    const phone = testPhone({ replies: { empty: '<p>没有文章</p>' } })
    const page = await phone.visit(ARTICLE, { _url })
    expect(phone.toasts).toEqual(['网络繁忙，请重试'])
    expect(page.has('点击重试')).toBe(true)
  },
)
