/** Directors, the members who look for them, and the meetings that they launch. */
import { inYuan } from '../../src/common/text/amounts'
import { type Call, type Calls, type Changes, refuse } from '../server/calls'
import {
  applyAsDirector,
  type Committee,
  committeeBy,
  committees,
  directedBy,
  endOf,
  join,
  MARKET,
  ownCommittee,
  STAGES,
  servedBy,
  stageOf,
  workBy,
} from '../world/committees'
import { type Meeting, propose, stateOf } from '../world/meetings'
import { type Member, memberById } from '../world/members'
import { factsOf, trueName } from './records'

/**
 * The number sent is the position in STAGES, so putting that list in another order changes what
 * the app is told.
 */
const statusOf = (committee: Committee) => STAGES.indexOf(stageOf(committee))

/**
 * Planned and open both count as not yet begun.
 */
const STATES = { planned: 0, open: 0, 'under way': 1, over: 2, cancelled: 3 }
/** A committee without a meeting has an empty list in its place. */
const meetingOf = ({ meeting }: Committee) =>
  meeting ? { ...factsOf(meeting), true_name: trueName(meeting.director_id), status: STATES[stateOf(meeting)] } : []

/** Whatever began last: the member's own committee, or a place in somebody else's. */
function newestIdentity(member: Member) {
  // Only the first committee that directedBy brings is considered.
  const [own] = directedBy(member)
  // Newest place first. Times are compared as text, which needs the year first and a fixed width.
  const [served] = servedBy(member).sort((a, b) => b.place.create_time.localeCompare(a.place.create_time))
  // On equal times the member's own committee wins. It also wins when there is no place to compare
  // with.
  if (own && (!served || own.confirm_time >= served.place.create_time))
    return { type: 1, committee: own, id: own.id, title: own.title, confirm_time: own.confirm_time }
  // With neither, type 2 goes along with the refusal; otherwise type is 1 for the own committee
  // and 0 for a place.
  if (!served) refuse('暂无身份', 1, { type: 2 })
  const { place, committee } = served
  return { type: 0, committee, id: place.id, title: workBy(place.type_id).title, confirm_time: place.create_time }
}

/** The form has one field for the three names, with blanks between them. */
function regionOf(addr: string) {
  // Names that are missing become empty texts, so "A B" leaves the district empty.
  const [province = '', city = '', district = ''] = addr.split(' ')
  return { province, city, district }
}
/**
 * The day may run below 1 or past the end of the month, because Date carries it over: 3 March with
 * -5 is day -2, which is 26 February in a common year. The Swedish form writes year, month and day
 * with hyphens, as the input has them.
 */
const addDays = (day: string, count: number, hour: string) => {
  const [year, month, date] = day.split('-').map(Number)
  return `${new Date(year, month - 1, date + count).toLocaleDateString('sv')} ${hour}`
}

/**
 * Turns the form into a proposed meeting for the member's own committee. Everything is checked
 * before propose, and the outcome of the review comes back through the two functions handed to it.
 */
function launch({ fields, member }: Call) {
  const committee = ownCommittee(member)
  if (stageOf(committee) !== 'complete') refuse('当前不能发起会议')
  const { meet_start_date: day, addr, meet_addr, max_person, sign_addr, title } = fields
  // Day, region, address and size are required; title and sign_addr may be missing. "Not above 0"
  // also catches a size that is no number.
  if (!/^\d{4}-\d\d-\d\d$/.test(day ?? '') || !addr || !meet_addr || !(Number(max_person) > 0)) refuse('请完善相关信息')
  const today = new Date().toLocaleDateString('sv')
  const known = { ...regionOf(addr), meet_addr, sign_addr, max_person: Number(max_person) }
  // Applications open ten days from today and close five days before the meeting. Launched on 1
  // June for 30 June, they run from 11 to 25 June.
  committee.meeting = propose(
    member,
    {
      ...known,
      kind: 'director',
      title: title || `${committee.title}项目路演`,
      apply_time: addDays(today, 10, '09:00:00'),
      apply_end_time: addDays(day, -5, '18:00:00'),
      start_time: `${day} 14:00:00`,
      end_time: `${day} 17:00:00`,
    },
    {
      // Approval needs nothing more, as the committee already holds the meeting. A refusal takes
      // back both the stage and the meeting, so the director can launch again.
      passed: () => {},
      refused: () => Object.assign(committee, { stage: 'complete', meeting: undefined }),
    },
  )
  // Comes after propose, so if that throws, the committee is still complete and has no new
  // meeting.
  committee.stage = 'launched'
  return { msg: '会议已发起，请等待审核' }
}

/**
 * The id is the committee's, while name, mobile and picture are its director's. The calls that
 * show or join a committee expect this id.
 */
const listed = (committee: Committee) => {
  const { true_name, mobile, avatar_img } = memberById(committee.client_id)
  return { id: committee.id, true_name, mobile, avatar_img }
}
/**
 * Members can find a committee from the time its director is accepted until it has ended or been
 * cancelled.
 */
const isSought = (committee: Committee) => !['applied', 'ended', 'cancelled'].includes(stageOf(committee))

/** What the organisation gives a director once their meeting is over. */
const awardsOf = (committee: Committee) =>
  stageOf(committee) === 'ended' ? { cents: 200_000, basic: 2000, more: 10 * applicants(committee.meeting) } : undefined
/**
 * Counts those who applied, whether or not they came; no meeting counts as 0.
 */
const applicants = (meeting?: Meeting) => meeting?.applied.length ?? 0

export const calls: Calls = {
  'sappUrl/mczjapp/MczjDirectorConfirm/newestInfo': ({ member }) => {
    // The committee is taken out here so that it is not sent whole inside iden_info.
    const { type, committee, ...info } = newestIdentity(member)
    return {
      type,
      iden_info: { ...info, status: statusOf(committee), end_date_time: endOf(committee) },
      meet_data: meetingOf(committee),
    }
  },
  'sappUrl/mczjapp/MczjDirectorConfirm/getDirectorInfo': ({ member }) => {
    const own = directedBy(member)
    // Having no committee is a refusal, not an empty list.
    if (!own.length) refuse('您还没有申请筹备主任')
    return {
      data: own.map((it) => ({ id: it.id, title: it.title, create_time: it.create_time, status: statusOf(it) })),
    }
  },
  'sappUrl/mczjapp/MczjDirectorConfirm/index': ({ member }) => {
    applyAsDirector(member)
    return { msg: '申请已提交，请等待审核' }
  },
  'sappUrl/mczjapp/MczjDirectorConfirm/createMeet': launch,
  'sappUrl/mczjapp/MczjDirectorConfirm/directorSeeDirector': ({ fields }) => {
    // Before the end awardsOf brings undefined, and the defaults turn that into zeros. After a
    // meeting with 30 applicants the director gets 2,000 yuan and 2000 + 300 = 2300 shares.
    const { cents = 0, basic = 0, more = 0 } = awardsOf(committeeBy(fields.director_id)) ?? {}
    return { data: { money: inYuan(cents), stock_num_jc: basic, stock_num_jx: more, stock_num: basic + more } }
  },

  'sappUrl/mczjapp/NewMczjDirectorConfirm/getDirectorlist': ({ fields }) => {
    // A missing word becomes an empty text, which every name contains, so all sought committees
    // are listed.
    const word = `${fields.n_m ?? ''}`.trim()
    const data = committees.filter(isSought).map(listed)
    const found = data.filter(({ true_name, mobile }) => true_name.includes(word) || mobile.includes(word))
    // Finding nobody is answered as a refusal, so the app never gets an empty list from here.
    return found.length ? { data: found } : refuse('查询不到数据')
  },
  'sappUrl/mczjapp/NewMczjDirectorConfirm/getDirectorListShow': ({ fields, member }) => {
    const committee = committeeBy(fields.id)
    // Holding any place in the committee counts as having applied, whichever work it is for.
    const isIn = committee.places.some(({ client_id }) => client_id === member.id)
    return { is_apply: Number(isIn), meet_data: meetingOf(committee) }
  },
  'sappUrl/mczjapp/NewMczjDirectorConfirm/applyMember': ({ fields, member }) => {
    // Whoever comes by this way joins for MARKET; the request cannot name another work.
    join(committeeBy(fields.id), member, MARKET)
    return { msg: '申请成功' }
  },
}

/**
 * The empty text belongs to a handler that reads no fields: applying as director needs only the
 * member.
 */
export const changes: Changes = {
  'sappUrl/mczjapp/MczjDirectorConfirm/index': '',
  'sappUrl/mczjapp/MczjDirectorConfirm/createMeet': 'meet_start_date addr meet_addr max_person sign_addr title',
  'sappUrl/mczjapp/NewMczjDirectorConfirm/applyMember': 'id',
}
