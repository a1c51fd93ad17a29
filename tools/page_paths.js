import { readFileSync } from 'node:fs'

/**
 * `import paths from './pages.ts?paths'` brings only the keys of a page table, a line for each folder of pages:
 * "html/common/money/ index bill". So they take 3 of the first 100 kB, and their titles and screens none.
 *
 * @type {import('vite').Plugin}
 */
export const pagePaths = {
  name: 'page-paths',
  load(id) {
    if (!id.endsWith('?paths')) return
    const file = id.slice(0, -'?paths'.length)
    this.addWatchFile(file)
    const folders = new Map()
    for (const [, folder, name] of readFileSync(file, 'utf8').matchAll(/^ {2}'?((?:[\w-]+\/)*)([\w-]+)'?: /gm)) {
      folders.set(folder, `${folders.get(folder) ?? folder} ${name}`)
    }
    return `export default ${JSON.stringify([...folders.values()].join('\n'))}`
  },
}
