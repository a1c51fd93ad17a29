/** A meeting in a list, and the page that a tap on it opens. */
import type { Page } from '../../common/page'
import { toned } from '../../platform/tone'
import { line, type Row } from '../../ui/look/rows'

/**
 * What the lists share; `ManagedMeeting` extends it for the organiser's own.
 */
export interface ListedMeeting {
  id: number
  title: string
  meet_addr: string
  meet_start_date: string
  type_id?: number
  /** What kind of meeting a platform calls it. */
  sub_title?: string
  /**
   * Here 1 is signing in, 2 under way and 3 over; `ManagedMeeting` counts differently, with 5 as
   * over.
   */
  meeting_status?: number
}

/** The server doesn't say that of directors' meetings; the lists do. */
export const DIRECTORS = 400
export const DIRECTORS_TYPE = '栖梧商城项目路演'

/**
 * Directors' meetings are found here only because `ownMeetings` sets their `type_id` to
 * `DIRECTORS` itself.
 */
const TYPES: Record<number, string> = {
  2: '企业项目路演',
  3: '维邦会议',
  200: '澜启APP发布会',
  [DIRECTORS]: DIRECTORS_TYPE,
}
/**
 * Empty for a type that is missing or not in the table.
 */
export const typeOf = ({ type_id }: ListedMeeting) => TYPES[Number(type_id)] ?? ''

const OVER = 3
const STATES: Record<number, Row['badge']> = {
  1: toned('签到中', 'gold'),
  2: toned('进行中', 'green'),
  3: toned('已结束', 'grey'),
}
/**
 * Undefined, and so no badge, for a status outside 1 to 3.
 */
export const stateOf = ({ meeting_status }: ListedMeeting) => STATES[Number(meeting_status)]

/**
 * `isOver` only greys the day. Left out or undefined, it follows from status 3; the past meetings
 * pass true, as that list doesn't go by states.
 */
export const meetingRow = (
  it: ListedMeeting,
  type?: string,
  badge?: Row['badge'],
  isOver = Number(it.meeting_status) === OVER,
): Row => ({
  day: isOver ? toned(it.meet_start_date ?? '', 'grey') : it.meet_start_date,
  badge,
  lines: [
    line('会议名称：', it.title),
    line('会议类型：', type),
    line('会议地点：', it.meet_addr),
    line('会议时间：', it.meet_start_date),
  ],
  side: '查看详情',
})

const folder = 'html/common/meeting/meeting_now'

/**
 * `more` replaces the default as a whole: whoever passes `type_id` and `list_type` sends no `type`
 * unless they add it.
 */
export const openDirectors = ({ openPage }: Page, { id }: ListedMeeting, more: object = { type: 0 }) =>
  openPage(`${folder}/new_detail`, { _id: id, ...more })
/**
 * Gets the whole row, where the other two pass ids.
 */
export const openPlatforms = ({ openPage }: Page, datas: ListedMeeting) => openPage(`${folder}/mc_detail`, { datas })
export const openRoadshow = ({ openPage }: Page, { type_id, id }: ListedMeeting, list_type: number) =>
  openPage(`${folder}/detail`, { type_id, meeting_id: id, list_type })
