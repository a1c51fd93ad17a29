import { readFileSync } from 'node:fs'

/**
 * `import paths from './pages.ts?paths'` brings only the keys of a page table. The app knows every path from its first
 * moment on, so that a wrong one is refused at once; the screens and titles of a folder come with its first page.
 *
 * @type {import('vite').Plugin}
 */
export const pagePaths = {
  name: 'page-paths',
  load(id) {
    if (!id.endsWith('?paths')) return
    const file = id.slice(0, -'?paths'.length)
    this.addWatchFile(file)
    const paths = [...readFileSync(file, 'utf8').matchAll(/^ {2}'?([\w/-]+)'?: /gm)].map(([, path]) => path)
    return `export default ${JSON.stringify(paths.join(' '))}.split(' ')`
  },
}
