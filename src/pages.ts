import type { PageTable } from './common/screen'

const tables = import.meta.glob<PageTable>(['./*/pages.ts', '!./platform/*'], { import: 'pages' })
const paths = import.meta.glob<string[]>(['./*/pages.ts', '!./platform/*'], { import: 'default', query: '?paths', eager: true })

/** Every page of the app. A folder's table, with its screens and titles, loads with the first page that is opened from it. */
export const pages: PageTable = Object.fromEntries(Object.entries(tables).flatMap(([file, load]) => paths[file].map((path) => [path, async () => (await load())[path]()])))
