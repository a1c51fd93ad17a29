import { readdirSync, readFileSync } from 'node:fs'
import { basename, dirname, join, resolve } from 'node:path'

/** What every start draws first: the shell, and the tab in front. */
const FIRST = ['index', 'html/common/new_experience']

/** The page tables that have these, and the modules that the tables import for them. */
const tables = readdirSync('src', { recursive: true }).filter((file) => basename(file) === 'pages.ts')
const screens = tables.flatMap((file) => {
  const table = join('src', file)
  const lines = readFileSync(table, 'utf8').split('\n')
  const first = lines.filter((line) => FIRST.some((path) => line.replaceAll("'", '').startsWith(`  ${path}: `)))
  return first.flatMap((line) => {
    const [, module] = /import\('(.+?)'\)/.exec(line) ?? []
    return [resolve(table), ...(module ? [resolve(dirname(table), module)] : [])]
  })
})
const isFirst = (id) => id === resolve('src/start.ts') || screens.some((file) => id === file || id === `${file}.ts`)

/**
 * The code of the first picture comes as one file, and the browser asks for it as soon as it has seen the page, beside
 * the small one that begins with the disk and the settings.
 *
 * @type {import('vite').Plugin}
 */
export const firstCode = {
  name: 'first-code',
  apply: 'build',
  config: () => ({
    build: {
      rolldownOptions: {
        output: {
          codeSplitting: {
            groups: [
              { name: 'main', test: (id) => id === resolve('index.html'), priority: 2 },
              { name: 'start', test: isFirst, priority: 1 },
            ],
          },
        },
      },
    },
  }),
  transformIndexHtml: {
    order: 'post',
    handler(_html, { bundle }) {
      const start = Object.values(bundle ?? {}).find((chunk) => chunk.name === 'start' && chunk.type === 'chunk')
      if (!start) return
      const link = (attrs) => ({ tag: 'link', attrs: { crossorigin: true, ...attrs }, injectTo: 'head' })
      return [
        ...[start.fileName, ...start.imports]
          .filter((file) => !bundle[file].isEntry)
          .map((file) => link({ rel: 'modulepreload', href: `./${file}` })),
        ...[...start.viteMetadata.importedCss].map((file) => link({ rel: 'stylesheet', href: `./${file}` })),
      ]
    },
  },
}
