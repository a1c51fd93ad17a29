/**
 * What the app had no time to write when it was closed: a database takes it too late, `localStorage` at once. The next start
 * brings it to the disk.
 */
import type { Change } from './disk'

const KEY = 'unsaved'

/** `writer` names the window: what another one has written since then is newer. */
export function keepUnsaved(writer: unknown, changes: Change[]) {
  try {
    if (changes.length) localStorage.setItem(KEY, JSON.stringify({ writer, changes }))
    else localStorage.removeItem(KEY)
  } catch {} // full, or there is none
}

export function hasUnsaved() {
  try {
    return localStorage.getItem(KEY) !== null
  } catch {
    return false
  }
}

/** What the window that wrote last has left. */
export function unsavedBy(writer: unknown): Change[] {
  try {
    const kept = JSON.parse(localStorage.getItem(KEY) ?? '{}')
    return kept.writer === writer
      ? kept.changes.map(([place, text]: [string, string | null]) => [place, text ?? undefined])
      : []
  } catch {
    return []
  }
}
