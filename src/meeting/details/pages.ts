import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/common/meeting/meeting_now/new_detail': () => unbuilt('会议详情'),
  'html/common/meeting/meeting_now/scan': () => unbuilt('二维码'),
  'html/common/meeting/meeting_now/qrcode_card': () => unbuilt('物料码'),
  'html/common/meeting/meeting_now/assess': () => unbuilt('评估'),
  'html/common/meeting/meeting_now/mc_detail': () => unbuilt('会议详情'),
  'html/common/meeting/meeting_now/detail': () => unbuilt('查看详情'),
}
