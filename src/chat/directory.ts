/** People and groups by letter, "A" to "Z" and then "#", as the server sorts them and the phone keeps them. */
import { entriesOf } from '../common/server/reply'
import { getRecord, setStorage } from '../common/shared/storage'

export type Directory<T> = Record<string, T[]>

export const LETTERS = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ#']

export const emptyDirectory = <T>(): Directory<T> => Object.fromEntries(LETTERS.map((letter) => [letter, []]))

/** What the server or the store gives as one; lists may come as null or "". */
export const directoryOf = <T>(value: unknown): Directory<T> =>
  Object.fromEntries(Object.entries(value ?? {}).map(([letter, entries]) => [letter, entriesOf<T>(entries)]))

export const readDirectory = <T>(key: string) => directoryOf<T>(getRecord(key))
export const storeDirectory = (key: string, directory: Directory<unknown>) => setStorage(key, JSON.stringify(directory))

export const entriesIn = <T>(directory: Directory<T>) => Object.values(directory).flat()

/** The numbers of the entries that the phone has, as the server wants to hear them. `none` when it has none. */
export const numbersIn = <K extends string>(
  directory: Directory<{ [field in K]?: unknown }>,
  field: K,
  none: 0 | '' = 0,
) =>
  entriesIn(directory)
    .map((entry) => entry[field])
    .join(',') || none

/** Adds entries under the letters that they came with. One that is there already is replaced. */
export function merged<T extends object>(directory: Directory<T>, more: Directory<T>, key: keyof T): Directory<T> {
  const coming = new Set(entriesIn(more).map((entry) => `${entry[key]}`))
  const stays = (entry: T) => entry[key] == null || !coming.has(`${entry[key]}`)
  const kept = Object.entries(directory).map(([letter, entries]) => [letter, entries.filter(stays)])
  const all: Directory<T> = Object.fromEntries(kept)
  for (const [letter, entries] of Object.entries(more)) all[letter] = [...(all[letter] ?? []), ...entries]
  return all
}
