/** Who joined, and who has a verified name: by month, by day of a week, by province. */
import { daysAgo } from '../basics/times'
import { members } from '../world/members'
import { countBy, monthsOf } from './growth'
import { figures, inWan } from './officers'

const verified = () => members.filter(({ isVerified }) => isVerified)
const times = (of: { create_time: string }[]) => of.map(({ create_time }) => create_time)

const yearOf = (year: unknown) => ({
  year_no_sum: countBy(monthsOf(year), times(members)),
  year_ok_sum: countBy(monthsOf(year), times(verified())),
})

/** Monday to Sunday of this week, or of so many before. */
export function weekDays(before = 0) {
  // Days since Monday, as `getDay` starts with Sunday at 0: Wednesday gives (3 + 6) % 7 = 2 and
  // Sunday 6. On a Wednesday the list below therefore runs from 2 days ago to 4 days ahead.
  const monday = (new Date().getDay() + 6) % 7
  return Array.from({ length: 7 }, (_, day) => daysAgo(monday - day + 7 * before, 12).slice(0, 10))
}

function weekOf(before: number) {
  // Verified members are counted in both lists, so `week_no_sum` is everyone who joined, not just
  // those without a verified name.
  const [all, real] = [members, verified()].map((who) => countBy(weekDays(before), times(who)))
  const sum = (counts: number[]) => counts.reduce((total, count) => total + count, 0)
  return { week_no_sum: all, week_ok_sum: real, week_no_real_sum: sum(all), week_real_sum: sum(real) }
}

function byProvince() {
  const counts = new Map<string, number>()
  for (const { province } of verified()) counts.set(province, (counts.get(province) ?? 0) + 1)
  const sorted = [...counts].sort(([, a], [, b]) => b - a)
  // Names and counts belong together by place, so both have to come from the same sorted list.
  return [sorted.map(([name]) => name), sorted.map(([, count]) => count)]
}

export const calls = figures({
  user_sta: ({ year }) => ({
    ...yearOf(year),
    ...weekOf(0),
    user_no: inWan(members.length),
    user_ok: inWan(verified().length),
    area_sum: [byProvince()],
  }),
  user_serach_trend: ({ year }) => yearOf(year),
  // Here `type` is how many weeks to go back: 0 is this week, 1 the last.
  get_week_info: ({ type }) => weekOf(Number(type)),
})
