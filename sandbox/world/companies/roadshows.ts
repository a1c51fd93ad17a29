/**
 * Companies at roadshows. A company applies once, the organisation looks at its papers, and then it can enrol in one open
 * roadshow. Whoever called that chooses one of the enrolled companies: the application of the chosen one is used up, the
 * others can enrol elsewhere. The meetings themselves stand in `meetings.ts`.
 */
import { newId } from '../../basics/draws'
import { refuse } from '../../basics/refusal'
import { daysAgo, daysSince } from '../../basics/times'
import { photo } from '../../pictures/drawings'
import { isOpen, type Meeting, meetingBy, meetings } from '../meetings'
import { review } from '../reviews'
import { type Company, companyBy } from './companies'
import { companyOf, holdersOf, may, memberBehind, type Person } from './people'

/** An application to present the company at a roadshow. */
export interface RoadshowApplication {
  id: number
  company_id: number
  title: string
  /** Whether the company pays the fee itself; else it is advanced. */
  isSelfPaid: boolean
  /** The business plan, after `img_url`, and the proof of payment or the agreement to advance the fee. */
  plan: string[]
  papers: string[]
  /** What it will show at the meeting, reviewed once all else has passed; '' for none yet. */
  slides: string
  /** What the organisation looks at, or has decided last. */
  review: 'papers' | 'slides'
  state: 'waiting' | 'passed' | 'refused' | 'cancelled'
  /** The organisation has the fee, or the company's word for one that is advanced. */
  isPaid: boolean
  create_time: string
}

export interface Enrolment {
  id: number
  /** The meeting's. */
  detail_id: number
  company_id: number
  application_id: number
  /** Who comes. */
  true_name: string
  mobile: string
  create_time: string
}

export const roadshowApplications: RoadshowApplication[] = []
export const enrolments: Enrolment[] = []

/** A company's, newest first. */
export const roadshowApplicationsOf = ({ id }: Company) =>
  roadshowApplications.filter(({ company_id }) => company_id === id)
export const enrolmentsIn = ({ id }: Meeting) => enrolments.filter(({ detail_id }) => detail_id === id)
/** A company's trips, newest first. */
export const tripsOf = ({ id }: Company) =>
  enrolments
    .filter(({ company_id }) => company_id === id)
    .map((enrolment) => ({ enrolment, meeting: meetingBy(enrolment.detail_id) }))

/** Roadshows that companies can still enrol in: nobody has been chosen yet. */
export const openRoadshows = () =>
  meetings.filter((meeting) => meeting.kind === 'roadshow' && !meeting.company_id && isOpen(meeting))

/** What an application is good for: not yet used, enrolled somewhere, used up, or void because it never passed. */
export function useOf({ id, company_id, state }: RoadshowApplication): 'free' | 'enrolled' | 'used' | 'void' {
  if (state === 'refused' || state === 'cancelled') return 'void'
  const chosenBy = enrolments
    .filter(({ application_id }) => application_id === id)
    .map(({ detail_id }) => meetingBy(detail_id))
    .filter(({ isCancelled }) => !isCancelled)
    .map((meeting) => meeting.company_id)
  return chosenBy.includes(company_id) ? 'used' : chosenBy.includes(0) ? 'enrolled' : 'free'
}

/** With which it can enrol. */
export const freeApplicationsOf = (company: Company) =>
  roadshowApplicationsOf(company).filter((one) => one.state === 'passed' && useOf(one) === 'free')

/** One application at a time waits for the organisation. */
export const mayApply = (company: Company) =>
  company.certification === 'passed' && roadshowApplicationsOf(company).every(({ state }) => state !== 'waiting')

export function applyForRoadshow(
  person: Person,
  known: Pick<RoadshowApplication, 'title' | 'isSelfPaid' | 'plan' | 'papers'> & Partial<RoadshowApplication>,
): RoadshowApplication {
  may(person, 'legal representative')
  const company = companyOf(person)
  if (!mayApply(company)) refuse(company.certification === 'passed' ? '您的路演申请正在审核' : '您的企业尚未完成认证')
  const made: RoadshowApplication = {
    id: newId(),
    company_id: company.id,
    state: 'waiting',
    create_time: daysAgo(0),
    slides: '',
    review: 'papers',
    isPaid: false,
    ...known,
  }
  roadshowApplications.unshift(made)
  const facts = { 企业: company.company_name, 路演费用: made.isSelfPaid ? '自费' : '垫付' }
  const sendBack = () => void Object.assign(made, { state: 'refused' })
  const pass = () => void Object.assign(made, { state: 'passed', isPaid: made.isSelfPaid })
  review(memberBehind(person), '路演意向申请', facts, {
    pass() {
      if (!made.slides) return pass()
      made.review = 'slides'
      review(memberBehind(person), '路演会议PPT', facts, { pass, sendBack })
    },
    sendBack,
  })
  return made
}

/** The company signs that it will pay back what was advanced. */
export function confirmCost(person: Person, application: RoadshowApplication) {
  may(person, 'legal representative')
  if (application.isPaid) refuse('费用已确认')
  const facts = { 企业: companyOf(person).company_name, 路演申请: application.title }
  review(memberBehind(person), '路演费用确认', facts, {
    pass: () => void Object.assign(application, { isPaid: true }),
    sendBack: () => {},
  })
}

/** `enrol(person, meeting, { true_name, mobile })`: a free application of the company goes along, a certain one if named. */
export function enrol(
  person: Person,
  meeting: Meeting,
  contact: Pick<Enrolment, 'true_name' | 'mobile'>,
  application_id?: number,
): Enrolment {
  may(person, 'legal representative')
  const company = companyOf(person)
  if (!openRoadshows().includes(meeting)) refuse('当前不在报名时间')
  if (enrolmentsIn(meeting).some(({ company_id }) => company_id === company.id)) refuse('您的企业已报名')
  const application = freeApplicationsOf(company).find(({ id }) => !application_id || id === application_id)
  if (!application) return refuse('请先提交路演意向申请，审核通过后再报名')
  const made: Enrolment = {
    id: newId(),
    detail_id: meeting.id,
    company_id: company.id,
    application_id: application.id,
    true_name: contact.true_name,
    mobile: contact.mobile,
    create_time: daysAgo(0),
  }
  enrolments.unshift(made)
  return made
}

/** Who called a roadshow matches one of its companies, and one of the lecturers who signed up, to it: once. */
export function match(meeting: Meeting, company_id: number, lecturer_id: number) {
  if (meeting.company_id) refuse('该会议已匹配企业')
  if (!enrolmentsIn(meeting).some((one) => one.company_id === company_id)) refuse('该企业未报名')
  if (!meeting.lecturers.includes(lecturer_id)) refuse('该讲师未报名')
  Object.assign(meeting, { company_id, lecturer_id })
}

/** What went before: an application, and where the company enrolled with it, newest first. */
function remember(
  company: Company,
  id: number,
  enrolled: Meeting[] = [],
  decision: Pick<RoadshowApplication, 'state' | 'review'> = { state: 'passed', review: 'papers' },
) {
  const { true_name, mobile } = memberBehind(holdersOf(company, 'legal representative')[0])
  const [company_id, days] = [company.id, daysSince(enrolled.at(-1)?.create_time ?? daysAgo(30 * id))]
  const isSelfPaid = id % 2 === 1
  const known = { id, company_id, title: `${company.company_name}路演申请`, isSelfPaid, ...decision }
  const papers = { plan: [photo(id)], papers: [photo(id + 1)], slides: decision.review === 'slides' ? photo(id) : '' }
  const isPaid = isSelfPaid && decision.state === 'passed'
  roadshowApplications.push({ ...known, ...papers, isPaid, create_time: daysAgo(days, 10) })
  for (const meeting of enrolled) {
    const create_time = daysAgo(Math.max(daysSince(meeting.create_time) - 2, 0), 10)
    const place = { id: enrolments.length + 1, detail_id: meeting.id, company_id, application_id: id }
    enrolments.push({ ...place, true_name, mobile, create_time })
  }
}

// 212 and 219 wait for whoever called the next roadshow to choose one of them.
remember(companyBy(212), 5, [meetingBy(19)])
remember(companyBy(219), 6, [meetingBy(19)])
// 208 has been chosen once. With another application it has enrolled in vain, so it can still use that.
remember(companyBy(208), 1, [meetingBy(17)])
remember(companyBy(208), 2, [15, 50, 51, 52, 53, 54, 55].map(meetingBy))
remember(companyBy(208), 3, [], { state: 'refused', review: 'slides' })
remember(companyBy(208), 4, [], { state: 'cancelled', review: 'papers' })
meetings
  .filter(({ id, kind, company_id }) => id !== 17 && kind !== 'platform' && company_id)
  .forEach((meeting) => {
    remember(companyBy(meeting.company_id), 100 + meeting.id, [meeting])
  })
