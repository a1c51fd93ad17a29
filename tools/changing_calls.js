import { readdirSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

const sandbox = fileURLToPath(new URL('../sandbox/', import.meta.url))

/**
 * `import calls from './testing?changing-calls'` brings the calls that change something with their fields, as the local
 * server's files list them (`export const changes`), but for those that are done `aside`. Tests may not import these files.
 *
 * @type {import('vite').Plugin}
 */
export const changingCalls = {
  name: 'changing-calls',
  load(id) {
    if (!id.endsWith('?changing-calls')) return
    const files = readdirSync(sandbox, { recursive: true }).filter((name) => name.endsWith('.ts'))
    const calls = files.flatMap((name) => {
      const text = readFileSync(sandbox + name, 'utf8')
      const named = (_all, name) => new RegExp(`const ${name} = '(.*)'`).exec(text)?.[1] ?? ''
      const [, list = ''] = /^export const changes: Changes = \{(.*?)\}$/ms.exec(text) ?? []
      const entries = list.replaceAll(/\$\{(\w+)\}/g, named).matchAll(/(\w+\/\w+)['`]\]?:\s*(?:['`](.*?)['`])?/g)
      return [...entries].map(([, call, fields = '']) => [call, fields])
    })
    return `export default ${JSON.stringify(calls.filter(([, fields]) => !fields.startsWith('aside:')))}`
  },
}
