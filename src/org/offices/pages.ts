import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/common/customer_service/of_ls': () => unbuilt('理事'),
  'html/common/customer_service/of_cwls': () => unbuilt('常务理事'),
  'html/common/customer_service/of_ls_lcs': () => unbuilt('理财师列表'),
}
