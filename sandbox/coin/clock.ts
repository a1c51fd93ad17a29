/** The hours of the coin market, and its clock, which can be set so that they can be tried at any time of the day. */
import { refuse } from '../basics/refusal'
import { written } from '../basics/times'
import type { Calls } from '../server/calls'

const [OPENS, CLOSES] = [10, 22]

/** So many ms is the market's clock ahead of the real one. */
let ahead = 0

/** The market's time, or that of so many minutes ago on the same day. */
export function marketTime(minutesAgo = 0) {
  const now = Date.now() + ahead
  const opened = new Date(now).setHours(OPENS, 0, 0)
  return written(new Date(Math.max(now - minutesAgo * 60_000, Math.min(now, opened))))
}

const hourOf = (time: string) => Number(time.slice(11, 13))
export const isOpen = (time = marketTime()) => hourOf(time) >= OPENS && hourOf(time) < CLOSES

/** Sets the clock: "22:30", or "2026-12-31 22:30". */
function setClock(time: string) {
  const [, day = marketTime().slice(0, 10), clock] = /^(?:(\d{4}-\d\d-\d\d) )?(\d\d:\d\d)$/.exec(time) ?? []
  const wanted = Date.parse(`${day}T${clock}`)
  if (!wanted) refuse('time=22:30')
  ahead = wanted - Date.now()
}

// Whoever starts the server at night, or late in the evening, finds the market open all the same, and for a while.
if (!isOpen() || !isOpen(marketTime(-60))) setClock('14:00')

export const calls: Calls = {
  'sandbox/market': ({ fields }) => {
    setClock(`${fields.time}`)
    return { now_time: marketTime(), isOpen: isOpen() }
  },
}
