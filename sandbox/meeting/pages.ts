import { facts, type ServerPages } from '../server/page_template'
import { meetings, stateOf } from '../world/meetings'

const STATES = { planned: '未开始', open: '报名中', 'under way': '进行中', over: '已结束', cancelled: '已取消' }

export const pages: ServerPages = {
  'sappUrl3/tavoapp/PageMeeting/index': {
    title: '会议管理',
    content: () =>
      meetings
        .map((meeting) =>
          facts(meeting.title, {
            时间: meeting.start_time.slice(0, 16),
            地点: meeting.meet_addr,
            状态: STATES[stateOf(meeting)],
          }),
        )
        .join(''),
  },
}
