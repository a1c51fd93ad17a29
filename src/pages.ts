import type { PageTable } from './common/screen'

const tables = import.meta.glob<PageTable>('./*/**/pages.ts', { import: 'pages' })
const keys = import.meta.glob<string>('./*/**/pages.ts', { import: 'default', query: '?paths', eager: true })

const pathsIn = (text: string) =>
  text.split('\n').flatMap((line) => {
    const [folder, ...names] = line.split(' ')
    return names.map((name) => folder + name)
  })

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

/**
 * Every page of the app. All paths are known from the first moment on, so that a wrong one is refused at once; the
 * titles and screens of a subsystem load with the first page that is opened from it.
 */
export const pages: PageTable = Object.fromEntries(
  Object.entries(tables).flatMap(([file, load]) =>
    pathsIn(keys[file]).map((path) => [path, kept(async () => (await load())[path]())]),
  ),
)
