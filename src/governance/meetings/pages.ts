import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/vbqw/legalPerson/meeting/index': () => unbuilt('会议展示'),
  'html/vbqw/legalPerson/meeting/meetingList': () => unbuilt('历史会议'),
  'html/vbqw/legalPerson/meeting/meetingDetail': () => unbuilt('会议详情'),
  'html/vbqw/legalPerson/meeting/meetingCreate': () => unbuilt('发起会议'),
  'html/vbqw/legalPerson/memberList': () => unbuilt('董事会'),
  'html/vbqw/legalPerson/resolution/resolutionList': () => unbuilt('决议列表'),
  'html/vbqw/legalPerson/resolution/resolutionDetailed': () => unbuilt('决议详情'),
  'html/vbqw/legalPerson/resolution/resolutionAdd': () => unbuilt('上传决议'),
}
