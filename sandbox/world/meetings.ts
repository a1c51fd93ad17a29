/**
 * Meetings: `id`, the kind, who calls it, the company that presents itself, times and place, who applied, who signed in
 * and who won.
 */
import { between, newId, someOf } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo, written } from '../basics/times'
import { type Member, memberById, settled } from './members'
import { review } from './reviews'
import { grant } from './shares'

export interface Meeting {
  id: number
  /** A director and their committee prepare it, a platform holds it, companies or the app itself are presented. */
  kind: 'director' | 'platform' | 'roadshow' | 'launch'
  title: string
  /** 0 for none. */
  company_id: number
  /** The member id of who calls it: the director, or the organiser of another kind. */
  director_id: number
  /** 0 for none. */
  lecturer_id: number
  /** The one of `PLATFORMS` that holds it. */
  platform_id?: number
  province: string
  city: string
  district: string
  meet_addr: string
  /** Where members sign in. */
  sign_addr: string
  max_person: number
  create_time: string
  /** From here on members may apply, until `apply_end_time`. */
  apply_time: string
  apply_end_time: string
  start_time: string
  end_time: string
  isCancelled: boolean
  /** Member ids. */
  applied: number[]
  signedIn: number[]
  /** Who has got the material. */
  supplied: number[]
  /** Whoever comes first has the highest prize: see `prizeOf`. */
  winners: number[]
  /** Who wants to teach there. */
  lecturers: number[]
  /** What who was there thinks of it: `type_id` 1 the company's lecturer, 2 the trainer, 3 the whole. */
  ratings: { client_id: number; type_id: number; scores: number }[]
  /** Who has an entry ticket. Only a launch asks for one. */
  admitted: number[]
  /** Pictures that report it to the authorities, after `img_url`. */
  reports: string[]
}

export const PLATFORMS = [
  { id: 1, title: '沐辰之家' },
  { id: 2, title: '澜启学院' },
]

export const meetings: Meeting[] = []
/** What the organisation hasn't approved. It has no place among the meetings that members find. */
export const proposed: (Meeting & { isRefused?: boolean })[] = []

export const meetingBy = (id: unknown) => meetings.find((meeting) => meeting.id === Number(id)) ?? refuse('会议不存在')

/** Where a meeting stands by the clock. */
export function stateOf({ isCancelled, apply_time, start_time, end_time }: Meeting) {
  const now = daysAgo(0)
  if (isCancelled) return 'cancelled'
  if (now < apply_time) return 'planned'
  if (now < start_time) return 'open'
  return now < end_time ? 'under way' : 'over'
}

const hourBefore = (time: string) => written(new Date(Date.parse(time.replace(' ', 'T')) - 3_600_000))
/** Members sign in from an hour before the start on. */
export const signInTime = ({ start_time }: Meeting) => hourBefore(start_time)
export const maySignIn = (meeting: Meeting) =>
  !meeting.isCancelled && signInTime(meeting) <= daysAgo(0) && daysAgo(0) < meeting.end_time

/** Brings a meeting forward so that it begins in half an hour: its members can sign in, and who comes late sign up. */
export function beginSoon(meeting: Meeting) {
  const start_time = daysAgo(-1 / 48)
  Object.assign(meeting, { start_time, apply_end_time: start_time, end_time: daysAgo(-1 / 6) })
}

/** What the code at the entrance says. Nobody can tell it from the meeting's id. */
export const signInText = ({ id }: Meeting) => `meeting:${between(100_000, 999_999, id, 'sign-in code')}:${id}`
export const meetingByCode = (code: unknown) =>
  meetings.find((meeting) => code && signInText(meeting).split(':')[1] === code) ??
  refuse('签到码无效，请扫描会议签到码')

type Known = Pick<Meeting, 'kind' | 'title' | 'meet_addr' | 'apply_time' | 'start_time' | 'end_time'> & Partial<Meeting>

export function plan({ id, province, city, district }: Member, known: Known): Meeting {
  return {
    id: newId(),
    company_id: 0,
    director_id: id,
    lecturer_id: 0,
    isCancelled: false,
    max_person: 100,
    province,
    city,
    district,
    sign_addr: '会场入口签到处',
    create_time: daysAgo(0),
    apply_end_time: known.start_time,
    applied: [],
    signedIn: [],
    supplied: [],
    winners: [],
    lecturers: [],
    ratings: [],
    admitted: [],
    reports: [],
    ...known,
  }
}

export function launch(director: Member, known: Known): Meeting {
  const meeting = plan(director, known)
  meetings.unshift(meeting)
  return meeting
}

/** A meeting that the organisation decides about first. */
export function propose(
  director: Member,
  known: Known,
  { passed, refused }: { passed: () => void; refused: () => void },
) {
  const meeting = plan(director, known)
  proposed.unshift(meeting)
  review(
    director,
    '发起会议',
    { 会议: meeting.title || '未命名', 时间: meeting.start_time, 地点: meeting.meet_addr },
    {
      pass: () => {
        proposed.splice(proposed.indexOf(meeting), 1)
        meetings.unshift(meeting)
        passed()
      },
      sendBack: () => {
        Object.assign(meeting, { isRefused: true })
        refused()
      },
    },
  )
  return meeting
}

/** Whether the sign-up has begun, and not ended. */
export function isOpen({ isCancelled, apply_time, apply_end_time }: Meeting) {
  const now = daysAgo(0)
  return !isCancelled && apply_time <= now && now <= apply_end_time
}

export function apply(meeting: Meeting, { id }: Member) {
  if (!isOpen(meeting)) refuse('当前不在报名时间')
  if (meeting.applied.includes(id)) refuse('您已报名')
  meeting.applied.push(id)
}

export function withdraw({ applied, signedIn }: Meeting, { id }: Member) {
  if (!applied.includes(id)) refuse('您尚未报名')
  if (signedIn.includes(id)) refuse('您已签到，不能取消报名')
  applied.splice(applied.indexOf(id), 1)
}

/** Who has signed in gets the material from the organisation. */
export function signIn(meeting: Meeting, member: Member) {
  const { applied, signedIn, supplied, title } = meeting
  const { id } = member
  if (!applied.includes(id)) refuse('您尚未报名')
  if (signedIn.includes(id)) refuse('您已签到')
  if (!maySignIn(meeting)) refuse('当前不在签到时间')
  signedIn.push(id)
  review(member, '领取会议物料', { 会议: title }, { pass: () => supplied.push(id), sendBack: () => {} })
}

const PRIZES = [5000, 2000, 2000, 1000, 1000, 500, 200]
const LEVELS = [1, 2, 2, 3, 3, 4, 5]
/** What the winner of this place, from 0 on, has got. */
export const prizeOf = (place: number) => ({ level: LEVELS[place] ?? 5, shares: PRIZES[place] ?? 200 })

/** The prizes are shares of the company that presented itself. */
function draw({ winners, company_id, end_time }: Meeting) {
  winners.forEach((id, place) => {
    const won = grant(memberById(id), company_id, 'stock', prizeOf(place).shares, '路演抽奖')
    won.give_time = end_time
  })
}

const ADDRESS = '文三路 120 号 3 楼会议厅'
const MAO = 1019

interface Past {
  id: number
  kind: Meeting['kind']
  title: string
  /** From now until it starts. */
  days: number
  hours: number
  /** Default 14, two in the afternoon. */
  hour?: number
  /** How many days ago the sign-up began; default 20 days before the meeting. */
  since?: number
  /** Default 王芳. */
  director_id?: number
  company_id?: number
  lecturer_id?: number
  lecturers?: number[]
  platform_id?: number
  isCancelled?: boolean
  /** Those of the demo members who take part. */
  guests?: number[]
}

const [WANG, LI] = [1001, 1002]

/** One in every state. The fair, 20, can be applied for and signed in to whenever somebody tries the app. */
const PAST: Past[] = [
  { id: 17, kind: 'director', title: '砚汀仪器项目路演', days: 6, hours: 3, company_id: 208, guests: [LI] },
  // It still looks for its company and its lecturer.
  { id: 19, kind: 'roadshow', title: '新春企业项目路演', days: 51, hours: 3, since: 13, lecturers: [MAO] },
  {
    id: 20,
    kind: 'director',
    title: '沐槿生物项目路演周',
    days: -1,
    hour: 9,
    hours: 24 * 30,
    company_id: 212,
    director_id: MAO,
  },
  {
    id: 16,
    kind: 'platform',
    title: '季度服务交流会',
    days: 0,
    hour: 0.5,
    hours: 23,
    platform_id: 2,
    guests: [WANG, LI],
  },
  { id: 18, kind: 'launch', title: '澜启APP发布会', days: 20, hours: 3, since: 1, guests: [WANG] },
  {
    id: 15,
    kind: 'roadshow',
    title: '沐槿生物项目路演',
    days: -9,
    hours: 3,
    company_id: 212,
    lecturer_id: MAO,
    guests: [WANG, LI],
  },
  { id: 14, kind: 'platform', title: '新会员见面会', days: -40, hours: 2, platform_id: 1, guests: [WANG] },
  {
    id: 13,
    kind: 'roadshow',
    title: '昶象智能项目路演',
    days: 20,
    hours: 3,
    company_id: 220,
    isCancelled: true,
    guests: [WANG],
  },
]

/** Month by month, so that lists have more than one page: a platform's are to come, the others took place before. */
const SERIES: Omit<Past, 'days' | 'hours'>[] = [
  { id: 30, kind: 'platform', title: '会员交流会', platform_id: 1, since: 13 },
  { id: 50, kind: 'roadshow', title: '项目路演', lecturer_id: MAO, guests: [WANG, LI] },
  { id: 70, kind: 'director', title: '商城项目路演', director_id: MAO, guests: [WANG, LI] },
]
const PRESENTED: [company_id: number, name: string][] = [
  [213, '驰屿物流'],
  [214, '帆棠贸易'],
  [215, '竹笙里餐饮'],
  [216, '晴砚医疗'],
  [217, '桐知教育'],
  [218, '锦砾汽配'],
]
for (const { id, title, ...rest } of SERIES)
  for (let i = 0; i < 12; i++) {
    const [company_id, name] = PRESENTED[i % PRESENTED.length]
    const isShow = rest.kind !== 'platform'
    const past = {
      ...rest,
      id: id + i,
      title: isShow ? `${name}${title}` : `第${i + 1}期${title}`,
      days: isShow ? -50 - 30 * i : 5 + 30 * i,
    }
    PAST.push({ ...past, hours: 3, ...(isShow && { company_id }) })
  }

for (const {
  id,
  days,
  hours,
  hour = 14,
  director_id = WANG,
  guests = [],
  since = 20 - days,
  ...known
} of PAST.reverse()) {
  const applied = [...guests, ...someOf(settled, 24, id, 'applied').map((member) => member.id)]
  const isOver = days < 0 && hours < 24
  const isDrawn = isOver && !!known.company_id
  const meeting = launch(memberById(director_id), {
    ...known,
    id,
    province: '浙江省',
    city: '杭州市',
    district: '西湖区',
    meet_addr: ADDRESS,
    create_time: daysAgo(Math.max(since + 10, 3), 10),
    apply_time: daysAgo(since, 9),
    start_time: daysAgo(-days, hour),
    end_time: daysAgo(-days, hour + hours),
    applied,
    signedIn: isOver ? applied.slice(0, 18) : [],
    supplied: isOver ? applied.slice(0, 16) : [],
    winners: isDrawn ? applied.filter((one) => one > 1003).slice(0, 7) : [],
  })
  if (hours > 24) meeting.apply_end_time = meeting.end_time
  draw(meeting)
}

// Two that 王芳 has asked for: the organisation still looks at one, and has refused the other.
const asked = (id: number, title: string, days: number): Known => ({
  id,
  kind: 'roadshow',
  title,
  meet_addr: ADDRESS,
  create_time: daysAgo(days, 10),
  apply_time: daysAgo(-20, 9),
  start_time: daysAgo(-70, 14),
  end_time: daysAgo(-70, 17),
})
propose(memberById(WANG), asked(11, '城西企业项目路演', 2), { passed: () => {}, refused: () => {} })
proposed.push({ ...plan(memberById(WANG), asked(12, '夜间项目路演', 5)), isRefused: true })
