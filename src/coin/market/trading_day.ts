import { placesOf } from '../../common/server/reply'

/** The hours of the market, in steps of ten minutes. */
const [OPENS, CLOSES] = [10, 22]

const two = (number: number) => `${number}`.padStart(2, '0')

/** "10:00", "10:10"... "22:00": the places of a day's prices. */
export const TIMES = Array.from(
  { length: (CLOSES - OPENS) * 6 + 1 },
  (_, place) => `${OPENS + Math.floor(place / 6)}:${two((place % 6) * 10)}`,
)

/** Whether orders are taken at a time as the server writes it, "2026-12-31 10:00:00"; nothing when it is none. */
export function isTradingAt(time: string) {
  const hour = /^\S+\s+(\d{1,2}):/.exec(time)?.[1]
  return hour === undefined ? undefined : Number(hour) >= OPENS && Number(hour) < CLOSES
}

/** The prices among a day's points, `["1010", "0.36"]`. One stands for each place from the opening on. */
export const pricesOf = (points: readonly unknown[]) =>
  points.slice(0, TIMES.length).map((point) => placesOf<number | string>(point)[1] ?? '-')
