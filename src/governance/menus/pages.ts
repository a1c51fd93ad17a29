import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/vbqw/legalPerson/enterprise_shareholder': () => unbuilt('股东会'),
  'html/vbqw/legalPerson/enterprise_director': () => unbuilt('董事会'),
  'html/vbqw/legalPerson/shareholders/powers_new': () => unbuilt('职权'),
  'html/vbqw/legalPerson/shareholders/powers': () => unbuilt('职权'),
}
