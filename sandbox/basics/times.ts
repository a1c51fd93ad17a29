import { drawn } from './draws'

/**
 * The time of so many days before now, as the server writes it: "2026-03-07 09:30:00". Below 0 lies the future. `hour`
 * sets the time of that day, 9.5 for half past nine; without it, it is the time of now.
 */
export function daysAgo(days: number, hour?: number) {
  const date = new Date(Date.now() - days * 86_400_000)
  if (hour !== undefined) date.setHours(0, Math.round(hour * 60), 0)
  return written(date)
}

/** A date as the server writes it. */
export function written(date: Date) {
  const two = (number: number) => `${number}`.padStart(2, '0')
  const day = [date.getFullYear(), two(date.getMonth() + 1), two(date.getDate())].join('-')
  return `${day} ${[date.getHours(), date.getMinutes(), date.getSeconds()].map(two).join(':')}`
}

/** How many days ago something was, by the calendar. */
export const daysSince = (time: string) =>
  Math.round((Date.parse(`${daysAgo(0).slice(0, 10)}T00:00`) - Date.parse(`${time.slice(0, 10)}T00:00`)) / 86_400_000)

/** Some time between then and now, drawn for one field of one record. */
export function sometimeSince(time: string, id: number | string, field: string) {
  const start = Date.parse(time.replace(' ', 'T'))
  return written(new Date(start + (Date.now() - start) * drawn(id, field)))
}
