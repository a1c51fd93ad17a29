/** The meetings of an organiser, whatever their state. */
import { settings } from '../../common/settings'
import { noMore } from '../../ui/lists/list'
import { listPage } from '../../ui/lists/list_page'
import { line, type Shown } from '../../ui/look/rows'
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

/** One that was refused can still count as being prepared. */
const statesOf = ({ verify_status, meeting_status }: ManagedMeeting): Shown[] => {
  const [review, progress] = [Number(verify_status), Number(meeting_status)]
  const states: [boolean, Shown][] = [
    [review === 0, { text: '申请中', tone: 'gold' }],
    [review === 7, { text: '未通过', tone: 'red' }],
    [review >= 1 && progress <= 4, { text: '筹备中', tone: 'blue' }],
    [progress === 5, { text: '会议结束', tone: 'grey' }],
    [progress === 6, { text: '会议取消', tone: 'grey' }],
  ]
  return states.filter(([isSo]) => isSo).map(([, shown]) => shown)
}

export const managedMeetings = listPage<ManagedMeeting>(({ ask, openPage }) => ({
  title: '会议管理',
  above: () => ['会议列表'],
  fullPage: 6,
  ask: (page) => ask(`${settings.sappUrl}/tavoapp/MeetingManage/index`, { page }),
  says: ({ refused, last }) => !refused && last && noMore,
  reloadsOn: ['reload'],
  row: (it) => ({
    lines: [
      line('会议名称：', it.title),
      line('会议类型：', typeOf(it)),
      line('会议地点：', it.meet_addr),
      line('会议时间：', it.create_time),
    ],
    side: [...statesOf(it), '查看详情'],
  }),
  tap: (datas) => openPage('html/common/meeting/management_meeting/detail', { datas }),
}))
