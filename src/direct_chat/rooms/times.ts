/** Times between messages: when one is due, and what it says. It is stored with the messages, and read anew as it ages. */
import { dayOf } from '../../common/text/dates'
import { now, timeOf } from '../../common/text/server_time'
import { isTalkKind, TALK_KIND } from '../../service/chat/kinds'
import type { DirectRecord, Side } from '../store'

/** A message gets a time of its own if it comes so many ms after the one before it, or after the latest time. */
const PAUSE = 60_000
const APART = 180_000

const HOUR = 3_600_000
const DAY = 24 * HOUR

export const isTime = (record: DirectRecord) => isTalkKind(record, TALK_KIND.time)

/** The time before a message, if one is due after what the screen shows. */
export function timeBefore(shown: DirectRecord[], { id, create_time }: DirectRecord): DirectRecord | undefined {
  const isApart = (record: DirectRecord, least: number) => timeOf(create_time) - timeOf(record.create_time) >= least
  const last = shown.at(-1)
  const lastTime = shown.findLast(isTime)
  if (last && !isApart(last, PAUSE) && !(lastTime && isApart(lastTime, APART))) return
  return { id: `chat_time${id}`, content_type: TALK_KIND.time, is_self: 2, content: '刚刚', create_time }
}

/** How long ago something was; from two days on when, in a group only the day. */
export function labelOf({ create_time }: Pick<DirectRecord, 'create_time'>, { key }: Side, at = now()) {
  const age = at - timeOf(create_time)
  if (age >= 2 * DAY) return key === 'group_id' ? dayOf(create_time) : create_time
  if (age >= DAY) return '昨天'
  const [hours, minutes] = [Math.floor(age / HOUR), Math.floor(age / 60_000)]
  if (hours >= 1) return `${hours}小时之前`
  return minutes >= 1 ? `${minutes}分钟之前` : '刚刚'
}
