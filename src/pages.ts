import type { PageTable } from './common/screen'

const tables = import.meta.glob<PageTable>(['./*/pages.ts', '!./platform/*'], { import: 'pages' })
const keys = import.meta.glob<string>(['./*/pages.ts', '!./platform/*'], { import: 'default', query: '?paths', eager: true })

const pathsIn = (text: string) =>
  text.split('\n').flatMap((line) => {
    const [folder, ...names] = line.split(' ')
    return names.map((name) => folder + name)
  })

/**
 * Every page of the app. All paths are known from the first moment on, so that a wrong one is refused at once; the titles
 * and screens of a subsystem load with the first page that is opened from it.
 */
export const pages: PageTable = Object.fromEntries(Object.entries(tables).flatMap(([file, load]) => pathsIn(keys[file]).map((path) => [path, async () => (await load())[path]()])))
