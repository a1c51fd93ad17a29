/** What a coin costs, in cents: drawn from the day and the ten minutes, so that everybody sees the same. */
import { drawn } from '../basics/draws'
import { written } from '../basics/times'
import { marketTime } from './clock'

const DAY = 86_400_000
/** From 10:00 to 22:00 in steps of ten minutes. */
const PLACES = 73

const placeOf = (time: string) => (Number(time.slice(11, 13)) - 10) * 6 + Math.floor(Number(time.slice(14, 16)) / 10)

/** It rises and falls over the weeks, and within each day. */
function priceIn(day: string, place: number) {
  const days = Math.round(Date.parse(`${day}T00:00Z`) / DAY)
  const level = 37 + 5 * Math.sin(days / 4) + 3 * drawn(day, 'level')
  const wave = 3 * Math.sin(place / 9 + 6 * drawn(day, 'wave')) + 1.5 * Math.sin(place / 3)
  return Math.round(level + wave + drawn(`${day}/${place}`, 'price'))
}

/** The going price. */
export const priceNow = (time = marketTime()) =>
  priceIn(time.slice(0, 10), Math.max(0, Math.min(placeOf(time), PLACES - 1)))

/** The average of a day. */
export const averageOf = (day: string) =>
  Math.round(
    Array.from({ length: PLACES }, (_, place) => priceIn(day, place)).reduce((sum, price) => sum + price) / PLACES,
  )

/** Days before the market's own, the latest first. */
export const lastDays = (count: number) =>
  Array.from({ length: count }, (_, i) =>
    written(new Date(Date.parse(`${marketTime().slice(0, 10)}T12:00`) - (i + 1) * DAY)).slice(0, 10),
  )
export const yesterdaysAverage = () => averageOf(lastDays(1)[0])

/** The prices of a day as the chart takes them, up to now: `["1010", "0.36"]`. */
export function pointsOf(day: string) {
  const now = marketTime()
  const count = day < now.slice(0, 10) ? PLACES : day > now.slice(0, 10) ? 0 : placeOf(now) + 1
  return Array.from({ length: Math.max(0, Math.min(count, PLACES)) }, (_, place) => [
    `${10 + Math.floor(place / 6)}${place % 6}0`,
    (priceIn(day, place) / 100).toFixed(2),
  ])
}
