/** A company at roadshows: its applications, the meetings that it can enrol in, and its trips. */
import { newId } from '../basics/draws'
import { type Calls, type Changes, pageOf, refuse } from '../server/calls'
import { pdf } from '../server/pdf'
import { send } from '../server/sending'
import type { Subsystem } from '../server/subsystem'
import type { Company } from '../world/companies/companies'
import { companyOf, may, memberBehind, personBy } from '../world/companies/people'
import {
  applyForRoadshow,
  enrol,
  enrolmentsIn,
  mayApply,
  openRoadshows,
  type RoadshowApplication,
  roadshowApplicationsOf,
  tripsOf,
  useOf,
} from '../world/companies/roadshows'
import { type Meeting, meetingBy, meetings, stateOf } from '../world/meetings'
import { memberById } from '../world/members'

/**
 * Shared by the applications, the meetings and the past trips.
 */
const PAGE = 6
/**
 * The numbers that go out as `is_verify`; 3 isn't used. The `Record` type makes the compiler ask
 * for a number when a state is added.
 */
const REVIEWS: Record<RoadshowApplication['state'], number> = { waiting: 0, passed: 1, refused: 2, cancelled: 4 }
/**
 * The place is the number sent as `state`: free 0, enrolled 1, used 2, void 3. A word from `useOf`
 * that is missing here would go out as -1.
 */
const USES = ['free', 'enrolled', 'used', 'void']
/**
 * The same for `meeting_status`, with the words of `stateOf`: a meeting under way is 2.
 */
const STATES = ['planned', 'open', 'under way', 'over', 'cancelled']

/**
 * An id of 0 means that nobody is named, and gives an empty name without a lookup.
 */
const nameOf = (id: number) => (id ? memberById(id).true_name : '')

const meetingRow = (meeting: Meeting) => {
  // The address is put together from city, district and street; the province goes out separately.
  const { city, director_id, district, end_time, id, lecturer_id, max_person, province, start_time, title } = meeting
  return {
    id,
    title,
    province,
    max_person,
    meeting_status: STATES.indexOf(stateOf(meeting)),
    meet_start_date: start_time,
    meet_end_date: end_time,
    staff_name: nameOf(director_id),
    lector_name: nameOf(lecturer_id),
    meet_addr: `${city}${district}${meeting.meet_addr}`,
  }
}

/** The business plan comes first, under an id that brings the rest to it. */
const plans = new Map<number, { company: Company; plan: string[] }>()

export const calls: Calls = {
  'EnterpriseRoadshowApplication/addBegin': ({ company, person }) => {
    // Fills in the form beforehand. The Swedish locale is used for its date format,
    // year-month-day, in local time.
    const { mobile, true_name } = memberBehind(person)
    return {
      data: {
        company_name: company.company_name,
        true_name,
        mobile,
        time: new Date().toLocaleDateString('sv'),
        danwei: '沐辰之家信息服务有限公司',
        zh: '6200000000000208',
        bank: '澄湖银行杭州分行',
      },
    }
  },
  'sappUrl/vbqwapp/EnterpriseRoadshowApplication/create': ({ company, fields, files, person }) => {
    may(person, 'legal representative')
    // Holds for both steps, the plan and the papers.
    if (!mayApply(company)) refuse('您的路演申请正在审核')
    const pictures = files.map(({ path }) => path)
    if (!pictures.length) refuse('请选择上传的图片')
    // The first step usually comes without an id and gets a new one, which the answer returns for
    // the second step. Text that isn't a number also leads to a new id.
    const id = Number(fields.id) || newId()
    if (`${fields.type}` === '1') {
      // Sending the plan again under the same id replaces the earlier one.
      plans.set(id, { company, plan: pictures })
      return { id, msg: '上传成功' }
    }
    const begun = plans.get(id)
    // Refuses an id without a plan, and one whose plan another company has uploaded.
    if (begun?.company !== company) return refuse('请先上传商业计划书')
    const title = `${company.company_name}路演申请`
    applyForRoadshow(person, { id, title, isSelfPaid: `${fields.is_pay}` === '1', plan: begun.plan, papers: pictures })
    // Comes after the application, so that the plan is still there if that is refused. Afterwards
    // the id needs a new plan.
    plans.delete(id)
    return { id, msg: '提交成功，请等待审核' }
  },
  'sappUrl/vbqwapp/EnterpriseRoadshowApplication/index': ({ company, fields }) => ({
    level: Number(mayApply(company)),
    data: pageOf(roadshowApplicationsOf(company), fields.page, PAGE).map((application) => ({
      create_time: application.create_time,
      is_verify: REVIEWS[application.state],
      state: USES.indexOf(useOf(application)),
    })),
  }),

  'EnterpriseRoadshowApplication/meetingList': ({ company, fields }) => {
    // Lists every roadshow, those that are closed for enrolment included; `is_select` is 1 for the
    // closed ones and 0 for the open ones.
    const roadshows = meetings.filter(({ kind }) => kind === 'roadshow')
    return {
      data: pageOf(roadshows, fields.page, PAGE).map((meeting) => ({
        ...meetingRow(meeting),
        is_join: Number(enrolmentsIn(meeting).some(({ company_id }) => company_id === company.id)),
        is_select: Number(!openRoadshows().includes(meeting)),
      })),
    }
  },
  'EnterpriseRoadshowApplication/addRoadShow': ({ fields, person }) => {
    const { id, mobile, true_name } = fields
    if (!true_name || !mobile) refuse('信息输入不完整')
    enrol(person, meetingBy(id), { true_name, mobile })
    return { msg: '报名成功' }
  },
  'EnterpriseRoadshowApplication/historry': ({ company, fields }) => {
    // Name and mobile are those given at enrolment, which needn't be the member's own. Cancelled
    // meetings count as past.
    const trips = tripsOf(company).map(({ enrolment: { mobile, true_name }, meeting }) => ({
      isPast: ['over', 'cancelled'].includes(stateOf(meeting)),
      row: { ...meetingRow(meeting), enterprise_id: meeting.company_id, true_name, mobile },
    }))
    // Splits the trips by the flag worked out above, so each one lands in exactly one of the two
    // lists.
    const rows = (past: boolean) => trips.filter(({ isPast }) => isPast === past).map(({ row }) => row)
    // Just the past trips are paged; the current ones come whole with each page.
    return { now: rows(false), history: pageOf(rows(true), fields.page, PAGE), my_company_id: company.id }
  },
}

export const changes: Changes = {
  'sappUrl/vbqwapp/EnterpriseRoadshowApplication/create': 'tk type is_pay id',
  'EnterpriseRoadshowApplication/addRoadShow': 'tk id true_name mobile',
}

export const routes: Subsystem['routes'] = {
  'sappUrl/vbqwapp/EnterpriseRoadshowApplication/agreement_finish': (request, response) => {
    // `request.url` holds only path and query, and `URL` needs a base to read them. The host in it
    // plays no part.
    const { searchParams } = new URL(request.url ?? '', 'http://sandbox/')
    // A route gets the bare request and no `person` as the calls do, so the company is found
    // through `tk`.
    const { company_name } = companyOf(personBy(searchParams.get('tk') ?? ''))
    const lines = [`企业：${company_name}`, '本企业确认由平台垫付本次路演费用，并在路演结束后归还。', '', '签章：']
    send(request, response, '费用垫付确认函.pdf', pdf('费用垫付确认函', ...lines))
  },
}
