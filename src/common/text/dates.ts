import { todaysParts } from './server_time'

/** The parts of a day and time, or of now. Months count from 0. */
export function dateTime(Y = 0, m = 0, d = 0, H = 0, i = 0, s = 0) {
  const date = Y > 0 ? new Date(Y, m, d, H, i, s) : new Date()
  return {
    Y: date.getFullYear(),
    m: date.getMonth(),
    d: date.getDate(),
    H: date.getHours(),
    i: date.getMinutes(),
    s: date.getSeconds(),
  }
}

/** The day of a server's time: "2026-12-31" of "2026-12-31 14:00:00"; nothing while there is none. */
export const dayOf = (time: unknown) => `${time ?? ''}`.slice(0, 10)

/** The minute of it: "2026-12-31 14:00". */
export const minuteOf = (time: unknown) => `${time ?? ''}`.slice(0, 16)

/**
 * The given day of a month before or after this one, or that month's last when it is shorter: "2026-02-28",
 * "2026-05-5".
 */
export function getMonthBeforeFormatAndDay(months: number, separator: string, day: number | string) {
  const [year, month] = todaysParts()
  const first = new Date(year, month - 1 + Number(months), 1)
  const last = new Date(first.getFullYear(), first.getMonth() + 1, 0).getDate()
  return [
    `${first.getFullYear()}`.padStart(4, '0'),
    `${first.getMonth() + 1}`.padStart(2, '0'),
    Math.min(Number(day), last),
  ].join(separator)
}
