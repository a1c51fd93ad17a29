/*
 * Lists roadshows page by page and leads to enrolment. A tap on the row and its button 查看 both go
 * through `open`, which hands over the whole record, not just an id.
 */
import { askCompany } from '../../common/company'
import type { Page } from '../../common/page'
import { minuteOf } from '../../common/text/dates'
import { toned } from '../../platform/tone'
import { listPage } from '../../ui/list_pages/list_page'
import { noMore } from '../../ui/lists/list'
import { line, type Shown } from '../../ui/look/rows'
import { endsShort } from './paged'
import { isOver, type Roadshow } from './roadshow'

const STATES: Record<string, Shown> = {
  1: toned('报名签到中', 'blue'),
  2: toned('会议进行中', 'green'),
  3: '已结束',
  4: '会议取消',
}

const open = ({ openPage }: Page, data: Roadshow) => openPage('html/vbqw/enterService/road_show/luyan_enroll', { data })

/** Roadshows, newest first, and the way to enrol in one. */
export const openRoadshows = listPage<Roadshow>((page) => ({
  title: '会议列表',
  ends: endsShort,
  // The first request carries no page number; from the second on it does.
  ask: (number) => askCompany(page, 'EnterpriseRoadshowApplication/meetingList', number > 1 ? { page: number } : {}),
  // Only a refused later page is told here. When the first one is refused, the foot says 暂时无法显示.
  says: ({ msg, page: number, refused }) => number > 1 && refused && msg,
  reloadsOn: ['reload'],
  foot: { empty: (refusal) => (refusal === undefined ? noMore : '暂时无法显示') },
  // The day turns grey from status 3 on, so for cancelled meetings as well as past ones.
  row: (meeting) => ({
    day: isOver(meeting) ? toned(meeting.meet_start_date, 'grey') : meeting.meet_start_date,
    lines: [
      line('会议名称', `《${meeting.title ?? ''}》`),
      line('省份', meeting.province),
      line('状态', STATES[meeting.meeting_status]),
      line('开始时间', minuteOf(meeting.meet_start_date)),
    ],
    buttons: [{ text: '查看', tap: () => open(page, meeting) }],
  }),
  tap: (meeting) => open(page, meeting),
}))
