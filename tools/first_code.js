import { readdirSync, readFileSync } from 'node:fs'
import { basename, dirname, join, resolve } from 'node:path'

/** The page tables that have these pages, and the modules that the tables import for them. */
function screensOf(...paths) {
  const tables = readdirSync('src', { recursive: true }).filter((file) => basename(file) === 'pages.ts')
  return tables.flatMap((file) => {
    const table = join('src', file)
    const lines = readFileSync(table, 'utf8').split('\n')
    const found = lines.filter((line) => paths.some((path) => line.replaceAll("'", '').startsWith(`  ${path}: `)))
    return found.flatMap((line) => {
      const [, module] = /import\('(.+?)'\)/.exec(line) ?? []
      return [resolve(table), ...(module ? [resolve(dirname(table), module)] : [])]
    })
  })
}

/** What a component brings once it has been painted: `later(() => import('./VideoCards.vue'))`. */
const laterParts = (file) =>
  [...readFileSync(file, 'utf8').matchAll(/later\(\(\) => import\('(.+?)'\)\)/g)].map(([, part]) =>
    resolve(dirname(file), part),
  )

/** What every start draws first: the shell, and the tab in front. */
const first = screensOf('index', 'html/common/new_experience')
const contents = [
  ...first.filter((file) => file.endsWith('.vue')).flatMap(laterParts),
  resolve('src/ui/pictures/swipe.ts'),
]
/** The other tabs, which draw right after it. */
const others = screensOf('html/common/home', 'html/common/new_service', 'html/common/lingguo', 'html/common/new_my')

const groups = [
  { name: 'main', test: (id) => id === resolve('index.html'), priority: 4 },
  { name: 'start', test: (id) => id === resolve('src/start.ts') || first.includes(id), priority: 3 },
  // Many small files would wait for each other.
  { name: 'contents', test: (id) => contents.includes(id), priority: 2 },
  { name: 'tabs', test: (id) => others.includes(id), priority: 1 },
]

/** Nearly all of this code runs as soon as it is there: Chromium compiles the whole file while it still loads. */
const COMPILE_ALL = '//# allFunctionsCalledOnLoad\n'

/**
 * The code of the first picture comes as one file, and the browser asks for it as soon as it has seen the page, beside
 * the small one that begins with the disk and the settings.
 *
 * @type {import('vite').Plugin}
 */
export const firstCode = {
  name: 'first-code',
  apply: 'build',
  config: () => ({ build: { rolldownOptions: { output: { codeSplitting: { groups } } } } }),
  generateBundle: {
    order: 'post',
    handler(_options, bundle) {
      for (const chunk of Object.values(bundle))
        if (chunk.type === 'chunk' && groups.some(({ name }) => name === chunk.name))
          chunk.code = COMPILE_ALL + chunk.code
    },
  },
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
        // The browser would draw nothing before it has them, and then just when the code is there. So `main.ts` puts them on.
        ...[...start.viteMetadata.importedCss].flatMap((file) => [
          link({ rel: 'preload', as: 'style', href: `./${file}` }),
          link({ rel: 'stylesheet', media: 'print', href: `./${file}` }),
        ]),
      ]
    },
  },
}
