import type { Disk } from './disk'

/**
 * Brings what has changed to the disk. Changes of one step go out together and at once; while a write is under way,
 * only the newest text of each place waits for the next one.
 */
export function writeThrough(disk: Disk, textAt: (place: string) => string | undefined, tell: (text: string) => void) {
  const changed = new Set<string>()
  /** What the disk is writing. */
  let underWay: string[] = []
  let writing = Promise.resolve()
  let next: Promise<void> | undefined
  let isRefused = false

  async function write() {
    next = undefined
    const places = [...changed]
    changed.clear()
    underWay = places
    try {
      await disk.write(places.map((place) => [place, textAt(place)]))
      isRefused = false
    } catch (error) {
      const gone = await letGo(places)
      for (const place of places) if (!gone.has(place)) changed.add(place) // the next write tries again
      if (!isRefused) tell(`${(error as Error).message}，新的内容还没有保存，现在关闭应用会丢失`)
      isRefused = true
      throw error
    } finally {
      underWay = []
    }
  }

  /** The member is closing the app: what it still changes has to be kept at once. */
  let isEnding = false
  let isDue = false
  function keep() {
    isDue = false
    const places = isEnding ? new Set([...underWay, ...changed]) : []
    disk.keep?.([...places].map((place) => [place, textAt(place)]))
  }
  if (disk.keep) {
    addEventListener('pagehide', () => {
      isEnding = true
      keep()
    })
    addEventListener('pageshow', () => {
      if (!isEnding) return
      isEnding = false // the browser had only laid the app aside
      keep()
    })
  }

  /**
   * A disk without room still lets go of things: whoever signs out there is not signed in again at the next start. Gives
   * what is gone. A key that has something to write as well keeps what lies there until then.
   */
  async function letGo(places: string[]) {
    const keyOf = (place: string) => place.slice(place.indexOf(':'))
    const kept = new Set(places.filter((place) => textAt(place) !== undefined).map(keyOf))
    const gone = places.filter((place) => !kept.has(keyOf(place)))
    if (!kept.size || !gone.length) return new Set<string>()
    return disk.write(gone.map((place) => [place, undefined])).then(
      () => new Set(gone),
      () => new Set<string>(),
    )
  }

  function writeNext() {
    next ??= writing
      .catch(() => {})
      .then(() => {
        writing = write()
        return writing
      })
    return next
  }

  return {
    change(place: string) {
      changed.add(place)
      if (isEnding && !isDue) queueMicrotask(keep) // with all that this step changes
      isDue = isEnding
      writeNext().catch(() => {}) // the member has been told
    },
    /** Ends when every change so far is on the disk; fails when the disk refuses. */
    saved: () => (changed.size ? writeNext() : writing),
  }
}
