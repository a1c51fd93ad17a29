/*
 * Reads forms and fits pictures on elements that are built from HTML and never join the document.
 * The helper passes on nothing of a page but its element, which is all that `pageForm` takes from
 * it.
 */
import { expect, test } from 'vitest'
import type { Life } from '../../platform/host'
import { settings } from '../shared/settings'
import { pageForm } from './page_form'

function page(html: string) {
  const element = document.createElement('div')
  element.innerHTML = html
  return { element, ...pageForm({ view: { element } } as unknown as Life) }
}

test('two pages may use the same id', () => {
  // The document holds the same id, so a lookup that left the page's element could give "another
  // page".
  document.body.innerHTML = '<form id="data"><input type="text" name="a" value="another page"></form>'
  const { serialize } = page('<form id="data"><input type="text" name="a" value="mine"></form>')
  expect(serialize('data')).toEqual({ a: 'mine' })
})

test('addUrl gives pictures their whole address, and fits those that are too wide', () => {
  Object.assign(settings, { img_url: 'http://files.test/', img_urls: 'http://pictures.test' })
  const { element, addUrl } = page(
    '<img src="/a.png" width="900"><img src="b.png"><img src="https://else.test/c.png"><img><img src="data:image/png;base64,AA==">',
  )
  // Set before `init`, which compares widths at once: 900 is over 390 and gets "100%".
  Object.defineProperty(element, 'clientWidth', { value: 390 })
  addUrl.init()
  expect(addUrl.all_image.map((picture) => picture.getAttribute('src'))).toEqual([
    'http://pictures.test/a.png',
    'http://files.test/b.png',
    'https://else.test/c.png',
    null,
    'data:image/png;base64,AA==',
  ])
  expect(addUrl.all_image.map((picture) => picture.style.width)).toEqual(['100%', '', '', '', ''])
})
