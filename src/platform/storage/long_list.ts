/**
 * A list as the store keeps it: JSON texts ("pieces") of 100 records each, the last one of up to 100. Adding or
 * changing a record touches one piece, however many there are. A damaged piece takes its place, but has no records.
 */
import type { LongList } from '../host'
import { parseJson } from '../parse_json'

const SIZE = 100

/** Where the pieces lie. */
interface Pieces {
  count(): number
  read(number: number): string | undefined
  write(number: number, piece: string): void
}

/** The records of a JSON text, each time new ones; nothing when it is no array. */
function parse(text = ''): unknown[] | undefined {
  if (!/^\s*\[/.test(text)) return undefined
  try {
    return parseJson(text)
  } catch {
    return undefined
  }
}

/** An empty list is one empty piece. */
const cutRecords = (records: unknown[]) =>
  Array.from({ length: Math.max(1, Math.ceil(records.length / SIZE)) }, (_, number) =>
    JSON.stringify(records.slice(number * SIZE, (number + 1) * SIZE)),
  )

/** The pieces of an array's JSON text; nothing for any other text. */
export function cut(text: string): string[] | undefined {
  const records = parse(text)
  return records && cutRecords(records)
}

/** The JSON text of the whole list. */
export function joined(pieces: string[]) {
  const inner = pieces.map((piece) => piece.slice(1, -1))
  return `[${inner.filter(Boolean).join(',')}]`
}

export const withoutDamage = (pieces: string[]) => pieces.map((piece) => (parse(piece) ? piece : '[]'))

export function longList<T>(key: string, pieces: Pieces): LongList<T> {
  const read = (number: number) => (parse(pieces.read(number)) ?? []) as T[]
  /** The last piece and how many records it has. */
  let last = { piece: '', length: 0 }

  const list: LongList<T> = {
    key,
    get length() {
      const count = pieces.count()
      const piece = pieces.read(count - 1) ?? ''
      if (piece !== last.piece) last = { piece, length: read(count - 1).length }
      return count && (count - 1) * SIZE + last.length
    },
    at: (index) => list.slice(index, index + 1 || undefined)[0],
    slice(from, to = list.length) {
      const { length } = list
      const start = from < 0 ? Math.max(0, length + from) : from
      const end = to < 0 ? length + to : Math.min(to, length)
      const records: T[] = []
      for (let number = Math.floor(start / SIZE); number * SIZE < end; number++) {
        const before = number * SIZE
        records.push(...read(number).slice(Math.max(0, start - before), end - before))
      }
      return records
    },
    push(...records) {
      const number = Math.max(0, pieces.count() - 1)
      for (const [more, piece] of cutRecords([...read(number), ...records]).entries())
        pieces.write(number + more, piece)
    },
    replace(index, record) {
      pieces.count()
      const number = Math.floor(index / SIZE)
      pieces.write(number, JSON.stringify(read(number).with(index % SIZE, record)))
    },
    findLastIndex(fits) {
      for (let number = pieces.count() - 1; number >= 0; number--) {
        const index = read(number).findLastIndex(fits)
        if (index >= 0) return number * SIZE + index
      }
      return -1
    },
  }
  return list
}
