/*
 * Takes paths apart at the last slash, then names at the last dot. A mark at position 0 parts
 * nothing, so "/b.jpg" keeps its slash and ".hidden" has no extension.
 */
import { expect, test } from 'vitest'
import { fileInfo } from './file_names'

test.each([
  ['_doc/a/b.tar.gz', { path: '_doc/a', file: 'b.tar.gz', fileName: 'b.tar', fileExt: 'gz' }],
  ['name', { path: '', file: 'name', fileName: 'name', fileExt: '' }],
  ['/b.jpg', { path: '', file: '/b.jpg', fileName: '/b', fileExt: 'jpg' }],
  ['a/.hidden', { path: 'a', file: '.hidden', fileName: '.hidden', fileExt: '' }],
])('takes %s apart', (path, parts) => {
  expect(fileInfo(path)).toEqual(parts)
})
