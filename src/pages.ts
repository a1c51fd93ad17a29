import type { PageTable } from './common/screen'

const tables = import.meta.glob<PageTable>('./*/**/pages.ts', { import: 'pages' })
const keys = import.meta.glob<string>('./*/**/pages.ts', { import: 'default', query: '?paths', eager: true })

/** The file that each page stands in. */
const files = new Map<string, string>()
for (const file in keys)
  for (const line of keys[file].split('\n')) {
    const [folder, ...names] = line.split(' ')
    for (const name of names) files.set(folder + name, file)
  }

type Screen = Awaited<ReturnType<PageTable[string]>>

/**
 * Hands a screen out at once from the second time on: an import takes the browser several steps even when the code is
 * there.
 */
function kept(load: () => Promise<Screen>): PageTable[string] {
  let screen: Screen | undefined
  return () =>
    screen ??
    load().then((loaded) => {
      screen = loaded
      return loaded
    })
}

/** What has been asked for. A test puts its own screens there. */
export const pages: PageTable = Object.create(null)

/**
 * The screen of a page, if there is one. All paths are known from the first moment on, so that a wrong one is refused at
 * once; the titles and screens of a subsystem load with the first page that is opened from it.
 */
export function screenOf(path: string): PageTable[string] | undefined {
  const file = files.get(path)
  if (file) pages[path] ??= kept(async () => (await tables[file]())[path]())
  return pages[path]
}

export const allPaths = () => [...files.keys()]
