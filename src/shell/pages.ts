/*
 * Maps the shell and the pages around it to functions that import their code when called.
 */
import type { PageTable } from '../common/screen'

export const pages: PageTable = {
  index: () => import('./AppShell.vue'),
  guide: () => import('./FirstRunGuide.vue'),
  'html/common/login/risk_warning': () => import('./agreement').then((all) => all.agreement),
  'html/common/login/risk_warning2': () => import('./privacy').then((all) => all.privacy),
  all_pages: () => import('./AllPages.vue'),
}
