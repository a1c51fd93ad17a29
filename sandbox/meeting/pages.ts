/** The server's own page about meetings: the codes at their entrances, and the way to the app's pages. */
import { qrPicture } from '../../src/ui/media/qr_code'
import { daysAgo } from '../basics/times'
import { escapeHtml } from '../pictures/drawings'
import { facts, type ServerPages, way } from '../server/page_template'
import { type Meeting, meetings, signInText, stateOf } from '../world/meetings'

const STATES = { planned: '未开始', open: '报名中', 'under way': '进行中', over: '已结束', cancelled: '已取消' }
/** Whatever takes place in the next two months. */
const isNear = (meeting: Meeting) =>
  ['planned', 'open', 'under way'].includes(stateOf(meeting)) && meeting.start_time < daysAgo(-61, 0)

/** As a picture, so that it can be saved and scanned on a phone without a camera. */
async function code(meeting: Meeting) {
  const picture = await qrPicture(signInText(meeting))
  const content = Buffer.from(await picture.arrayBuffer()).toString('base64')
  return `<img width="160" alt="${escapeHtml(meeting.title)}签到码" src="data:image/png;base64,${content}">`
}

async function draw(meeting: Meeting) {
  const known = facts(meeting.title, {
    时间: meeting.start_time.slice(0, 16),
    地点: meeting.meet_addr,
    状态: STATES[stateOf(meeting)],
  })
  return known.replace('</section>', `${await code(meeting)}</section>`)
}

export const pages: ServerPages = {
  'sappUrl3/tavoapp/PageMeeting/index': {
    title: '会议管理',
    content: async () => {
      const drawn = await Promise.all(meetings.filter(isNear).map(draw))
      return way('查找和管理会议', 'meeting/index') + drawn.join('')
    },
  },
}
