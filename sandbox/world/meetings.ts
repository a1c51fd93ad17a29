/**
 * Meetings: `id`, `type_id`, the company that presents itself, the director who leads, times and place, who applied and
 * who signed in.
 */
import { newId, someOf } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo } from '../basics/times'
import { type Member, settled, wang } from './members'

export interface Meeting {
  id: number
  /** 1 a platform's meeting, 2 a company's roadshow. */
  type_id: 1 | 2
  title: string
  /** 0 for none. */
  company_id: number
  /** The director's member id. */
  director_id: number
  meet_addr: string
  /** From here on members may apply, until it starts. */
  apply_time: string
  start_time: string
  end_time: string
  isCancelled: boolean
  /** Member ids. */
  applied: number[]
  signedIn: number[]
  winners: number[]
}

export const meetings: Meeting[] = []

export const meetingBy = (id: unknown) => meetings.find((meeting) => meeting.id === Number(id)) ?? refuse('会议不存在')

/** Where a meeting stands by the clock. */
export function stateOf({ isCancelled, apply_time, start_time, end_time }: Meeting) {
  const now = daysAgo(0)
  if (isCancelled) return 'cancelled'
  if (now < apply_time) return 'planned'
  if (now < start_time) return 'open'
  return now < end_time ? 'under way' : 'over'
}

export function launch(
  director: Member,
  known: Pick<Meeting, 'type_id' | 'title' | 'meet_addr' | 'apply_time' | 'start_time' | 'end_time'> & Partial<Meeting>,
): Meeting {
  const people = { applied: [], signedIn: [], winners: [] }
  const meeting = { id: newId(), company_id: 0, director_id: director.id, isCancelled: false, ...people, ...known }
  meetings.unshift(meeting)
  return meeting
}

export function apply(meeting: Meeting, { id }: Member) {
  if (stateOf(meeting) !== 'open') refuse('当前不在报名时间')
  if (meeting.applied.includes(id)) refuse('您已报名')
  meeting.applied.push(id)
}

export function signIn(meeting: Meeting, { id }: Member) {
  if (!meeting.applied.includes(id)) refuse('您尚未报名')
  if (meeting.signedIn.includes(id)) refuse('您已签到')
  meeting.signedIn.push(id)
}

/** Days from now until it starts, and how many hours it lasts: one in every state. */
const PAST: [id: number, title: string, days: number, hours: number, company_id: number][] = [
  [17, '砚汀仪器项目路演', 6, 3, 208],
  [16, '季度服务交流会', 0, 23, 0],
  [15, '沐槿生物项目路演', -9, 3, 212],
  [14, '新会员见面会', -40, 2, 0],
  [13, '昶象智能项目路演', 20, 3, 220],
]
for (const [id, title, days, hours, company_id] of PAST) {
  const applied = someOf(settled, 24, id, 'applied').map((member) => member.id)
  const isOver = days < 0
  const start = isOver || days ? 14 : 0.5
  launch(wang, {
    id,
    type_id: company_id ? 2 : 1,
    title,
    company_id,
    meet_addr: '杭州市西湖区文三路 120 号 3 楼会议厅',
    apply_time: daysAgo(20 - days, 9),
    start_time: daysAgo(-days, start),
    end_time: daysAgo(-days, start + hours),
    isCancelled: id === 13,
    applied,
    signedIn: isOver ? applied.slice(0, 18) : [],
    winners: isOver ? applied.slice(0, 3) : [],
  })
}
