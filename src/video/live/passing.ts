/** What the member has said into a live room, until the room has passed it on: to everybody, its sender too. */
import { usePage } from '../../common/page'
import type { Line } from './live_room'

/** So long, in ms, that may take. */
const PATIENCE = 5000

const isSame = (a: Line) => (b: Line) =>
  a.content === b.content && a.nick_name === b.nick_name && a.content_type === b.content_type

export function usePassing() {
  const { after } = usePage()
  const awaited: { line: Line; passed: () => void }[] = []
  const givenUp: Line[] = []

  return {
    /** True once the room has passed it on, false when it is given up. */
    expect: (line: Line) =>
      new Promise<boolean>((done) => {
        const entry = { line, passed: () => done(true) }
        awaited.push(entry)
        after(PATIENCE, () => {
          const place = awaited.indexOf(entry)
          if (place < 0) return
          awaited.splice(place, 1)
          givenUp.push(line)
          done(false)
        })
      }),
    /** The room has passed this on. False when that had been given up. */
    hear(line: Line) {
      const isThis = isSame(line)
      const place = awaited.findIndex(({ line }) => isThis(line))
      if (place >= 0) awaited.splice(place, 1)[0].passed()
      const late = place < 0 ? givenUp.findIndex(isThis) : -1
      if (late >= 0) givenUp.splice(late, 1)
      return late < 0
    },
  }
}
