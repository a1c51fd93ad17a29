import type { PageTable } from '../common/screen'
import { unbuilt } from '../ui/unbuilt'

export const pages: PageTable = {
  index: () => import('./AppShell.vue'),
  guide: () => import('./FirstRunGuide.vue'),
  'html/common/login/risk_warning': () => unbuilt('用户协议'),
  'html/common/login/risk_warning2': () => unbuilt('隐私政策'),
}
