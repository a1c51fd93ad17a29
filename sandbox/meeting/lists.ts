/** Lists of meetings, each from the one that comes soonest to the oldest. */
import { type Calls, pageOf } from '../server/calls'
import { type Meeting, meetingBy, meetings, PLATFORMS, prizeOf, stateOf } from '../world/meetings'
import { type Member, memberById } from '../world/members'
import { rowOf } from './records'

/**
 * Cancelled meetings go with those that are over, in the filters and in the order of the lists.
 */
const isOver = (meeting: Meeting) => ['over', 'cancelled'].includes(stateOf(meeting))
const isDirectors = ({ kind }: Meeting) => kind === 'director'
const isShow = ({ kind }: Meeting) => kind === 'roadshow' || kind === 'launch'
/**
 * Takes the member first and gives back a test for meetings. A director takes part in their own
 * meeting without having applied.
 */
const joinedBy =
  ({ id }: Member) =>
  ({ applied, director_id }: Meeting) =>
    applied.includes(id) || director_id === id

/** What is still to come stands first, the soonest on top; then what is over, the latest on top. */
const inOrder = (found: Meeting[]) => {
  // filter makes a new array, so sorting leaves the shared list of meetings as it was. Times are
  // compared as text, year first.
  const over = found.filter(isOver).sort((a, b) => b.start_time.localeCompare(a.start_time))
  const next = found.filter((meeting) => !isOver(meeting)).sort((a, b) => a.start_time.localeCompare(b.start_time))
  return [...next, ...over]
}
/**
 * Sorting has to come before the page is cut; otherwise each page would be in order only within
 * itself.
 */
const list = (page: unknown, size: number, fits: (meeting: Meeting) => unknown) => ({
  data: pageOf(inOrder(meetings.filter(fits)).map(rowOf), page, size),
})

/** By `type`: what is on now, what the member takes part in, what is over for them. Default: what is on. */
const DIRECTORS: Record<string, (meeting: Meeting, member: Member) => boolean> = {
  // Keys of an object are texts, so 1 and "1" both find this entry. A type without an entry fits
  // no meeting, and the list comes out empty.
  1: (meeting) => !isOver(meeting),
  2: (meeting, member) => joinedBy(member)(meeting),
  // Both must hold: over, and one that the member took part in.
  3: (meeting, member) => isOver(meeting) && joinedBy(member)(meeting),
}
/**
 * Without a title the empty text fits every meeting.
 */
const named =
  (title = '') =>
  (meeting: Meeting) =>
    meeting.title.includes(title)

/**
 * Directors' meetings come ten to a page for type 1 and five for the others. Of the shows,
 * JoinMeeting lists all that the member takes part in, also past ones, while HistoryMeeting keeps
 * only those that are over.
 */
export const calls: Calls = {
  'sappUrl/mczjapp/MczjDirectorConfirm/meetList': ({ fields: { type = 1, page, title }, member }) =>
    list(
      page,
      type > 1 ? 5 : 10,
      (meeting) => isDirectors(meeting) && DIRECTORS[type]?.(meeting, member) && named(title)(meeting),
    ),
  'sappUrl/tavoapp/PublicPlatformMeet/getPlatfomrMeet': () => ({ data: PLATFORMS }),
  'sappUrl/tavoapp/PublicPlatformMeet/index': ({ fields: { page, platform_id, title } }) =>
    list(
      page,
      10,
      (meeting) => meeting.platform_id === Number(platform_id) && !isOver(meeting) && named(title)(meeting),
    ),

  'sappUrl/tavoapp/JoinMeeting/index': ({ fields, member }) =>
    list(fields.page, 5, (meeting) => isShow(meeting) && joinedBy(member)(meeting)),
  'sappUrl/tavoapp/HistoryMeeting/index': ({ fields, member }) =>
    list(fields.page, 5, (meeting) => isShow(meeting) && isOver(meeting) && joinedBy(member)(meeting)),

  'sappUrl/tavoapp/MeetingManage/winning': ({ fields }) => {
    const { winners } = meetingBy(fields.detail_id)
    // The prize follows from the place in winners, counted from 0, so the order of that array
    // decides who gets what and must not be changed.
    const data = winners.map((id, place) => {
      const { true_name, mobile } = memberById(id)
      const { level, shares } = prizeOf(place)
      return { true_name, mobile, draw_level: level, roadshow_stock_number: shares }
    })
    // An empty list is a normal answer here; only the message differs.
    return { data, msg: data.length ? `共有${data.length}位会员中奖` : '暂无中奖名单' }
  },
}
