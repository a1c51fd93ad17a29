/*
 * Ties the addresses of the report pages to their screens; the code of each is imported when its
 * function is called.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/complaint/index': () => import('./reports').then((all) => all.reports),
  'html/common/complaint/add': () => import('./new_report').then((all) => all.newReport),
  'html/common/complaint/details': () => import('./reports').then((all) => all.reportDetails),
}
