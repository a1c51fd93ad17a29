/** Where Vite's own code fetches what a screen needs. */
const HELPER = '\0vite/preload-helper.js'
const EXPORTED = 'export const __vitePreload ='

/**
 * The app sees to all code that comes later than itself, whoever imports it.
 *
 * @type {import('vite').Plugin}
 */
export const lateCode = {
  name: 'late-code',
  apply: 'build',
  config: () => ({
    // Whatever is imported has a link in the page: by these the second try knows what to ask for.
    build: {
      modulePreload: {
        resolveDependencies: (file, others, { hostType }) => (others.length || hostType === 'html' ? others : [file]),
      },
    },
  }),
  transform(code, id) {
    if (id !== HELPER) return
    if (!code.includes(EXPORTED)) throw new Error('Vite fetches late code in another way: see tools/late_code.js.')
    return `import { getLate } from '/src/platform/late_code/getting.ts'
${code.replace(EXPORTED, 'const once =')}
export const __vitePreload = (...what) => getLate.by(() => once(...what))`
  },
}
