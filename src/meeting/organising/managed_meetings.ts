/** The meetings of an organiser, whatever their state. */
import { settings } from '../../common/shared/settings'
import { type Tone, toned } from '../../platform/tone'
import { listPage } from '../../ui/list_pages/list_page'
import { noMore } from '../../ui/lists/list'
import { line, type Row } from '../../ui/look/rows'
import { type ListedMeeting, typeOf } from '../lists/meeting_row'

export interface Candidate {
  /** Of the enrolment. */
  id: number
  true_name: string
  mobile: string
}
export interface Company extends Candidate {
  company_id: number
  detail_id: number
  company_name: string
  create_time: string
}
export interface Lecturer extends Candidate {
  lector_id: number
  type_name: string
}

export interface ManagedMeeting extends ListedMeeting {
  create_time: string
  /** 0 under review, 7 refused, else accepted. */
  verify_status: number
  /** Up to 4 it is prepared; 5 over, 6 cancelled, 7 refused. */
  meeting_status: number
  /** 1: company and lecturer have been found. Until then these are all that want to come. */
  is_select: number
  company: Company[] | Partial<Company>
  js: Lecturer[] | Partial<Lecturer>
  /** Who applied for it. */
  true_name: string
  mobile: string
  apply_start_date: string
  apply_end_date: string
  sign_start_date: string
  sign_end_date: string
  sign_addr: string
  max_person: number
  province: string
  city: string
  district: string
}

const isOver = ({ meeting_status }: ManagedMeeting) => Number(meeting_status) >= 5

/** One that was refused can still count as being prepared. */
function badgeOf({ verify_status, meeting_status }: ManagedMeeting): Row['badge'] {
  const [review, progress] = [Number(verify_status), Number(meeting_status)]
  const states: [isSo: boolean, text: string, tone: Tone][] = [
    [review === 0, '申请中', 'gold'],
    [review === 7, '未通过', 'red'],
    [review >= 1 && progress <= 4, '筹备中', 'blue'],
    [progress === 5, '会议结束', 'grey'],
    [progress === 6, '会议取消', 'grey'],
  ]
  const [first, ...more] = states.filter(([isSo]) => isSo)
  return first && toned([first, ...more].map(([, text]) => text).join(' '), first[2])
}

export const managedMeetings = listPage<ManagedMeeting>(({ ask, openPage }) => ({
  title: '会议管理',
  above: () => ['会议列表'],
  fullPage: 6,
  ask: (page) => ask(`${settings.sappUrl}/tavoapp/MeetingManage/index`, { page }),
  says: ({ refused, last }) => !refused && last && noMore,
  reloadsOn: ['reload'],
  row: (it) => ({
    day: isOver(it) ? toned(it.create_time ?? '', 'grey') : it.create_time,
    badge: badgeOf(it),
    lines: [
      line('会议名称：', it.title),
      line('会议类型：', typeOf(it)),
      line('会议地点：', it.meet_addr),
      line('会议时间：', it.create_time),
    ],
    side: '查看详情',
  }),
  foot: { empty: '暂无会议' },
  tap: (datas) => openPage('html/common/meeting/management_meeting/detail', { datas }),
}))
