/** Entry tickets for the launches of the app. Whoever has one is `admitted` to the meeting. */
import { newId } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo } from '../basics/times'
import { type Meeting, meetingBy, meetings, plan } from './meetings'
import { type Member, wang } from './members'

/** A kind of ticket is for one meeting. */
export interface TicketKind {
  id: number
  meeting_id: number
  /** Which showing it is. */
  scene: string
}

interface Ticket {
  id: number
  client_id: number
  kind: TicketKind
  create_time: string
}

export const ticketKinds: TicketKind[] = []
export const tickets: Ticket[] = []

export const kindBy = (id: unknown) => ticketKinds.find((kind) => kind.id === Number(id)) ?? refuse('没有这种电子券')
export const ticketsOf = ({ id }: Member) => tickets.filter(({ client_id }) => client_id === id)

/** Members get one of each kind, for a meeting that hasn't ended. */
export function checkFree({ id }: Member, { meeting_id }: TicketKind) {
  const { admitted, end_time, isCancelled } = meetingBy(meeting_id)
  if (isCancelled || end_time < daysAgo(0)) refuse('该电子券已过期')
  if (admitted.includes(id)) refuse('同一张电子券只能兑换一次')
}

export function admit({ id }: Member, kind: TicketKind, known: Partial<Ticket> = {}) {
  meetingBy(kind.meeting_id).admitted.push(id)
  tickets.unshift({ id: newId(), client_id: id, kind, create_time: daysAgo(0), ...known })
}

const place = { province: '浙江省', city: '杭州市', district: '西湖区', meet_addr: '文三路 120 号 3 楼会议厅' }
/** One that took place, or will so many days from now. */
const launch = (id: number, title: string, days: number, known: Partial<Meeting> = {}) =>
  plan(wang, {
    id,
    kind: 'launch',
    title,
    ...place,
    create_time: daysAgo(30 - days, 10),
    apply_time: daysAgo(Math.max(20 - days, 10), 9),
    start_time: daysAgo(-days, 14),
    end_time: daysAgo(-days, 17),
    max_person: 500,
    ...known,
  })

meetings.push(
  launch(21, '澜启APP发布会（第二场）', 58),
  launch(9, '澜启APP体验会', -45, { applied: [wang.id], signedIn: [wang.id] }),
  launch(8, '澜启APP内测会', -100),
)
const SCENES: [meeting_id: number, scene: string][] = [
  [18, '第一场'],
  [21, '第二场'],
  [9, '体验场'],
  [8, '内测场'],
]
SCENES.forEach(([meeting_id, scene], i) => {
  ticketKinds.push({ id: i + 1, meeting_id, scene })
})

// 王芳 has one that she can use, one that she has used, and one that has expired.
for (const [id, days] of [
  [4, 110],
  [3, 50],
  [1, 11],
])
  admit(wang, kindBy(id), { id, create_time: daysAgo(days, 10) })
