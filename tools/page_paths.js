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
    const [, table] = /^export const pages\b[^{]*\{\n(.*?)^\}/ms.exec(readFileSync(file, 'utf8')) ?? []
    if (!table) throw new Error(`${file}: "export const pages" has a line of its own for each page`)
    for (const [line] of table.matchAll(/^ {2}[^\s/*)}\]].*/gm)) {
      const [, folder, name] = /^ {2}'?((?:[\w-]+\/)*)([\w-]+)'?: /.exec(line) ?? []
      if (!name) throw new Error(`${file}: a page is written down as 'its/path': () => ..., not as "${line.trim()}"`)
      folders.set(folder, `${folders.get(folder) ?? folder} ${name}`)
    }
    return `export default ${JSON.stringify([...folders.values()].join('\n'))}`
  },
}

/** The id that follows from a path, or from the last three parts of a server page's address. */
const plainId = (path) => (path.startsWith('{') ? `webpage/${keyOf(path)}` : path).replaceAll('/', '-')
const keyOf = (path) => path.replace(/^\{\w+\}\/?/, '')

/**
 * `import ids from './sample_pages.tsv?odd-ids'` brings the ids of the pages whose id doesn't follow from their path.
 *
 * @type {import('vite').Plugin}
 */
export const oddIds = {
  name: 'odd-ids',
  load(id) {
    if (!id.endsWith('?odd-ids')) return
    const file = id.slice(0, -'?odd-ids'.length)
    this.addWatchFile(file)
    const [, ...rows] = readFileSync(file, 'utf8').trim().split('\n')
    // An editor may have made spaces of them.
    const torn = rows.find((row) => row.split('\t').length !== 5)
    if (torn !== undefined) throw new Error(`${file}: a line has five parts with tabs between them, not "${torn}"`)
    const pages = rows.map((row) => row.split('\t').slice(2, 4)).filter(([path, id]) => plainId(path) !== id)
    return `export default ${JSON.stringify(Object.fromEntries(pages.map(([path, id]) => [keyOf(path), id])))}`
  },
}
