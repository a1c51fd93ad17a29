import { dayOf } from '../../common/text/dates'

/**
 * How long ago something was published, by the calendar alone: "1年前" on New Year's Day for the day before. Nothing for
 * today, nor for what has no date.
 */
export function ageOf(time: string | undefined, now = new Date()) {
  const [year, month, day] = dayOf(time).split('-').map(Number)
  if (!year) return ''
  const years = now.getFullYear() - year
  if (years > 0) return `${years}年前`
  const months = now.getMonth() + 1 - month
  if (months > 0) return `${now.getDate() < day ? months - 1 : months}月前`
  const days = now.getDate() - day
  return days > 0 ? `${days}天前` : ''
}
