/*
 * Checks that an address of a call origin moves to the pages' origin with path, query and hash
 * kept, and that another host stays as it is.
 */
import { expect, test } from 'vitest'
import { drawnFrom } from './drawn_from'

test.each([
  ['https://api.test/page?a=1#b', 'https://pages.test/page?a=1#b'],
  ['https://api.test//else.test/login', 'https://pages.test//else.test/login'],
  ['https://aaaaaaaa.else.test@api.test/page', 'https://pages.test/page'],
  ['https://api.test./page', 'https://pages.test/page'],
  ['https://else.test/page', 'https://else.test/page'],
])('the page %s is drawn from %s', (address, drawn) => {
  const origins = { pageOrigin: 'https://pages.test/', callOrigins: new Set(['https://api.test']) }
  expect(drawnFrom(address, origins)).toBe(drawn)
})
