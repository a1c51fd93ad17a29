/** Meetings of a company's organs: who called them, who won't come, their summaries, and what they resolved. */
import { newId } from '../basics/draws'
import { daysAgo } from '../basics/times'
import { type Call, type Calls, type Changes, refuse } from '../server/calls'
import { type Company, companies } from '../world/companies/companies'
import type { Organ } from '../world/companies/offices'
import { may, membersOf, type Person } from '../world/companies/people'
import { asStaff } from './names'

/** By `type_id`, from 1 on. */
const ORGANS = ['shareholders', 'board', 'supervisors', 'executives'] as const satisfies Organ[]

interface Meeting {
  id: number
  company_id: number
  type_id: number
  title: string
  meeting_start_time: string
  meeting_addr: string
  /** Who called it. They and those who won't come may have left the company since. */
  host: Person
  attendance: string
  content: string
  /** Who won't come, and why. */
  absent: { person: Person; remark: string }[]
  /** Pictures, after `img_url`. */
  summary: string[]
  resolution?: Resolution
}

interface Resolution {
  id: number
  title: string
  remark: string
  create_time: string
  update_time: string
  /** After `img_urls` and "/". */
  resolution_url: string
}

/**
 * The meetings of all companies in one list, filled by the loop at the end and by `callMeeting`.
 * Whatever reads it has to filter by `company_id`.
 */
const meetings: Meeting[] = []

/**
 * Both ids must match, so another company's meeting is refused just like one that doesn't exist.
 */
const meetingIn = ({ id: company_id }: Company, id: unknown) =>
  meetings.find((one) => one.id === Number(id) && one.company_id === company_id) ?? refuse('会议不存在')
/** An organ's meetings, the latest first. */
const meetingsOf = ({ id }: Company, type_id: unknown) =>
  meetings
    .filter((one) => one.company_id === id && one.type_id === Number(type_id))
    .sort((a, b) => (a.meeting_start_time < b.meeting_start_time ? 1 : -1))

/**
 * Compares text, not dates. That gives the order in time only while both sides are written alike,
 * from the year down to the seconds.
 */
const hasBegun = ({ meeting_start_time }: Meeting) => meeting_start_time <= daysAgo(0)
/**
 * 0 is still to come, 1 has begun but has no summary, 2 has one. A first uploaded summary
 * therefore moves a meeting from 1 to 2.
 */
const statusOf = (meeting: Meeting) => (hasBegun(meeting) ? (meeting.summary.length ? 2 : 1) : 0)

/**
 * What a list shows of a meeting. The host, the absent, the summary and the resolution are taken
 * out of the spread, because they hold whole persons or details; only the host's id and name and a
 * `result_type` of 3 for a resolution go back in. The time loses its seconds, so "14:00:00" is
 * shown as "14:00".
 */
const asMeeting = (meeting: Meeting) => {
  const { absent: _, host, summary, resolution, ...known } = meeting
  return {
    ...known,
    meeting_start_time: meeting.meeting_start_time.slice(0, 16),
    host_id: host.staff_id,
    host_name: asStaff(host).staff_name,
    meeting_status: statusOf(meeting),
    result_type: resolution ? 3 : 0,
  }
}

/** Only who called a meeting tells what came of it. */
function hostedBy({ person, company, fields }: Call, what: string) {
  const meeting = meetingIn(company, fields.id)
  // Compares the person objects themselves, not their ids, so `host` has to stay the very object
  // that calls are made with.
  if (meeting.host !== person) refuse(`抱歉！只有会议发起者才能上传${what}`)
  if (!hasBegun(meeting)) refuse('会议尚未开始')
  return meeting
}

/**
 * Adds a meeting to the shared list. The type of `known` leaves out the fields set here, since
 * `known` is spread last and would otherwise overwrite them.
 */
function callMeeting(host: Person, known: Omit<Meeting, 'id' | 'company_id' | 'host' | 'absent' | 'summary'>) {
  const { company_id } = host
  const made = { id: newId(), company_id, host, absent: [], summary: [], ...known }
  meetings.push(made)
  return made
}

export const calls: Calls = {
  'EnterpriseMeetingList/getOneMeeting': ({ company, fields }) => {
    const all = meetingsOf(company, fields.type_id)
    // The list runs from the latest to the earliest, so the last one not yet begun is the nearest:
    // of meetings in 30 and in 16 days, the one in 16. The history takes the three latest from the
    // front of the same order.
    const next = all.filter((meeting) => !hasBegun(meeting)).at(-1)
    return {
      start: next ? asMeeting(next) : {},
      history: all.filter(hasBegun).slice(0, 3).map(asMeeting),
    }
  },
  'EnterpriseMeetingList/index': ({ company, fields }) => ({
    data: meetingsOf(company, fields.type_id)
      .filter((meeting) => hasBegun(meeting) === (Number(fields.is_history) === 1))
      .map(asMeeting),
  }),
  'EnterpriseMeetingList/show': ({ person, company, fields }) => {
    // The `id` beside `data` is the caller's `staff_id`, not the meeting's. Those absent are named
    // from the stored person rather than looked up in the company, so they still appear after
    // leaving it.
    const meeting = meetingIn(company, fields.id)
    return {
      data: asMeeting(meeting),
      id: person.staff_id,
      apply_data: meeting.absent.map(({ person, remark }) => ({ ...asStaff(person), remark })),
    }
  },
  'EnterpriseMeetingList/create': ({ person, fields }) => {
    const { title, meeting_start_time, meeting_addr, trueType, content = '' } = fields
    // `trueType` counts from 1: "2" gives `ORGANS[1]`, the board. Nothing, or a number outside 1
    // to 4, finds no organ and is refused before the right is checked.
    const organ = ORGANS[Number(trueType) - 1] ?? refuse('请选择会议类型')
    may(person, organ)
    // The form sends minutes only, and ":00" makes the text comparable with the current time. The
    // running minute is already too late: at 14:30:20 a meeting for 14:30 is refused.
    if (`${meeting_start_time}:00` <= daysAgo(0)) refuse('会议时间不能早于当前时间')
    const when = { type_id: Number(trueType), meeting_start_time: `${meeting_start_time}:00` }
    callMeeting(person, { ...when, title, meeting_addr, content, attendance: '' })
    return { msg: '会议已发起' }
  },
  'EnterpriseMeetingList/isSure': ({ person, company, fields }) => {
    const meeting = meetingIn(company, fields.id)
    // Only members of the organ that meets can excuse themselves. `type_id` counts from 1, the
    // array from 0.
    may(person, ORGANS[meeting.type_id - 1])
    if (hasBegun(meeting)) refuse('会议已开始')
    if (meeting.absent.some((one) => one.person === person)) refuse('您已提交缺席说明')
    // One entry for each person at most, given the check above. An excuse without a reason is kept
    // as an empty remark.
    meeting.absent.push({ person, remark: fields.remark ?? '' })
    return { msg: '提交成功' }
  },
  'EnterpriseMeetingList/editSummary': (call) => {
    const meeting = hostedBy(call, '会议纪要')
    // Adds to the files that are there, so a summary can be uploaded in several calls.
    meeting.summary.push(...call.files.map(({ path }) => path))
    return { msg: '上传成功' }
  },
  'EnterpriseMeetingList/meetingResult': (call) => {
    const meeting = hostedBy(call, '会议决议')
    const { title, remark = '' } = call.fields
    if (!title) refuse('请输入决议标题')
    // A meeting gets one resolution, and a second is refused rather than put in its place.
    if (meeting.resolution) refuse('该会议已有决议', 2)
    const now = daysAgo(0)
    // Only the first file counts. A resolution without a file is allowed and has an empty address.
    const resolution_url = call.files[0]?.path ?? ''
    // Both times come from the same `now`, so a new resolution shows as not changed since.
    meeting.resolution = { id: newId(), title, remark, create_time: now, update_time: now, resolution_url }
    return { msg: '决议已上传' }
  },

  'EnterpriseMeetingResult/index': ({ company, fields }) => ({
    data: meetingsOf(company, fields.type_id)
      .flatMap(({ resolution }) => resolution ?? [])
      .sort((a, b) => (a.create_time < b.create_time ? -1 : 1)),
  }),
  'EnterpriseMeetingResult/show': ({ company, fields }) => ({
    data:
      meetings
        .filter(({ company_id }) => company_id === company.id)
        .flatMap(({ resolution }) => resolution ?? [])
        .find(({ id }) => id === Number(fields.id)) ?? refuse('决议不存在'),
  }),
}

export const changes: Changes = {
  'EnterpriseMeetingList/create': 'title meeting_start_time meeting_addr meetType trueType content other tk',
  'EnterpriseMeetingList/isSure': 'id remark tk',
  'EnterpriseMeetingList/editSummary': 'id tk',
  'EnterpriseMeetingList/meetingResult': 'id title remark result_type tk',
}

const PLACES = ['公司三楼会议室', '线上会议', '杭州市西湖区文澜会议中心 3 号厅']

/** What they meet for, and what comes of it, by organ; the first is still to come. */
const AGENDA: [title: string, content: string, resolution: string][][] = [
  [
    ['年度股东会', '审议年度董事会报告、财务决算报告和利润分配方案。', ''],
    ['临时股东会', '审议增资扩股事项。', ''],
    ['第三次股东会', '审议公司章程修改案。', '关于修改公司章程第十二条的决议'],
    ['第二次股东会', '审议财务预算报告。', '关于通过年度财务预算的决议'],
    ['第一次股东会', '选举董事和监事。', '关于选举董事会成员的决议'],
  ],
  [
    ['第四季度董事会', '讨论下一年度经营计划。', ''],
    ['第三季度董事会', '听取经营情况汇报。', ''],
    ['第二季度董事会', '讨论高管聘任事项。', '关于聘任副经理的决议'],
    ['第一季度董事会', '讨论厂房扩建方案。', '关于扩建二号厂房的决议'],
  ],
  [
    ['监事会会议', '检查公司财务。', ''],
    ['年度监事会', '审议年度监督报告。', '关于通过年度监督报告的决议'],
  ],
  [['经营例会', '安排下月工作。', '']],
]

/** The latest past meeting has no summary yet, the one before it no resolution. */
for (const company of companies.filter(({ id }) => id <= 211)) {
  // The position in `AGENDA` picks the organ from `ORGANS` and, plus 1, becomes the `type_id`.
  // Both arrays must keep the same order.
  for (const [place, agenda] of AGENDA.entries()) {
    const [host, ...others] = membersOf(company, ORGANS[place])
    // An organ without members has nobody to call a meeting, so it gets none.
    if (!host) continue
    agenda.forEach(([title, content, text], k) => {
      // The first meeting lies 16 days ahead, the others 5, 80, 155 and 230 days back: for k = 2,
      // 2 * 75 - 70 = 80.
      const days = k ? k * 75 - 70 : -16
      // Company, organ and position in one number: the board's third meeting at 208 is 208 * 1000
      // + 1 * 10 + 2 = 208012. Ten or more meetings for one organ would run into the next organ's
      // numbers.
      const id = company.id * 1000 + place * 10 + k
      // One day fewer ago, so the resolution is dated the day after its meeting.
      const create_time = daysAgo(days - 1, 11)
      // What a company looks at first has the number 1: a meeting that waits for its resolution, and a resolution.
      const isFirst = company.id === 208 && place === 1
      // Only the coming meeting has somebody absent, and only if the organ has a member besides
      // the host. Past ones count everybody but one as present, and at least one: five members
      // give 5 and 4, a single one gives 1 and 1. A resolution mostly shares its meeting's id, as
      // the two are looked up by separate calls.
      meetings.push({
        id: company.id === 208 && !place && k === 1 ? 1 : id,
        company_id: company.id,
        type_id: place + 1,
        title,
        content,
        meeting_addr: PLACES[k % PLACES.length],
        host,
        meeting_start_time: daysAgo(days, 14),
        attendance: k ? `应到 ${others.length + 1} 人，实到 ${Math.max(1, others.length)} 人` : '',
        absent: k || !others.length ? [] : [{ person: others[others.length - 1], remark: '当天在外地出差' }],
        summary: k > 1 ? [`documents/${title}纪要.pdf`] : [],
        resolution: text
          ? {
              id: isFirst && k === 2 ? 1 : id,
              title: text,
              remark: `${content}经表决，一致同意。`,
              create_time,
              update_time: create_time,
              resolution_url: k % 2 ? '' : `documents/${text}.pdf`,
            }
          : undefined,
      })
    })
  }
}
