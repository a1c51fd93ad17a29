import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/vbqw/legalPerson/approval/list': () => unbuilt('审批列表'),
  'html/vbqw/legalPerson/approval/add': () => unbuilt('添加审批'),
  'html/vbqw/legalPerson/approval/detail': () => unbuilt('详细内容'),
  'html/vbqw/legalPerson/approval/detail_opra': () => unbuilt('详细内容'),
}
