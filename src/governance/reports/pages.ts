/*
 * Maps the list of submitted reports and the page of one to their imports.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/vbqw/legalPerson/shareholders/considering_approving': () => import('./reports').then((all) => all.reports),
  'html/vbqw/legalPerson/shareholders/approve_details': () => import('./ReportPage.vue'),
}
