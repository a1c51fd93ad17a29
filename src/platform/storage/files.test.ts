/*
 * Checks that reading, writing and deleting all reject a path that is no file inside one of the
 * three own folders.
 */
import { expect, test } from 'vitest'
import { createFiles } from './files'

test.each([
  '',
  'a.txt',
  '/etc/passwd',
  '_doc',
  '_doc/',
  '_docs/a',
  '_doc//a',
  '_doc/../a',
  '_doc/a/..',
  '_downloads/./a',
])('there is no file "%s"', async (path) => {
  const files = createFiles()
  for (const use of [files.read(path), files.write(path, new Blob()), files.delete(path)])
    await expect(use).rejects.toThrow('只能使用应用自己的文件夹')
})
