/** The server writes its times as the clocks show them where it stands: "2026-12-31 14:00:00", whatever zone the phone is in. */
import { phone } from '../../platform/current'
import { settings } from '../shared/settings'

const FORM = /^(\d{4})-(\d\d?)-(\d\d?)(?: (\d\d?):(\d\d?)(?::(\d\d?)(?:\.(\d{3}))?)?)?$/

/** In ms: so much its clocks are ahead of Greenwich. */
function ahead() {
  const [, sign, hours, minutes] = /^([+-])(\d\d):(\d\d)$/.exec(settings.server_zone ?? '') ?? []
  return (sign === '-' ? -1 : 1) * (Number(hours ?? 8) * 60 + Number(minutes ?? 0)) * 60_000
}

/** Such a time in ms, to compare with `now()`; a day is its midnight. NaN when it is written in another way. */
export function timeOf(text: unknown) {
  const [, year, month, ...rest] = (FORM.exec(`${text ?? ''}`.trim()) ?? []).map((part) => Number(part ?? 0))
  const [day, hour, minute, second, ms] = rest
  return Date.UTC(year, month - 1, day, hour, minute, second, ms) - ahead()
}

/** Now by the server's clock, in ms: the phone's may be a day behind. Where no answer tells, that has to do. */
export const now = () => Date.now() + (phone?.behind ?? 0)
export const isSureOfTime = () => phone?.behind !== undefined
/** Whether a time is over. A phone whose clock may be wrong keeps nobody from anything: the server knows. */
export const hasPassed = (time: number) => isSureOfTime() && time <= now()

/** A time as the server writes it. Default: now. */
export const serverTime = (ms = now()) => new Date(ms + ahead()).toISOString().slice(0, 19).replace('T', ' ')

/** The server's day of today as "2026-12-31". */
export const today = () => serverTime().slice(0, 10)

/** Year, month and day of that: 2026, 12, 31. */
export const todaysParts = () => today().split('-').map(Number) as [year: number, month: number, day: number]

/** The day of the week of such a day, 1 for Monday to 7 for Sunday. Default: of today. */
export const weekday = (day = today()) => new Date(day).getUTCDay() || 7
export const WEEKDAYS = ['周一', '周二', '周三', '周四', '周五', '周六', '周日']
