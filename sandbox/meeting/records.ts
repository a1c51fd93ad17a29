/** How the calls of the app name what the world knows of a meeting. */
import { refuse } from '../server/calls'
import { committees } from '../world/committees'
import { companies } from '../world/companies/companies'
import { type Meeting, maySignIn, meetings, PLATFORMS, proposed, signInTime, stateOf } from '../world/meetings'
import { type Member, members } from '../world/members'

/** Also one that the organisation hasn't approved yet: its director and the committee see it. */
export const anyMeetingBy = (id: unknown) =>
  [...meetings, ...proposed].find((meeting) => meeting.id === Number(id)) ?? refuse('会议不存在')

export const isProposed = (meeting: Meeting) => proposed.includes(meeting)

/** Empty until a company, or a person, has been found. */
export const companyName = (id: number) => companies.find((company) => company.id === id)?.company_name ?? ''
export const trueName = (id: number) => members.find((member) => member.id === id)?.true_name ?? ''

/** What has been agreed for this member. */
export const flagsOf = (meeting: Meeting, { id }: Member) => ({
  is_apply: Number(meeting.applied.includes(id)),
  is_sign: Number(meeting.signedIn.includes(id)),
  is_code: Number(!maySignIn(meeting)),
  is_materiel: Number(meeting.supplied.includes(id)),
})

const timesOf = (meeting: Meeting) => ({
  apply_start_date: meeting.apply_time,
  apply_end_date: meeting.apply_end_time,
  sign_start_date: signInTime(meeting),
  sign_end_date: meeting.start_time,
  meet_start_date: meeting.start_time,
  meet_end_date: meeting.end_time,
})

/** All that any page shows of a meeting, but for what it calls by a name of its own. */
export const factsOf = (meeting: Meeting) => {
  const { id, title, province, city, district, meet_addr, sign_addr, max_person, create_time } = meeting
  const facts = { id, title, province, city, district, meet_addr, sign_addr, max_person, create_time }
  return { ...facts, ...timesOf(meeting), company_name: companyName(meeting.company_id) }
}

/** The director's id is that of the committee. */
export const committeeOf = (meeting: Meeting) => committees.find((committee) => committee.meeting === meeting)

export const platformOf = ({ platform_id }: Meeting) => PLATFORMS.find(({ id }) => id === platform_id)

const TYPES = { roadshow: 2, launch: 200, platform: undefined, director: undefined }

/** 1 while members sign in, 2 from the start on, 3 afterwards; nothing before, nor for one that is cancelled. */
const statusOf = (meeting: Meeting) =>
  ({ 'under way': 2, over: 3, open: Number(maySignIn(meeting)), planned: 0, cancelled: 0 })[stateOf(meeting)]

export const rowOf = (meeting: Meeting) => ({
  ...factsOf(meeting),
  type_id: TYPES[meeting.kind],
  sub_title: platformOf(meeting) && '平台会议',
  meeting_status: statusOf(meeting),
})
