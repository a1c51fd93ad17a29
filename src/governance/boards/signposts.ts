/** Pages that nothing in the app opens: they lead to the one that has by now what they are called after. */
import type { Entry } from '../../ui/menus/block'
import { fixed } from '../../ui/menus/fixed_page'

const FOLDER = 'html/vbqw/legalPerson'
const signpost = (title: string, ...entries: Entry[]) => fixed({ title, blocks: [{ entries }] })

export const directorInfo = signpost('董事信息', {
  text: '董事成员',
  icon: 'friends-o',
  to: `${FOLDER}/directorate/member`,
  id: 'directorate/member.html',
})

/** The next meeting and all earlier ones. */
const meetings: Entry = { text: '股东会会议', icon: 'tv-o', to: `${FOLDER}/meeting/index`, extras: { type: '1' } }
export const meetingHistory = signpost('历史会议', meetings)
export const meetingShow = signpost('会议展示', meetings)

export const organisationHome = signpost(
  '沐辰之家',
  { text: '客户信息', icon: 'friends-o', to: 'html/mczj/customer_info/index' },
  { text: '规划', icon: 'orders-o', to: 'html/mczj/plan/index' },
)
