/*
 * Turns small pieces of HTML into records and compares these with what should be sent. The rows
 * cover names with brackets, empty values, fields that are left out and names that clash; a
 * separate test takes names that every object inherits.
 */
import { expect, test } from 'vitest'
import { serializeIn } from './serialize'

function form(html: string) {
  const element = document.createElement('form')
  element.innerHTML = html
  return serializeIn(element)
}

// Each row holds a title, the HTML and its record. Empty brackets take the number of keys so far,
// so two `user[tags][]` become 0 and 1. Kinds are read in a fixed order: the textarea wins over
// the text input although it comes first in the HTML.
test.each([
  [
    'nested names and groups',
    `<input type="text" name="mobile" value="138"><input type="text" name="user[name]" value="小林">
     <input type="text" name="user[tags][]" value="a"><input type="text" name="user[tags][]" value="b">
     <input type="checkbox" name="hobby" value="茶" checked><input type="checkbox" name="hobby" value="棋"><input type="checkbox" name="hobby" value="书" checked>`,
    { mobile: '138', user: { name: '小林', tags: { 0: 'a', 1: 'b' } }, hobby: ['茶', '书'] },
  ],
  ['an empty text as no value', '<input type="text" name="a"><textarea name="b"></textarea>', { a: null, b: null }],
  [
    'only what has a type, a name and a choice',
    '<input name="a" value="1"><input type="text" value="2"><input type="file" name="c"><input type="radio" name="d" value="4">',
    {},
  ],
  [
    'the value of an option, never its text',
    '<select name="a"><option>一</option></select><select name="b"><option value="2">二</option></select>',
    { a: null, b: '2' },
  ],
  ['the later kind of two', '<textarea name="a">文</textarea><input type="text" name="a" value="字">', { a: '文' }],
  [
    'a name that is a field and a record',
    '<input type="tel" name="a" value="1"><input type="text" name="a[b]" value="2">',
    { a: { b: '2' } },
  ],
])('gives %s', (_what, html, record) => {
  // `toEqual` doesn't compare prototypes, so a record without one can equal a plain literal.
  expect(form(html)).toEqual(record)
})

test('a field may be called like a part of every object', () => {
  const record = form(
    '<input type="text" name="__proto__[isAdmin]" value="1"><input type="text" name="constructor[name]" value="2">',
  )
  // Compared as text, which shows `__proto__` as a key of the record's own.
  expect(JSON.stringify(record)).toBe('{"__proto__":{"isAdmin":"1"},"constructor":{"name":"2"}}')
  expect(({} as { isAdmin?: string }).isAdmin).toBeUndefined()
})
