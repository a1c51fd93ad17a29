/**
 * Who is best. The planners' boards are counted from what members did; those that can be looked up are drawn from their
 * date.
 */
import { between, someOf } from '../basics/draws'
import { daysAgo, written } from '../basics/times'
import type { Calls } from '../server/calls'
import { memberByTk } from '../world/members'
import { holderOf, nodes, type Role } from '../world/tree'
import { total, videos } from '../world/videos'
import { broadcasts } from './broadcasts'
import { follows } from './follows'
import { levelOf, profileOf } from './items'

/**
 * The same key may come up in several pairs, because `ranked` adds them up. `since` is a written
 * time and is compared as text.
 */
type Measure = (since: string) => [ftk: string, count: number][]

/**
 * Gives one pair per record, with the total of the deeds since then. Broadcasts have no likes, so
 * that list may be missing and then counts as empty.
 */
const sums =
  (kind: 'likes' | 'gifts', records: () => { ftk: string; likes?: Deeds; gifts: Deeds }[]): Measure =>
  (since) =>
    records().map((record) => [record.ftk, total((record[kind] ?? []).filter(({ time }) => time >= since))])
type Deeds = (typeof videos)[number]['gifts']

const MEASURES: Record<string, Measure> = {
  // One pair of 1 for each follow. Who stops following is removed from `follows` and no longer
  // counts here either.
  fans: (since) => follows.filter(({ time }) => time >= since).map(({ ftk }) => [ftk, 1]),
  coins: sums('gifts', () => videos),
  likes: sums('likes', () => videos),
  liveCoins: sums('gifts', () => broadcasts),
}
/** The best evening counts, not the sum of all. */
const mostViewers: Measure = (since) => {
  const best = new Map<string, number>()
  // The upper limit leaves out broadcasts that are only announced. With 120 viewers on one evening
  // and 88 on another, the broadcaster is kept with 120.
  for (const { ftk, most, start_time } of broadcasts)
    if (start_time >= since && start_time <= daysAgo(0)) best.set(ftk, Math.max(most, best.get(ftk) ?? 0))
  // Each broadcaster appears once here, so the adding in `ranked` cannot turn the best evening
  // into a sum.
  return [...best]
}

function ranked(measure: Measure, days: number) {
  const counts = new Map<string, number>()
  for (const [ftk, count] of measure(daysAgo(days))) counts.set(ftk, (counts.get(ftk) ?? 0) + count)
  // Nobody is listed with a count of zero, so a board can be empty. Equal counts keep the order in
  // which the measure first named them.
  const best = [...counts].filter(([, count]) => count > 0).sort((a, b) => b[1] - a[1])
  return best.slice(0, 20).map(([ftk, count]) => {
    const member = memberByTk(ftk)
    return { ...profileOf(member), lcs_level: levelOf(member), count }
  })
}

/** The lists of a board: of a day, a week, a month. */
const board = (measure: Measure, ...lists: string[]): Calls =>
  Object.fromEntries(
    lists.map((list, i) => [`new_lanqi/video/StarLCS/${list}`, () => ({ data: ranked(measure, [1, 7, 30][i]) })]),
  )

/** The first day of the day, week or month that a date lies in, or the one before today's. */
function periodOf(date: string | undefined, length: number, isPast: boolean) {
  // The time without a zone makes this local midnight, which is what `getDay` and `getDate` read
  // below. A bare date would be taken as UTC and could fall on the day before.
  const day = new Date(`${date || daysAgo(isPast ? length : 0).slice(0, 10)}T00:00`)
  // Goes back to Monday. `getDay` is 0 on Sundays: (0 + 6) % 7 goes back six days, a Wednesday (3)
  // goes back two, and a Monday stays.
  if (length === 7) day.setDate(day.getDate() - ((day.getDay() + 6) % 7))
  if (length === 30) day.setDate(1)
  return written(day).slice(0, 10)
}

/**
 * By place, the best first. There are as many prizes as the longest list has rows, so a longer
 * list needs more of them.
 */
const PRIZES = [300, 200, 100, 50, 50, 20, 20, 20, 10, 10]

/** A list that the app can look up by date. */
const dated = (path: string, role: Role, length: number): Calls => ({
  [`new_lanqi/${path}`]({ fields }) {
    const isPast = path.startsWith('mcb/')
    // The key holds the first day of the period, not the date asked for. A Wednesday and the
    // Friday after it thus share one key and show the same week.
    const period = `${path} ${periodOf(fields.start_time, length, isPast)}`
    const all = nodes.filter((node) => node.role === role && node.client_id)
    const best = someOf(all, between(4, 10, period, 'rows'), period, 'best')
    return {
      data: best.map((node, place) => {
        const { true_name, avatar_img } = holderOf(node)
        // Counts fall evenly by place: six rows of a week give steps of 2, from 12 down to 2. A
        // day has steps of 1 and a month steps of 8.
        const measure = isPast ? { coin_num: PRIZES[place] } : { count: (best.length - place) * Math.ceil(length / 4) }
        return { true_name, avatar_img, lcs_level: levelOf(holderOf(node)), ...measure }
      }),
    }
  },
})
/**
 * The names become part of the paths. The numbers must be those that `periodOf` knows: 7 goes back
 * to a Monday and 30 to the first of the month.
 */
const LENGTHS = { day: 1, week: 7, month: 30 }
const rewards = (path: string, role: Role) =>
  Object.entries(LENGTHS).map(([name, length]) => dated(`mcb/${path}_${name}_list`, role, length))

/**
 * `board` takes its days by position, so each group of names must stand in the order day, week,
 * month.
 */
export const calls: Calls = Object.assign(
  {},
  board(MEASURES.fans, 'index', 'rqzb', 'rqyb'),
  board(MEASURES.coins, 'cfrb', 'cfzb', 'cfyb'),
  board(MEASURES.likes, 'dzrb', 'dzzb', 'dzyb'),
  board(mostViewers, 'zbrqrb', 'zbrqzb', 'zbrqyb'),
  board(MEASURES.liveCoins, 'zbcfrb', 'zbcfzb', 'zbcfyb'),
  dated('video/StarFQR/index', 'department', 1),
  dated('video/StarFQR/zb', 'department', 7),
  dated('video/StarFQR/yb', 'department', 30),
  ...rewards('FQR/count_mx_fqr', 'department'),
  ...['rq', 'hb', 'jz', 'zbrd', 'zbcf'].flatMap((name) => rewards(`LCS/count_mx_lcs_${name}`, 'planner')),
  ...['rq', 'jz', 'hb', 'zbds'].map((name) => dated(`mcb/LCS/count_mx_lcs_hudong_${name}_day_list`, 'planner', 1)),
)
