import { dayOf } from '../../common/text/dates'
import { todaysParts } from '../../common/text/server_time'

/**
 * How long ago something was published, by the calendar alone: "1年前" on New Year's Day for the day before. Nothing for
 * today, nor for what has no date.
 */
export function ageOf(time: string | undefined) {
  const now = todaysParts()
  const [year, month, day] = dayOf(time).split('-').map(Number)
  if (!year) return ''
  const years = now[0] - year
  if (years > 0) return `${years}年前`
  const months = now[1] - month
  if (months > 0) return `${now[2] < day ? months - 1 : months}月前`
  const days = now[2] - day
  return days > 0 ? `${days}天前` : ''
}
