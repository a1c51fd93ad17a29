import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/vbqw/legalPerson/suggest/add': () => unbuilt('添加建议'),
  'html/vbqw/legalPerson/suggest/list': () => unbuilt('意见或建议'),
  'html/vbqw/legalPerson/suggest/detail': () => unbuilt('建议详情'),
}
