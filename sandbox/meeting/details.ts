/** What a member does with a meeting: look, apply, sign in, get the material. Directors report theirs. */
import { type Call, type Calls, type Changes, refuse } from '../server/calls'
import { committeeBy, committees, placeBy, workBy } from '../world/committees'
import { hasPassed } from '../world/exams'
import { apply, type Meeting, meetingBy, meetingByCode, signIn, stateOf, withdraw } from '../world/meetings'
import { memberById } from '../world/members'
import { anyMeetingBy, committeeOf, factsOf, flagsOf, isProposed, platformOf, trueName } from './records'

/** 0 under review, 1 approved, 2 ended. */
const statusOf = (meeting: Meeting) => (isProposed(meeting) ? 0 : stateOf(meeting) === 'over' ? 2 : 1)

/**
 * The director_id sent here is the id of the committee, not of a member as in meeting.director_id;
 * it is 0 when the meeting has no committee. The reports go out as one text with commas between
 * the paths, empty when there are none.
 */
const directorMeeting = (meeting: Meeting, member: Call['member']) => ({
  data: {
    ...factsOf(meeting),
    ...flagsOf(meeting, member),
    status: statusOf(meeting),
    true_name: trueName(meeting.director_id),
    director_id: committeeOf(meeting)?.id ?? 0,
    file_report: meeting.reports.join(','),
  },
})

/** Whoever signs in shows this code to the organisation, also for the material. */
const ownCode = (meeting: Meeting, { id }: Call['member']) =>
  meeting.applied.includes(id) ? { data: `member:${meeting.id}:${id}` } : refuse('您尚未报名该会议')

/** Brings the number of a kind of work, or the id of somebody's place in a committee or of their own committee. */
function workOf(type: unknown) {
  // Nothing comes back for a committee's id, nor for 0, a missing value or text that is no number.
  // Committees are asked first, so their ids must stay clear of the numbers of works and the ids
  // of places.
  if (committees.some(({ id }) => id === Number(type)) || !Number(type)) return
  // Works are numbered up to 8: "3" is work 3 itself, while 12 is taken for a place, whose work is
  // looked up.
  return Number(type) > 8 ? placeBy(type).place.type_id : Number(type)
}
/**
 * The name is also the name of the file, so changing a title changes the path that is asked for.
 */
const courseware = (name: string) => ({ material_name: name, material_url: `documents/${name}.pdf` })

const signed = { msg: '签到成功' }
const LECTURER_EXAM = 11
/**
 * Goes with the refusal in join, so that the app can tell this case from other refusals and offer
 * the exchange.
 */
const NO_TICKET = 2

/**
 * Shared by the pages of joined and past meetings. lector_sign says whether the member has offered
 * to be the lecturer, not whether they were chosen: the one chosen is lector_name.
 */
const roadshow = (meeting: Meeting, member: Call['member']) => {
  // The contact shown is the director of the meeting, not the member who asks.
  const { true_name: client_name, mobile } = memberById(meeting.director_id)
  return {
    ...factsOf(meeting),
    ...flagsOf(meeting, member),
    client_name,
    mobile,
    number: meeting.applied.length,
    lector_name: trueName(meeting.lecturer_id),
    lector_sign: Number(meeting.lecturers.includes(member.id)),
    // Lecturers are sought until there is one.
    verify_status: meeting.lecturer_id ? 5 : 4,
    meeting_status: stateOf(meeting) === 'over' ? 3 : 1,
  }
}

/**
 * Serves both calls below that apply for a meeting by detail_id. A launch also needs a ticket,
 * found in the same admitted list that the ticket shop shows as is_exist; without one the member
 * is refused before apply, so nothing is recorded. Other kinds go straight to apply.
 */
function join({ fields, member }: Call) {
  const meeting = meetingBy(fields.detail_id)
  if (meeting.kind === 'launch' && !meeting.admitted.includes(member.id))
    refuse('您还没有该发布会的入场券，是否前往兑换？', NO_TICKET)
  apply(meeting, member)
  return { msg: '报名成功' }
}

export const calls: Calls = {
  'sappUrl/mczjapp/MczjDirectorConfirm/getMeetShowInfo': ({ fields, member }) =>
    directorMeeting(anyMeetingBy(fields.id), member),
  'sappUrl/mczjapp/MczjDirectorConfirm/getMeetShow': ({ fields, member }) =>
    directorMeeting(committeeBy(fields.id).meeting ?? refuse('您还未发起会议'), member),
  'sappUrl/mczjapp/MczjDirectorConfirmFile/getFile': ({ fields }) => {
    const work = workOf(fields.type)
    // Two papers are for everybody, the handbook only for a known work. With type "0", work is
    // undefined and flatMap drops that entry, leaving two files; with "3" there are three.
    return {
      data: ['路演流程与分工', '项目介绍课件', work && `${workBy(work).title}工作手册`]
        .flatMap((it) => it || [])
        .map(courseware),
    }
  },
  'sappUrl/mczjapp/MczjDirectorConfirm/showQR': ({ fields }) => ({
    data: `codes/${anyMeetingBy(fields.meet_id).id}.png`,
  }),
  'sappUrl/mczjapp/MczjDirectorConfirm/apply': ({ fields, member }) => {
    // Unlike join, this asks for no ticket and leaves all checks to apply.
    apply(meetingBy(fields.id), member)
    return { msg: '报名成功' }
  },
  'sappUrl/mczjapp/MczjDirectorConfirm/cancelApply': ({ fields, member }) => {
    withdraw(meetingBy(fields.id), member)
    return { msg: '已取消报名' }
  },
  'sappUrl/mczjapp/MczjDirectorConfirm/meetSign': ({ fields, member }) => {
    // No meeting id is sent: the scanned code itself says which meeting it is.
    signIn(meetingByCode(fields.code), member)
    return signed
  },
  'sappUrl/mczjapp/MczjDirectorConfirm/scanKey': ({ fields, member }) => ownCode(meetingBy(fields.meet_id), member),
  'sappUrl/mczjapp/MczjDirectorConfirm/fileReport': ({ fields, files, member }) => {
    const meeting = anyMeetingBy(fields.meet_id)
    // Both refusals throw, so the reports of the meeting are untouched unless its director sends
    // at least one file.
    if (meeting.director_id !== member.id) refuse('只有会议筹委会主任可以上传报备文件')
    if (!files.length) refuse('请先选择文件')
    // Replaces the earlier reports, it does not add to them: after two files and then one, a
    // single path is left.
    meeting.reports = files.map(({ path }) => path)
    return { msg: '上传成功' }
  },

  'sappUrl/tavoapp/PublicPlatformMeet/show': ({ fields, member }) => {
    const meeting = meetingBy(fields.id)
    // A meeting that belongs to no platform is answered as if it did not exist.
    if (!platformOf(meeting)) refuse('会议不存在')
    return { data: { ...factsOf(meeting), ...flagsOf(meeting, member) } }
  },
  'sappUrl/tavoapp/PublicPlatformMeet/meetApply': ({ fields, member }) => {
    apply(meetingBy(fields.id), member)
    return { msg: '报名成功' }
  },
  'sappUrl/tavoapp/PublicPlatformMeet/scanKey': ({ fields, member }) => ownCode(meetingBy(fields.meet_id), member),

  'sappUrl/tavoapp/JoinMeeting/show': ({ fields, member }) => {
    const meeting = meetingBy(fields.id)
    const data = roadshow(meeting, member)
    // The answer has two shapes. A launch comes directly under data; any other meeting sits one
    // level deeper, beside the ratings that this member has given. Ratings by others are left out.
    if (meeting.kind === 'launch') return { data }
    return { data: { data, assess_data: meeting.ratings.filter(({ client_id }) => client_id === member.id) } }
  },
  'sappUrl/tavoapp/HistoryMeeting/show': ({ fields, member }) => ({ data: roadshow(meetingBy(fields.id), member) }),
  'sappUrl/mczjapp/MeetingDetail/lectorApply': ({ fields, member }) => {
    // This is the meeting's own array, not a copy, so the push below changes the meeting.
    const { lecturers } = meetingBy(fields.detail_id)
    if (!hasPassed(member, LECTURER_EXAM)) refuse('您还没有讲师资格')
    // Keeps each member in the list at most once.
    if (lecturers.includes(member.id)) refuse('您已报名讲师')
    lecturers.push(member.id)
    return { msg: '讲师报名成功，请等待安排' }
  },
  'sappUrl/mczjapp/MeetingDetail/roadMeetApply': join,
  'sappUrl/mczjapp/MeetingDetail/appMeetApply': join,
  'sappUrl/mczjapp/MeetingDetail/qrSign': ({ fields, member }) => {
    signIn(meetingByCode(fields.code), member)
    return signed
  },
  'sappUrl/mczjapp/MeetingDetail/scanKey': ({ fields, member }) => ownCode(meetingBy(fields.detail_id), member),
  'sappUrl/tavoapp/JoinMeeting/assess': ({ fields, member }) => {
    const meeting = meetingBy(fields.id)
    // Turned into numbers before anything is compared: ratings are stored as numbers and matched
    // with ===, so "2" as text would never be found again.
    const [type_id, scores] = [Number(fields.type_id), Number(fields.scores)]
    // Signing in is the condition, having applied is not enough.
    if (!meeting.signedIn.includes(member.id)) refuse('签到后才能评估')
    // One rating for each type_id: a member may rate types 1 and 2 of the same meeting, but
    // neither of them twice.
    if (meeting.ratings.some((it) => it.client_id === member.id && it.type_id === type_id)) refuse('您已评估')
    // Written as "not within" so that NaN is refused too, since it fails both comparisons. 0 and
    // 10 are allowed, 11 is not.
    if (!(scores >= 0 && scores <= 10)) refuse('请给出0到10分')
    meeting.ratings.push({ client_id: member.id, type_id, scores })
    return { msg: '评估成功，谢谢您的反馈' }
  },
}

export const changes: Changes = {
  'sappUrl/mczjapp/MczjDirectorConfirm/apply': 'id',
  'sappUrl/mczjapp/MczjDirectorConfirm/cancelApply': 'id',
  'sappUrl/mczjapp/MczjDirectorConfirm/meetSign': 'code',
  'sappUrl/mczjapp/MczjDirectorConfirm/fileReport': 'meet_id',
  'sappUrl/tavoapp/PublicPlatformMeet/meetApply': 'id',
  'sappUrl/mczjapp/MeetingDetail/lectorApply': 'detail_id',
  'sappUrl/mczjapp/MeetingDetail/roadMeetApply': 'detail_id',
  'sappUrl/mczjapp/MeetingDetail/appMeetApply': 'detail_id',
  'sappUrl/mczjapp/MeetingDetail/qrSign': 'code location',
  'sappUrl/tavoapp/JoinMeeting/assess': 'id type_id scores',
}
