import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/common/meeting/index': () => unbuilt('会议管理'),
  'html/common/meeting/join_meeting/list': () => unbuilt('参与的会议'),
  'html/common/meeting/history_meeting/list': () => unbuilt('历史会议'),
  'html/common/meeting/meeting_now/meeting_list': () => unbuilt('进行中会议'),
}
