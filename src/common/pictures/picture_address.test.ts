/*
 * Checks how stored paths become picture addresses, first for plain stored pictures, then for the
 * three rules that articles use. The settings are shared, so known bases are put in before each
 * case.
 */
import { beforeEach, expect, test } from 'vitest'
import { settings } from '../shared/settings'
import { pictureUrl, rootedPicture } from './picture_address'

// The first base ends with a slash and the second doesn't: pictureUrl joins as is, while the rules
// for articles add a missing slash.
beforeEach(() => void Object.assign(settings, { img_url: 'http://files.test/', img_urls: 'http://pictures.test' }))

test.each([
  [null, ''],
  ['', ''],
  ['face/1.jpg', 'http://files.test/face/1.jpg'],
  ['https://else.test/1.jpg', 'https://else.test/1.jpg'],
])('a stored picture %j has the address %j', (path, address) => {
  expect(pictureUrl(path)).toBe(address)
})

// Each row gives the source, then what uploads, all and byRoot make of it.
test.each([
  [
    '/upload/1.jpg',
    'http://pictures.test/upload/1.jpg',
    'http://pictures.test/upload/1.jpg',
    'http://pictures.test/upload/1.jpg',
  ],
  ['/else/1.jpg', '/else/1.jpg', 'http://pictures.test/else/1.jpg', 'http://pictures.test/else/1.jpg'],
  ['a/1.jpg', 'a/1.jpg', 'http://pictures.test/a/1.jpg', 'http://files.test/a/1.jpg'],
  [
    'http://else.test/upload/1.jpg',
    'http://else.test/upload/1.jpg',
    'http://else.test/upload/1.jpg',
    'http://else.test/upload/1.jpg',
  ],
  ['', '', '', ''],
  [7 as unknown as string, '', '', ''],
])('a picture %j of an article', (source, uploads, all, byRoot) => {
  expect({
    uploads: rootedPicture.uploads(source),
    all: rootedPicture.all(source),
    byRoot: rootedPicture.byRoot(source),
  }).toEqual({ uploads, all, byRoot })
})
