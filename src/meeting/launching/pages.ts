import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/common/meeting/meeting_apply/meet_apply': () => unbuilt('会议申请'),
}
