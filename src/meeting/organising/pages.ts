import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/common/meeting/management_meeting/prize': () => import('./Winners.vue'),
  'html/common/meeting/management_meeting/list': () => unbuilt('会议管理'),
  'html/common/meeting/management_meeting/detail': () => unbuilt('会议详情'),
  'html/common/meeting/management_meeting/choose': () => unbuilt('选择企业'),
  'html/common/meeting/meet_ger/sign_in': () => unbuilt('扫码签到'),
  'html/common/meeting/meet_ger/sweep_code': () => unbuilt('扫码'),
}
