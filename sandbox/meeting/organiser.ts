/** Roadshows for who has called them: how far each is, and who wants to come. */
import { type Calls, type Changes, pageOf, refuse } from '../server/calls'
import { enrolmentsIn, match } from '../world/companies/roadshows'
import { type Meeting, meetingBy, meetings, proposed, stateOf } from '../world/meetings'
import { type Member, memberById } from '../world/members'
import { companyName, rowOf } from './records'

/**
 * For meetings that are neither refused nor still proposed; progressOf gives those 7 and 0.
 */
const STATES = { planned: 1, open: 1, 'under way': 4, over: 5, cancelled: 6 }

function progressOf(meeting: Meeting & { isRefused?: boolean }) {
  // Refused is asked first, because such a meeting would otherwise show as waiting if it still
  // stood among the proposed ones.
  if (meeting.isRefused) return { verify_status: 7, meeting_status: 7 }
  if (proposed.includes(meeting)) return { verify_status: 0, meeting_status: 0 }
  return { verify_status: 4, meeting_status: STATES[stateOf(meeting)] }
}

const contactOf = (id: number) => {
  const { true_name, mobile } = memberById(id)
  return { true_name, mobile }
}

/** All who want to come, or who has been chosen. */
function guestsOf(meeting: Meeting) {
  const { company_id, lecturer_id, lecturers, kind } = meeting
  const enrolled = enrolmentsIn(meeting).map((it) => ({ ...it, company_name: companyName(it.company_id) }))
  // A roadshow without a company is still choosing: is_select is 0, and company and js are lists
  // of candidates.
  if (!company_id && kind === 'roadshow') {
    const js = lecturers.map((id) => ({ id, lector_id: id, type_name: '企业讲师', ...contactOf(id) }))
    return { is_select: 0, company: enrolled, js }
  }
  // Once chosen, or for a launch, both are single objects instead. They are empty when the company
  // is not among the enrolled ones or there is no lecturer.
  const company = enrolled.find((it) => it.company_id === company_id) ?? {}
  return { is_select: 1, company, js: lecturer_id ? contactOf(lecturer_id) : {} }
}

/**
 * Proposed meetings are included so that organisers also see what awaits a decision. The new array
 * keeps the sorting away from both sources. Newest comes first by the true create_time, which the
 * index call overwrites only afterwards.
 */
const managedBy = ({ id }: Member) =>
  [...proposed, ...meetings]
    .filter(({ kind, director_id }) => director_id === id && (kind === 'roadshow' || kind === 'launch'))
    .sort((a, b) => b.create_time.localeCompare(a.create_time))

export const calls: Calls = {
  'sappUrl/tavoapp/MeetingManage/index': ({ fields, member }) => ({
    data: pageOf(managedBy(member), fields.page, 6).map((meeting) => ({
      ...rowOf(meeting),
      ...contactOf(meeting.director_id),
      ...progressOf(meeting),
      ...guestsOf(meeting),
      create_time: meeting.start_time, // the list calls it the meeting's time
    })),
  }),
  'sappUrl/tavoapp/MeetingManage/create': ({ fields, member }) => {
    // The data field is a list, of which only the first entry is read.
    const [{ detail_id, company_id, lector_id }] = fields.data ?? [{}]
    const meeting = meetingBy(detail_id)
    // Stands before match, so only the member who called the meeting can choose its company and
    // lecturer.
    if (meeting.director_id !== member.id) refuse('您不能管理该会议')
    match(meeting, Number(company_id), Number(lector_id))
    return { msg: '已匹配企业和讲师' }
  },
}

export const changes: Changes = {
  'sappUrl/tavoapp/MeetingManage/create': 'data',
}
