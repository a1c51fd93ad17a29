/*
 * Guards the structure of the source by reading it as text. links() collects the relative imports
 * between folders, with a count and an example for each pair. One test compares them with ORDER,
 * the other walks along them in search of circles.
 */
import { dirname, join } from 'node:path/posix'
import { expect, test } from 'vitest'

/**
 * The files come as raw text and none of them is run. Tests and their helpers are left out and may
 * import from anywhere.
 */
const files = import.meta.glob<string>(['./**/*.{ts,vue}', '!./**/*.test.ts', '!./**/testing*.ts'], {
  eager: true,
  import: 'default',
  query: '?raw',
})

/** Subsystems import only from those that stand to the right of them. */
const ORDER =
  'shell direct_chat governance enterprise invest meeting video service org coin tabs chat wallet account ui common platform'

const folderOf = (file: string) => (file.includes('/') ? dirname(file) : '')

/** Which folder imports from which, with one import that shows it. */
function links() {
  const found = new Map<string, Map<string, { count: number; example: string }>>()
  for (const [path, text] of Object.entries(files)) {
    const file = path.slice(2)
    // Only addresses that follow a space and a single quote match, so import('./x') isn't counted.
    for (const [, address] of text.matchAll(/(?:from|import) '(\.[^']+)'/g)) {
      // Page tables load their screens when a page is opened, and data is no code.
      if (/\?|\.(css|tsv)$/.test(address)) continue
      const [from, to] = [folderOf(file), folderOf(join(dirname(file), address))]
      if (from === to) continue
      const outgoing = found.get(from) ?? new Map()
      const { count = 0 } = outgoing.get(to) ?? {}
      found.set(from, outgoing.set(to, { count: count + 1, example: `${file} imports ${address}` }))
    }
  }
  return found
}

test('no folder imports from one that lies above it', () => {
  const order = ORDER.split(' ')
  const place = (folder: string) => order.indexOf(folder.split('/')[0])
  // Files directly in src have an empty folder name and may import from all subsystems. A target
  // that ORDER lacks has place -1 and is reported.
  const wrong = [...links()].flatMap(([from, outgoing]) =>
    [...outgoing].filter(([to]) => from && place(to) < place(from)).map(([, { example }]) => example),
  )
  expect(wrong).toEqual([])
})

test('imports between folders form no circle', () => {
  const all = links()
  const circles: string[] = []
  const done = new Set<string>()

  function walk(folder: string, way: string[]) {
    const start = way.indexOf(folder)
    if (start >= 0) {
      const circle = [...way.slice(start), folder]
      const steps = circle.slice(1).map((to, i) => all.get(circle[i])?.get(to))
      // The link with the fewest imports is named, being the easiest to remove.
      const rarest = steps.sort((a, b) => (a?.count ?? 0) - (b?.count ?? 0))[0]
      circles.push(`${circle.join(' > ')}; most likely wrong: ${rarest?.example}`)
      return
    }
    // A folder walked to its end needs no second walk.
    if (done.has(folder)) return
    for (const to of all.get(folder)?.keys() ?? []) walk(to, [...way, folder])
    done.add(folder)
  }
  for (const folder of all.keys()) walk(folder, [])
  expect(circles).toEqual([])
})
